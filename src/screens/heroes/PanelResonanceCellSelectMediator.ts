import { SQADD_HERO_RESONANCE_CELL } from '../../net/requests/heroes.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { lookOf } from './heroList.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the number of a cell */
    [IDs.ID_OpenPanelResonanceCellSelectView]: number;
  }
}

/** Chooses a hero for a cell; `body` is its number. */
export class PanelResonanceCellSelectMediator extends BaseMediator<'Com_Cell_Win_Select', number> {
  static readonly NAME = 'PanelResonanceCellSelectMediator';
  settings = { resGroupName: 'Panel_ResonanceCell', window: 'Com_Cell_Win_Select' } as const;
  on = { [IDs.ID_OpenPanelResonanceCellSelectView]: (cell: number) => this.open(cell) };
  drawOn = [IDs.ID_UpdateResonanceCellInfo, IDs.ID_HPCardInfoSync];
  private heroes: CardData[] = [];

  InitUI(): void {
    super.InitUI();
    this.ui.m_list.onChoose = () => this.drawButton();
    this.ui.m_btn_ok.onclick = () => {
      const hero = this.heroes[this.ui.m_list.selectedIndex];
      if (!hero) return;
      SQADD_HERO_RESONANCE_CELL.SendInfo(this.body, hero.id);
      this.UIBtnClose();
    };
  }

  OnEnable(): void {
    this.ui.m_list.selectedIndex = -1;
    this.drawButton();
  }

  draw(): void {
    const { cellHeros, cardsInCell } = ResonanceCellService.instance;
    const taken = new Set([...cellHeros, ...cardsInCell]);
    const service = CardService.instance;
    this.heroes = service
      .getNormalCards()
      .filter(({ id }) => !taken.has(id))
      .sort(service.cardSort);
    const looks = this.heroes.map(hero => lookOf(hero, hero.isFight));
    this.ui.m_list.fillChanged(looks, (frame, look) => SetHeroFrameComponentStyle(frame, look, look.inTeam));
    this.drawButton();
  }

  private drawButton(): void {
    this.ui.m_btn_ok.disabled = this.ui.m_list.selectedIndex < 0;
  }
}
