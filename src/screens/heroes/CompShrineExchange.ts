import { textOf } from '../../config/texts.ts';
import { SQCARD_EXCHANGE_C } from '../../net/requests/heroes.ts';
import { campSeal } from '../../parts/camps.ts';
import { fillCosts } from '../../parts/costs.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getStarConfigByStarId } from '../../state/heroRows.ts';
import { canPay } from '../../state/items.ts';
import { by, desc } from '../../state/order.ts';
import { GIVEN_STAR } from './candidates.ts';
import { celebrateStar } from './celebrate.ts';
import { drawCount, drawWanted, isHeldByLineUp } from './compose.ts';
import { fillHeroes } from './heroList.ts';

const LEAST_STAR = 7;
const UNKNOWN = { name: '??????', camp: 0, star: LEAST_STAR };

const order = by<CardData>(
  desc(({ star }) => star),
  desc(({ level }) => level),
);
const priceOf = ({ starId }: CardData) => getStarConfigByStarId(starId);

/** One hero becomes another, and keeps his star and his level. */
export class CompShrineExchange extends WindowComponent<'Com_Shrine_Exchange', number> {
  fromTop = this.ui.m_list_role;
  private cards: CardData[] = [];
  private chosen?: CardData;
  /** who is given for him: heroes of the kind that he becomes */
  given: string[] = [];
  /** who he was when his change was asked for */
  private former = 0;

  onShow(): void {
    const { ui } = this;
    ui.m_list_role.onTap = (_, index) => this.tap(this.cards[index]);
    ui.m_given.onclick = () => {
      if (this.chosen)
        sendNotification(NotificationIDs.ID_OpenPanelRoleChoose, { type: 1, cardId: this.chosen.id });
    };
    ui.m_btn_ok.onclick = () => this.exchange();
    super.onShow();
  }

  draw(): void {
    const { ui } = this;
    const service = CardService.instance;
    this.cards = service
      .getNormalCards()
      .filter(card => card.star >= LEAST_STAR && (!this.data || card.camp === this.data))
      .filter(card => priceOf(card)?.exchangenNum)
      .sort(order);
    if (!this.chosen || !this.cards.includes(this.chosen) || this.chosen.isFight) {
      this.chosen = this.cards.find(({ isFight }) => !isFight);
      this.given = [];
    }
    if (!this.given.every(id => service.isIdle(id))) this.given = [];

    const hero = this.chosen;
    fillHeroes(ui.m_list_role, this.cards, hero ? [hero.id] : []);
    const [first] = this.given.map(id => service.cards[id]);
    if (hero) SetHeroFrameComponentStyle(ui.m_now, hero);
    else drawWanted(ui.m_now, UNKNOWN, '????');
    const { camp, star } = hero ?? UNKNOWN;
    if (hero && first) SetHeroFrameComponentStyle(ui.m_next, { ...first, star, level: hero.level });
    else drawWanted(ui.m_next, { ...UNKNOWN, camp, star }, '????');
    ui.m_lab_fate.hidden = !!first;
    ui.m_given.seal.url = first ? '' : campSeal(camp);
    drawWanted(ui.m_given.frame, first ?? { ...UNKNOWN, camp, star: GIVEN_STAR });
    const price = hero && priceOf(hero);
    drawCount(ui.m_given, this.given.length, price?.exchangenNum ?? 1);
    if (!price) ui.m_given.bar.dataset.title = '?/?';
    fillCosts(ui.m_list_cost, (first && price?.exchangeCost) || []);
  }

  /** There is news of a hero. */
  tellChange(id?: string): void {
    const { chosen, former } = this;
    if (!former || !chosen || chosen.id !== id || chosen.defId === former) return;
    this.former = 0;
    celebrateStar(chosen, '转换成功');
  }

  private tap(card: CardData): void {
    if (!isHeldByLineUp(card)) {
      this.chosen = card;
      this.given = [];
    }
    this.draw();
  }

  private exchange(): void {
    const price = this.chosen && priceOf(this.chosen);
    if (!this.chosen || !price) return showSingleInfoConfirm(textOf('@NeedChooseOneToExchange'));
    if (this.given.length < price.exchangenNum) return showSingleInfoConfirm(textOf('@CardNotEnough'));
    if (!canPay(price.exchangeCost, true)) return;
    this.former = this.chosen.defId;
    SQCARD_EXCHANGE_C.SendInfo(this.chosen.id, this.given);
  }
}
