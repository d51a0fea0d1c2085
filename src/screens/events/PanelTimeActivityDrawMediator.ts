import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQACTIVITY_404_CHOOSE, SQACTIVITY_404_INFO } from '../../net/requests/events.ts';
import { showReward } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { wishOdds } from '../../state/limited.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { asc, desc } from '../../state/order.ts';
import { drawWish } from './limited/wishHero.ts';

const CHOICE = 2;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 1 what may come, 2 who is wished for */
    [NotificationIDs.ID_Activity404DrawInfo]: { type: number };
  }
}

/** About the wish: what may come (1), and who is wished for (2). */
export class PanelTimeActivityDrawMediator extends BaseMediator<
  'Com_TimeAct_Win_Draw_View',
  { type: number }
> {
  static readonly NAME = 'PanelTimeActivityDrawMediator';
  settings = { resGroupName: 'Panel_TimeActivity', window: 'Com_TimeAct_Win_Draw_View' } as const;
  on = { [NotificationIDs.ID_Activity404DrawInfo]: (view: { type: number }) => this.open(view) };

  InitUI(): void {
    super.InitUI();
    const { m_list_choose, m_btn_ok } = this.ui;
    m_list_choose.onChoose = () => {};
    m_btn_ok.onclick = () => {
      const chosen = m_list_choose.selectedIndex + 1;
      if (this.body.type === CHOICE && chosen)
        thenAsk(SQACTIVITY_404_CHOOSE.SendInfo(chosen), SQACTIVITY_404_INFO.SendInfo);
      this.UIBtnClose();
    };
  }

  OnEnable(): void {
    this.ui.m_list_choose.selectedIndex = (MainPlayerData.wish?.chooseId ?? 0) - 1;
  }

  draw(): void {
    const { ui } = this;
    const { type } = this.body;
    ui.m_type.selectedIndex = type - 1;
    this.title = type === CHOICE ? '选择心愿' : '招募概率';
    ui.m_list_choose.fill(ConfigProxy.instance.getActivity404Pick(), (row, { id }) =>
      drawWish(row.m_hero, id),
    );
    const odds = [...wishOdds()].sort(desc(({ star }) => star)).sort(asc(({ rate }) => rate));
    ui.m_list_odds.fill(odds, (row, { awards: [item], rate }) => {
      showReward(row.m_card, item);
      row.m_percent.textContent = `概率${rate}%`;
    });
  }
}
