import type { ItemEntry } from '../../config/parse.ts';
import { SQACTIVITY_201_DRAW_C } from '../../net/requests/events.ts';
import { OneByOne } from '../../parts/OneByOne.ts';
import { celebrate, pileRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { checkEnough } from '../../state/items.ts';
import { keys } from '../../state/welfare.ts';

/** What a turntable has brought in so many draws. */
interface DrawResult {
  type: number;
  amount: number;
  rewards: ItemEntry[];
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelFuLiRewards]: DrawResult;
  }
}

/** Shows what a turntable has brought, and offers the same again. */
export class PanelFuLiRewardMediator extends BaseMediator<'Com_FuLi_Win_Rewards', DrawResult> {
  static readonly NAME = 'PanelFuLiRewardMediator';
  settings = { resGroupName: 'Panel_FuLi', window: 'Com_FuLi_Win_Rewards' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelFuLiRewards]: (result: DrawResult) => {
      const isSame = () => result.type === this.body.type && result.amount === this.body.amount;
      // the same draw again takes its place
      if (this.isOpen && isSame()) this.open(result);
      else this.results.show(result);
    },
  };
  private readonly results = new OneByOne(this);

  draw(): void {
    const { type, amount, rewards } = this.body;
    const { m_list_rewards, m_btn_ok, m_btn_again } = this.ui;
    pileRewards(m_list_rewards, rewards);
    m_btn_ok.onclick = () => this.UIBtnClose();
    m_btn_again.textContent = amount === 1 ? '探宝一次' : '探宝十次';
    m_btn_again.onclick = () => {
      if (!checkEnough(keys(type, amount), true)) return;
      SQACTIVITY_201_DRAW_C.SendInfo(type, amount);
      // the pointer must be seen
      if (amount === 1) this.Show(false);
    };
  }

  OnDisable(): void {
    this.results.next();
  }

  OnEnable(): void {
    playSound('button');
    celebrate(this.ui.m_list_rewards);
  }
}
