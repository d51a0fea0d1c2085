import { resumeOr } from '../../battle/watching.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { faceOf, openPlayerCard } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { DotTable } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { Battle } from '../../state/battleModes.ts';
import { isLocked } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { askForArena, isSaturday, tokens } from './arena.ts';

const GAP = ' '.repeat(5);
const line = (caption: string, value: unknown) => `${caption}：${GAP}${value ?? ''}`;

/** The arena's gate: its three best, and where the player stands. */
export class PanelPvpMainMediator extends BaseMediator<'Com_pvpmain_win'> {
  static readonly NAME = 'PanelPvpMainMediator';
  settings = { resGroupName: 'Panel_PVPMain', window: 'Com_pvpmain_win' } as const;
  on = { [NotificationIDs.ID_OpenPvpMainPanel]: () => this.open() };
  drawOn = [
    NotificationIDs.ID_UpdateYanWuChangArena,
    NotificationIDs.ID_UpdateYanWuChangRank,
    NotificationIDs.ID_UpdateItemInfo,
    screenNotes.PanelPvpMainMediator.YANWUJIFEN,
  ];
  dots: DotTable = { m_btn_enter: [[() => isLocked('arenaDots'), RedType.RED_RED_PVP]] };

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_enter.onclick = () =>
      resumeOr(Battle.ARENA, () => sendNotification(NotificationIDs.ID_OpenPvpFightPanel));
  }

  askServer(): void {
    askForArena();
  }

  draw(): void {
    const { ui } = this;
    const { ArenaInfo, ArenaRank, ArenaRankInfo } = MainPlayerData;
    const day = isSaturday(GamePrecedure.Instance.GetServerTime()) ? '下周六' : '本周六';
    ui.m_btn_enter.disabled = !ArenaInfo || !ArenaRank;
    ui.m_lab_score.textContent = line('我的积分', ArenaRankInfo?.Self?.score);
    ui.m_lab_rank.textContent = line('我的排名', ArenaInfo?.Self?.Rank);
    ui.m_lab_token.textContent = line('挑战令数', tokens().itemCount);
    ui.m_lab_notice.textContent = line('系统提示', '赛季结束时将通过邮件发放奖励');
    ui.m_lab_season.textContent = line('赛季重置时间', `${day} 00：00：00`);
    ui.m_list_top.fill(ArenaRank?.RankInfo.slice(0, 3) ?? [], (place, { Name, score }, i) => {
      place.el.dataset.place = String(i + 1);
      place.face.url = faceOf(Name);
      place.medal.url = `ui://Res_Common/rank_${i + 1}`;
      place.name.textContent = Name;
      place.score.textContent = `积分 ${score}`;
      place.onclick = () => openPlayerCard(Name);
    });
  }
}
