/**
 * Components are templates of layout packages. `create('Com_Row')` clones one and binds every child with a
 * `name`: `row.m_btn_use` is the button itself. The types come from the layouts by `npm run generate`.
 */
import { Controller } from './controller.ts';
import { Bar, Pic } from './elements.ts';
import type { Layouts } from './layouts.ts';
import { List } from './list.ts';
import { Pose } from './pose.ts';
import { Transition } from './transition.ts';

export type LayoutName = keyof Layouts & string;
/** A component made from the template of that name. */
export type Ui<N extends LayoutName = LayoutName> = Component & Layouts[N];

const templates = new Map<string, HTMLElement>();
const packages = new Set<string>();

/** Adds a package's components, styles and pictures; a second time changes nothing. */
export function addPackage(name: string, html: string): void {
  if (packages.has(name)) return;
  packages.add(name);
  const source = document.createElement('template');
  source.innerHTML = html;
  for (const template of source.content.querySelectorAll('template')) {
    const root = template.content.firstElementChild as HTMLElement;
    root.classList.add(template.id);
    root.dataset.com = template.id;
    if (template.dataset.controllers) root.dataset.controllers = template.dataset.controllers;
    templates.set(template.id, root);
  }
  document.head.append(...source.content.querySelectorAll('style'));
  for (const pictures of source.content.querySelectorAll('svg')) {
    for (const symbol of pictures.querySelectorAll('symbol')) symbol.id = `${name}/${symbol.id}`;
    // not display:none, which would switch off the gradients that the pictures use
    pictures.style.cssText = 'position:absolute;width:0;height:0';
    document.body.append(pictures);
  }
}

export function hasPackage(name: string): boolean {
  return packages.has(name);
}

export class Component extends Pose {
  /** whatever its user wants to remember with it */
  data: unknown;
  readonly #controllers = new Map<string, Controller>();
  readonly #lists: List[] = [];
  readonly #inner: Component[] = [];
  #gated: HTMLElement[] = [];

  constructor(el: HTMLElement) {
    super(el);
    this.#bind(el);
    for (const entry of (el.dataset.controllers ?? '').split(' ').filter(Boolean)) {
      const [name, first = '0'] = entry.split(':');
      const controller = new Controller(el, name, Number(first), () => this.#drawPages());
      this.#controllers.set(name, controller);
      this.#set(name, controller);
    }
    this.#drawPages();
  }

  /** A child by its name, for code that serves several layouts. */
  child<T = HTMLElement>(name: string): T | undefined {
    return (this as unknown as Record<string, T>)[name];
  }

  controller(name: string): Controller | undefined {
    return this.#controllers.get(name);
  }

  /** Back to the layout's own state, so that a reused row shows nothing of its former use. */
  reset(): void {
    restore(this.el, expanded(this.el.dataset.com!));
    this.#resetState();
  }

  #resetState(): void {
    this.data = undefined;
    this.resetPose();
    for (const list of this.#lists) list.clear();
    for (const component of this.#inner) component.#resetState();
    for (const controller of this.#controllers.values()) controller.reset();
    this.#drawPages();
  }

  #bind(parent: Element): void {
    for (const el of parent.children as HTMLCollectionOf<HTMLElement>) {
      const name = el.getAttribute('name');
      let part: unknown = el;
      if (el.dataset.com) {
        part = new Component(el);
        this.#inner.push(part as Component);
      } else if (el.dataset.row) {
        part = new List(el, () => create(el.dataset.row as LayoutName));
        this.#lists.push(part as List);
      } else {
        this.#bind(el);
      }
      if (name) this.#set(name, part);
      if (el.dataset.on) this.#gated.push(el);
      for (const track of (el.dataset.play ?? '').split(',').filter(Boolean)) {
        const [, transition, keyframes, ms] = track.match(/(\w+):(\S+) (\d+)/)!;
        if (!this.child(transition)) this.#set(transition, new Transition());
        this.child<Transition>(transition)!.add({ el, keyframes, ms: Number(ms) });
      }
    }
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

/** The template with the components it holds put in place; made once. */
const ready = new Map<string, HTMLElement>();
function expanded(id: string): HTMLElement {
  let root = ready.get(id);
  if (!root) {
    const template = templates.get(id);
    if (!template) throw new Error(`no component ${id}`);
    root = document.importNode(template, true);
    for (const place of root.querySelectorAll<HTMLElement>('[data-com]')) {
      const part = expanded(place.dataset.com!).cloneNode(true) as HTMLElement;
      for (const { name, value } of place.attributes) {
        if (name === 'class') part.classList.add(...value.split(' ').filter(Boolean));
        else if (name !== 'data-com') part.setAttribute(name, value);
      }
      const title = part.querySelector('[name$="title"]');
      if (title && place.dataset.title) title.textContent = place.dataset.title;
      place.replaceWith(part);
    }
    ready.set(id, root);
  }
  return root;
}

/** A fresh copy of a template, not bound yet. */
export function cloneLayout(id: LayoutName): HTMLElement {
  return expanded(id).cloneNode(true) as HTMLElement;
}

export function create<N extends LayoutName>(id: N): Ui<N> {
  return new Component(cloneLayout(id)) as Ui<N>;
}

const HANDLERS = ['onclick', 'onchange', 'oninput', 'onblur', 'onpointerdown'] as const;

/** Makes `el` what its template says, touching only what differs. */
function restore(el: HTMLElement, pristine: HTMLElement): void {
  for (const { name } of [...el.attributes]) if (!pristine.hasAttribute(name)) el.removeAttribute(name);
  for (const { name, value } of pristine.attributes)
    if (el.getAttribute(name) !== value) el.setAttribute(name, value);
  for (const handler of HANDLERS) el[handler] = null;
  // these draw their own content from their attributes
  if (el.dataset.row || el instanceof Pic || el instanceof Bar) return;
  if (!pristine.firstElementChild) {
    if (el.textContent !== pristine.textContent) el.textContent = pristine.textContent;
    return;
  }
  for (let i = 0; i < pristine.children.length; i++) {
    restore(el.children[i] as HTMLElement, pristine.children[i] as HTMLElement);
  }
}
