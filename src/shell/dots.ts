import { Component } from '../platform/ui/component.ts';
import type { Controller } from '../platform/ui/controller.ts';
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

/** Shows or hides a control's dot: the one that its layout has (`m_red`, `m_cRed`), or a mark at its corner. */
export function showDot(control: Component | HTMLElement, lit: boolean): void {
  if (control instanceof HTMLElement) return void control.toggleAttribute('data-red', lit);
  const page = control.child<Controller>('m_cRed');
  const dot = control.child('m_red');
  if (page) page.selectedIndex = Number(lit);
  else if (dot) dot.hidden = !lit;
  else control.el.toggleAttribute('data-red', lit);
}

export function drawDots(parent: Component, table: DotTable): void {
  for (const [name, dots] of Object.entries(table)) {
    const control = parent.child<unknown>(name);
    if (control instanceof Component || control instanceof HTMLElement) showDot(control, isLit(dots));
    // of a list each row has its own, which `showDot` lights where the list is filled
    else console.error(`${parent.el.dataset.com} has no control ${name} that could show a red dot`);
  }
}

export const ARTIFACTS = [
  RedType.RED_UNLOCK_ARTIFACT,
  RedType.RED_ARTIFACT_UP,
  RedType.RED_ARTIFACT_SKILL_UP,
  RedType.RED_ARTIFACT_UP_REFINE,
  RedType.RED_ARTIFACT_TASK,
];
