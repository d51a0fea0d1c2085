import { clock } from '../platform/clock.ts';
import { ease, stopTweens, tween } from '../platform/tween.ts';
import type { Component } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';

const GAP = 100;

/** Lets the rows in view come in one after the other, from so far to the right. */
export function slideIn<Row extends Component>(list: List<Row>, from: number): void {
  const rows = [...list.rows];
  const moveAll = (x: number) => {
    for (const row of rows) {
      stopTweens(row);
      row.x = x;
    }
  };
  moveAll(from);
  // to ask now who is in view would have the browser lay out a window that is still being filled
  clock.onNextFrame(() => {
    const { bottom } = list.el.getBoundingClientRect();
    const inView = rows.filter(({ el }) => el.getBoundingClientRect().top < bottom);
    moveAll(0);
    for (const [place, row] of inView.entries()) {
      row.x = from;
      tween<Component>(row, { x: 0 }, { ms: 250, delay: GAP * place, ease: ease.quadOut });
    }
  });
}
