import type { PlanesEventInfo, PlanesInfo } from '../../../generated/protocol/Planes_pb.ts';
import { columnsAhead, isLastOfLayer, layerOf, rowCount, rowOf, stepOf } from '../../state/planes.ts';

/** What a cell shows: the page of its controller. */
export const Look = {
  ENEMY: 0,
  SPRING: 1,
  TRADER: 2,
  REVIVAL: 3,
  PLAIN: 5,
  GATE: 7,
  CHEST: 8,
  PLAYER: 9,
  OPEN_CHEST: 10,
} as const;
type LookOf = (typeof Look)[keyof typeof Look];

/** By the kind of an event; all others are enemies. */
const LOOKS: Record<number, LookOf> = { 1: Look.SPRING, 3: Look.TRADER, 4: Look.REVIVAL };

/** What can be done for the heroes: the kinds of that window. */
export const Recovery = { SPRING: 1, REVIVAL: 2, STONE: 3 } as const;

/** What the windows behind a cell are told of it. */
export type CellRecord = [row: number, column: number, event: PlanesEventInfo | undefined, step: number];

export interface Cell {
  look: LookOf;
  /** the player can go there now */
  isNear: boolean;
  /** what happens there can only be looked at */
  isFar: boolean;
  isHidden: boolean;
  event?: PlanesEventInfo;
  record: CellRecord;
}

export interface Row {
  /** none for the empty rows at the top */
  step?: number;
  cells: Cell[];
  /** from cells of the row below to its own, each by its place right of the middle */
  ways: [from: number, to: number][];
  /** the player stands below: he can take these ways now */
  isNext: boolean;
}

/** Rows of fewer cells stand in the middle, so that neighbours are near each other. */
const offset = (column: number, cells: number) => column - (cells - 1) / 2;

/** The whole board, from the top down. */
export function boardOf(info: PlanesInfo): Row[] {
  const { ingPlanesId: here, index: column } = info;
  const layer = layerOf(here);
  const current = rowOf(here, layer);
  const events = new Map(info.PlanesEvent.map(({ planesId, PlanesEventInfo: cells }) => [planesId, cells]));
  const eventsIn = (row: number) => events.get(stepOf(row, layer) ?? 0) ?? [];
  const sizeOf = (row: number) => Math.max(1, eventsIn(row).length);
  const chosenIn = (row: number) => {
    if (row === current) return column;
    return Math.max(
      0,
      eventsIn(row).findIndex(({ isChoose }) => isChoose === 1),
    );
  };
  const near = columnsAhead(sizeOf(current - 1), sizeOf(current), column);

  function lookOf(row: number, event?: PlanesEventInfo): LookOf {
    if (row > current || !event) return row === current ? Look.PLAYER : Look.PLAIN;
    if (row < current) return LOOKS[event.eventId] ?? Look.ENEMY;
    const isExit = isLastOfLayer(here) && eventsIn(row).some(({ isChoose }) => isChoose === 1);
    if (!isExit) return Look.PLAYER;
    if (layer < 3) return Look.GATE;
    return info.endBoxState ? Look.OPEN_CHEST : Look.CHEST;
  }

  function waysTo(row: number): Row['ways'] {
    if (!stepOf(row, layer) || row + 1 >= rowCount(layer)) return [];
    const [size, below] = [sizeOf(row), sizeOf(row + 1)];
    const from = row < current - 1 ? [...Array(below).keys()] : [chosenIn(row + 1)];
    const to = (column: number) => (row < current ? columnsAhead(size, below, column) : [chosenIn(row)]);
    return from.flatMap(column =>
      to(column).map((ahead): [number, number] => [offset(column, below), offset(ahead, size)]),
    );
  }

  return Array.from({ length: rowCount(layer) }, (_, row) => {
    const step = stepOf(row, layer);
    if (!step) return { cells: [], ways: [], isNext: false };
    const cells = Array.from({ length: sizeOf(row) }, (_, i): Cell => {
      const event = eventsIn(row)[i];
      const isNear = row === current - 1 && near.includes(i);
      return {
        look: lookOf(row, event),
        isNear,
        isFar: row < current && !!event && !isNear,
        isHidden: row >= current && i !== chosenIn(row),
        event,
        record: [row, i, event, step],
      };
    });
    return { step, cells, ways: waysTo(row), isNext: row === current - 1 };
  });
}
