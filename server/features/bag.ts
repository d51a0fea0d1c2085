import { HPItemInfoSyncSchema } from '../../generated/protocol/Item_pb.ts';
import {
  HPItemSellSchema,
  HPItemUseRetSchema,
  HPItemUseSchema,
} from '../../generated/protocol/ItemOpr_pb.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../../src/config/parse.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { contentsOf } from '../contents.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { buy, canPay, give, goods, pay, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { each } from '../told.ts';

class State {
  /** how many he has of each item, fragment and equipment that nobody wears; 0 of what has run out */
  bag: Record<number, number> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const { ItemType_1, ItemType_2, ItemType_3, ItemType_4, ItemType_5, ItemType_7 } = GlobalVas;

/** The counts of equipment or of all else, also of what has run out. */
export function inBag<T>(
  { bag }: Player,
  isEquipment: boolean,
  record: (id: number, count: number) => T,
): Record<string, T> {
  const counts = Object.entries(bag).filter(([id]) => isEquipment === Boolean(find('equipment', Number(id))));
  return Object.fromEntries(counts.map(([id, count]) => [id, record(Number(id), count)]));
}

/** what the rich account has of each currency, in the worth of 元宝 */
const WEALTH = 200_000;

const some = <R extends { id: number }>(itemType: number, rows: R[], count: (row: R) => number) =>
  rows.map(row => ({ itemType, itemId: row.id, itemCount: count(row) }));

/** All that can be had; of heroes two, of soldiers as many as they are needed for. */
const everything = () => [
  ...some(
    ItemType_1,
    rowsOf('UserProperty').filter(({ worth }) => worth),
    ({ worth }) => Math.round(WEALTH / worth),
  ),
  ...some(
    ItemType_2,
    // lower ids are currencies, and supplies of the climb
    rowsOf('item').filter(({ id }) => id > 10_000 && !find('equipment', id)),
    ({ id, num }) => (num ? Math.ceil(num * (0.5 + (id % 3))) : 100),
  ),
  ...some(ItemType_3, rowsOf('equipment'), ({ id }) => 20 - (id % 100)),
  ...some(ItemType_4, rowsOf('card'), ({ type }) => (type ? 2 : 6)),
  ...some(ItemType_5, rowsOf('rune'), ({ id }) => 8 - id),
  ...some(ItemType_7, rowsOf('bloodBaseEquip'), () => 1),
];

const FRAGMENT = 1;
const CHOICE = 3;
const items = (itemId: number, itemCount: number) => [{ itemType: ItemType_2, itemId, itemCount }];

/** What using so many brings. Fragments of any hero bring one at random. */
function whatIsIn({ id, type, containItem }: RowOf<'item'>, count: number, choice: number): ItemEntry[] {
  if (containItem) return contentsOf(containItem, count, type === CHOICE ? choice : undefined);
  if (type !== FRAGMENT) throw new Refusal('failed');
  return [{ itemType: ItemType_4, itemId: id - 100_000, itemCount: count }];
}

export default {
  state: State,

  // 赵云 is within reach
  begin(player) {
    give(player, goods('赵云碎片30 铜钱袋2'));
  },

  demo(player) {
    give(player, everything());
  },

  news: [
    each(code.ITEM_INFO_SYNC_S, HPItemInfoSyncSchema, 'ItemInfos', player =>
      inBag(player, false, (ItemId, Count) => ({ ItemId, Count })),
    ),
  ],

  requests: [
    rule(code.ITEM_USE_C, HPItemUseSchema, (player, { ItemId, ItemCount, ChooseIndex }) => {
      const item = find('item', ItemId);
      if (!item || ItemCount < 1) throw new Refusal('notFound');
      const used = items(ItemId, ItemCount * (item.type === FRAGMENT ? item.num : 1));
      // first of all, or a billion boxes would be opened that he doesn't have
      if (!canPay(player, used)) throw new Refusal('itemNotEnough');
      const RewardInfo = buy(player, used, whatIsIn(item, ItemCount, ChooseIndex));
      return frame(code.ITEM_USE_S, HPItemUseRetSchema, { RewardInfo });
    }),

    rule(code.ITEM_SELL_C, HPItemSellSchema, (player, { ItemId, Count }) => {
      const price = getItemArrFromCostOrDrop(find('item', ItemId)?.sellItem);
      if (!price.length) throw new Refusal('failed');
      pay(player, items(ItemId, Count));
      give(player, times(Count, price));
    }),
  ],
} satisfies Feature;
