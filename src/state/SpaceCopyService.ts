import type {
  BraidChallengeMonsterRes,
  BraidData,
  BraidDrawTreasureBoxRes,
  BraidNextMonsterRes,
  BraidSoldier,
  BraidSupplyUseRes,
  BraidTriggerEventRes,
} from '../../generated/protocol/Braid_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import {
  SQBRAID_ANSWER_C,
  SQBRAID_CHALLENGE_C,
  SQBRAID_DATA_C,
  SQBRAID_DRAW_ACHIEVE_REWARD_C,
  SQBRAID_DRAW_TREASURE_BOX_C,
  SQBRAID_NEXT_MONSTER_C,
  SQBRAID_USE_SUPPLY_C,
} from '../net/requests/battles.ts';
import { BaseService } from '../shell/BaseService.ts';
import { GamePrecedure } from '../shell/GamePrecedure.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { TipManager } from '../shell/TipManager.ts';
import { known } from './known.ts';
import { ServiceManager } from './ServiceManager.ts';
import { setRed } from './setRed.ts';

/** Who a supply is meant for. */
const SOLDIER = 1;
const MONSTER = 2;

/** States of a reward for kills. */
const CLAIMABLE = 0;
const CLAIMED = 1;
const NOT_REACHED = 2;

/** … and of a floor's monsters. */
const DEFEATED = 0;
const ALIVE = 1;
const AHEAD = 2;

/** the supplies with a limit: potions of life, rage and death; the merchant has none */
const POTIONS = [1, 2, 3];

export interface PendingEvent {
  /** a question's id */
  answer?: number;
  /** a treasure's id */
  treasure?: number;
}

export interface ItemEvent {
  monsterId?: number;
  supplyId: number;
  count: number;
  /** held before */
  total: number;
}

const config = ConfigProxy.instance;

const nothing = () => ({
  /** the floor */
  copyId: undefined as number | undefined,
  /** the group of monsters that the player stands before */
  monsterId: undefined as number | undefined,
  /** the first is the one he fights */
  monsters: undefined as BraidSoldier[] | undefined,
  /** his heroes, by place */
  soldiers: {} as Record<number, BraidSoldier>,
  /** seconds, as the server last said */
  remainResetTime: undefined as number | undefined,
  /** by reward */
  achieveRewardInfos: {} as Record<number, number>,
  /** by supply: how many he holds, and how many he has used since the last reset */
  supplyStoreData: {} as Record<number, number>,
  supplyUseData: {} as Record<number, number>,
  /** by group of monsters */
  eventMap: {} as Record<number, PendingEvent>,
  killMonsterAmount: 0,
  /** the latest gain, until the screen has shown it */
  itemEvent: undefined as ItemEvent | undefined,
});

/** The floor-climbing dungeon. */
export class SpaceCopyService extends BaseService {
  copyId = nothing().copyId;
  monsterId = nothing().monsterId;
  monsters = nothing().monsters;
  soldiers = nothing().soldiers;
  remainResetTime = nothing().remainResetTime;
  achieveRewardInfos = nothing().achieveRewardInfos;
  supplyStoreData = nothing().supplyStoreData;
  supplyUseData = nothing().supplyUseData;
  eventMap = nothing().eventMap;
  killMonsterAmount = 0;
  itemEvent = nothing().itemEvent;
  /** when the dungeon begins anew, in the server's seconds */
  timeStamp = 0;
  /** by supply: how often it can be used between two resets */
  SUPPLY_LIMIT: Record<number, number> = {};
  /** The last monster fell in a fight: the screen shows what it left when it is back. */
  isKillByFight = false;
  /** the soldier chosen for the next fight */
  currentCard?: BraidSoldier;

  getPassConfigById = config.getBraidPassCfgById;
  getEventConfigById = config.getBraidEventCfgById;
  getAnswerConfigById = config.getBraidAnswerCfgById;
  getMonsterGroupCfgById = config.onGetunitDataByID;

