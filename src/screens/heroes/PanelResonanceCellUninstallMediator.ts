import { SQOUT_RESONANCE_CELL } from '../../net/requests/heroes.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { CardService } from '../../state/CardService.ts';
import type { Cell } from '../../state/ResonanceCellService.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelResonanceCellUninstallView]: Cell;
  }
}

/** Takes a hero out of his cell: what he is there, and what he will be. */
export class PanelResonanceCellUninstallMediator extends BaseMediator<'Com_Cell_Win_Uninstall', Cell> {
  static readonly NAME = 'PanelResonanceCellUninstallMediator';
  settings = { resGroupName: 'Panel_ResonanceCell', window: 'Com_Cell_Win_Uninstall' } as const;
  on = { [IDs.ID_OpenPanelResonanceCellUninstallView]: (cell: Cell) => this.open(cell) };

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_cancel.onclick = () => this.UIBtnClose();
    this.ui.m_btn_ok.onclick = () => {
      SQOUT_RESONANCE_CELL.SendInfo(this.body.id, this.body.cardId);
      this.UIBtnClose();
    };
  }

  draw(): void {
    const hero = CardService.instance.getCardDataById(this.body.cardId);
    if (!hero) return;
    SetHeroFrameComponentStyle(this.ui.m_now, hero);
    const { name, camp, star, type, level, defId } = hero;
    SetHeroFrameComponentStyle(this.ui.m_after, { name, camp, star, type, level, defId });
  }
}
