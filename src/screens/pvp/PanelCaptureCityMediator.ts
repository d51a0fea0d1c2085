import type { MineFightPlayerInfo } from '../../../generated/protocol/MineFight_pb.ts';
import { resumeOr, showWay } from '../../battle/watching.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { code } from '../../net/code.ts';
import {
  SQMINE_FIGHT_DATA_C,
  SQMINE_FIGHT_EXIT_C,
  SQMINE_FIGHT_FIGHT_C,
  SQMINE_FIGHT_ONE_DATA_C,
} from '../../net/requests/pvp.ts';
import { SetCityInfoComponentStyle } from '../../parts/city.ts';
import { fightWith } from '../../parts/lineUps.ts';
import { SetUserInfoData } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { Battle } from '../../state/battleModes.ts';
import { CaptureService, TROOPS } from '../../state/CaptureService.ts';
import { attackRefusal, bonusesOf, entryRefusal, isAlly, isSelf, needed } from './cityWar.ts';

const CAMP = 2;

type City = RowOf<'minefight'>;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenCaptureCityPanel]: City;
  }
}

/** One of the cities, and all who stand in it. */
export class PanelCaptureCityMediator extends BaseMediator<'Com_Capture_Win_City', City> {
  static readonly NAME = 'PanelCaptureCityMediator';
  settings = { resGroupName: 'Panel_Capture', window: 'Com_Capture_Win_City' } as const;
  on = { [IDs.ID_OpenCaptureCityPanel]: (city: City) => this.open(city) };
  whileShown = {
    // he has been driven out, and the list still has him
    [IDs.ID_UpdateMineFightUserData]: () => {
      if (this.stoodHere !== this.standsHere) this.askAnew();
    },
  };
  drawOn = [IDs.ID_UpdateMineFightData, IDs.ID_UpdateMineFightUserData];
  // whom he wanted to attack has left
  askIfRefused = [code.MINE_FIGHT_FIGHT_C];
  dots = { m_btn_join: [RedType.Red_Capture_City] };
  /** when the server was asked last */
  private stoodHere = false;

  private get members(): MineFightPlayerInfo[] {
    return CaptureService.instance.playersData[this.body.id] ?? [];
  }

  private get standsHere(): boolean {
    return CaptureService.instance.userData?.ingMineId === this.body.id;
  }

  private get hasJoined(): boolean {
    return this.standsHere || this.members.some(isSelf);
  }

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_join.onclick = () => this.moveIn();
    this.ui.m_btn_leave.onclick = () => this.leave();
  }

  askServer(): void {
    this.stoodHere = this.standsHere;
    SQMINE_FIGHT_ONE_DATA_C.SendInfo(this.body.id);
  }

  draw(): void {
    const { ui, body: city, members, hasJoined } = this;
    const need = hasJoined
      ? `进攻需兵力${city.fightTroops}、士气${needed()[1]}`
      : `迁入需兵力${city.joinTroops}、士气${needed()[0]}`;
    ui.m_picture.url = `captureBack${city.type === CAMP ? 0 : city.lv}`;
    ui.m_lab_name.textContent = city.name;
    ui.m_lab_need.textContent = need;
    SetCityInfoComponentStyle(ui.m_info, city);
    ui.m_c1.selectedIndex = hasJoined ? 1 : 0;
    showWay(ui.m_btn_join, Battle.CITY_WAR, !entryRefusal(city));
    ui.m_c2.selectedIndex = city.debuffsNum ? 0 : 1;
    ui.m_list_bonus.fill(bonusesOf(city), (row, { text, look }) => {
      row.el.textContent = text;
      row.m_c1.selectedIndex = look;
    });
    const max = CaptureService.instance.GetMaxValue(TROOPS);
    ui.m_list.fill(members, (row, member) => {
      const { name, playerLv: level, combat: power, guildName, troops } = member;
      SetUserInfoData(row.m_user, { name, level, power }, true, false);
      row.m_lab_guild.textContent = `${textOf('@Guild')}：${guildName || '无'}`;
      Object.assign(row.m_bar, { max, value: troops });
      row.m_c1.selectedIndex = isSelf(member) ? 1 : isAlly(member) ? 2 : 0;
      row.el.classList.toggle('own', isSelf(member));
      showWay(row.m_btn_attack, Battle.CITY_WAR, !attackRefusal(city, member, hasJoined));
      row.m_btn_attack.onclick = () => this.attack(member);
    });
  }

  private moveIn(): void {
    resumeOr(Battle.CITY_WAR, () => {
      const refusal = entryRefusal(this.body);
      if (refusal) return showSingleInfoConfirm(refusal);
      SQMINE_FIGHT_FIGHT_C.SendInfo(this.body.id, 0);
    });
  }

  private leave(): void {
    // the list below this window still counts him here
    thenAsk(SQMINE_FIGHT_EXIT_C.SendInfo(), SQMINE_FIGHT_DATA_C.SendInfo);
    this.Show(false);
  }

  private attack(member: MineFightPlayerInfo): void {
    resumeOr(Battle.CITY_WAR, () => {
      const refusal = attackRefusal(this.body, member, this.hasJoined);
      if (refusal) return showSingleInfoConfirm(refusal);
      Object.assign(CaptureService.instance, { currentID: this.body.id, targetPlayerID: member.playerId });
      const { MINE_FIGHT } = GlobalVas.BattleNewType;
      fightWith(MINE_FIGHT);
    });
  }
}
