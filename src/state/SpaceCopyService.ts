import type {
  BraidChallengeMonsterRes,
  BraidData,
  BraidDrawAchieveRewardRes,
  BraidDrawTreasureBoxRes,
  BraidNextMonsterRes,
  BraidSetFormationRes,
  BraidSoldier,
  BraidSupplyItem,
  BraidSupplyUseRes,
  BraidTriggerEventRes,
} from '../../generated/protocol/Braid_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { itemsOf } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import {
  SQBRAID_ANSWER_C,
  SQBRAID_CHALLENGE_C,
  SQBRAID_DATA_C,
  SQBRAID_DRAW_ACHIEVE_REWARD_C,
  SQBRAID_DRAW_TREASURE_BOX_C,
  SQBRAID_NEXT_MONSTER_C,
  SQBRAID_USE_SUPPLY_C,
} from '../net/requests/pve.ts';
import { waiting } from '../net/sender.ts';
import { BaseService } from '../shell/BaseService.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { TipManager } from '../shell/TipManager.ts';
import { known } from './known.ts';
import { MILESTONE } from './milestones.ts';
import { ServiceManager } from './ServiceManager.ts';

/** States of a floor's monsters. */
const DEFEATED = 0;
const ALIVE = 1;
const AHEAD = 2;

/** Whom a supply works on. */
const SOLDIER = 1;
const MONSTER = 2;

/** Supplies with a limit: potions of life, rage and death. The merchant has none. */
const POTIONS = [1, 2, 3];
export const MERCHANT = 4;

/** A question or a treasure that waits where a monster fell. */
interface PendingEvent {
  answer?: number;
  treasure?: number;
}

interface ItemEvent {
  monsterId: number;
  supplyId: number;
  count: number;
  /** held before */
  total: number;
}

const config = ConfigProxy.instance;

/** What begins anew when the dungeon does. */
class Climb extends BaseService {
  /** the floor, 0 before the server has told */
  copyId = 0;
  /** the monsters that the player stands before, by their unit */
  monsterId = 0;
  /** the first is the one he fights */
  monsters: BraidSoldier[] = [];
  /** his heroes, by place */
  soldiers: BraidSoldier[] = [];
  remainResetTime = 0;
  /** by reward */
  achieveRewardInfos: Record<number, number> = {};
  /** by supply: how many he holds, and how many he has used */
  supplyStoreData: Record<number, number> = {};
  supplyUseData: Record<number, number> = {};
  /** by monster */
  eventMap: Record<number, PendingEvent> = {};
  killMonsterAmount = 0;
  /** the latest supply that he gained, until the screen has shown it */
  itemEvent?: ItemEvent;
  /** the player would buy from the merchant, and the server has yet to say that it is done */
  isMerchantSelling = false;
}

/** The floor-climbing dungeon. */
export class SpaceCopyService extends Climb {
  /** when it begins anew, in the server's seconds */
  timeStamp = 0;
  /** the number of the soldier whom the player has chosen to fight next */
  chosen = 0;
  /** The last monster fell in a fight: its screen tells what was gained once it is back. */
  isKillByFight = false;
  /** by supply: how often it can be used until the dungeon begins anew */
  SUPPLY_LIMIT: Record<number, number> = Object.fromEntries(
    POTIONS.map(id => [id, config.getBraidEventCfgById(id + 1)?.limitNum ?? 0]),
  );

  getPassConfigById = config.getBraidPassCfgById;
  getEventConfigById = config.getBraidEventCfgById;
  getAnswerConfigById = config.getBraidAnswerCfgById;
  getMonsterGroupCfgById = config.onGetunitDataByID;

  static get instance(): SpaceCopyService {
    return ServiceManager.get(SpaceCopyService)!;
  }

  resetData(): void {
    Object.assign(this, new Climb());
  }

  resetEvent(): void {
    this.eventMap = {};
  }

