/** Two turntables of treasures: each draw takes a key and brings luck, which opens boxes. */

import {
  HPActivity201DrawRetSchema,
  HPActivity201DrawSchema,
  HPActivity201RefreshSchema,
  HPGetActivity201AwardSchema,
  HPGetActivity201InfoRetSchema,
  HPGetActivity201InfoSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw, pick } from '../luck.ts';
import type { Player } from '../player.ts';
import { give, goods, needRoom, pay, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { proclaim } from './chat.ts';
import { did } from './task.ts';

/**
 * One turntable of one player. What lies on it, its luck and its opened boxes last beyond the day;
 * `drawn` and `isRefreshed` begin anew with each.
 */
interface Turntable {
  /** a row of the table for each place */
  places: number[];
  /** how often each was drawn today */
  drawn: Record<number, number>;
  /**
   * Grows with each draw up to `MOST_LUCK` and falls back to 0 when the last box is opened.
   */
  luck: number;
  /** the boxes that he has opened with it */
  opened: number[];
  /**
   * Whether today's free refresh is used up; from then on a refresh costs something.
   */
  isRefreshed: boolean;
}

class State {
  /** by type, 1 and 2 */
  turntables: Record<number, Turntable> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const TYPES = [1, 2];
/**
 * This list and the next two are indexed by type. Types begin at 1, so the first entry only fills
 * the gap.
 */
const KEYS = ['', '白银钥匙', '黄金钥匙'];
const GOALS = [0, Goal.TURNTABLE_NUM, Goal.HIGH_ZP];
const BOXES = [0, 5, 6];
/**
 * A draw of ten brings 100 luck, so a hundred draws fill it from 0 to the most.
 */
const LUCK_OF_A_DRAW = 10;
const MOST_LUCK = 1000;

const PLACES = [1, 2, 3, 4, 5, 6, 7, 8];
/** the place with the best things */
const TREASURES = 1;
/** What lies on each place; never the same again, while there is something else. */
const fill = (type: number, former: number[] = []) =>
  PLACES.map(place => {
    const offers = rowsOf('activity201').filter(row => row.type === type && row.pos === place);
    // `former` holds the rows of all places, but a row belongs to one place, so each place loses
    // at most what lay on it.
    const others = offers.filter(({ id }) => !former.includes(id));
    // If the former row was the only one for this place, it is put up again.
    return pick(others.length ? others : offers, 1)[0].id;
  });

/**
 * Makes a turntable when it is first asked for, which even a look at the dot does. Those who want
 * one go through here, so they needn't ask whether it exists.
 */
function turntableOf({ turntables }: Player, type: number): Turntable {
  // Comes first, so that a number from a request never adds a turntable of another type.
  if (!TYPES.includes(type)) throw new Refusal('notFound');
  turntables[type] ??= { places: fill(type), drawn: {}, luck: 0, opened: [], isRefreshed: false };
  return turntables[type];
}

const boxesOf = (type: number) => rowsOf('awardBase').filter(row => row.type === BOXES[type]);

/**
 * Whether there is something to take for nothing: today's free refresh, or a box that luck has
 * reached and that is still closed. A new turntable has its free refresh, so it lights the dot at
 * once.
 */
function canTake(player: Player, type: number): boolean {
  const { luck, opened, isRefreshed } = turntableOf(player, type);
  return !isRefreshed || boxesOf(type).some(({ id, params }) => params <= luck && !opened.includes(id));
}

export default {
  state: State,

  demo(player) {
    Object.assign(turntableOf(player, 1), { luck: 430, opened: [50_001] });
    Object.assign(turntableOf(player, 2), { luck: 180, isRefreshed: true });
  },

  // Turntables that nobody has looked at yet don't exist and need no renewal.
  newDay({ turntables }) {
    for (const turntable of Object.values(turntables))
      Object.assign(turntable, { drawn: {}, isRefreshed: false });
  },

  dots: { [RedType.RED_ACTIVITY_201]: player => TYPES.some(type => canTake(player, type)) },

  requests: [
    rule(code.ACTIVITY_201_INFO_C, HPGetActivity201InfoSchema, (player, { type }) => {
      const { places, drawn, luck, opened, isRefreshed } = turntableOf(player, type);
      return frame(code.ACTIVITY_201_INFO_S, HPGetActivity201InfoRetSchema, {
        items: places,
        activeValue: luck,
        awardIds: opened,
        itemData: Object.entries(drawn).map(([id, num]) => ({ id: Number(id), num })),
        freeRefresh: Number(isRefreshed),
        type,
      });
    }),

    rule(code.ACTIVITY_201_DRAW_C, HPActivity201DrawSchema, (player, { type, num }) => {
      const turntable = turntableOf(player, type);
      // Checked before paying, because the number becomes part of the price: type 1 with 10 asks
      // for 白银钥匙10.
      if (num !== 1 && num !== 10) throw new Refusal('failed');
      pay(player, goods(`${KEYS[type]}${num}`));
      // Draws one after another, not all at once, since each raises a count that the next must
      // respect. A row with a `limitNum` of 1 that comes first is out for the other nine; a
      // `limitNum` of 0 sets no limit.
      const drawn = Array.from({ length: num }, () => {
        const offers = turntable.places
          .map(id => find('activity201', id)!)
          .filter(({ id, limitNum }) => !limitNum || (turntable.drawn[id] ?? 0) < limitNum);
        const { id } = draw(offers, ({ weightValue }) => weightValue);
        turntable.drawn[id] = (turntable.drawn[id] ?? 0) + 1;
        return id;
      });
      // A treasure drawn twice is proclaimed twice, each time by its first item.
      for (const { pos, items } of drawn.map(id => find('activity201', id)!))
        if (pos === TREASURES) proclaim('wonTreasure', player.info.name, find('item', items[0].itemId)!.name);
      // What goes beyond the most is lost: 950 and a draw of ten make 1000, not 1050.
      turntable.luck = Math.min(turntable.luck + num * LUCK_OF_A_DRAW, MOST_LUCK);
      did(player, GOALS[type], num);
      // the client shows them when its pointer stands still
      give(
        player,
        drawn.flatMap(id => find('activity201', id)!.items),
      );
      // The rows in the order in which they were drawn, repeats included.
      return frame(code.ACTIVITY_201_DRAW_S, HPActivity201DrawRetSchema, { goodsId: drawn });
    }),

    rule(code.ACTIVITY_201_AWARD_C, HPGetActivity201AwardSchema, (player, { type, awardId }) => {
      const turntable = turntableOf(player, type);
      const boxes = boxesOf(type);
      // Sought among the boxes of this type, so a box of the other turntable is not found.
      const box = boxes.find(({ id }) => id === awardId);
      if (!box) throw new Refusal('notFound');
      if (turntable.opened.includes(awardId)) throw new Refusal('alreadyTaken');
      if (turntable.luck < box.params) throw new Refusal('notReached');
      // Stands before the box is marked as opened, so that a refusal here leaves it closed and his
      // luck as it was.
      needRoom(player, box.awards);
      // Each box gets in once, thanks to the check above, so comparing the lengths is enough to
      // tell that all are open.
      turntable.opened.push(awardId);
      // with the last one luck begins anew
      if (turntable.opened.length === boxes.length) Object.assign(turntable, { luck: 0, opened: [] });
      reward(player, box.awards);
      return undefined;
    }),

    rule(code.ACTIVITY_201_REFRESH_C, HPActivity201RefreshSchema, (player, { type }) => {
      const turntable = turntableOf(player, type);
      const price = rowsOf('GameConfig').find(({ name }) => name === 'TurntableRefreshCost')!.value;
      // The first refresh of a day is free. Paying comes before anything changes, so whoever can't
      // pay keeps what lies there.
      if (turntable.isRefreshed) pay(player, getItemArrFromCostOrDrop(price));
      turntable.isRefreshed = true;
      // `drawn` is left alone: a row that comes back later on the same day still has its earlier
      // draws counted against its limit.
      turntable.places = fill(type, turntable.places);
      return undefined;
    }),
  ],
} satisfies Feature;
