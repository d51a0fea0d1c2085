import type {
  HPGetMineFightRecordRet,
  HPMineFightDataRet,
  HPMineFightOneDataRet,
  HPPlayerMineData,
  MineFightInfo,
  MineFightPlayerInfo,
} from '../../generated/protocol/MineFight_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { textOf } from '../config/common.ts';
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

/** colours of the number of players in a city: below its limit, at it, above it */
const CROWD = ['006600', '996600', '990000'];

const config = ConfigProxy.instance;
/** The numbers of a setting: 5 and 6 say how troops and morale grow, 7 what morale is needed. */
const numbers = (id: number) => config.getmineFightBaseById(id)?.value.split(',').map(Number) ?? [];

/** What the server has told this player. */
class War extends BaseService {
  /** by city */
  citysData: Record<number, MineFightInfo> = {};
  /** who stands in a city, as last told */
  playersData: Record<number, MineFightPlayerInfo[]> = {};
  /** the player's own troops, morale and income */
  userData?: HPPlayerMineData;
  records?: HPGetMineFightRecordRet;
  /** a whole day's income waits to be claimed */
  isFullReward = false;
  /** city and player of the next attack, from the city's window to the line-up editor */
  currentID = 0;
  targetPlayerID = 0;
}

/** The city war. */
export class CaptureService extends War {
  GetBaseConfig = config.getmineFightBaseById;
  GetCityConfig = config.getmineFightDataById;
  GetAllCityConfig = config.getAllmineFightData;

  static get instance(): CaptureService {
    return ServiceManager.get(CaptureService)!;
  }

  onClearData(): void {
    Object.assign(this, new War());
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
    const { playerSize: players, belongGuildId, monopolizeGuildId } = state;
    const limit = city.debuffsNum;
    const [income] = city.award;
    const crowd = limit ? Math.sign(players - limit) : -1;
    const count = limit ? `${players}/${limit}` : players;
    const owner = belongGuildId ? state.belongGuildName : '无归属';
    frame.m_lab_name.textContent = `${city.name} · ${textOf(`@MineFightLevel${city.lv}`)}`;
    frame.m_c1.selectedIndex = this.userData?.ingMineId === city.id ? 1 : 0;
    frame.m_c2.selectedIndex = city.type === 1 ? 1 : 0;
    frame.m_c3.selectedIndex = city.type === 1 && crowd > 0 ? 1 : 0;
    frame.m_lab_guild.textContent = monopolizeGuildId ? state.monopolizeGuildName : owner;
    frame.m_lab_count.text = `[color=#${CROWD[crowd + 1]}]${count}[/color]`;
    frame.m_reward.textContent = city.desc;
    frame.m_reward_type.url = income ? `ui://Res_Common/item${income.itemId}` : '';
  }

  /** For the main city: offers the way to an income that has stopped growing. */
  NoticeFullRewards(): void {
    if (!this.isFullReward) return;
    showDoubleInfoConfirm('城池奖励已满，是否跳转领取？', GlobalVas.Confirm_New_Type8);
  }

  CheckRedPoint(): void {
    const [toMoveIn = 0] = numbers(7);
    const { ingMineId = 0, energy = 0 } = this.userData ?? {};
    setRed(RedType.Red_Capture_Rewards, this.isFullReward);
    setRed(RedType.Red_Capture_City, toMoveIn > 0 && !ingMineId && energy >= toMoveIn);
  }
}
