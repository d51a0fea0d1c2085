import { underWay } from './underWay.ts';

/** Asks the server for what an element shows. Until it has answered, an empty list in there doesn't say that it is empty. */
export function askFor(el: HTMLElement, ask: () => void): void {
  ask();
  el.toggleAttribute('data-asks', true);
  underWay.whenAnswered(() => el.removeAttribute('data-asks'));
}
