import type { MessageInitShape } from '@bufbuild/protobuf';
import type { ResonanceCellInfoSchema } from '../generated/protocol/ResonanceCell_pb.ts';
import { desc } from '../src/state/order.ts';
import { now } from './now.ts';
import type { Player } from './player.ts';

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

export function cellInfo(player: Player): MessageInitShape<typeof ResonanceCellInfoSchema> {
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
