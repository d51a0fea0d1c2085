import { clock } from '../platform/clock.ts';
import type { Component } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';

const GAP = 100;

/**
 * Lets the rows in view come in one after the other, from so far to the right. The browser plays that by itself: it goes
 * on when an answer has the rows drawn anew.
 */
export function slideIn<Row extends Component>(list: List<Row>, from: number): void {
  const slides = list.rows.map(({ el }) => {
    const slide = el.animate([{ translate: `${from}px` }, { translate: '0' }], {
      duration: 250,
      easing: 'ease-out',
      fill: 'backwards',
    });
    slide.pause();
    return { el, slide };
  });
  // to ask now who is in view would have the browser lay out a window that is still being filled
  clock.onNextFrame(() => {
    const { top, bottom } = list.el.getBoundingClientRect();
    const inView = slides.filter(({ el }) => {
      const row = el.getBoundingClientRect();
      return row.bottom > top && row.top < bottom;
    });
    for (const { slide } of slides) slide.cancel();
    for (const [place, { slide }] of inView.entries()) {
      slide.effect!.updateTiming({ delay: GAP * place });
      slide.play();
    }
  });
}
