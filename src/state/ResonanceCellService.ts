import type { ResonanceCellInfo } from '../../generated/protocol/ResonanceCell_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { BaseService } from '../shell/BaseService.ts';
import { EventMgr, EventType } from '../shell/EventMgr.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import type { CardData } from './CardData.ts';
import { type Lent, lentBy } from './heroRows.ts';
import { ServiceManager } from './ServiceManager.ts';

const CELLS = 20;
const HEROES = 6;

export const CellState = {
  locked: 0,
  /** the next that can be opened */
  openable: 1,
  empty: 2,
  taken: 3,
  /** empty, but taken only from `time` on */
  cooling: 4,
} as const;

export interface Cell {
  id: number;
  cardId: string;
  state: number;
  time: string;
}

/** Cells whose heroes take the level of the player's six best. */
export class ResonanceCellService extends BaseService {
  /** that heroes in cells take */
  cellLevel = 0;
  /** the heroes who set it; '' for an empty place */
  cellHeros: string[] = [];
  /** by their number, 1 to 20 */
  cells: Record<number, Cell> = {};
  /** the heroes in them */
  cardsInCell: string[] = [];

  getConfigById = ConfigProxy.instance.getResonanceCellCfgById;

  static get instance(): ResonanceCellService {
    return ServiceManager.get(ResonanceCellService)!;
  }

  constructor() {
    super();
    this.initCells();
  }

  initCells(): void {
    this.cellHeros = Array(HEROES).fill('');
    this.cardsInCell = [];
    this.cells = {};
    for (let id = 1; id <= CELLS; id++)
      this.cells[id] = { id, cardId: '', state: CellState.locked, time: '' };
  }

  getInfo({ CellLv, cardIds, emptyCell, notEmptyCell }: ResonanceCellInfo): void {
    this.initCells();
    this.cellLevel = CellLv;
    this.cellHeros = this.cellHeros.map((none, i) => cardIds?.cardIds[i] ?? none);
    for (const { CellId: id, state, time } of emptyCell) {
      this.cells[id] = { id, cardId: '', state: state === 1 ? CellState.empty : CellState.cooling, time };
    }
    for (const { CellId: id, cardId } of notEmptyCell) {
      this.cells[id] = { id, cardId, state: CellState.taken, time: '' };
    }
    for (const { id, state, cardId } of Object.values(this.cells)) {
      if (cardId) this.cardsInCell.push(cardId);
      const next = this.cells[id + 1];
      if (state >= CellState.empty && next?.state === CellState.locked) next.state = CellState.openable;
    }
    // the heroes' levels first, then the screens that show them
    EventMgr.instance.dispatchEventWith(EventType.ResonanceCellChanged);
    sendNotification(NotificationIDs.ID_UpdateResonanceCellInfo);
  }

  checkCardHasInCells(id: string): boolean {
    return this.cardsInCell.includes(id);
  }

  /** What a hero has of his cell; none for one who stands in no cell. */
  lendTo({ id, defId }: CardData): Lent | undefined {
    return this.checkCardHasInCells(id) ? lentBy(this.cellLevel, defId) : undefined;
  }
}
