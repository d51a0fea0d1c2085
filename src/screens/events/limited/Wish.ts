/*
 * Draws the recruiting page and sends its draws. What it shows of the player's progress comes from
 * MainPlayerData.wish, and until that is there the page only marks itself as untold. A draw locks
 * both buttons, waits for its answer and then for fresh data, and unlocks them. What was drawn
 * arrives separately through take, which shows it without asking whether the page is open.
 */
import type { HPGetActivity404DrawRet } from '../../../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import { textOf } from '../../../config/texts.ts';
import { SQACTIVITY_404_DRAW, SQACTIVITY_404_INFO } from '../../../net/requests/events.ts';
import { showDraw, showOwned } from '../../../parts/costs.ts';
import { fillRewards } from '../../../parts/rewards.ts';
import { showDot } from '../../../shell/dots.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { toast } from '../../../shell/toast.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { checkEnough } from '../../../state/items.ts';
import { payable, wishRules } from '../../../state/limited.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { goldName } from '../../../state/recharge.ts';
import { drawWish } from './wishHero.ts';

/**
 * values of type that ask the same window for the odds or for the choice
 */
const ODDS = 1;
const CHOICE = 2;

/** Recruiting with a wish: the chosen hero comes more often, and surely in the end. */
export class Wish extends WindowComponent<'Com_TimeAct_Draw'> {
  private isRecruiting = false;

  askServer(): void {
    SQACTIVITY_404_INFO.SendInfo();
  }

  /** What the server has drawn. */
  take({ inDrawIds }: HPGetActivity404DrawRet): void {
    const rewards = inDrawIds.flatMap(id => ConfigProxy.instance.getActivity404DrawById(id)?.awards ?? []);
    sendNotification(NotificationIDs.ID_OpenPanelGetRewards, rewards);
  }

  draw(): void {
    const { ui } = this;
    const { wish } = MainPlayerData;
    ui.el.toggleAttribute('data-untold', !wish);
    if (!wish) return;
    const { chooseId, drawNum, diamondDrawNum } = wish;
    const { sure, goldLimit, rewards } = wishRules();
    const choose = () => sendNotification(NotificationIDs.ID_Activity404DrawInfo, { type: CHOICE });
    ui.m_chosen.selectedIndex = chooseId ? 1 : 0;
    if (chooseId) drawWish(ui.m_comp_wish_card, chooseId);
    ui.m_comp_wish_card.onclick = choose;
    ui.m_lab_notice.onclick = choose;
    ui.m_btn_select_wish.onclick = choose;
    ui.m_btn_select_wish.textContent = chooseId ? '更换' : '选择';
    ui.m_btn_rewardView.onclick = () =>
      sendNotification(NotificationIDs.ID_Activity404DrawInfo, { type: ODDS });
    ui.m_btn_shop.onclick = () => sendNotification(NotificationIDs.ID_OpenActivityTimeShop, { type: 2 });
    // With 60 draws to certainty and 23 made, 37 are left; below, gold at 45 of 50 leaves 5.
    ui.m_lab_need_draw.textContent = `剩余${sure - drawNum}次必出心愿${textOf('@Hero')}`;
    ui.m_lab_limit_count.textContent = `剩余${goldName()}招募次数：${goldLimit - diamondDrawNum}`;
    fillRewards(ui.m_list_rewards, rewards);
    this.drawButtons();
  }

  /** What was free must not be tapped again before it is known what the next one costs. */
  private async recruit(chooseId: number, isTen: number): Promise<void> {
    this.isRecruiting = true;
    this.draw();
    // The state is asked for only after an answered draw, since that may change what the next one
    // costs; otherwise the buttons just open again.
    if ((await SQACTIVITY_404_DRAW.SendInfo(chooseId, isTen)) === 'answered')
      await SQACTIVITY_404_INFO.SendInfo();
    this.isRecruiting = false;
    this.draw();
  }

  private drawButtons(): void {
    const { ui } = this;
    // The ! holds because draw returns before this when there is no wish.
    const { freeNum, diamondDrawNum, chooseId } = MainPlayerData.wish!;
    const { one, ten, goldLimit } = wishRules();
    const isFree = freeNum > 0;
    showOwned(ui.m_comp_owned, one[0].itemType, one[0].itemId);
    // Adds the draws wanted to those gold has paid: at 45 of 50, one gives 46 and passes, ten give
    // 55 and are over.
    const isOver = (draws: number) => diamondDrawNum + draws > goldLimit;
    const refuse = () => toast(`${goldName()}招募次数不足`);
    const recruit = (isTen: number) => () => this.recruit(chooseId, isTen);
    showDraw(ui.m_btn_draw1, isFree ? '免费一次' : '招募一次', isFree ? undefined : payable(one));
    showDraw(ui.m_btn_draw10, '招募十次', ten[0]);
    showDot(ui.m_btn_draw1, isFree);
    for (const button of [ui.m_btn_draw1, ui.m_btn_draw10]) button.enabled = !this.isRecruiting;
    // The gold limit stops a single draw only when it is neither free nor covered by the first of
    // its prices.
    if (!isFree && !checkEnough(one[0]) && isOver(1)) ui.m_btn_draw1.onclick = refuse;
    else ui.m_btn_draw1.onclick = recruit(0);
    if (isOver(10)) ui.m_btn_draw10.onclick = refuse;
    else if (!checkEnough(ten[0])) ui.m_btn_draw10.onclick = () => void checkEnough(ten[0], true);
    else ui.m_btn_draw10.onclick = recruit(1);
  }
}
