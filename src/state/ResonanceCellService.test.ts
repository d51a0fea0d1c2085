import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { ResonanceCellInfoSchema } from '../../generated/protocol/ResonanceCell_pb.ts';
import { EventMgr, EventType } from '../shell/EventMgr.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';

const service = new ResonanceCellService();
service.onInit();
const states = () => Object.values(service.cells).map(cell => cell.state);

test('the cells are rebuilt from what the server tells, and the next one can be opened', () => {
  const seen: string[][] = [];
  EventMgr.instance.addEventListener(EventType.ResonanceCellChanged, () => seen.push(service.cardsInCell));
  service.getInfo(
    create(ResonanceCellInfoSchema, {
      CellLv: 180,
      cardIds: { cardIds: ['h1', 'h2', 'h3'] },
      emptyCell: [
        { CellId: 1, state: 1 },
        { CellId: 3, state: 0, time: '99' },
      ],
      notEmptyCell: [{ CellId: 2, cardId: 'h9' }],
    }),
  );
  expect(states()).toEqual([2, 3, 4, 1, ...Array(16).fill(0)]);
  expect(service.cellHeros).toEqual(['h1', 'h2', 'h3', '', '', '']);
  expect([service.cellLevel, service.cells[3].time, service.checkCardHasInCells('h9')]).toEqual([
    180,
    '99',
    true,
  ]);

  // a later push without the hero: he has left
  service.getInfo(create(ResonanceCellInfoSchema, { emptyCell: [{ CellId: 20, state: 1 }] }));
  expect(states()).toEqual([...Array(19).fill(0), 2]);
  expect(seen).toEqual([['h9'], []]);
});
