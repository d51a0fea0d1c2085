import { textOf } from '../../config/texts.ts';
import { SQDRAW_C } from '../../net/requests/heroes.ts';
import { campSeal } from '../../parts/camps.ts';
import { showPrice } from '../../parts/costs.ts';
import { RES } from '../../parts/itemBox.ts';
import { portraitOf } from '../../parts/portrait.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { canDraw, DRAW, drawPrices, drawsLeftText, hasDrawsLeft, hasHeroRoom } from '../../state/draws.ts';
import { isVipBelow } from '../../state/locks.ts';

/** Who stands for each camp, from the first on. */
const LEADERS = [10501, 20501, 30501, 40501, 50501];
const VIP = 5;
const FOR_VIPS = 'Vip5开启圣纹招募';

/** The player names a camp, and one of its heroes comes. */
export class CampRecruits extends WindowComponent<'Com_Gacha_Camps'> {
  constructor(
    ui: Ui<'Com_Gacha_Camps'>,
    private readonly type: typeof DRAW.CAMP | typeof DRAW.CAMP_VIP,
  ) {
    super(ui);
  }

  draw(): void {
    const { type } = this;
    const isForVip = type === DRAW.CAMP_VIP;
    const prices = drawPrices(type);
    this.ui.m_lab_left.textContent = isForVip && isVipBelow(VIP) ? FOR_VIPS : drawsLeftText(type);
    // the last camp comes only to the other page
    this.ui.m_list.fill(isForVip ? LEADERS : LEADERS.slice(0, -1), (card, leader, i) => {
      const camp = i + 1;
      const price = isForVip ? prices[i] : prices.at(-1);
      card.m_ground.url = `${RES}roleCamp_rect_${camp}`;
      card.m_seal.url = campSeal(camp);
      card.m_leader.url = portraitOf(leader, 'large');
      if (price) showPrice(card.m_btn_draw, price);
      card.m_btn_draw.onclick = () => this.recruit(camp);
      card.m_btn_odds.onclick = () =>
        sendNotification(screenNotes.PanelDrawCardDetailMediator.ID_OPENPANELDRAWCARDDETAILMEDIATOR, [
          type,
          camp,
        ]);
    });
  }

  private recruit(camp: number): void {
    const { type } = this;
    if (!hasHeroRoom()) return;
    if (type === DRAW.CAMP_VIP && isVipBelow(VIP)) return showSingleInfoConfirm(FOR_VIPS);
    if (!hasDrawsLeft(type)) return;
    if (!canDraw(type)) return showSingleInfoConfirm(textOf('@ResourceNotEnough'));
    SQDRAW_C.SendInfo(type, 0, 0, camp);
  }
}
