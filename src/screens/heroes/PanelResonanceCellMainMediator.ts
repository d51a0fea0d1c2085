import {
  SQOPEN_RESONANCE_CELL,
  SQREFRESH_RESONANCE_CELL,
  SQRESONANCE_CELL_INFO,
} from '../../net/requests/heroes.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { CardService } from '../../state/CardService.ts';
import { type Cell, CellState, ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { OPEN, SPEED_UP } from './PanelResonanceCellConfirmMediator.ts';

/** Shows a hero on his place, or that it is free. */
function drawHero(place: Ui<'Com_Cell'>, id: string): void {
  const hero = CardService.instance.getCardDataById(id);
  place.m_state.selectedIndex = hero ? CellState.taken : CellState.locked;
  if (hero) SetHeroFrameComponentStyle(place.m_hero, hero);
}

/** Six heroes whose level others share, and the cells in which these stand. */
export class PanelResonanceCellMainMediator extends BaseMediator<'Com_Cell_Win_Main'> {
  static readonly NAME = 'PanelResonanceCellMainMediator';
  settings = { resGroupName: 'Panel_ResonanceCell', window: 'Com_Cell_Win_Main' } as const;
  on = { [IDs.ID_OpenPanelResonanceCellView]: () => this.open() };
  drawOn = [IDs.ID_UpdateResonanceCellInfo, IDs.ID_HPCardInfoSync];

  askServer(): void {
    SQRESONANCE_CELL_INFO.SendInfo();
  }

  draw(): void {
    const { cellLevel, cellHeros, cells } = ResonanceCellService.instance;
    this.ui.m_lab_level.textContent = String(cellLevel);
    this.ui.m_list_hero.fill(cellHeros, drawHero);
    this.ui.m_list_cell.fill(Object.values(cells), (place, cell) => this.drawCell(place, cell));
  }

  private drawCell(place: Ui<'Com_Cell'>, cell: Cell): void {
    const { id, cardId, time } = cell;
    drawHero(place, cardId);
    if (!cardId) place.m_state.selectedIndex = cell.state;
    place.btnOpen.onclick = () => this.ask(id, OPEN);
    place.btnPush.onclick = () => sendNotification(IDs.ID_OpenPanelResonanceCellSelectView, id);
    place.btnCD.onclick = () => this.ask(id, SPEED_UP);
    place.m_hero.onclick = () => sendNotification(IDs.ID_OpenPanelResonanceCellUninstallView, cell);
    if (cell.state !== CellState.cooling) return;
    place.m_time.onend = () => {
      place.m_state.selectedIndex = CellState.empty;
    };
    place.m_time.until = Number(time) / 1000;
  }

  private ask(id: number, type: typeof OPEN | typeof SPEED_UP): void {
    const isOpening = type === OPEN;
    sendNotification(IDs.ID_OpenPanelResonanceCellConfirmView, {
      id,
      type,
      title: isOpening ? '开启空位' : '时间加速',
      content: isOpening ? '开启空位需要消耗' : '时间加速需要消耗',
      onConfirm: ({ type: payment }) =>
        isOpening ? SQOPEN_RESONANCE_CELL.SendInfo(id, payment) : SQREFRESH_RESONANCE_CELL.SendInfo(id),
    });
  }
}
