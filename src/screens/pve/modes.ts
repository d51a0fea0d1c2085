import { resumeOr } from '../../battle/watching.ts';
import { SQENDLESS_TOWER_GET_RAND_SKILL_C } from '../../net/requests/pve.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { Battle, type BattleMode } from '../../state/battleModes.ts';
import { type Feature, isLocked } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { Mode } from '../main/ModeHub.ts';
import { behindHub } from '../main/routes.ts';

/** A mode by the feature that it belongs to, the battles that are fought in it, and what opens it. */
const mode = (
  feature: Feature,
  dots: number[],
  battle: BattleMode,
  open: () => void,
  prizes: string,
): Mode => ({
  feature,
  dots: [[() => isLocked(feature), ...dots]],
  prizes,
  enter: () =>
    resumeOr(battle, () => {
      playSound('button');
      open();
    }),
});

const endlessTower = mode(
  'endlessTower',
  [RedType.RED_ENDLESS_TOWER_FIGHT, RedType.RED_ENDLESS_TOWER_AWARD],
  Battle.ENDLESS_TOWER,
  () => sendNotification(IDs.ID_OpenEndlessFBPanel),
  '10000_1014_1,10000_1002_1,30000_20005_1,30000_20031_1',
);

/** A run that waits for a buff goes on with the choice. */
function enterEndlessTower(): void {
  if (!MainPlayerData.EndlessNeedSkill) return endlessTower.enter();
  MainPlayerData.EndlessNeedSkill = false;
  SQENDLESS_TOWER_GET_RAND_SKILL_C.SendInfo();
}

const SPOILS = '30000_190500_1,30000_190400_1,10000_1002_1,10000_1026_1';

/** The modes against the game itself, by their rows in the table `PvpConfig`. */
export const pveModes: Record<number, Mode> = {
  1: mode(
    'dailyDungeons',
    [RedType.RED_DAILY_FB],
    Battle.DAILY,
    () => sendNotification(IDs.ID_OpenDailyFBPanel, 1),
    '10000_1002_1,10000_1014_1,30000_190400_1,30000_20021_1',
  ),
  2: mode(
    'trialTower',
    [RedType.RED_TRIAL_TOWER_AWARD, RedType.RED_TRIAL_TOWER_MOP],
    Battle.TRIAL_TOWER,
    () => sendNotification(IDs.ID_OpenTrailTowerPanel),
    '10000_1002_1,10000_1014_1,30000_190500_1,30000_20001_1',
  ),
  3: { ...endlessTower, enter: enterEndlessTower },
  4: mode('planes', [RedType.RED_PLANES], Battle.PLANES, behindHub[IDs.ID_OpenArenaPanelByFast].go, SPOILS),
  8: mode(
    'bloodline',
    [RedType.RED_BLOODFB],
    Battle.BLOODLINE,
    () => sendNotification(IDs.ID_OpenHeveanPanel),
    SPOILS,
  ),
  9: mode(
    'climb',
    [RedType.Red_Space_Copy_Open, RedType.Red_Space_Copy_Reward],
    Battle.CLIMB,
    behindHub[IDs.ID_OpenBraidPanelByFast].go,
    SPOILS,
  ),
};
