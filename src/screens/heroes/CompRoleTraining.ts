import { replaceStr } from '../../config/format.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_LV_UP_C } from '../../net/requests/heroes.ts';
import { setAttrItem } from '../../parts/attributes.ts';
import { fillCosts } from '../../parts/costs.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { openScreen } from '../../shell/hasScreen.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { getLevelConfigByLvId, getStepsConfigByStepId } from '../../state/heroRows.ts';
import { canPay } from '../../state/items.ts';
import { getCardLevelUpCosts, type LevelUp, nextRise } from '../../state/levels.ts';

const MAIN_ATTRIBUTES = [201, 202, 203, 204];

/** A hero's level and main attributes, and what makes him stronger. */
export class CompRoleTraining extends WindowComponent<'Com_Role_Training', CardData> {
  private plan?: LevelUp;

  onShow(): void {
    this.ui.m_btn_levelUp.onclick = () => this.levelUp();
    this.ui.m_btn_stepUp.onclick = () => {
      if (!this.isInCell('升阶')) openScreen(NotificationIDs.ID_OpenPanelRoleStepUp, this.data);
    };
    this.ui.m_btn_attrs.onclick = () => openScreen(NotificationIDs.ID_OpenPanelRoleProperty, this.data);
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
    const { cap, rise } = nextRise(hero);
    ui.m_rise.selectedIndex = rise;
    ui.m_bar_level.max = cap;
    ui.m_bar_level.value = hero.level;
    ui.m_bar_level.dataset.title = `等级 ${hero.level}/${cap}`;
    ui.m_list_attr.fill(MAIN_ATTRIBUTES, (row, id) => setAttrItem(row, id, hero.attrs?.[id]?.attrValue ?? 0));

    const row = getLevelConfigByLvId(hero.level);
    this.plan = row && getCardLevelUpCosts(row, cap);
    const times = this.plan?.times ?? 1;
    ui.m_btn_levelUp.textContent =
      times > 1 ? replaceStr(textOf('@LevelUpCount'), times) : textOf('@LevelUp');
    const costs = this.costs();
    fillCosts(ui.m_list_cost, costs);
    for (const button of [ui.m_btn_levelUp, ui.m_btn_stepUp])
      button.toggleAttribute('data-red', canPay(costs));
  }

  /** What the next levels cost, or the step that has to come before them. */
  private costs(): ItemEntry[] {
    return this.plan?.costs ?? getStepsConfigByStepId(this.data.stepId)?.cost ?? [];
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
