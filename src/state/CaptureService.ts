import type {
  HPGetMineFightRecordRet,
  HPMineFightDataRet,
  HPMineFightOneDataRet,
  HPPlayerMineData,
  MineFightInfo,
  MineFightPlayerInfo,
} from '../../generated/protocol/MineFight_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { BaseService } from '../shell/BaseService.ts';
import { showDoubleInfoConfirm } from '../shell/confirms.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { TimerManager } from '../shell/TimerManager.ts';
import { ServiceManager } from './ServiceManager.ts';
import { DAY } from './time.ts';

const config = ConfigProxy.instance;
/** The numbers of a setting: 5 and 6 say how troops and morale grow, 7 what morale is needed. */
const numbers = (id: number) => config.getmineFightBaseById(id)?.value.split(',').map(Number) ?? [];

export const TROOPS = 1;
export const MORALE = 2;
/** Both grow by themselves: the amount, and since when its next point is on the way. */
const GROWING = {
  [TROOPS]: ['troops', 'lastRecoverTroopsTime'],
  [MORALE]: ['energy', 'lastRecoverEnergtTime'],
} as const;
type Growing = keyof typeof GROWING;
const kinds = [TROOPS, MORALE] as const;

/** The city war. */
export class CaptureService extends BaseService {
  /** by city */
  citysData: Record<number, MineFightInfo> = {};
  /** who stands in a city, as last told */
  playersData: Record<number, MineFightPlayerInfo[]> = {};
  /** the player's own troops, morale and income */
  userData?: HPPlayerMineData;
  records?: HPGetMineFightRecordRet;
  /** when the next point of troops or morale comes */
  nextPoint: Partial<Record<Growing, number>> = {};
  /** a whole day's income waits to be claimed */
  isFullReward = false;
  /** city and player of the next attack, from the city's window to the line-up editor */
  currentID = 0;
  targetPlayerID = 0;

  GetBaseConfig = config.getmineFightBaseById;
  GetCityConfig = config.getmineFightDataById;
  GetAllCityConfig = config.getAllmineFightData;

  static get instance(): CaptureService {
    return ServiceManager.get(CaptureService)!;
  }

  /** The most troops (1) or morale (2) that a player can have. */
  GetMaxValue(kind: number): number {
    return numbers(kind + 4)[2] ?? 0;
  }

  GetCitysData({ mineFightInfos }: HPMineFightDataRet): void {
    for (const info of mineFightInfos) this.citysData[info.id] = info;
    sendNotification(NotificationIDs.ID_UpdateMineFightData);
  }

  GetSingleCityData({ mineInfo, playerInfo }: HPMineFightOneDataRet): void {
    if (!mineInfo) return;
    this.citysData[mineInfo.id] = mineInfo;
    this.playersData[mineInfo.id] = playerInfo;
    sendNotification(NotificationIDs.ID_UpdateMineFightData);
  }

  GetUserData(data: HPPlayerMineData): void {
    this.userData = data;
    for (const kind of kinds) this.expect(kind);
    if (kinds.some(kind => this.nextPoint[kind]))
      TimerManager.getInstance().doTimer(1000, 0, this.grow, this);
    this.isFullReward = data.awardNum * (this.GetCityConfig(1)?.time ?? 0) >= DAY;
    sendNotification(NotificationIDs.ID_UpdateMineFightUserData, data);
  }

  /** The server tells of no single point. One that should be here already is left to its next word. */
  private expect(kind: Growing): void {
    const [amount, since] = GROWING[kind];
    const at = this.userData![since] + (numbers(kind + 4)[0] ?? 0);
    const isDue =
      this.userData![amount] < this.GetMaxValue(kind) && at > GamePrecedure.Instance.GetServerTime();
    this.nextPoint[kind] = isDue ? at : undefined;
  }

  private grow(): void {
    const { userData: data, nextPoint } = this;
    const due = kinds.filter(kind => (nextPoint[kind] ?? Infinity) <= GamePrecedure.Instance.GetServerTime());
    for (const kind of due) {
      const [amount, since] = GROWING[kind];
      data![amount]++;
      data![since] = nextPoint[kind]!;
      this.expect(kind);
    }
    if (!kinds.some(kind => nextPoint[kind])) TimerManager.getInstance().remove(this.grow, this);
    if (!due.length) return;
    RedPointMgr.instance.renew();
    sendNotification(NotificationIDs.ID_UpdateMineFightUserData, data!);
  }

  GetRecord(records: HPGetMineFightRecordRet): void {
    this.records = records;
  }

  /** For the main city: offers the way to an income that has stopped growing. */
  NoticeFullRewards(): void {
    if (!this.isFullReward) return;
    showDoubleInfoConfirm('城池奖励已满，是否跳转领取？', GlobalVas.Confirm_New_Type8);
  }

  /** He holds no city, and has the morale to take one. */
  canMoveIn(): boolean {
    const [toMoveIn = 0] = numbers(7);
    const { ingMineId = 0, energy = 0 } = this.userData ?? {};
    return toMoveIn > 0 && !ingMineId && energy >= toMoveIn;
  }
}
