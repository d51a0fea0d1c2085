import type { RowOf } from '../../config/store.ts';
import { SQGET_FIRST_RANK_FIRST_AWARD_C } from '../../net/requests/pvp.ts';
import { showReward } from '../../parts/rewards.ts';
import { knownUser, openPlayerCard, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { firstsOf, hasTaken, holderOf } from '../../state/rankings.ts';
import { firstText } from './rankTexts.ts';

const { ID_OPENPANELRANKREWARDMEDIATOR, REFRESH } = screenNotes.PanelRankRewardMediator;

const REACHED = 0;
const NOT_YET = 1;
const TAKEN = 2;

const stateOf = (id: number) => (hasTaken(id) ? TAKEN : holderOf(id) ? REACHED : NOT_YET);

declare module '../../shell/brings.ts' {
  interface Brings {
    [ID_OPENPANELRANKREWARDMEDIATOR]: { ranktype: number };
  }
}

/** What the server pays everyone, once somebody has been the first to reach it. */
export class PanelRankRewardMediator extends BaseMediator<'Com_Rank_Win_Reward', { ranktype: number }> {
  static readonly NAME = 'PANELRANKREWARDMEDIATOR_NAME';
  settings = { resGroupName: 'Panel_Rank', window: 'Com_Rank_Win_Reward' } as const;
  on = { [ID_OPENPANELRANKREWARDMEDIATOR]: (ranking: { ranktype: number }) => this.open(ranking) };
  drawOn = [REFRESH, screenNotes.PanelRankPowerDetailMediator.GETREWARDDATA];

  OnEnable(): void {
    const ready = firstsOf(this.body.ranktype).findIndex(({ id }) => stateOf(id) === REACHED);
    this.ui.list.scrollToRow(Math.max(0, ready));
  }

  draw(): void {
    this.ui.list.fill(firstsOf(this.body.ranktype), (row, award) => this.drawRow(row, award));
  }

  private drawRow(row: Ui<'Com_Rank_First'>, { id, params, awards: [prize] }: RowOf<'awardBase'>): void {
    const { ranktype } = this.body;
    const first = holderOf(id)?.PlayerInfo;
    const state = stateOf(id);
    row.title.textContent = firstText(ranktype, params);
    row.m_c1.selectedIndex = first ? 0 : 1;
    row.m_c2.selectedIndex = state;
    if (first) {
      SetUserInfoData(row.user, knownUser(first));
      row.user.onclick = () => openPlayerCard(first.name);
    }
    const isMine = first?.name === MainPlayerData.PlayerInfo?.name;
    showReward(row.prize, { ...prize, itemCount: prize.itemCount * (isMine ? 2 : 1) }, state === TAKEN);
    if (state !== REACHED) return;
    row.take.onclick = () => SQGET_FIRST_RANK_FIRST_AWARD_C.SendInfo(ranktype, id);
    row.prize.onclick = () => row.take.click();
  }
}
