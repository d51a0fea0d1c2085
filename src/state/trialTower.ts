import { SQTRIAL_TOWER_MOP_C } from '../net/requests/pve.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { leftToday, RIGHTS, useToday } from './today.ts';

/** Today's sweeps of the trial tower that are left. */
export const sweepsOf = () => leftToday(NumDataType.TRIAL_TOWER, RIGHTS.trialSweep);

export const sweep = (floor: number) =>
  useToday(NumDataType.TRIAL_TOWER, floor, () => SQTRIAL_TOWER_MOP_C.SendInfo(floor));
