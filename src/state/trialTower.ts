import { NumDataType } from '../shell/GlobalVas.ts';
import { leftToday, RIGHTS } from './today.ts';

/** Today's sweeps of the trial tower that are left. */
export const sweepsOf = () => leftToday(NumDataType.TRIAL_TOWER, RIGHTS.trialSweep);
