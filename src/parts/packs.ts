import { replaceStr } from '../config/format.ts';
import type { ItemEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { showDot } from '../shell/dots.ts';
import { CLAIMABLE, type State } from '../state/tasks.ts';
import type { Sale } from '../state/welfare.ts';
import { buyForMoney } from './buyForMoney.ts';
import { setCostItemInfo } from './costs.ts';
import { fillRewards } from './rewards.ts';

export interface Pack {
  title: string;
  rewards: readonly ItemEntry[];
  /** as its button says it */
  price: string;
  isFree?: boolean;
  /** more than the player has */
  lacks?: boolean;
  /** what else is to know: how many can still be had, for one */
  note?: string;
  /** the price that it would have elsewhere */
  before?: ItemEntry;
  /** on offer, paid for and to be taken, or gone */
  state: State;
  /** what is stamped on one that is gone, unless it was taken */
  gone?: string;
}

/** "剩余1/2", in red when none is left. */
export const leftText = (left: number, limit: number): string =>
  replaceStr(textOf(left > 0 ? '@RemainingCount1' : '@RemainingCount2'), left, limit);

/** Lists packs that are sold for money. `take` asks for one that is free or paid for. */
export function fillSales(
  list: List<Ui<'Comp_Pack'>>,
  sales: readonly Sale[],
  take?: (id: number) => void,
): void {
  list.fill(sales, (row, { id, name, price, goodsId, reward, limit, left, state }) => {
    const pack = {
      title: name,
      rewards: reward,
      price: price + textOf('@RMB'),
      isFree: !price,
      note: leftText(left, limit),
      state,
    };
    showPack(row, pack, () => {
      if (price && state !== CLAIMABLE) buyForMoney({ goodsId, price });
      else take?.(id);
    });
  });
}

/** Draws a pack; `act` is what its button does: it buys the pack, or takes what was paid for. */
export function showPack(row: Ui<'Comp_Pack'>, pack: Pack, act: () => void): void {
  const { title, rewards, price, isFree = false, lacks = false, note = '', before, state, gone } = pack;
  row.title.textContent = title;
  row.note.text = note;
  fillRewards(row.list_rewards, rewards);
  row.state.selectedIndex = state;
  row.before.visible = !!before;
  if (before) setCostItemInfo(row.before, before);
  if (gone) row.gone.textContent = gone;
  row.btn_buy.textContent = price;
  row.btn_buy.classList.toggle('primary', isFree);
  row.btn_buy.toggleAttribute('data-lacks', lacks);
  showDot(row.btn_buy, isFree);
  row.btn_buy.onclick = act;
  row.btn_get.onclick = act;
}
