import { resumeOr } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQENDLESS_TOWER_GET_RAND_SKILL_C } from '../../net/requests/pve.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { isLocked } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { Mode } from '../main/ModeHub.ts';
import { behindHub } from '../main/routes.ts';

/** A mode by the feature that it belongs to, the battles that are fought in it, and what opens it. */
const mode = (
  feature: number,
  called: Mode['called'],
  dots: number[],
  battle: BattleMode,
  open: () => void,
  prizes: string,
): Mode => ({
  level: () => Number(ConfigProxy.instance.getFunctionLockLv(feature)),
  called,
  dots: [[() => isLocked(feature), ...dots]],
  prizes,
  enter: () =>
    resumeOr(battle, () => {
      playSound('button');
      open();
    }),
});

const endlessTower = mode(
  14,
  () => textOf('@LineUpIndex_3'),
  [RedType.RED_ENDLESS_TOWER_FIGHT, RedType.RED_ENDLESS_TOWER_AWARD],
  5,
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
    10,
    () => '日常副本',
    [RedType.RED_DAILY_FB],
    3,
    () => sendNotification(IDs.ID_OpenDailyFBPanel, 1),
    '10000_1002_1,10000_1014_1,30000_190400_1,30000_20021_1',
  ),
  2: mode(
    11,
    () => textOf('@LineUpIndex_2'),
    [RedType.RED_TRIAL_TOWER_AWARD, RedType.RED_TRIAL_TOWER_MOP],
    4,
    () => sendNotification(IDs.ID_OpenTrailTowerPanel),
    '10000_1002_1,10000_1014_1,30000_190500_1,30000_20001_1',
  ),
  3: { ...endlessTower, enter: enterEndlessTower },
  4: mode(15, () => '火烧赤壁', [RedType.RED_PLANES], 22, behindHub[IDs.ID_OpenArenaPanelByFast].go, SPOILS),
  8: mode(
    20,
    () => '血脉副本',
    [RedType.RED_BLOODFB],
    26,
    () => sendNotification(IDs.ID_OpenHeveanPanel),
    SPOILS,
  ),
  9: mode(
    17,
    () => '夷陵连营',
    [RedType.Red_Space_Copy_Open, RedType.Red_Space_Copy_Reward],
    27,
    behindHub[IDs.ID_OpenBraidPanelByFast].go,
    SPOILS,
  ),
};
