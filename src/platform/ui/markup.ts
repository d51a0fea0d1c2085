/**
 * The few tags that the game's own texts use: [color=#rrggbb]…[/color] and [size=30]…[/size]. Nothing else
 * is markup, and what players write never is: `plain` disarms it before it enters a text.
 */
export interface Span {
  text: string;
  color?: string;
  size?: number;
}

const TAG = /\[(?:color=(#[0-9a-fA-F]{6})|size=(\d+)|(\/color|\/size))\]/g;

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
    else if (tag[3] === '/color') colors.pop();
    else sizes.pop();
  }
  take(text.length);
  return spans;
}

/** A player's text made harmless inside a template: an invisible joiner breaks every "[tag" and "{0}". */
export function plain(text: string): string {
  return text.replace(/[[{]/g, '$&\u2060');
}
