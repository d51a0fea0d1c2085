import { resumeOr, showWay } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { toFixedStr } from '../../config/format.ts';
import { SQGUILD_FIGHT_DATA_C, SQGUILD_INTEGRAL_RANK_C } from '../../net/requests/guild.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { Countdown } from '../../platform/ui/elements.ts';
import { showHelp } from '../../shell/help.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { Battle } from '../../state/battleModes.ts';
import { guildText, ownGuildName } from '../../state/guild.ts';
import { leagueEnd, nextLeague, OPENS } from '../../state/league.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const CLOSED = 0;
const STATES = ['当前赛程:常规赛未开启', '当前赛程:常规赛进行中'];

const { instance: config } = ConfigProxy;

/** One win in three games is 33.3%. */
const winRate = (won: number, joined: number): string =>
  `${joined ? toFixedStr(((won / joined) * 100).toFixed(1), 1) : 0}%`;

/** How the guild stands in the league, and the way into its war. */
export class GuildLeague extends WindowComponent<'Com_guildLianSai'> {
  constructor(ui: Ui<'Com_guildLianSai'>) {
    super(ui);
    ui.m_btn_boxes.onclick = () => sendNotification(IDs.ID_OpenGuildGraRewardBX);
    ui.m_btn_grades.onclick = () => sendNotification(IDs.ID_OpenGuildDuanWeiRewardPanel);
    ui.m_btn_rank.onclick = SQGUILD_INTEGRAL_RANK_C.SendInfo;
    ui.m_btn_help.onclick = () => showHelp('HelpGuildWar');
    ui.m_btn_war.onclick = () => resumeOr(Battle.LEAGUE, () => this.enter());
  }

  askServer(): void {
    SQGUILD_FIGHT_DATA_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const info = MainPlayerData.NewGuildGraInfo;
    ui.m_whole.hidden = !info;
    if (!info) return;
    const { state, integralValue: points, joinNum, winNum, winingStreak } = info;
    const grade = config.getGuildIntergralDataByJiFen(points);
    if (STATES[state]) ui.m_state.textContent = STATES[state];
    this.drawWay(state === CLOSED);
    ui.m_grade.textContent = grade?.name ?? '';
    ui.m_grade.dataset.grade = String(grade?.id ?? '');
    ui.m_current.textContent = `当前段位:${grade?.name ?? ''}`;
    ui.m_name.textContent = `${guildText()}名:${ownGuildName()}`;
    ui.m_points.textContent = `积分:${points}`;
    ui.m_rate.textContent = `常规赛胜率:${winRate(winNum, joinNum)}`;
    ui.m_streak.textContent = `最大连胜:${winingStreak}`;
    this.drawNext(points);
  }

  private drawWay(isClosed: boolean): void {
    const { m_btn_war, m_war } = this.ui;
    showWay(m_btn_war, Battle.LEAGUE, !isClosed);
    m_war.removeAttribute('until');
    const text = isClosed ? `${OPENS}:00开启` : '进入战场';
    m_war.textContent = text;
    const now = Countdown.now();
    const change = isClosed ? nextLeague(now) : leagueEnd(now);
    // another server may keep other hours
    if (change <= now) return;
    Object.assign(m_war, { show: () => text, onend: () => this.isShown && this.askServer() });
    m_war.until = change;
  }

  private drawNext(points: number): void {
    const { m_next, m_hint, m_bar, m_awards } = this.ui;
    const next = config.getNextIntergralDataByJiFen(points);
    m_next.textContent = next ? `下一段位:${next.name}` : '';
    m_hint.textContent = next ? '赛季首达获以下奖励' : `${guildText()}段位已达最高`;
    const { minIntegral: goal = 1 } = next ?? {};
    Object.assign(m_bar, {
      max: goal,
      value: next ? points : goal,
      titleText: next ? `${points}/${goal}` : '',
    });
    fillRewards(m_awards, next ? (config.getGuildGraRewardData(next.id)?.award ?? []) : []);
  }

  private enter(): void {
    if (MainPlayerData.NewGuildGraInfo?.state === CLOSED) return toast(`${guildText()}战没有开启`);
    sendNotification(IDs.ID_OpenGuildFightPanel);
  }
}
