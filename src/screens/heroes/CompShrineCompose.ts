import { fillCosts } from '../../parts/costs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { CardService, canAffordStar } from '../../state/CardService.ts';
import { chain } from '../../state/chain.ts';
import { getConfigByDefId } from '../../state/heroRows.ts';
import { asc, by, desc } from '../../state/order.ts';
import type { ComposePlan } from '../../state/starUp.ts';
import { celebrateStar } from './celebrate.ts';
import {
  drawCount,
  drawSlot,
  drawWanted,
  givenFor,
  heroWanted,
  keptPlan,
  openSlot,
  type PlanSlot,
  sendStarUp,
  slotsOf,
} from './compose.ts';

const firstStar = (defId: number) => getConfigByDefId(defId)?.starBaseDefId ?? 0;

/** Who would rise, how many of those whom it takes are there, and whether he can now. */
function lookOf(plan: ComposePlan) {
  const { id, defId, star, needCount } = plan;
  const there = givenFor(plan).length + (id ? 1 : 0);
  const isReady = there >= needCount && canAffordStar(firstStar(defId));
  return { id: defId, star: star + 1, there, needCount, isReady };
}

const order = by<ReturnType<typeof lookOf>>(
  desc(({ there, needCount }) => there / needCount),
  desc(({ star }) => star),
  asc(({ id }) => id),
);

function drawPlan(row: Ui<'Com_Role_Slot'>, { id, star, there, needCount }: ReturnType<typeof lookOf>): void {
  drawWanted(row.frame, heroWanted(id, star));
  drawCount(row, there, needCount);
}

/** Heroes who could rise above the star they come with. */
export class CompShrineCompose extends WindowComponent<'Com_Shrine_Compose', number> {
  fromTop = this.ui.m_list_role;
  private plans: ComposePlan[] = [];
  private chosen?: ComposePlan;
  /** the one that was sent last */
  private asked?: ComposePlan;

  onShow(): void {
    const { ui } = this;
    ui.m_list_role.onTap = (_, index) => this.choose(this.plans[index]);
    ui.m_list_slot.onTap = ({ data }) => this.chosen && data && openSlot(this.chosen, data as PlanSlot);
    ui.m_btn_ok.onclick = () => {
      this.asked = this.chosen;
      if (this.asked) sendStarUp(this.asked);
    };
    this.chosen = undefined;
    super.onShow();
  }

  draw(): void {
    this.plans = [...CardService.instance.planFirstStars()]
      .filter(({ defId }) => !this.data || getConfigByDefId(defId)?.camp === this.data)
      .sort((a, b) => order(lookOf(a), lookOf(b)));
    // after a rise, too: the next tap must not take heroes for somebody else
    const place = this.plans.findIndex(({ defId }) => defId === this.chosen?.defId);
    const kept = keptPlan(this.plans[place]);
    if (kept) this.plans[place] = kept;
    this.choose(this.plans[place] ?? this.plans[0]);
  }

  /** There is news of a hero. */
  tellRise(id?: string): void {
    const hero = CardService.instance.getCardDataById(id ?? '');
    if (!hero || hero.id !== this.asked?.id || hero.star <= this.asked.star) return;
    this.asked = undefined;
    celebrateStar(hero, '合成成功');
  }

  private choose(plan?: ComposePlan): void {
    const { ui, plans } = this;
    this.chosen = plan;
    CardService.instance.cardComposeTempData = plan;
    ui.m_list_role.fillChanged(plans.map(lookOf), (row, look) => {
      drawPlan(row, look);
      showDot(row, look.isReady);
    });
    ui.m_list_role.selectedIndex = plan ? plans.indexOf(plan) : -1;
    ui.m_altar.hidden = !plan;
    if (!plan) return;
    drawPlan(ui.m_target, lookOf(plan));
    showDot(ui.m_btn_ok, lookOf(plan).isReady);
    const self = heroWanted(plan.defId, plan.star);
    ui.m_list_slot.fill([undefined, ...slotsOf(plan)], (row, slot) => {
      row.el.toggleAttribute('data-self', !slot);
      if (slot) return drawSlot(row, slot);
      drawWanted(row.frame, self);
      drawCount(row, plan.id ? 1 : 0, 1);
    });
    const [, next] = chain('cardStar', firstStar(plan.defId));
    fillCosts(ui.m_list_cost, next?.itemCost ?? []);
  }
}
