import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_RESOLVE_C } from '../../net/requests/heroes.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { askWhether, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getStarConfigByStarId } from '../../state/heroRows.ts';
import { asc, by } from '../../state/order.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { isHeldByLineUp } from './compose.ts';
import { fillHeroes } from './heroList.ts';

const MOST = 15;

const order = by<CardData>(
  asc(({ star }) => star),
  asc(({ level }) => level),
);
const isInCell = ({ id }: CardData) => ResonanceCellService.instance.checkCardHasInCells(id);

/** Whoever has so many stars is not given up unasked. */
const DEAR = 4;

/** Heroes are given up for souls, and for what they have cost. */
export class CompShrineSacrifice extends WindowComponent<'Com_Shrine_Sacrifice', number> {
  fromTop = this.ui.m_list_role;
  private cards: CardData[] = [];
  private chosen: string[] = [];

  onShow(): void {
    const { ui } = this;
    this.chosen = [];
    ui.m_list_role.onTap = (_, index) => this.tap(this.cards[index]);
    ui.m_btn_auto.onclick = () => this.addFirst();
    ui.m_btn_ok.onclick = () => this.sacrifice();
    super.onShow();
  }

  draw(): void {
    const { ui } = this;
    const service = CardService.instance;
    this.cards = service
      .getNormalCards()
      .filter(({ camp }) => !this.data || camp === this.data)
      .filter(({ starId }) => getStarConfigByStarId(starId)?.resolveAward.length)
      .sort(order);
    this.chosen = this.chosen.filter(id => service.isIdle(id) && this.cards.some(card => card.id === id));
    fillHeroes(ui.m_list_role, this.cards, this.chosen);
    fillRewards(ui.m_list_reward, service.GetCardDecomposeRewards(this.chosen));
    ui.m_lab_count.textContent = replaceStr(textOf('@HasChooseNum'), this.chosen.length, MOST);
  }

  private tap(card: CardData): void {
    if (this.chosen.includes(card.id)) this.chosen = this.chosen.filter(id => id !== card.id);
    else if (this.chosen.length >= MOST) showSingleInfoConfirm(textOf('@ExceedSacrificeMaxValue'));
    else if (isInCell(card)) showSingleInfoConfirm(`当前${textOf('@Hero')}在武魂传承中`);
    else if (!isHeldByLineUp(card)) this.chosen = [...this.chosen, card.id];
    this.draw();
  }

  private sacrifice(): void {
    const { chosen } = this;
    if (!chosen.length) return;
    const dear = this.cards.filter(({ id, star }) => star >= DEAR && chosen.includes(id));
    const give = () => void sayDone('献祭成功', SQCARD_RESOLVE_C.SendInfo(chosen));
    if (!dear.length) return give();
    const names = dear.map(({ name, star }) => `${star}星${name}`).join('、');
    askWhether(`将献祭${names}，献祭后不可恢复，是否继续？`, give);
  }

  /** Of the first of the list, all who are free. */
  private addFirst(): void {
    for (const card of this.cards.slice(0, MOST)) {
      const isFree = CardService.instance.isIdle(card.id) && !this.chosen.includes(card.id);
      if (isFree && this.chosen.length < MOST) this.chosen = [...this.chosen, card.id];
    }
    if (!this.chosen.length) showSingleInfoConfirm(textOf('@NoneCardMeetConditions'));
    this.draw();
  }
}
