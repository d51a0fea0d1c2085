/*
 * Lets weaker heroes borrow the level of the strongest ones by standing in cells. Everything
 * derives from the player's cells: pillarsOf picks the six highest heroes outside them, lendTo
 * turns the lowest of those levels into what a hero in a cell receives, and cellInfo reports both
 * to the client. The requests open a cell, fill it, empty it and end its rest. A cell goes from
 * empty to taken, then to resting, and back to empty by time or payment.
 */
import type { MessageInitShape } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import {
  AddHeroToCellSchema,
  OpenCellSchema,
  OutCellSchema,
  RefreshCellSchema,
  ResonanceCellInfoSchema,
} from '../../generated/protocol/ResonanceCell_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Lent, lentBy } from '../../src/state/heroRows.ts';
import { desc } from '../../src/state/order.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { HOUR, now } from '../now.ts';
import type { Player } from '../player.ts';
import { goods, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { heroOf } from '../things.ts';
import { whole } from '../told.ts';

/** A place where a hero takes the level of others. */
interface Cell {
  /** '' for nobody */
  cardId: string;
  /** closed until then, in seconds, as somebody has left it */
  until: number;
}

class State {
  /**
   * By the number of the cell; one without an entry has not been opened yet.
   */
  cells: Record<number, Cell> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const PILLARS = 6;
const EMPTY = 1;
const COOLING = 2;
/** How long a cell rests after somebody has left it. */
const REST = 8 * HOUR;

/**
 * Empty cells hold '', so an empty id would count as being in a cell; pass the id of a real hero.
 */
export const isInCell = ({ cells }: Player, id: string): boolean =>
  Object.values(cells).some(({ cardId }) => cardId === id);

/** The six highest heroes outside the cells carry those within: these count at the level of the lowest of the six. */
function pillarsOf(player: Player): { ids: string[]; level: number } {
  // Heroes in cells are left out, or a borrowed place could count towards the level it borrows
  // from. Levels 90, 80, 70, 60, 50, 40 and 30 give a level of 40.
  const six = Object.values(player.heroes)
    .filter(({ Id }) => !isInCell(player, Id))
    .sort(desc(({ LvDefId }) => LvDefId))
    .slice(0, PILLARS);
  // With fewer than six heroes the lowest of those present counts, and with none at all the level
  // is 1.
  return { ids: six.map(({ Id }) => Id), level: six.at(-1)?.LvDefId ?? 1 };
}

/** What a hero has of his cell; none for one who stands in no cell. */
export const lendTo = (player: Player, { Id, DefId }: CardInfo): Lent | undefined =>
  isInCell(player, Id) ? lentBy(pillarsOf(player).level, DefId) : undefined;

function cellInfo(player: Player): MessageInitShape<typeof ResonanceCellInfoSchema> {
  const { ids, level } = pillarsOf(player);
  // Object keys are strings, so the number of the cell has to be restored for the message. Further
  // down, until goes from seconds to milliseconds.
  const cells = Object.entries(player.cells).map(([id, cell]) => ({ CellId: Number(id), ...cell }));
  return {
    CellLv: level,
    cardIds: { cardIds: ids },
    notEmptyCell: cells.filter(({ cardId }) => cardId),
    emptyCell: cells
      .filter(({ cardId }) => !cardId)
      .map(({ CellId, until }) => ({
        CellId,
        state: until > now() ? COOLING : EMPTY,
        time: String(until * 1000),
      })),
  };
}

/**
 * Hands out the stored cell itself, so a caller who changes it changes the player's state.
 */
function cellOf({ cells }: Player, id: number): Cell {
  if (!cells[id]) throw new Refusal('notFound');
  return cells[id];
}

export default {
  lock: 'resonance',
  state: State,
  // after the heroes
  order: 2,

  begin({ cells }) {
    for (const cell of [1, 2]) cells[cell] = { cardId: '', until: 0 };
  },

  demo({ cells, heroes }) {
    // The loop below starts at index 1, so the demo needs at least four heroes of level 1, the
    // first of whom stays outside.
    const beginners = Object.values(heroes).filter(({ LvDefId }) => LvDefId === 1);
    for (const cell of [1, 2, 3]) cells[cell] = { cardId: beginners[cell].Id, until: 0 };
    cells[4] = { cardId: '', until: now() + HOUR };
    cells[5] = { cardId: '', until: 0 };
  },

  news: [whole(code.RESONANCE_CELL, ResonanceCellInfoSchema, cellInfo)],

  requests: [
    rule(code.RESONANCE_CELL, EmptySchema, player =>
      frame(code.RESONANCE_CELL, ResonanceCellInfoSchema, cellInfo(player)),
    ),

    rule(code.OPEN_RESONANCE_CELL, OpenCellSchema, (player, { CellId, Prop }) => {
      const row = find('resonanceCell', CellId);
      if (!row || player.cells[CellId]) throw new Refusal('notFound');
      // Cells open in order: cell 4 is refused until cell 3 is there.
      if (CellId > 1) cellOf(player, CellId - 1);
      // Just the first entry of the chosen cost is charged, whether he pays with the item or with
      // gold.
      pay(player, (Prop ? row.consumption : row.needGold).slice(0, 1));
      player.cells[CellId] = { cardId: '', until: 0 };
    }),

    rule(code.ADD_HERO_RESONANCE_CELL, AddHeroToCellSchema, (player, { CellId, cardId }) => {
      const cell = cellOf(player, CellId);
      const hero = heroOf(player, cardId);
      if (cell.cardId) throw new Refusal('cellTaken');
      if (cell.until > now()) throw new Refusal('coolingDown');
      // A pillar inside a cell would drop out of the six, and a lower hero would move up and could
      // pull down the level for everybody in the cells.
      const isPillar = pillarsOf(player).ids.includes(hero.Id);
      if (isPillar || isInCell(player, hero.Id) || !find('card', hero.DefId)!.type)
        throw new Refusal('failed');
      cell.cardId = hero.Id;
    }),

    rule(code.OUT_RESONANCE_CELL, OutCellSchema, (player, { CellId, cardId }) => {
      const cell = cellOf(player, CellId);
      // An empty cell holds '', so without the first test an empty cardId would match it and start
      // a rest for nobody.
      if (!cardId || cell.cardId !== cardId) throw new Refusal('heroNotFound');
      player.cells[CellId] = { cardId: '', until: now() + REST };
    }),

    rule(code.REFRESH_RESONANCE_CELL, RefreshCellSchema, (player, { CellId }) => {
      const cell = cellOf(player, CellId);
      // A taken cell fails here as well: it could be filled only once its rest was over, and its
      // until has not changed since.
      if (cell.until <= now()) throw new Refusal('failed');
      pay(player, goods('元宝100'));
      cell.until = 0;
    }),
  ],
} satisfies Feature;
