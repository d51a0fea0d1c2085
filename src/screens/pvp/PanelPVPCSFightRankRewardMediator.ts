import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { seasonEndHour } from '../../state/ladder.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const { ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR } = screenNotes.PanelPVPCSFightRankRewardMediator;
const [MEDAL, BRACKET] = [0, 1];
const MEDALS = 3;

/** What the places of the ladder pay at the end of a season. */
export class PanelPVPCSFightRankRewardMediator extends BaseMediator<'Com_PVPCSFight_Win_RankReward'> {
  static readonly NAME = 'PanelPVPCSFightRankRewardMediator';
  settings = { resGroupName: 'Panel_PVPCSFight', window: 'Com_PVPCSFight_Win_RankReward' } as const;
  on = { [ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR]: () => this.open() };
  drawOn = [screenNotes.PanelPVPCSFightRankMediator.GETRANKLISTDATA];

  draw(): void {
    const { ui } = this;
    const tiers = ConfigProxy.instance.getAllCSRankAwardData();
    ui.list.fill(tiers, (row, { params, awards }, i) => {
      row.m_c1.selectedIndex = i < MEDALS ? MEDAL : BRACKET;
      row.medal.url = i < MEDALS ? `ui://Res_Common/rank_${i + 1}` : '';
      row.bracket.dataset.rank = `${(tiers[i - 1]?.params ?? 0) + 1}—${params}`;
      fillRewards(row.items, awards);
    });
    const place = MainPlayerData.Ladder?.Self?.Rank;
    ui.own.own.textContent = `我的排名：${place ?? ''}`;
    const own = tiers.find(({ params }) => place && params >= place)?.awards ?? [];
    fillRewards(ui.own.items, own);
    ui.own.none.textContent = own.length ? '' : `前${tiers.at(-1)?.params ?? 0}名可得奖励`;
    ui.note.textContent = `奖励将在周日${seasonEndHour()}:00点通过邮件发放`;
  }
}