  removeEvent(monsterId: number): void {
    delete this.eventMap[monsterId];
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  net_info = SQBRAID_DATA_C.SendInfo;
  net_nextInfo = SQBRAID_NEXT_MONSTER_C.SendInfo;
  net_challenge = SQBRAID_CHALLENGE_C.SendInfo;
  net_useItem = SQBRAID_USE_SUPPLY_C.SendInfo;
  net_getReward = SQBRAID_DRAW_ACHIEVE_REWARD_C.SendInfo;

  net_answer(monsterId: number, answerId: number): void {
    SQBRAID_ANSWER_C.SendInfo(monsterId, answerId);
    this.removeEvent(monsterId);
  }

  net_getBox(monsterId: number): void {
    SQBRAID_DRAW_TREASURE_BOX_C.SendInfo(monsterId);
    this.removeEvent(monsterId);
  }

  /** The way into the dungeon: the reply opens it. */
  onSendData(): void {
    if (this.timeStamp > 0 && GamePrecedure.Instance.GetServerTime() >= this.timeStamp) this.resetData();
    waiting(SQBRAID_DATA_C).SendInfo();
  }

  onGetData(data: BraidData): void {
    // without a squad a round has just begun, and nothing of the former one holds
    if (!data.soldiers.length) this.resetData();
    this.updateData(data);
    if (data.fetchType !== 2) return;
    const { ID_OpenPanelSpaceCopyView: dungeon, ID_OpenPanelSpaceCopyChooseView: team } = NotificationIDs;
    sendNotification(this.getSoldiersData().length ? dungeon : team);
  }

  onGetSquad({ soldiers }: BraidSetFormationRes): void {
    this.soldiers = soldiers;
    sendNotification(NotificationIDs.ID_OpenPanelSpaceCopyView);
    // he has chosen them past midnight: this is another round than the server has told of
    if (GamePrecedure.Instance.GetServerTime() >= this.timeStamp) this.net_info();
  }

  updateData(data: BraidData): void {
    const { copyId, monsterId, remainResetTime } = data;
    Object.assign(this, { copyId, monsterId, remainResetTime });
    this.timeStamp = GamePrecedure.Instance.GetServerTime() + remainResetTime;
    for (const { supplyId, count } of data.supplyUseData) this.supplyUseData[supplyId] = count;
    for (const { supplyId, count } of data.supplyStoreData) this.supplyStoreData[supplyId] = count;
    for (const { monsterId, questionId } of data.questionItems)
      this.eventMap[monsterId] = { answer: questionId };
    for (const { monsterId, treasureId } of data.treasureItems)
      this.eventMap[monsterId] = { treasure: treasureId };
    this.fought(data);
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  getChallengeData(result: BraidChallengeMonsterRes): void {
    this.isKillByFight = true;
    this.fought(result);
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  /** How the player's heroes and the monster stand; from one that is dead he goes on by himself. */
  private fought(result: BraidChallengeMonsterRes | BraidData): void {
    this.soldiers = result.soldiers;
    this.monsters = result.monsters;
    this.killMonsterAmount = result.killMonsterAmount;
    for (const { rewardId, status } of result.achieveRewardInfos) this.achieveRewardInfos[rewardId] = status;
    if (this.monsters[0]?.hp === 0 && !this.checkHasBossByCopyId(this.copyId, this.monsterId)) {
      this.onSendNextData();
    }
  }

  onGetEventRes({ answerEvent, braidObtainSupply, treasureEvent }: BraidTriggerEventRes): void {
    this.itemEvent = undefined;
    if (answerEvent) this.meet('答题事件', answerEvent.monsterId, { answer: answerEvent.questionId });
    if (braidObtainSupply) this.gain(braidObtainSupply);
    if (treasureEvent) this.meet('宝箱事件', treasureEvent.monsterId, { treasure: treasureEvent.treasureId });
  }

  private meet(log: string, monsterId: number, event: PendingEvent): void {
    console.log(log);
    this.eventMap[monsterId] = event;
    sendNotification(NotificationIDs.ID_SpaceCopyDataEventUpdate);
  }

  private gain({ supplyId, count }: BraidSupplyItem): void {
    console.log('道具改变');
    const total = this.supplyStoreData[supplyId] ?? 0;
    this.itemEvent = { monsterId: this.monsterId, supplyId, count, total };
    this.supplyStoreData[supplyId] = total + count;
    if (!this.isKillByFight) sendNotification(NotificationIDs.ID_SpaceCopyDataSupplyUpdate);
  }

  get_useItem({ supplyId, count, supplyEffect, poisonEffect }: BraidSupplyUseRes): void {
    this.supplyUseData[supplyId] = count;
    if (this.supplyStoreData[supplyId]) this.supplyStoreData[supplyId]--;
    if (supplyEffect) {
      const { target, targetType } = supplyEffect;
      if (targetType !== SOLDIER) console.error('数据错误 补给目标不正确', targetType);
      else if (target)
        this.soldiers = this.soldiers.map(soldier => (soldier.seqId === target.seqId ? target : soldier));
    }
    if (poisonEffect) {
      const { data, targetType } = poisonEffect;
      if (targetType !== MONSTER) console.error('数据错误 毒药目标不正确', targetType);
      else if (data) {
        this.isKillByFight = false;
        this.fought(data);
      }
    }
    if (supplyId === MERCHANT) sendNotification(NotificationIDs.ID_OpenPanelSpaceCopyShopView);
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  /** On to the next monster, or the next floor. */
  onSendNextData(): void {
    if (this.checkHasPassAllLevel(this.copyId, this.monsterId)) {
      return TipManager.Instance.ShowFixTip('您已打通所有关卡');
    }
    if (this.checkHasBossByCopyId(this.copyId, this.monsterId)) this.resetEvent();
    this.net_nextInfo();
  }

  onGetNextData({ copyId, monsterId, monsters }: BraidNextMonsterRes): void {
    Object.assign(this, { copyId, monsterId, monsters });
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  onGetTreasureBox({ rewardInfo }: BraidDrawTreasureBoxRes): void {
    sendNotification(NotificationIDs.ID_OpenPanelGetRewards, itemsOf(rewardInfo?.ShowItems));
  }

  onGetReward({ rewardId, rewardInfo }: BraidDrawAchieveRewardRes): void {
    this.achieveRewardInfos[rewardId] = MILESTONE.CLAIMED;
    sendNotification(NotificationIDs.ID_OpenPanelGetRewards, itemsOf(rewardInfo?.ShowItems));
    sendNotification(NotificationIDs.ID_SpaceCopyDataUpdate);
  }

  getSoldiersData(): BraidSoldier[] {
    return this.soldiers;
  }

  /** Who fights next. */
  get currentCard(): BraidSoldier | undefined {
    return this.livingOne(this.chosen);
  }

  /** The soldier of this number while he lives, then the first who does. */
  livingOne(number: number): BraidSoldier | undefined {
    const living = this.soldiers.filter(({ hp }) => hp > 0);
    return living.find(({ seqId }) => seqId === number) ?? living[0];
  }

  /** The first monster of a unit. */
  getMonsterCfgByGroupId(unitId: number): RowOf<'monsters'> | undefined {
    return config.getmonsterNewData(this.getMonsterGroupCfgById(unitId)?.monster.find(Boolean) ?? 0);
  }

  getMonsterData(floor: number): { id: number; state: number; index: number }[] {
    const row = known(this.getPassConfigById(floor), `copyId错误，copyId=${floor}`);
    const current = this.monsters[0]?.hp === 0 ? DEFEATED : ALIVE;
    return (row?.monster ?? []).map((id, index) => {
      if (id === this.monsterId) return { id, state: current, index };
      return { id, state: id < this.monsterId ? DEFEATED : AHEAD, index };
    });
  }

  getIndexByMonsterId(monsterId: number): number | undefined {
    const index = this.getPassConfigById(this.copyId)?.monster.indexOf(monsterId) ?? -1;
    return index < 0 ? undefined : index;
  }

  checkHasBossByCopyId(floor: number, monsterId: number): boolean {
    return this.getPassConfigById(floor)?.monster.at(-1) === monsterId;
  }

  checkHasPassAllLevel(floor: number, monsterId: number): boolean {
    const last = config.getLastPassCfg();
    return last !== undefined && last.id <= floor && last.monster.at(-1) === monsterId;
  }

  checekRewardsState(rewardId: number): number {
    return this.achieveRewardInfos[rewardId] ?? MILESTONE.AHEAD;
  }

  getRewardList(): { config: RowOf<'braidReward'>; state: number }[] {
    return config
      .getAllBraidRewardCfg()
      .map(row => ({ config: row, state: this.checekRewardsState(row.id) }));
  }

  /** The kills that the next reward takes; none when the player has them all. */
  getNextTarget(): number | undefined {
    return this.getRewardList().find(({ state }) => state !== MILESTONE.CLAIMED)?.config.monsterNum;
  }

  CheckRewardsRed(): boolean {
    return this.getRewardList().some(({ state }) => state === MILESTONE.CLAIMABLE);
  }

  /** There is someone who can fight, or a team to choose; at the latest when the dungeon begins anew. */
  checkOpen(): boolean | number {
    const { soldiers, timeStamp } = this;
    // else the server has told nothing yet
    return timeStamp > 0 && (!soldiers.length || soldiers.some(({ hp }) => hp > 0) || timeStamp);
  }

  checekReward(): boolean {
    return Object.values(this.achieveRewardInfos).includes(MILESTONE.CLAIMABLE);
  }
}
