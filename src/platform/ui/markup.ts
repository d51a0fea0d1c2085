/**
 * The few tags that the game's own texts use: [color=#rrggbb]…[/color] and <font size='22'>…</font>. Only a
 * `<ui-text>` reads them; everywhere else they are text. What players write never is markup: `plain` disarms
 * it before it enters a text of the game.
 */
export interface Span {
  text: string;
  color?: string;
  size?: number;
}

const TAG = /\[color=(#[0-9a-f]{6})\]|<font size='(\d+)'>|(\[\/color\])|<\/font>/gi;

export function parseMarkup(text: string): Span[] {
  const spans: Span[] = [];
  const colors: string[] = [];
  const sizes: number[] = [];
  let from = 0;
  const take = (end: number) => {
    if (end > from) spans.push({ text: text.slice(from, end), color: colors.at(-1), size: sizes.at(-1) });
  };
  for (const tag of text.matchAll(TAG)) {
    take(tag.index);
    from = tag.index + tag[0].length;
    if (tag[1]) colors.push(tag[1]);
    else if (tag[2]) sizes.push(Number(tag[2]));
    else if (tag[3]) colors.pop();
    else sizes.pop();
  }
  take(text.length);
  return spans;
}

/** Invisible signs that turn the direction of all that follows. */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/g;

/** A player's text made harmless inside one of the game's: an invisible joiner breaks every tag and "{0}". */
export function plain(text: string): string {
  return text.replace(TURNS, '').replace(/[[{<]/g, '$&\u2060');
}
