/** What a player spends and what he gets. His client hears of it by itself. */
import { create } from '@bufbuild/protobuf';
import { named } from '../data/named.ts';
import { type RewardInfo, RewardInfoSchema, ShowItemsSchema } from '../generated/protocol/Reward_pb.ts';
import { getItemArrFromCostOrDrop, type ItemEntry, shownItems } from '../src/config/parse.ts';
import { find } from '../src/config/store.ts';
import { code } from '../src/net/code.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import { COINS, GOLD, GUILD_AMOUNTS, PLAYER_AMOUNTS } from '../src/state/amounts.ts';
import { mergeItems } from '../src/state/mergeItems.ts';
import { type Player, tell } from './player.ts';
import { Refusal } from './refusal.ts';
import { addBloodEquip, addHero, addRune } from './things.ts';

const { ItemType_1, ItemType_2, ItemType_3, ItemType_4, ItemType_5, ItemType_6, ItemType_7 } = GlobalVas;

const EXPERIENCE = 1004;
export const SMELTING = 1006;

interface Purse {
  holds(player: Player, id: number): number;
  add(player: Player, id: number, count: number): void;
}

/** The record in which an amount stands, and its field. */
function place({ info, guild }: Player, id: number): [record: Record<string, unknown>, field: string] {
  const field = id === SMELTING ? 'SmeltValue' : PLAYER_AMOUNTS[id];
  if (field) return [info as never, field];
  if (id in GUILD_AMOUNTS) return [guild as never, GUILD_AMOUNTS[id]];
  throw new Error(`a player has no amount ${id}`);
}

/** What a member earns for his guild is counted, too. */
const EARNED: Record<number, ('totalContribute' | 'dayContribute' | 'dayActiveValue')[]> = {
  1042: ['totalContribute', 'dayContribute'],
  1043: ['dayActiveValue'],
};

const amounts: Purse = {
  holds(player, id) {
    const [record, field] = place(player, id);
    return Number(record[field]);
  },
  add(player, id, count) {
    const [record, field] = place(player, id);
    const former = record[field];
    record[field] = typeof former === 'bigint' ? former + BigInt(count) : Number(former) + count;
    if (id === EXPERIENCE) riseLevels(player);
    if (count > 0) for (const field of EARNED[id] ?? []) player.guild[field] += count;
  },
};

const bag: Purse = {
  holds: (player, id) => player.bag[id] ?? 0,
  add(player, id, count) {
    player.bag[id] = (player.bag[id] ?? 0) + count;
  },
};

/** A purse for things of which each is one of its kind. */
const single = (add: (player: Player, id: number) => void): Purse => ({
  holds: () => 0,
  add(player, id, count) {
    for (let i = 0; i < count; i++) add(player, id);
  },
});

const PURSES: Record<number, Purse> = {
  [ItemType_1]: amounts,
  [ItemType_2]: bag,
  [ItemType_3]: bag,
  [ItemType_4]: single(addHero),
  [ItemType_5]: single(addRune),
  [ItemType_6]: amounts,
  [ItemType_7]: single(addBloodEquip),
};

/** The client shows the gift of a new level with the news of it. */
function riseLevels(player: Player): void {
  const { info } = player;
  for (;;) {
    const level = find('playerLv', info.level);
    const next = find('playerLv', info.level + 1);
    if (!level || !next || info.exp < level.exp) return;
    info.exp -= level.exp;
    info.level = next.id;
    give(player, next.reward);
  }
}

let names: ReturnType<typeof named> | undefined;

/** Things by their names: "元宝100 招募令2 关羽1". */
export function goods(list: string): ItemEntry[] {
  names ??= named();
  return getItemArrFromCostOrDrop(names(list));
}

/** So many times as much of each thing. */
export const times = (count: number, things: ItemEntry[]): ItemEntry[] =>
  things.map(thing => ({ ...thing, itemCount: thing.itemCount * count }));

export const holds = (player: Player, { itemType, itemId }: ItemEntry): number =>
  PURSES[itemType].holds(player, itemId);

export const canPay = (player: Player, costs: ItemEntry[]): boolean =>
  costs.every(cost => holds(player, cost) >= cost.itemCount);

/** The refusals for what is asked for most. */
const LACKS: Record<number, string> = { [GOLD]: 'goldNotEnough', [COINS]: 'coinNotEnough' };

/** Takes what something costs; a player who can't pay it all is refused and keeps everything. */
export function pay(player: Player, costs: ItemEntry[]): void {
  const due = mergeItems(costs);
  for (const cost of due) {
    if (cost.itemCount < 0) throw new Refusal('failed');
    if (holds(player, cost) >= cost.itemCount) continue;
    const lack = cost.itemType === ItemType_1 ? 'resourceNotEnough' : 'itemNotEnough';
    throw new Refusal(LACKS[cost.itemId] ?? lack);
  }
  for (const { itemType, itemId, itemCount } of due) PURSES[itemType].add(player, itemId, -itemCount);
  player.paid.push(...due);
}

/** Gives things of any kind, and answers with what the reply shows of them. */
export function give(player: Player, things: ItemEntry[]): RewardInfo {
  for (const { itemType, itemId, itemCount } of things) PURSES[itemType].add(player, itemId, itemCount);
  return create(RewardInfoSchema, { ShowItems: shownItems(things) });
}

/** Shows what no reply does, in a window of its own. */
export function show(player: Player, things: ItemEntry[]): void {
  tell(player, code.SHOW_ITEM_S, ShowItemsSchema, { Items: { ShowItems: shownItems(things) } });
}

/** Gives things and shows them. */
export function reward(player: Player, things: ItemEntry[]): void {
  give(player, things);
  show(player, things);
}

/** Refuses things if there are heroes among them who find no room. */
export function needRoom({ heroes, info }: Player, things: ItemEntry[]): void {
  const coming = things.filter(({ itemType }) => itemType === ItemType_4);
  const count = coming.reduce((sum, { itemCount }) => sum + itemCount, Object.keys(heroes).length);
  if (coming.length && count > info.cardMaxCount) throw new Refusal('heroSpaceFull');
}

/** Gives things for a price. */
export function buy(player: Player, costs: ItemEntry[], things: ItemEntry[]): RewardInfo {
  needRoom(player, things);
  pay(player, costs);
  return give(player, things);
}
