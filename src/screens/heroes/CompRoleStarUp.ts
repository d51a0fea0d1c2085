import { textOf } from '../../config/texts.ts';
import { fillCosts } from '../../parts/costs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { chain } from '../../state/chain.ts';
import { isBelow } from '../../state/locks.ts';
import { type ComposePlan, STAR_LIMIT } from '../../state/starUp.ts';
import { drawSlot, keptPlan, levelNeeded, openSlot, type PlanSlot, sendStarUp, slotsOf } from './compose.ts';

/** What a hero's next star brings, who is given for it, and what it costs. */
export class CompRoleStarUp extends WindowComponent<'Com_Role_Star_Up', CardData> {
  private plan?: ComposePlan;

  onShow(): void {
    this.ui.m_btn_up.onclick = () => this.plan && sendStarUp(this.plan);
    this.ui.m_list_slot.onTap = ({ data }) => this.plan && openSlot(this.plan, data as PlanSlot);
    super.onShow();
  }

  onHide(): void {
    super.onHide();
    CardService.instance.cardComposeTempData = undefined;
  }

  draw(): void {
    const { ui, data: hero } = this;
    const { defId, starId, id } = hero;
    const [, next] = chain('cardStar', starId);
    this.plan = keptPlan(hero) ?? CardService.instance.getComposeData(defId, starId, id, STAR_LIMIT);
    // at the last star the window shows another page
    if (!next || !this.plan) return;
    ui.m_lab_now.textContent = `${hero.star}星`;
    ui.m_lab_next.textContent = `${next.star}星`;
    const gains = next.desc.split('|').map(piece => piece.split(','));
    ui.m_list_gain.fill(gains, (line, [name, now, after]) => {
      line.title.textContent = name;
      line.before.textContent = now ?? '';
      line.after.textContent = after ?? '';
      line.el.toggleAttribute('data-text', now === undefined);
    });
    ui.m_list_slot.fill(slotsOf(this.plan), drawSlot);
    const { needPlayerLv } = next;
    ui.m_lab_notice.toggleAttribute('data-lacks', isBelow(needPlayerLv));
    ui.m_lab_notice.textContent = isBelow(needPlayerLv)
      ? levelNeeded(needPlayerLv)
      : textOf('@CostCardNotice');
    fillCosts(ui.m_list_cost, next.itemCost);
  }
}