  static get instance(): SpaceCopyService {
    return ServiceManager.get(SpaceCopyService)!;
  }

  onInit(): void {
    for (const supply of POTIONS)
      this.SUPPLY_LIMIT[supply] = this.getEventConfigById(supply + 1)?.limitNum ?? 0;
  }

  onClearData(): void {
    this.resetData();
    this.timeStamp = 0;
    this.currentCard = undefined;
    this.isKillByFight = false;
  }

  resetData(): void {
    Object.assign(this, nothing());
  }

  resetEvent(): void {
    this.eventMap = {};
  }

  removeEvent(monsterId: number): void {
    delete this.eventMap[monsterId];
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  net_info(): void {
    SQBRAID_DATA_C.SendInfo();
  }

  net_nextInfo(): void {
    SQBRAID_NEXT_MONSTER_C.SendInfo();
  }

  net_challenge(seqId: number): void {
    SQBRAID_CHALLENGE_C.SendInfo(seqId);
  }

  net_useItem(supplyId: number, targetType = 0, seqId = 0): void {
    SQBRAID_USE_SUPPLY_C.SendInfo(supplyId, targetType, seqId);
  }

  net_getReward(rewardId: number): void {
    SQBRAID_DRAW_ACHIEVE_REWARD_C.SendInfo(rewardId);
  }

  net_answer(monsterId: number, answerId: number): void {
    SQBRAID_ANSWER_C.SendInfo(monsterId, answerId);
    this.removeEvent(monsterId);
  }

  net_getBox(monsterId: number): void {
    SQBRAID_DRAW_TREASURE_BOX_C.SendInfo(monsterId);
    this.removeEvent(monsterId);
  }

  /** The way into the dungeon. */
  onSendData(): void {
    if (this.timeStamp > 0 && GamePrecedure.Instance.GetServerTime() >= this.timeStamp) this.resetData();
    this.net_info();
  }

  onGetData(data: BraidData): void {
    this.updateData(data);
    if (data.fetchType !== 2) return;
    const { ID_OpenPanelSpaceCopyChooseView, ID_OpenPanelSpaceCopyView } = NotificationIDs;
    sendNotification(
      this.getSoldiersData().length ? ID_OpenPanelSpaceCopyView : ID_OpenPanelSpaceCopyChooseView,
    );
  }

  updateData(data: BraidData): void {
    void data;
  }

  /** For the reply to a new team. */
  setSoldiers(soldiers: BraidSoldier[]): void {
    this.soldiers = { ...soldiers };
  }

  getChallengeData(result: BraidChallengeMonsterRes): void {
    void result;
  }

  onGetEventRes(events: BraidTriggerEventRes): void {
    void events;
  }

  get_useItem(result: BraidSupplyUseRes): void {
    void result;
  }

  onSendNextData(): void {
    TipManager.Instance.ShowFixTip('您已打通所有关卡', 0xa21212);
  }

  onGetNextData({ copyId, monsterId, monsters }: BraidNextMonsterRes): void {
    Object.assign(this, { copyId, monsterId, monsters });
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  onGetTreasureBox({ rewardInfo }: BraidDrawTreasureBoxRes): void {
    sendNotification(NotificationIDs.ID_OpenPanelGetRewards, rewardInfo?.ShowItems);
  }

  getSoldiersData(): BraidSoldier[] {
    return Object.values(this.soldiers);
  }

  checkRed(): void {
    this.checkOpen();
    this.checekReward();
  }

  checkOpen(): void {
    const soldiers = this.getSoldiersData();
    setRed(RedType.Red_Space_Copy_Open, !soldiers.length || soldiers.some(({ hp }) => hp > 0));
  }

  checekReward(): void {
    setRed(RedType.Red_Space_Copy_Reward, Object.values(this.achieveRewardInfos).includes(CLAIMABLE));
  }
}
