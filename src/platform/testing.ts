/** For tests in the browser: the game's windows, or a component whose layout is given as text; and a hand to touch them. */
import { cdp } from 'vitest/browser';
import '../theme.css';
import { stage } from './stage.ts';
import { addPackage, type Component, create, hasPackage, type LayoutName } from './ui/component.ts';
import { uiRoot } from './ui/root.ts';

// biome-ignore lint/suspicious/noExplicitAny: no types are generated for the layouts of tests
export type Any = any;

/** An empty stage, ready for the windows of these layout packages. */
export async function openStage(...names: string[]): Promise<void> {
  for (const name of names)
    if (!hasPackage(name)) addPackage(name, await (await fetch(`/resource/ui/${name}.html`)).text());
  if (!stage.el) stage.open(document.body, () => 'fixedWidth');
  uiRoot.el.replaceChildren();
  stage.el.replaceChildren(uiRoot.el);
}

let packages = 0;

/** Makes the first template of a layout; the others are its rows and parts. */
export function make(layout: string): Component & Any {
  if (!stage.el) stage.open(document.body, () => 'fixedWidth');
  addPackage(`Test_${++packages}`, layout);
  const [, id] = layout.match(/<template id="(\w+)"/)!;
  return create(id as LayoutName);
}

/** Makes the first template of a layout, and puts it on the stage alone. */
export function show(layout: string): Component & Any {
  const ui = make(layout);
  stage.el.replaceChildren(ui.el);
  return ui;
}

/** What each row of a list says. */
export const texts = (list: Any): string[] =>
  list.rows.map(({ el }: Component) => el.textContent!.replace(/\s+/g, ' ').trim());

const frame = () => new Promise(resolve => requestAnimationFrame(resolve));

/** Until the browser has drawn, in the fonts that it had to load: then sizes are known, pictures are there and stay. */
export async function drawn(): Promise<void> {
  await frame();
  await frame();
  if (document.fonts.status === 'loaded') return;
  await document.fonts.ready;
  await frame();
  await frame();
}

/** The real mouse, over the middle of an element or some way (in pixels of the page) off it. */
export async function mouse(type: 'Pressed' | 'Moved' | 'Released', el: Element, dx = 0, dy = 0) {
  // what the development server says of a missing file, it says in front of the page
  for (const page of [document, parent.document]) page.querySelector('vite-error-overlay')?.remove();
  const { left, top, width, height } = el.getBoundingClientRect();
  const at = { x: left + width / 2 + dx, y: top + height / 2 + dy };
  const session = cdp() as unknown as { send(method: string, params: object): Promise<void> };
  await session.send('Input.dispatchMouseEvent', {
    type: `mouse${type}`,
    ...at,
    button: 'left',
    buttons: type === 'Released' ? 0 : 1,
    clickCount: 1,
  });
}

export async function tap(el: Element, dx = 0, dy = 0): Promise<void> {
  await mouse('Pressed', el, dx, dy);
  await mouse('Released', el, dx, dy);
}
