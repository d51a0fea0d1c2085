import { replaceStr } from '../../config/format.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_LV_UP_C } from '../../net/requests/heroes.ts';
import { setAttrItem } from '../../parts/attributes.ts';
import { fillCosts } from '../../parts/costs.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { Attr } from '../../state/attributes.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getLevelConfigByLvId, getStepsConfigByStepId } from '../../state/heroRows.ts';
import { canPay } from '../../state/items.ts';
import { getCardLevelUpCosts, grown, type LevelUp, nextRise, RISE } from '../../state/levels.ts';

const MAIN_ATTRIBUTES = [Attr.attack, Attr.life, Attr.defence, Attr.speed];

/** A hero's level and main attributes, and what makes him stronger. */
export class CompRoleTraining extends WindowComponent<'Com_Role_Training', CardData> {
  private plan?: LevelUp;

  onShow(): void {
    this.ui.m_btn_levelUp.onclick = () => this.levelUp();
    this.ui.m_btn_stepUp.onclick = () => {
      if (!this.isInCell('升阶')) sendNotification(NotificationIDs.ID_OpenPanelRoleStepUp, this.data);
    };
    this.ui.m_btn_reborn.onclick = () => {
      if (!this.isInCell('重生')) sendNotification(NotificationIDs.ID_OpenPanelRoleReborn, this.data);
    };
    this.ui.m_btn_attrs.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelRoleProperty, this.data);
    super.onShow();
  }

  addEvent(): void {
    EventMgr.instance.addEventListener(EventType.CardLevelUp, this.levelUp, this);
  }
  removeEvent(): void {
    EventMgr.instance.removeEventListener(EventType.CardLevelUp, this.levelUp, this);
  }

  draw(): void {
    const { ui, data: hero } = this;
    // the book shows everyone at his best
    const { cap, rise } = hero.id ? nextRise(hero) : { cap: hero.level, rise: RISE.NONE };
    ui.m_rise.selectedIndex = rise;
    ui.m_bar_level.max = cap;
    ui.m_bar_level.value = hero.level;
    ui.m_bar_level.dataset.title = `${textOf('@LevelTest')} ${hero.level}/${cap}`;
    ui.m_list_step.count = hero.stepMax;
    for (const [i, { el }] of ui.m_list_step.rows.entries()) el.toggleAttribute('data-taken', i < hero.step);
    ui.m_btn_reborn.hidden = !hero.id || hero.level <= 1;

    const row = getLevelConfigByLvId(hero.level);
    this.plan = row && getCardLevelUpCosts(row, cap);
    const times = this.plan?.times ?? 1;
    this.drawAttributes(times);
    ui.m_btn_levelUp.textContent =
      times > 1 ? replaceStr(textOf('@LevelUpCount'), times) : textOf('@LevelUp');
    const costs = this.costs();
    fillCosts(ui.m_list_cost, costs);
    for (const button of [ui.m_btn_levelUp, ui.m_btn_stepUp])
      showDot(button, !hero.resonancelevel && canPay(costs));
  }

  /** Beside each main attribute stands what the button makes of it. */
  private drawAttributes(levels: number): void {
    const { data: hero } = this;
    // in a cell his own levels make no difference
    const isDone = !hero.id || hero.resonancelevel > 0 || hero.level >= hero.levelMax;
    const next = isDone ? undefined : CardService.instance.GetCardAttr(grown(hero, levels));
    if (!isDone && !next) console.error('没有找到下一等级属性', hero.id);
    this.ui.m_list_attr.fill(MAIN_ATTRIBUTES, (row, id) => {
      setAttrItem(row.now, id, hero.attrs?.[id]?.attrValue ?? 0);
      row.next.textContent = String(next?.[id]?.attrValue ?? '');
    });
  }

  /** What the next levels cost, or the step that has to come before them. */
  private costs(): ItemEntry[] {
    const costs = this.plan?.costs ?? getStepsConfigByStepId(this.data.stepId)?.cost ?? [];
    return costs.filter(({ itemCount }) => itemCount > 0);
  }

  private levelUp(): void {
    if (!this.plan || this.isInCell('升级') || !canPay(this.plan.costs, true)) return;
    SQCARD_LV_UP_C.SendInfo(this.data.id, this.plan.times);
  }

  /** Who has the level of a resonance cell can't rise himself. The player is told. */
  private isInCell(wish: string): boolean {
    if (!this.data.resonancelevel) return false;
    showSingleInfoConfirm(`${textOf('@Hero')}在武魂传承中，需要取出才能${wish}`);
    return true;
  }
}
