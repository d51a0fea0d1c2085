import { clock } from '../platform/clock.ts';
import { underWay } from './underWay.ts';

let questions = 0;

/** Asks the server for what an element shows. Until it has answered, an empty list in there doesn't say that it is empty. */
export function askFor(el: HTMLElement, ask: () => void): void {
  const over = underWay.during(ask);
  const question = String(++questions);
  el.dataset.asks = question;
  const answered = () => {
    // unless more has been asked since
    if (el.dataset.asks === question) delete el.dataset.asks;
  };
  // the answer is drawn on the next frame
  over.then(() => clock.onNextFrame(answered));
}
