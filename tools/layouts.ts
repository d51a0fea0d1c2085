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

type Node = DefaultTreeAdapterTypes.Element;

/** what every component has itself */
const RESERVED = (
  'el data child find controller reset onclick x y width height scale scaleX scaleY rotation alpha ' +
  'visible touchable grayed enabled onStage'
).split(' ');

/** keys of the game's texts, as layouts name them */
const KEY = /@\w+/g;

const attribute = (node: Node, name: string) => node.attrs.find(a => a.name === name)?.value;
const children = (node: { childNodes: DefaultTreeAdapterTypes.ChildNode[] }) =>
  node.childNodes.filter((child): child is Node => 'tagName' in child);

/** What a layout names must be there: texts by key, sounds, helps. */
function checkNames(node: Node, texts: Set<string>): void {
  const written = [
    ...node.attrs.map(({ value }) => value),
    ...node.childNodes.map(child => ('value' in child ? child.value : '')),
  ];
  for (const key of written.join(' ').match(KEY) ?? [])
    if (!texts.has(key)) throw new Error(`data/texts.tsv has no ${key}`);
  const sound = attribute(node, 'data-sound') ?? 'none';
  if (sound !== 'none' && !(sound in SOUNDS)) throw new Error(`no sound is called ${sound}`);
  const help = attribute(node, 'data-help');
  if (help && !(help in helps)) throw new Error(`no help is called ${help}`);
  for (const child of children(node)) checkNames(child, texts);
}

function partsOf(root: Node, switches: string): Map<string, string> {
  const parts = new Map<string, string>();
  const controllers = switches.split(' ').map(one => one.split(':')[0]);
  const add = (name: string, type: string) => {
    if (RESERVED.includes(name)) throw new Error(`a child cannot be called ${name}`);
    if (parts.has(name) && type !== 'Transition') throw new Error(`two children are called ${name}`);
    parts.set(name, type);
  };
  const visit = (node: Node) => {
    const name = attribute(node, 'name');
    const component = attribute(node, 'data-com');
    const row = attribute(node, 'data-row');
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
    for (const track of attribute(node, 'data-play')?.split(',') ?? [])
      add(track.split(':')[0].trim(), 'Transition');
    if (!component && !row) for (const child of children(node)) visit(child);
  };
  for (const child of children(root)) visit(child);
  for (const controller of controllers.filter(Boolean)) add(controller, 'Controller');
  return parts;
}

export const layouts: Step = {
  name: 'layouts',
  inputs: [
    'resource/ui/*.html',
    'data/texts.tsv',
    '{tools/layouts,src/shell/sounds,src/config/tables/helps}.ts',
  ],
  run() {
    const texts = new Set(readPlain('data/texts.tsv').map(({ key }) => key));
    const owners = new Map<string, string>();
    const types: string[] = [];
    for (const file of globSync('resource/ui/*.html').sort()) {
      for (const template of children(parseFragment(readFileSync(file, 'utf8')))) {
        if (template.tagName !== 'template') continue;
        const id = attribute(template, 'id');
        const [root, ...more] = children((template as DefaultTreeAdapterTypes.Template).content);
        if (!id || !root || more.length)
          throw new Error(`${file}: a template needs an id and one root element`);
        if (owners.has(id)) throw new Error(`${file}: ${id} stands in ${owners.get(id)} too`);
        owners.set(id, file);
        try {
          checkNames(root, texts);
          const parts = partsOf(root, attribute(template, 'data-controllers') ?? '');
          const lines = [...parts].map(([name, type]) => `      ${JSON.stringify(name)}: ${type};\n`);
          types.push(
            `    /** ${basename(file, '.html')} */\n    ${JSON.stringify(id)}: {\n${lines.join('')}    };\n`,
          );
        } catch (error) {
          throw new Error(`${file}, ${id}: ${(error as Error).message}`);
        }
      }
    }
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
