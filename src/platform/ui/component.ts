/**
 * The kit: windows and their parts are HTML, `resource/ui/Panel_Bag.html` a layout package. It holds a `<style>`
 * that places things, pictures as `<svg><symbol id="coin">`, and one `<template id="Com_Bag_Row">` with one root
 * element for each component. In a template:
 *
 *   name="m_btn"                     `ui.m_btn` is that element; `npm run generate` writes the types
 *   data-com="Com_Card"              another component stands here: `ui.m_card.m_name`
 *   data-row="Com_Bag_Row"           on a `<ul>`: a `List` of that component (list.ts)
 *   data-controllers="c1 cLook:2"    on the template: its page switches, and
 *   data-on="c1:0,2 cLook:1"         on an element: the pages it shows on (controller.ts)
 *   data-play="t0:shake 400"         takes part in the transition `ui.t0` (transition.ts)
 *   data-title="…" data-icon="ui://…"  beside data-com: what that component's title and icon show
 *   @Guild                           in any text or attribute: the game's text of that key (texts.ts)
 *   <ui-pic> <ui-text> <ui-bar> <ui-time>
 *                                    pictures, coloured texts, progress bars, countdowns; the rest is plain HTML
 *                                    (elements.ts)
 *
 * Its styles reach the package's own components only; another's can be placed, but not changed within.
 *
 * `create('Com_Card')` makes one more, `parent.append(card.el)` shows it. What every component can do (place,
 * size, visible, enabled, …) stands in pose.ts, how a finger drags one in drag.ts.
 */
import { whenIdle } from '../idle.ts';
import { Controller } from './controller.ts';
import './elements.ts';
import type { Layouts } from './layouts.ts';
import { List } from './list.ts';
import { LongList } from './longList.ts';
import { Pose } from './pose.ts';
import { restore } from './restore.ts';
import { fillTexts, hasKeys } from './texts.ts';
import { Transition } from './transition.ts';

export type LayoutName = keyof Layouts & string;
/** A component made from the template of that name. */
export type Ui<N extends LayoutName = LayoutName> = Component & Layouts[N];

interface Template {
  root: HTMLElement;
  /** whether the components that it holds are in place */
  whole: boolean;
  /** it has texts by key */
  keyed: boolean;
}

const templates = new Map<string, Template>();
const packages = new Set<string>();
/** Browsers find a rule for a class at once, but try those for names one after the other: a named element gets a class. */
const NAMED = 'named-';
/** parts of a picture that others refer to by `url(#…)` */
const PAINTS = 'linearGradient, radialGradient, pattern, filter, mask, clipPath';

/** Adds a package's components, styles and pictures; a second time changes nothing. */
export function addPackage(name: string, html: string): void {
  if (packages.has(name)) return;
  packages.add(name);
  // a sheet of pictures, thousands of shapes: whatever shows one gets it in a moment, and the start need not wait
  if (html.startsWith('<svg')) whenIdle(() => take(name, html));
  else take(name, html);
}

function take(name: string, html: string): void {
  const source = document.createElement('template');
  source.innerHTML = html;
  for (const template of source.content.querySelectorAll('template')) {
    const root = template.content.firstElementChild as HTMLElement;
    root.classList.add(template.id);
    root.dataset.com = template.id;
    if (template.dataset.controllers) root.dataset.controllers = template.dataset.controllers;
    templates.set(template.id, { root, whole: false, keyed: false });
  }
  for (const style of source.content.querySelectorAll('style')) {
    style.textContent = style.textContent!.replace(/\[name="([^"]+)"\]/g, `.${NAMED}$1`);
    document.head.append(style);
  }
  for (const pictures of source.content.querySelectorAll('svg')) {
    for (const symbol of pictures.querySelectorAll('symbol')) symbol.id = `${name}/${symbol.id}`;
    // thousands of shapes that the page need not lay out, but in what isn't laid out a gradient fails
    const paints = pictures.cloneNode() as SVGSVGElement;
    paints.append(...pictures.querySelectorAll(PAINTS));
    paints.style.cssText = 'position:absolute;width:0;height:0';
    pictures.style.display = 'none';
    document.body.append(paints, pictures);
  }
}

export function hasPackage(name: string): boolean {
  return packages.has(name);
}

export class Component extends Pose {
  /** whatever its user wants to remember with it */
  data: unknown;
  readonly #controllers = new Map<string, Controller>();
  /** inner components, lists, controllers and transitions */
  readonly #parts: { reset(): void }[] = [];
  readonly #gated: HTMLElement[] = [];

