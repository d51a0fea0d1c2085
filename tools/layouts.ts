/**
 * Reads every layout package and writes the type of each component: its named children, controllers and
 * transitions. So a misspelt child does not compile.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { type DefaultTreeAdapterTypes, parseFragment } from 'parse5';
import { globSync } from 'tinyglobby';
import { readPlain } from '../data/rows.ts';
import { helps } from '../src/config/tables/helps.ts';
import { SOUNDS } from '../src/shell/sounds.ts';
import type { Step } from './generate.ts';
import { checkStyles, type Layout, type Style } from './styles.ts';

type Node = DefaultTreeAdapterTypes.Element;

/** what every component has itself */
const RESERVED = (
  'el data child find controller reset onclick x y width height scale scaleX scaleY rotation alpha ' +
  'visible touchable grayed enabled onStage'
).split(' ');

/** keys of the game's texts, as layouts name them */
const KEY = /@\w+/g;

const attribute = (node: Node, name: string) => node.attrs.find(a => a.name === name)?.value;
/**
 * One entry for each direct child: text nodes have a `value`, while elements and comments give an
 * empty string. Deeper text is not included.
 */
const textOf = ({ childNodes }: Node) => childNodes.map(child => ('value' in child ? child.value : ''));
/**
 * Whitespace and comments between elements drop out here, so counting the result counts elements
 * only.
 */
const children = (node: { childNodes: DefaultTreeAdapterTypes.ChildNode[] }) =>
  node.childNodes.filter((child): child is Node => 'tagName' in child);

/** What a layout names must be there: texts by key, sounds, helps. */
function checkNames(node: Node, texts: Set<string>): void {
  // The space that joins the pieces keeps a key at the end of one from running into the start of
  // the next.
  const written = [...node.attrs.map(({ value }) => value), ...textOf(node)];
  for (const key of written.join(' ').match(KEY) ?? [])
    if (!texts.has(key)) throw new Error(`data/texts.tsv has no ${key}`);
  const sound = attribute(node, 'data-sound') ?? 'none';
  if (sound !== 'none' && !(sound in SOUNDS)) throw new Error(`no sound is called ${sound}`);
  const help = attribute(node, 'data-help');
  if (help && !(help in helps)) throw new Error(`no help is called ${help}`);
  // This goes into every element, even inside a nested component or row, where `visit` in
  // `partsOf` stops.
  for (const child of children(node)) checkNames(child, texts);
}

/**
 * Maps each name to the TypeScript type that is written for it. Names come in document order, the
 * controllers last. `switches` is a list parted by spaces, of which only what stands before each
 * colon counts: `tab:x mode:y` gives `tab` and `mode`.
 */
function partsOf(root: Node, switches: string): Map<string, string> {
  const parts = new Map<string, string>();
  const controllers = switches.split(' ').map(one => one.split(':')[0]);
  // Children, transitions and controllers share one set of names, so all of them pass through
  // here. Only a transition may come again, since several elements can have tracks in the same
  // one; it stays a single entry.
  const add = (name: string, type: string) => {
    if (RESERVED.includes(name)) throw new Error(`a child cannot be called ${name}`);
    if (parts.has(name) && type !== 'Transition') throw new Error(`two children are called ${name}`);
    parts.set(name, type);
  };
  const visit = (node: Node) => {
    const name = attribute(node, 'name');
    const component = attribute(node, 'data-com');
    const row = attribute(node, 'data-row');
    // `<img name="icon">` becomes `HTMLElementTagNameMap['img']`, while `data-com` or `data-row`
    // refer to another component by its id. An element without a name makes no child, but its
    // conditions and tracks are still read.
    if (name) {
      if (component) add(name, `Ui<'${component}'>`);
      else if (row) add(name, `List<Ui<'${row}'>>`);
      else add(name, `HTMLElementTagNameMap['${node.tagName}']`);
    }
    for (const condition of attribute(node, 'data-on')?.split(' ') ?? []) {
      const [controller] = condition.split(':');
      if (!controllers.includes(controller))
        throw new Error(`data-on asks for ${controller}, which is none of its data-controllers`);
    }
    // Tracks are parted by commas, and the transition's name stands before the first colon of
    // each: `show:…, hide:…` adds `show` and `hide`.
    for (const track of attribute(node, 'data-play')?.split(',') ?? [])
      add(track.split(':')[0].trim(), 'Transition');
    // What is inside a nested component or a row is not a child of this one, and its conditions
    // are not held against these controllers.
    if (!component && !row) for (const child of children(node)) visit(child);
  };
  // The root is the component itself, so the walk begins below it and a `name` on the root adds
  // nothing.
  for (const child of children(root)) visit(child);
  // An empty `switches` splits into one empty string, which must not become a controller.
  for (const controller of controllers.filter(Boolean)) add(controller, 'Controller');
  return parts;
}

/** Every component by its id, and every package's styles. */
function readPackages() {
  const components = new Map<string, Layout>();
  const styles: Style[] = [{ owner: 'src/theme.css', css: readFileSync('src/theme.css', 'utf8') }];
  for (const file of globSync('resource/ui/*.html').sort()) {
    const owner = basename(file, '.html');
    for (const node of children(parseFragment(readFileSync(file, 'utf8')))) {
      if (node.tagName === 'style') styles.push({ owner, css: textOf(node).join('') });
      if (node.tagName !== 'template') continue;
      const id = attribute(node, 'id');
      // parse5 keeps what is in a template in a fragment of its own, `content`, and not among its
      // child nodes.
      const [root, ...more] = children((node as DefaultTreeAdapterTypes.Template).content);
      if (!id || !root || more.length)
        throw new Error(`${file}: a template needs an id and one root element`);
      // Ids must be unique across all packages, because they become the keys of one interface.
      const former = components.get(id);
      if (former) throw new Error(`${file}: ${id} stands in ${former.owner} too`);
      components.set(id, { owner, root, switches: attribute(node, 'data-controllers') ?? '' });
    }
  }
  return { components, styles };
}

export const layouts: Step = {
  name: 'layouts',
  inputs: [
    '{resource/ui/*.html,src/theme.css}',
    'data/texts.tsv',
    '{tools/{browsers,layouts,styles},src/shell/sounds,src/config/tables/helps}.ts',
  ],
  run() {
    const { components, styles } = readPackages();
    const texts = new Set(readPlain('data/texts.tsv').map(({ key }) => key));
    const types = [...components].map(([id, { owner, root, switches }]) => {
      try {
        checkNames(root, texts);
        const parts = [...partsOf(root, switches)];
        const lines = parts.map(([name, type]) => `      ${JSON.stringify(name)}: ${type};\n`);
        return `    /** ${owner} */\n    ${JSON.stringify(id)}: {\n${lines.join('')}    };\n`;
      } catch (error) {
        // The checks know only the name at fault, so the package and the component are added here.
        throw new Error(`${owner}, ${id}: ${(error as Error).message}`);
      }
    });
    // Writing comes last: an error before it leaves the former `generated/layouts.ts` in place,
    // and as `generate` then stores no stamp, the step runs again next time.
    checkStyles(components, styles);
    writeFileSync(
      'generated/layouts.ts',
      `import type { Ui } from '../src/platform/ui/component.ts';
import type { Controller } from '../src/platform/ui/controller.ts';
import type { List } from '../src/platform/ui/list.ts';
import type { Transition } from '../src/platform/ui/transition.ts';

declare module '../src/platform/ui/layouts.ts' {
  interface Layouts {
${types.join('')}  }
}
`,
    );
  },
};
