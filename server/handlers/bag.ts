/*
 * Turns items from the bag into other things, by use or by sale. Use works out what the items
 * bring before it hands the exchange to `buy`, so an item that cannot be used is refused with
 * nothing taken. A sale pays with the items first and then gives their price.
 */
import {
  HPItemSellSchema,
  HPItemUseRetSchema,
  HPItemUseSchema,
} from '../../generated/protocol/ItemOpr_pb.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../../src/config/parse.ts';
import { find, type RowOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { contentsOf } from '../contents.ts';
import { frame } from '../frame.ts';
import { type Row, rule } from '../handler.ts';
import { buy, give, pay, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';

const FRAGMENT = 1;
const CHOICE = 3;
const items = (itemId: number, itemCount: number) => [{ itemType: GlobalVas.ItemType_2, itemId, itemCount }];

/** What using so many brings. Fragments of any hero bring one at random. */
function whatIsIn({ id, type, containItem }: RowOf<'item'>, count: number, choice: number): ItemEntry[] {
  if (containItem) return contentsOf(containItem, count, type === CHOICE ? choice : undefined);
  if (type !== FRAGMENT) throw new Refusal('failed');
  // What a fragment makes has the fragment's id less 100,000: 101,234 brings 1,234.
  return [{ itemType: GlobalVas.ItemType_4, itemId: id - 100_000, itemCount: count }];
}

export const bag: Row[] = [
  rule(code.ITEM_USE_C, HPItemUseSchema, (player, { ItemId, ItemCount, ChooseIndex }) => {
    const item = find('item', ItemId);
    if (!item || ItemCount < 1) throw new Refusal('notFound');
    // For fragments `ItemCount` is the number of things made, not of fragments spent: with a `num`
    // of 50, a count of 2 takes 100.
    const each = item.type === FRAGMENT ? item.num : 1;
    const things = whatIsIn(item, ItemCount, ChooseIndex);
    const RewardInfo = buy(player, items(ItemId, ItemCount * each), things);
    return frame(code.ITEM_USE_S, HPItemUseRetSchema, { RewardInfo });
  }),

  rule(code.ITEM_SELL_C, HPItemSellSchema, (player, { ItemId, Count }) => {
    const price = getItemArrFromCostOrDrop(find('item', ItemId)?.sellItem);
    // An empty price means that the item is not for sale.
    if (!price.length) throw new Refusal('failed');
    pay(player, items(ItemId, Count));
    give(player, times(Count, price));
  }),
];
