/**
 * A layout package's styles shape its own components. Of another's they may place the whole, but not touch what is
 * within: `.Com_Chance b` would catch the numbers of the item boxes in it too, and their next change would break it.
 * The theme and Comp_Common are for all. Every package's styles are matched against every layout, as the browser would.
 * Nor may styles need newer browsers than players have.
 */
import {
  type KeyframesName,
  type Location2,
  type Selector,
  type SelectorComponent,
  transform,
} from 'lightningcss';
import type { DefaultTreeAdapterTypes } from 'parse5';
import { tooNew } from './browsers.ts';

type Node = DefaultTreeAdapterTypes.Element;

export interface Layout {
  /** the package */
  owner: string;
  root: Node;
  /** as `data-controllers` names them */
  switches: string;
}
export interface Style {
  owner: string;
  css: string;
}

/** An element as the page has it: the components that a layout holds stand in their places. */
interface Element {
  node: Node;
  owner: string;
  /** the package that placed it, for the root of a component */
  placedBy?: string;
  attributes: Map<string, string>;
  parent?: Element;
  inner: Element[];
}

const SHARED = ['src/theme.css', 'Comp_Common'];
/** given to a window when it is made */
const PLACES = ['pop', 'full', 'bar'];

function build(layouts: Map<string, Layout>, node: Node, owner: string, parent?: Element): Element {
  const own = new Map(node.attrs.map(({ name, value }) => [name, value]));
  const com = own.get('data-com');
  if (com) return component(layouts, com, own, owner, parent);
  const el: Element = { node, owner, attributes: own, parent, inner: [] };
  const row = own.get('data-row');
  if (row) el.inner = [component(layouts, row, new Map(), owner, el)];
  else
    for (const child of node.childNodes)
      if ('tagName' in child) el.inner.push(build(layouts, child, owner, el));
  return el;
}

function component(
  layouts: Map<string, Layout>,
  id: string,
  place: Map<string, string>,
  placedBy?: string,
  parent?: Element,
): Element {
  const layout = layouts.get(id);
  if (!layout) throw new Error(`${placedBy}: no component ${id}`);
  const el = build(layouts, layout.root, layout.owner, parent);
  const classes = [id, el.attributes.get('class'), place.get('class')].join(' ');
  const pages = layout.switches.split(/[ :\d]+/).map(name => [name.toLowerCase(), ''] as const);
  el.attributes = new Map([...el.attributes, ...place, ...pages, ['class', classes], ['data-com', id]]);
  el.placedBy = placedBy;
  return el;
}

const all = (el: Element): Element[] => [el, ...el.inner.flatMap(all)];

const classesOf = (el: Element) => el.attributes.get('class')?.split(' ') ?? [];

/** What may change while the game runs counts as so. */
function fits(el: Element, part: SelectorComponent): boolean {
  if (part.type === 'class') return PLACES.includes(part.name) || classesOf(el).includes(part.name);
  if (part.type === 'type') return el.node.tagName === part.name;
  if (part.type === 'attribute') {
    const value = el.attributes.get(part.name.toLowerCase());
    if (part.name !== 'name' && part.name !== 'data-com')
      return value !== undefined || /^(data-|src|value)/.test(part.name);
    const { operator, value: wanted } = part.operation!;
    return operator === 'prefix' ? !!value?.startsWith(wanted) : value === wanted;
  }
  if (part.type === 'pseudo-class' && part.kind === 'root') return false;
  if (part.type === 'pseudo-class' && (part.kind === 'is' || part.kind === 'where'))
    return part.selectors.some(selector => matches(el, selector));
  return true;
}

function matches(el: Element, selector: Selector): boolean {
  const at = selector.findLastIndex(part => part.type === 'combinator');
  if (!selector.slice(at + 1).every(part => fits(el, part))) return false;
  const combinator = selector[at];
  if (combinator?.type !== 'combinator') return true;
  const before = selector.slice(0, at);
  const { parent } = el;
  if (combinator.value === 'descendant') {
    for (let above = parent; above; above = above.parent) if (matches(above, before)) return true;
    return false;
  }
  if (combinator.value === 'child') return !!parent && matches(parent, before);
  return !!parent?.inner.some(sibling => sibling !== el && matches(sibling, before));
}

const called = (el: Element) => el.attributes.get('name') ?? el.node.tagName;

export function checkStyles(layouts: Map<string, Layout>, styles: Style[]): void {
  const trees = [...layouts.keys()].map(id => {
    const elements = all(component(layouts, id, new Map()));
    return { elements, classes: new Set(elements.flatMap(classesOf)) };
  });
  /** An element that a selector of this package must not match, but does. */
  const reached = (owner: string, selector: Selector) => {
    const needed = selector.flatMap(part => (part.type === 'class' ? part.name : []));
    return trees
      .filter(({ classes }) => needed.every(name => classes.has(name) || PLACES.includes(name)))
      .flatMap(({ elements }) => elements)
      .find(el => el.owner !== owner && el.placedBy !== owner && matches(el, selector));
  };
  const wrong: string[] = [];
  const movements = new Map<string, string>();
  for (const { owner, css } of styles) {
    for (const part of tooNew(css, owner)) wrong.push(`${owner}: ${part} is too new, see tools/browsers.ts`);
    if (/:has\([^()]*:empty/.test(css))
      wrong.push(`${owner}: within :has(), iPhones miss it when :empty changes`);
    // nested rules become plain ones
    const plain = transform({ filename: owner, code: Buffer.from(css), targets: { chrome: 90 << 16 } }).code;
    const lines = plain.toString().split('\n');
    const check = ({ value: { selectors, loc } }: { value: { selectors: Selector[]; loc: Location2 } }) => {
      if (SHARED.includes(owner)) return;
      const el = selectors.map(selector => reached(owner, selector)).find(Boolean);
      if (el) wrong.push(`${owner}: ${lines[loc.line]} … reaches into ${el.owner}, at ${called(el)}`);
    };
    const checkMovement = ({ value: { name } }: { value: { name: KeyframesName } }) => {
      const former = movements.get(name.value);
      if (former) wrong.push(`${owner}: @keyframes ${name.value} stands in ${former} too`);
      movements.set(name.value, owner);
    };
    const visitor = { Rule: { style: check, keyframes: checkMovement } };
    transform({ filename: owner, code: plain, visitor });
  }
  if (wrong.length) throw new Error(`styles that won't do:\n${wrong.join('\n')}`);
}
