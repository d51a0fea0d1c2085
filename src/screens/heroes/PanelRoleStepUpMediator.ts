/*
 * Compares a hero's present step with his next one and sends the request to take it. A
 * notification carrying the hero opens the window. Its drawing reads both steps from the config
 * chain, lists the changes and leaves the costs in a field that the button's handler checks later,
 * so a rise is always measured against the costs last drawn.
 */
import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_STEPS_UP_C } from '../../net/requests/heroes.ts';
import { fillCosts } from '../../parts/costs.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { RES } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { Attr } from '../../state/attributes.ts';
import { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { chain } from '../../state/chain.ts';
import { canPay } from '../../state/items.ts';
import { nextRise } from '../../state/levels.ts';

/** life, attack, defence, speed */
const ATTRIBUTES = [Attr.life, Attr.attack, Attr.defence, Attr.speed];

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelRoleStepUp]: CardData;
  }
}

/** What a hero's next step makes of him, and what it costs. */
export class PanelRoleStepUpMediator extends BaseMediator<'Com_Role_Win_Step_Up', CardData> {
  static readonly NAME = 'PanelRoleStepUpMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Step_Up' } as const;
  on = { [NotificationIDs.ID_OpenPanelRoleStepUp]: (hero: CardData) => this.open(hero) };
  private costs: ItemEntry[] = [];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_step.onclick = () => this.rise();
  }

  draw(): void {
    const { ui, body: hero } = this;
    const [now, next] = chain('cardSteps', hero.stepId);
    if (!now || !next) return;
    SetHeroFrameComponentStyle(ui.m_hero, hero);
    ui.m_lab_now.textContent = `${now.steps}阶`;
    ui.m_lab_next.textContent = `${next.steps}阶`;
    // The copy carries the next step's id, so his future attributes can be worked out while the
    // hero himself stays as he is. It is a shallow copy: nested objects such as attrs are still
    // shared with him.
    const risen = Object.assign(new CardData(), hero, { stepId: next.id });
    const attrs = CardService.instance.GetCardAttr(risen);
    const changes = ATTRIBUTES.map(id => ({
      icon: `${RES}Attr${id}`,
      title: `@Attr_${id}`,
      before: hero.attrs?.[id]?.attrValue,
      after: attrs?.[id]?.attrValue,
    }));
    // on the last step the stars set it
    const after = nextRise(risen).cap;
    const cap = { icon: `${RES}btn_camp`, title: '@LevelLimit', before: now.maxLv, after };
    ui.m_list_change.fill([cap, ...changes], (row, { icon, title, before, after }) => {
      row.icon.url = icon;
      row.title.textContent = textOf(title);
      // A value that is missing leaves the place blank instead of showing "undefined", while a
      // real 0 is still shown.
      row.before.textContent = String(before ?? '');
      row.after.textContent = String(after ?? '');
    });
    // Entries with a count of 0 are neither shown nor asked for, as rise checks this same list.
    this.costs = now.cost.filter(({ itemCount }) => itemCount > 0);
    fillCosts(ui.m_list_cost, this.costs);
  }

  private rise(): void {
    // If the costs can't be met, nothing is sent and the window stays open.
    if (!canPay(this.costs, true)) return;
    SQCARD_STEPS_UP_C.SendInfo(this.body.id);
    this.UIBtnClose();
  }
}
