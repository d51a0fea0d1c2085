import type { MessageInitShape } from '@bufbuild/protobuf';
import { ResonanceCellInfoSchema } from '../../generated/protocol/ResonanceCell_pb.ts';
import { code } from '../../src/net/code.ts';
import { desc } from '../../src/state/order.ts';
import type { Feature } from '../feature.ts';
import { HOUR, now } from '../now.ts';
import type { Player } from '../player.ts';
import { whole } from '../told.ts';

/** A place where a hero takes the level of others. */
interface Cell {
  /** '' for nobody */
  cardId: string;
  /** closed until then, in seconds, as somebody has left it */
  until: number;
}

class State {
  cells: Record<number, Cell> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const PILLARS = 6;
const EMPTY = 1;
const COOLING = 2;

export const isInCell = ({ cells }: Player, id: string): boolean =>
  Object.values(cells).some(({ cardId }) => cardId === id);

/** The six highest heroes outside the cells carry those within: these count at the level of the lowest of the six. */
export function pillarsOf(player: Player): { ids: string[]; level: number } {
  const six = Object.values(player.heroes)
    .filter(({ Id }) => !isInCell(player, Id))
    .sort(desc(({ LvDefId }) => LvDefId))
    .slice(0, PILLARS);
  return { ids: six.map(({ Id }) => Id), level: six.at(-1)?.LvDefId ?? 1 };
}

function cellInfo(player: Player): MessageInitShape<typeof ResonanceCellInfoSchema> {
  const { ids, level } = pillarsOf(player);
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

export default {
  state: State,
  // after the heroes
  order: 2,

  begin({ cells }) {
    for (const cell of [1, 2]) cells[cell] = { cardId: '', until: 0 };
  },

  demo({ cells, heroes }) {
    const beginners = Object.values(heroes).filter(({ LvDefId }) => LvDefId === 1);
    for (const cell of [1, 2, 3]) cells[cell] = { cardId: beginners[cell].Id, until: 0 };
    cells[4] = { cardId: '', until: now() + HOUR };
    cells[5] = { cardId: '', until: 0 };
  },

  news: [whole(code.RESONANCE_CELL, ResonanceCellInfoSchema, cellInfo)],
} satisfies Feature;