  constructor(el: HTMLElement) {
    super(el);
    this.#bind(el);
    // a page that the component's place gives comes later and counts
    const pages = (el.dataset.controllers ?? '').split(' ').filter(Boolean);
    for (const [name, first] of new Map(pages.map(page => `${page}:0`.split(':') as [string, string]))) {
      const controller = this.#own(new Controller(el, name, first, () => this.#drawPages()));
      this.#controllers.set(name, controller);
      this.#set(name, controller);
    }
    this.#drawPages();
  }

  /** A child by its name, for code that serves several layouts. */
  child<T = HTMLElement>(name: string): T | undefined {
    return (this as unknown as Record<string, T>)[name];
  }

  /** The first component within that has this layout, whatever it is called: a window's frame, for one. */
  find<N extends LayoutName>(layout: N): Ui<N> | undefined {
    let inner = this.#inner;
    while (inner.length) {
      const found = inner.find(({ el }) => el.dataset.com === layout);
      if (found) return found as Ui<N>;
      inner = inner.flatMap(part => part.#inner);
    }
  }

  controller(name: string): Controller | undefined {
    return this.#controllers.get(name);
  }

  /** What a tap does; the same as on a plain element, so that a layout may turn one into the other. */
  set onclick(handler: ((event: MouseEvent) => void) | null) {
    this.el.onclick = handler;
  }

  /** As it was made, for a row that a list uses again. */
  reset(): void {
    this.data = undefined;
    for (const part of this.#parts) part.reset();
    restore(this.el);
  }

  get #inner(): Component[] {
    return this.#parts.filter(part => part instanceof Component);
  }

  #bind(parent: Element): void {
    for (const el of parent.children as HTMLCollectionOf<HTMLElement>) {
      const { com, row, on, play } = el.dataset;
      let part: unknown = el;
      if (com) part = this.#own(new Component(el));
      else if (row) part = this.#own(makeList(el, row as LayoutName));
      else this.#bind(el);
      const name = el.getAttribute('name');
      if (name) this.#set(name, part);
      if (on) this.#gated.push(el);
      for (const track of (play ?? '').split(',').filter(Boolean)) {
        const [, transition, keyframes, ms] = track.match(/(\w+):(\S+) (\d+)/)!;
        if (!this.child(transition)) this.#set(transition, this.#own(new Transition()));
        this.child<Transition>(transition)!.add({ el, keyframes, ms: Number(ms) });
      }
    }
  }

  #own<T extends { reset(): void }>(part: T): T {
    this.#parts.push(part);
    return part;
  }

  #set(name: string, part: unknown): void {
    (this as unknown as Record<string, unknown>)[name] = part;
  }

  #drawPages(): void {
    for (const el of this.#gated) {
      const on = el.dataset.on!.split(' ').every(condition => {
        const [name, pages] = condition.split(':');
        return pages.split(',').includes(String(this.#controllers.get(name)?.selectedIndex));
      });
      el.toggleAttribute('data-off', !on);
    }
  }
}

function makeList(el: HTMLElement, row: LayoutName): List {
  const Kind = el.dataset.virtual === undefined ? List : LongList;
  return new Kind(el, () => create(row));
}

/**
 * The template, with the components it holds put in place on first use. What stands on a component's place
 * (its classes, `data-on`, first pages in `data-controllers`) goes to the component's root.
 */
function layout(id: string): Template {
  const template = templates.get(id);
  if (!template) throw new Error(`no component ${id}`);
  if (template.whole) return template;
  for (const place of template.root.querySelectorAll<HTMLElement>('[data-com]')) {
    const part = layout(place.dataset.com!).root.cloneNode(true) as HTMLElement;
    for (const { name, value } of place.attributes) {
      if (name === 'class') part.classList.add(...value.split(' ').filter(Boolean));
      else if (name === 'data-controllers') part.dataset.controllers += ` ${value}`;
      else if (name !== 'data-com') part.setAttribute(name, value);
    }
    const { title, icon } = place.dataset;
    if (title) part.querySelector('[name$="title"]')!.textContent = title;
    if (icon) part.querySelector('[name$="icon"]')!.setAttribute('src', icon);
    place.replaceWith(part);
  }
  for (const el of template.root.querySelectorAll('[name]'))
    el.classList.add(NAMED + el.getAttribute('name'));
  template.whole = true;
  template.keyed = hasKeys(template.root);
  return template;
}

/** A fresh copy of a template, not bound yet. */
export function cloneLayout(id: LayoutName): HTMLElement {
  const { root, keyed } = layout(id);
  const el = document.importNode(root, true);
  if (keyed) fillTexts(el);
  return el;
}

/** Makes a component; `parent.append(it.el)` shows it. */
export function create<N extends LayoutName>(id: N): Ui<N> {
  return new Component(cloneLayout(id)) as Ui<N>;
}
