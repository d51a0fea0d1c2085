import { rowsOf } from '../config/store.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { chaptersWithBoxes, whileOpen } from '../state/bloodDungeon.ts';
import { canSend } from '../state/bounties.ts';
import { hasFreeEntries } from '../state/dailyFb.ts';
import { isEndlessRewardDue } from '../state/endlessTower.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { MILESTONE } from '../state/milestones.ts';
import { isComplete } from '../state/planes.ts';
import { SpaceCopyService } from '../state/SpaceCopyService.ts';
import { setRed } from '../state/setRed.ts';
import { sweepsOf } from '../state/trialTower.ts';
import type { Check } from './RedDots.ts';

/** The server lights these three. */
function checkDailyDungeons(): void {
  if (!hasFreeEntries()) setRed(RedType.RED_DAILY_FB, false);
}
function checkPlanes(): void {
  const { planesInfo: run } = MainPlayerData;
  if (run && (!isComplete(run.ingPlanesId) || run.endBoxState)) setRed(RedType.RED_PLANES, false);
}
function checkSweeps(): void {
  if (!sweepsOf().free) setRed(RedType.RED_TRIAL_TOWER_MOP, false);
}

const checkTrialTower = () =>
  setRed(
    RedType.RED_TRIAL_TOWER_AWARD,
    rowsOf('trialTowerReachReward').some(({ state }) => state === MILESTONE.CLAIMABLE),
  );

function checkEndlessTower(): void {
  const isDue = isEndlessRewardDue();
  setRed(RedType.RED_ENDLESS_TOWER_FIGHT, isDue);
  // lit by the server, for the same reward
  if (!isDue) setRed(RedType.RED_ENDLESS_TOWER_AWARD, false);
}

/** The server lights it too, before the player has been there. */
function checkBloodline(): void {
  const run = whileOpen();
  if (run) setRed(RedType.RED_BLOODFB, run.remainTimes > 0 || chaptersWithBoxes().length > 0);
}

function checkBounties(): void {
  setRed(RedType.RED_VOYAGE, canSend());
  setRed(RedType.RED_VOYAGE_REWARD, MainPlayerData.Bounties.finished.length > 0);
}
const { VOYAGELISTREADY, VOYAGELISTFINISH, GETREWARD, GETREWARDALL } = screenNotes.PanelExPeditionMediator;

const checkClimb = () => SpaceCopyService.instance.checkRed();

/** Of the dungeons, the towers, the climb and the bounty board. */
export const pveDots: Check[] = [
  [checkDailyDungeons, [IDs.ID_GetUpdateValue]],
  [checkPlanes, [screenNotes.PanelBattleFieldInnerBattleMediator.REFERSHDATA]],
  [checkSweeps, [IDs.ID_GetUpdateValue, IDs.ID_InitTrialTowerData]],
  [checkTrialTower, [IDs.ID_InitTrialTowerData]],
  [checkEndlessTower, [IDs.ID_InitEndlessTowerData]],
  [checkClimb, [IDs.ID_SpaceCopyDataUpdate]],
  [checkBloodline, [IDs.ID_BloodDungeonDATA, IDs.ID_BloodFightUpdate, IDs.ID_BloodDungeoBOXUpdate]],
  [checkBounties, [VOYAGELISTREADY, VOYAGELISTFINISH, GETREWARD, GETREWARDALL]],
];
