/**
 * A list uses its rows again. Before that a row is put back to the state in which it was made, so that nothing
 * of its last use shows. The elements stay the same ones: a tap under way survives a refresh of its list.
 */
import { stopTweens } from '../tween.ts';
import { Pic } from './elements.ts';

interface State {
  el: HTMLElement;
  attributes: Map<string, string>;
  nodes: Node[];
}

const HANDLERS = [
  'onclick',
  'onchange',
  'oninput',
  'onsubmit',
  'onfocus',
  'onblur',
  'onkeydown',
  'onpointerdown',
  'onpointerup',
] as const;

const states = new WeakMap<HTMLElement, State[]>();

/** Notes how `root` is now. */
export function remember(root: HTMLElement): void {
  const all = [root, ...root.querySelectorAll<HTMLElement>('*')];
  states.set(
    root,
    all.map(el => ({
      el,
      attributes: new Map(el.getAttributeNames().map(name => [name, el.getAttribute(name)!])),
      nodes: [...el.childNodes],
    })),
  );
}

/** Puts `root` back to what was noted, touching only what differs. */
export function restore(root: HTMLElement): void {
  for (const { el, attributes, nodes } of states.get(root) ?? []) {
    stopTweens(el);
    for (const name of el.getAttributeNames()) if (!attributes.has(name)) el.removeAttribute(name);
    for (const [name, value] of attributes) if (el.getAttribute(name) !== value) el.setAttribute(name, value);
    for (const handler of HANDLERS) el[handler] = null;
    if (el instanceof HTMLInputElement) {
      el.value = el.defaultValue;
      el.checked = el.defaultChecked;
    }
    // a picture draws its own content, and a list puts its rows away
    if (el instanceof Pic || el.dataset.row) continue;
    const same = el.childNodes.length === nodes.length && nodes.every((node, i) => node === el.childNodes[i]);
    if (!same) el.replaceChildren(...nodes);
  }
}
