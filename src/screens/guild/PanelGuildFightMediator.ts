import type {
  GuildFightPlayerInfo,
  HPGetGuildFightFightDataRet,
  HPGetGuildFightFightDataRet_GuildFightInfo as Side,
} from '../../../generated/protocol/Guild_pb.ts';
import { find } from '../../config/store.ts';
import {
  SQGUILD_FIGHT_FIGHT_DATA_C,
  SQGUILD_FIGHT_PLAYER_INFO_C,
  SQGUILD_FIGHT_RECORD_C,
} from '../../net/requests/guild.ts';
import { faceOf, openPlayerCard } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { asc } from '../../state/order.ts';
import { ConvertSeconds } from '../../state/time.ts';
import { showLeagueClock } from './leagueClock.ts';

/** whose strongholds show */
const OWN = 0;
const ENEMY = 1;
/** pages of a row */
const MATE = 0;
const FOE = 1;
const MYSELF = 2;

export const attemptsText = (left: number): string => `挑战次数:${left}/2`;
export const showStars = (held: HTMLElement, star: number): void =>
  held.style.setProperty('--stars', String(star));

const isMyself = ({ guildId, playerId }: GuildFightPlayerInfo) =>
  guildId === MainPlayerData.NewGuildPlayerInfo?.guildId && playerId === MainPlayerData.PlayerId;

/** The war of the day: the strongholds of two guilds, and who holds them. */
export class PanelGuildFightMediator extends BaseMediator<'Com_guildfight_win'> {
  static readonly NAME = 'PanelGuildFightMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildfight_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildFightPanel]: () => this.open() };
  drawOn = [
    IDs.ID_GetGuildFightDataRet,
    IDs.ID_GetGuildFightPlayerInfoRet,
    // a stronghold that has just fallen brings less: what a row says must hold when it is tapped
    IDs.ID_UpdateGuildFightPlayerInfoRet,
  ];
  private side = ENEMY;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_n9.onclick = SQGUILD_FIGHT_RECORD_C.SendInfo;
    ui.m_n10.onclick = () => {
      const war = MainPlayerData.GuildWar;
      if (war) sendNotification(IDs.ID_OpenGuildWanFaPanel, war);
    };
    ui.m_n11.onclick = () => sendNotification(IDs.ID_OpenGuildGraRewardBX);
    for (const control of [ui.m_n17, ui.m_n21])
      control.onclick = () => this.turn(control === ui.m_n17 ? OWN : ENEMY);
    for (const control of [ui.m_n18, ui.m_n12])
      control.onclick = () => this.turn(control === ui.m_n18 ? ENEMY : OWN);
  }

  /** Who held a stronghold yesterday may have left. */
  OnEnable(): void {
    MainPlayerData.NewGuildGraPlayerInfo = [];
    this.side = ENEMY;
    this.draw();
  }

  askServer(): void {
    SQGUILD_FIGHT_FIGHT_DATA_C.SendInfo();
    SQGUILD_FIGHT_PLAYER_INFO_C.SendInfo();
  }

  draw(): void {
    const { ui, side } = this;
    const war = MainPlayerData.GuildWar;
    showLeagueClock(ui.m_n7, ConvertSeconds);
    ui.m_page.selectedIndex = side === ENEMY ? 0 : 1;
    if (!war) return;
    ui.m_n8.textContent = attemptsText(war.fightNum);
    this.drawSide(ui.m_n17, war.oneselfInfo, side === OWN);
    this.drawSide(ui.m_n18, war.objInfo, side === ENEMY);
    this.drawStrongholds(war);
  }

  private drawSide(part: Ui<'Com_guild_side'>, guild: Side | undefined, isShown: boolean): void {
    const { name = '', star = 0 } = guild ?? {};
    part.m_c1.selectedIndex = Number(isShown);
    [part.m_flag.textContent = ''] = name;
    part.m_n1.textContent = name;
    part.m_n3.textContent = String(star);
  }

  private drawStrongholds(war: HPGetGuildFightFightDataRet): void {
    const shown = this.side === OWN ? war.oneselfInfo : war.objInfo;
    const holders = MainPlayerData.NewGuildGraPlayerInfo.filter(({ guildId }) => guildId === shown?.guildId);
    this.ui.m_n15.fill(holders.sort(asc(({ pos }) => pos)), (row, holder, i) => {
      const { pos, name, combat, star } = holder;
      row.m_c1.selectedIndex = i % 2;
      row.m_c2.selectedIndex = this.side === ENEMY ? FOE : isMyself(holder) ? MYSELF : MATE;
      row.el.classList.toggle('fallen', !star);
      row.m_n3.textContent = String(pos);
      row.m_face.url = faceOf(name);
      row.m_n4.textContent = name;
      row.m_n5.textContent = `战力:${combat}`;
      showStars(row.m_n8, star);
      row.m_n7.textContent = this.side === ENEMY ? '挑战' : '查看';
      row.m_n7.classList.toggle('primary', this.side === ENEMY);
      row.m_n7.onclick = () => this.visit(holder, war);
    });
  }

  private visit(holder: GuildFightPlayerInfo, war: HPGetGuildFightFightDataRet): void {
    const { name, playerId, playerLv: level, combat: power } = holder;
    if (this.side === ENEMY) return sendNotification(IDs.ID_OpenGuildFightInfoPanel, [holder, war]);
    // nobody stands behind a member whom the server plays
    if (!find('unit', playerId)) openPlayerCard(name, { name, level, power });
  }

  private turn(side: number): void {
    if (side === this.side) return;
    this.side = side;
    this.ui.m_n15.scrollTo(0);
    this.draw();
  }
}
