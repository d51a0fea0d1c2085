import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { onDrag, type Point } from '../../platform/ui/drag.ts';
import { pose } from '../../platform/ui/pose.ts';
import { CardService } from '../../state/CardService.ts';
import { CELLS, type WorkingLineUp } from './WorkingLineUp.ts';

type Place = Ui<'Com_Role_Place'>;

/** pages of a place */
const SHUT = 0;
const FREE = 1;
const TAKEN = 2;

/** The cells of a line-up. A hero follows the finger, and where he can be dropped shows. */
export class Field {
  private readonly places: Place[];

  constructor(
    private readonly ui: Ui<'Com_Role_Field'>,
    private readonly onDrop: (from: number, to: number) => void,
    onTap: (cell: number) => void,
  ) {
    const { pos1, pos2, pos3, pos4, pos5, pos6, pos7, pos8, pos9 } = ui;
    this.places = [pos1, pos2, pos3, pos4, pos5, pos6, pos7, pos8, pos9];
    for (const [i, place] of this.places.entries()) {
      place.onclick = () => onTap(CELLS[i]);
      this.letDrag(place);
    }
  }

  draw({ openCells, places }: WorkingLineUp): void {
    for (const [i, place] of this.places.entries()) {
      const hero = CardService.instance.getCardDataById(places[CELLS[i]]?.id);
      if (hero) SetHeroFrameComponentStyle(place.m_hero, hero);
      const free = openCells.includes(CELLS[i]) ? FREE : SHUT;
      place.m_state.selectedIndex = hero ? TAKEN : free;
      place.touchable = place.m_state.selectedIndex !== SHUT;
    }
  }

  private letDrag(place: Place): void {
    const piece = pose(place.m_piece);
    let start: Point;
    let target: Place | undefined;
    onDrag(place.el, {
      begin: at => {
        start = at;
      },
      move: at => {
        // before it moves: only what is dropped glides
        place.el.toggleAttribute('data-dragged', true);
        piece.x = at.x - start.x;
        piece.y = at.y - start.y;
        target = this.placeBelow(place, piece);
        this.mark(place, target);
      },
      end: () => {
        piece.x = 0;
        piece.y = 0;
        this.mark();
        if (target) this.onDrop(this.cellOf(place), this.cellOf(target));
        target = undefined;
      },
    });
  }

  private cellOf(place: Place): number {
    return CELLS[this.places.indexOf(place)];
  }

  /** The open place over which the middle of what is dragged stands. */
  private placeBelow(dragged: Place, { x, y }: Point): Place | undefined {
    const { offsetLeft, offsetTop, offsetWidth: width, offsetHeight: height } = dragged.el;
    return this.places.find(({ el, m_state }) => {
      if (el === dragged.el || m_state.selectedIndex === SHUT) return false;
      const [dx, dy] = [offsetLeft + x - el.offsetLeft, offsetTop + y - el.offsetTop];
      return Math.abs(dx) < width / 2 && Math.abs(dy) < height / 2;
    });
  }

  private mark(dragged?: Place, target?: Place): void {
    this.ui.el.toggleAttribute('data-dragging', !!dragged);
    for (const place of this.places) {
      place.el.toggleAttribute('data-dragged', place === dragged);
      place.el.toggleAttribute('data-target', place === target);
    }
  }
}
