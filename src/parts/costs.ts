import { getNumberStr } from '../config/format.ts';
import type { ItemEntry } from '../config/parse.ts';
import type { Component, Ui } from '../platform/ui/component.ts';
import type { Pic, RichText } from '../platform/ui/elements.ts';
import type { List } from '../platform/ui/list.ts';
import { ItemService } from '../state/ItemService.ts';
import { checkEnough, getOwnedCount } from '../state/items.ts';
import { itemPicture, RES } from './itemBox.ts';
import { showItemTips } from './itemTips.ts';

/** Shows what something costs on a `Comp_Cost` or its kin, in green when the player has it. A tap says what it is. */
export function setCostItemInfo(widget: Component, cost: ItemEntry): void {
  const owned = getOwnedCount(cost);
  if (owned === undefined) return console.error('该消耗类型没有逻辑', cost);
  const price = getNumberStr(cost.itemCount, 2);
  const colored = `[color=#${owned >= cost.itemCount ? '66FF66' : 'FF6600'}]${price}[/color]`;
  const counts: Record<string, string> = {
    name1: colored,
    name2: price,
    name3: `${colored}/${getNumberStr(owned, 2)}`,
  };
  const kind = widget.el.firstElementChild?.getAttribute('name') ?? '';
  if (!counts[kind]) return console.error('没有改组件逻辑', kind);

  const count = widget.child<RichText>('lab_count');
  const icon = widget.child<Pic>('loader_icon');
  const name = widget.child('lab_name');
  if (count) count.text = counts[kind];
  if (icon) icon.url = `${RES}item${cost.itemId}`;
  if (name && kind === 'name2') name.textContent = ItemService.instance.GetItemIDName(cost.itemId) ?? '';
  widget.el.toggleAttribute('data-lacks', kind !== 'name2' && owned < cost.itemCount);
  widget.data = cost;
  widget.onclick = () => ShowCostTips(widget);
}

/** Shows how much the player has of something on a `Comp_Cost`. A tap says what it is. */
export function showOwned(widget: Ui<'Comp_Cost'>, itemType: number, itemId: number): void {
  const entry = { itemType, itemId, itemCount: 1 };
  widget.loader_icon.url = `${RES}item${itemId}`;
  widget.lab_count.text = getNumberStr(getOwnedCount(entry) ?? 0, 2);
  widget.el.removeAttribute('data-lacks');
  widget.data = entry;
  widget.onclick = () => ShowCostTips(widget);
}

/** Writes a price on the button that pays it, in red when the player can't. */
export function showPrice(button: Ui<'Comp_Price'>, price: ItemEntry): void {
  button.icon.url = `${RES}item${price.itemId}`;
  button.title.textContent = getNumberStr(price.itemCount, 2);
  button.el.toggleAttribute('data-lacks', (getOwnedCount(price) ?? 0) < price.itemCount);
}

/** Writes on a button that draws from a game of luck what that takes, in red when the player can't pay. */
export function showDraw(button: Ui<'Comp_Draw'>, title: string, cost?: ItemEntry): void {
  button.title.textContent = title;
  button.icon.url = cost ? itemPicture(cost.itemId) : '';
  button.icon.hidden = !cost;
  button.count.textContent = cost ? getNumberStr(cost.itemCount, 2) : '';
  button.el.toggleAttribute('data-lacks', !!cost && !checkEnough(cost));
}

/** Shows all that something costs, one `Comp_Cost` or the like each. */
export function fillCosts<Row extends Component>(list: List<Row>, costs: readonly ItemEntry[]): void {
  list.fill(costs, setCostItemInfo);
}

/** Says what the item is that a component has as its data. */
export function ShowCostTips({ data }: Component): void {
  const cost = data as ItemEntry | undefined;
  if (cost) showItemTips(cost.itemType, cost.itemId);
}
