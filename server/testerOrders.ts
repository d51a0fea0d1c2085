/** What a tester can ask for, by the console of `?gm=1` or in the world's chat. */
import { find } from '../src/config/store.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import type { Player } from './player.ts';
import { holds, reward } from './purse.ts';
import { Refusal } from './refusal.ts';
import { addHero } from './things.ts';

const { ItemType_1, ItemType_2, ItemType_3, ItemType_4, ItemType_5, ItemType_7 } = GlobalVas;
/** Testers ask for millions. That many of these would drown the client; of the rest, more can't be told. */
const SINGLE: number[] = [ItemType_4, ItemType_5, ItemType_7];
const MOST_SINGLES = 100;
const MOST = 2 ** 31 - 1;
/** The bag takes any id. */
const IN_BAG: number[] = [ItemType_2, ItemType_3];

/** Each with the numbers that follow its name: "s_add_10000_1001_500". */
const ORDERS: Record<string, (player: Player, ...numbers: number[]) => void> = {
  s_add(player, type, itemId, itemCount = 1) {
    // the console finds the player's properties among the items, too
    const itemType = find('UserProperty', itemId) ? ItemType_1 : type;
    if (IN_BAG.includes(itemType) && !find('item', itemId)) throw new Refusal('notFound');
    const thing = { itemType, itemId, itemCount };
    const most = SINGLE.includes(itemType) ? MOST_SINGLES : MOST;
    if (holds(player, thing) + itemCount > most) throw new Refusal('full');
    reward(player, [thing]);
  },
  s_addCard(player, id, count, level, star) {
    const grade = find('cardStar', id * 100 + star);
    if (!grade || !find('cardLv', level)) throw new Refusal('notFound');
    if (count > MOST_SINGLES) throw new Refusal('full');
    for (let i = 0; i < count; i++)
      Object.assign(addHero(player, id), { LvDefId: level, StarDefId: grade.id });
  },
};

/** Does what a line of the chat orders. Answers whether it was an order. */
export function obey(player: Player, line: string): boolean {
  const [, order, numbers] = line.match(/^(s_[a-zA-Z]+)((?:_\d+)*)$/) ?? [];
  if (!order) return false;
  if (!Object.hasOwn(ORDERS, order)) throw new Refusal('notFound');
  ORDERS[order](player, ...numbers.split('_').slice(1).map(Number));
  return true;
}
