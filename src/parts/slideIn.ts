import { ease, stopTweens, tween } from '../platform/tween.ts';
import type { Component } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';

const GAP = 100;

/** Lets the rows in view come in one after the other, from so far to the right. */
export function slideIn<Row extends Component>(list: List<Row>, from: number): void {
  const { bottom } = list.el.getBoundingClientRect();
  const inView = list.rows.filter(({ el }) => el.getBoundingClientRect().top < bottom);
  for (const [place, row] of inView.entries()) {
    stopTweens(row);
    row.x = from;
    tween<Component>(row, { x: 0 }, { ms: 250, delay: GAP * place, ease: ease.quadOut });
  }
}
