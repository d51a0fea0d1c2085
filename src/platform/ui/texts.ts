/**
 * Texts by key: where a layout says `@Guild`, within a text or an attribute, the game's text of that key stands.
 * The game gives its texts once they are loaded; what was made before, as the loading screen, is filled in then.
 */
import { RichText } from './elements.ts';

type TextOf = (key: string) => string;

const KEY = /@\w+/g;

let textOf: TextOf | undefined;
let waiting: ((textOf: TextOf) => void)[] = [];

export function setTexts(given: TextOf): void {
  textOf = given;
  for (const fill of waiting) fill(given);
  waiting = [];
}

const keyed = (root: Element): (Text | Attr)[] =>
  [root, ...root.querySelectorAll('*')]
    .flatMap(el => [...el.attributes, ...el.childNodes] as (Text | Attr)[])
    .filter(({ nodeType, nodeValue }) => nodeType !== Node.COMMENT_NODE && nodeValue?.includes('@'));

export const hasKeys = (root: Element): boolean => keyed(root).length > 0;

export function fillTexts(root: Element): void {
  for (const node of keyed(root)) {
    const written = node.nodeValue!;
    const parent = node.parentNode;
    const fill = (textOf: TextOf) => {
      const text = written.replace(KEY, textOf);
      if (parent instanceof RichText) parent.text = text;
      else node.nodeValue = text;
    };
    if (textOf) fill(textOf);
    else {
      node.nodeValue = '';
      waiting.push(fill);
    }
  }
}
