import type {
  HPGetMineFightRecordRet,
  HPMineFightDataRet,
  HPMineFightOneDataRet,
  HPPlayerMineData,
  MineFightInfo,
  MineFightPlayerInfo,
} from '../../generated/protocol/MineFight_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { common } from '../config/common.ts';
import type { RowOf } from '../config/store.ts';
import type { Ui } from '../platform/ui/component.ts';
import { BaseService } from '../shell/BaseService.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { showDoubleInfoConfirm } from '../shell/utils/confirms.ts';
import { known } from './known.ts';
import { ServiceManager } from './ServiceManager.ts';
import { setRed } from './setRed.ts';

type City = RowOf<'minefight'>;

const DAY = 86_400;
/** what it costs to move into a city, first of the morale costs */
const MORALE_COSTS = 7;

const config = ConfigProxy.instance;

const nothing = () => ({
  /** by city, with the guilds that hold them */
  citysData: {} as Record<number, MineFightInfo>,
  /** who stands in a city, as last told */
  playersData: {} as Record<number, MineFightPlayerInfo[]>,
  /** the player's own troops, morale and income */
  userData: undefined as HPPlayerMineData | undefined,
  records: undefined as HPGetMineFightRecordRet | undefined,
  /** a whole day's income waits in the city, which yields no more */
  isFullReward: false,
});

/** The city war. */
export class CaptureService extends BaseService {
  citysData = nothing().citysData;
  playersData = nothing().playersData;
  userData = nothing().userData;
  records = nothing().records;
  isFullReward = false;
  /** city and player of the next attack; the city's window sets them, the line-up editor sends them */
  currentID = 0;
  targetPlayerID = 0;

  GetBaseConfig = config.getmineFightBaseById;
  GetCityConfig = config.getmineFightDataById;
  GetAllCityConfig = config.getAllmineFightData;

  static get instance(): CaptureService {
    return ServiceManager.get(CaptureService)!;
  }

  onClearData(): void {
    Object.assign(this, nothing());
  }

  /** The most troops (1) or morale (2) that a player can have. */
  GetMaxValue(kind: number): number {
    return this.setting(kind + 4, 2);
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
    this.isFullReward = data.awardNum * (this.GetCityConfig(1)?.time ?? 0) >= DAY;
    this.CheckRedPoint();
    sendNotification(NotificationIDs.ID_UpdateMineFightUserData, data);
  }

  GetRecord(records: HPGetMineFightRecordRet): void {
    this.records = records;
  }

  SetCityInfoComponentStyle(frame: Ui<'Comp_City'>, city: City): void {
    const state = known(this.citysData[city.id], '没有获取到该城市数据', city.id);
    if (!state) return;
    const { playerSize: players, belongGuildId, belongGuildName } = state;
    const crowded = city.debuffsNum > 0 && players > city.debuffsNum;
    frame.m_lab_name.textContent = `${city.name} · ${common.getChineseCNByKey(`@MineFightLevel${city.lv}`)}`;
    frame.m_c1.selectedIndex = this.userData?.ingMineId === city.id ? 1 : 0;
    frame.m_c2.selectedIndex = city.type === 1 ? 1 : 0;
    frame.m_c3.selectedIndex = crowded && city.type === 1 ? 1 : 0;
    frame.m_lab_guild.textContent = belongGuildName;
  }

  /** For the main city: offers the way to an income that has stopped growing. */
  NoticeFullRewards(): void {
    if (this.isFullReward) showDoubleInfoConfirm('城池奖励已满，是否跳转领取？', GlobalVas.Confirm_New_Type8);
  }

  CheckRedPoint(): void {
    const morale = this.setting(MORALE_COSTS, 0);
    const { ingMineId = 0, energy = 0 } = this.userData ?? {};
    setRed(RedType.Red_Capture_Rewards, this.isFullReward);
    setRed(RedType.Red_Capture_City, morale > 0 && !ingMineId && energy >= morale);
  }

  /** One of the numbers that a setting lists. */
  private setting(id: number, place: number): number {
    return Number(this.GetBaseConfig(id)?.value.split(',')[place] ?? 0);
  }
}
