import type { Component } from '../platform/ui/component.ts';
import { RedPointMgr } from './RedPointMgr.ts';
import { RedType } from './RedType.ts';

/** Kinds of red dots, or what else lights it. A group may be hidden from the player although some of it is lit. */
export type Dots = (number | (() => boolean) | [hidden: () => boolean, ...kinds: number[]])[];

export const isLit = (dots: Dots): boolean =>
  dots.some(dot => {
    if (typeof dot === 'function') return dot();
    const [hidden, ...kinds] = typeof dot === 'number' ? [() => false, dot] : dot;
    return RedPointMgr.instance.isRedPoints(kinds) && !hidden();
  });

/** Which dots each control of a component shows, by its name. */
export type DotTable = Record<string, Dots>;

/** Shows or hides a control's dot: the one that its layout has (`m_red`), or a mark at its corner. */
export function showDot(control: Component | HTMLElement, lit: boolean): void {
  if (control instanceof HTMLElement) control.toggleAttribute('data-red', lit);
  else {
    const dot = control.child('m_red');
    if (dot) dot.hidden = !lit;
    else control.el.toggleAttribute('data-red', lit);
  }
}

export function drawDots(parent: Component, table: DotTable): void {
  for (const [name, dots] of Object.entries(table)) {
    const control = parent.child<Component | HTMLElement>(name);
    if (control) showDot(control, isLit(dots));
    else console.error(`${parent.el.dataset.com} has no ${name} for its red dot`);
  }
}

export const ARTIFACTS = [
  RedType.RED_UNLOCK_ARTIFACT,
  RedType.RED_ARTIFACT_UP,
  RedType.RED_ARTIFACT_SKILL_UP,
  RedType.RED_ARTIFACT_UP_REFINE,
  RedType.RED_ARTIFACT_TASK,
];
