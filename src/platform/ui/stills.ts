/**
 * Pictures of a layout package are shapes, which the browser lays out and paints wherever they show. In a long list
 * that is dear: there they show as stills, each drawn once.
 */
import { whenStill } from '../idle.ts';

const SIZE = 160;
const PARTS = /(?:href="#|url\(["']?#)([^"')]+)/g;

/** by the picture's id: its still, '' while there is none */
const stills = new Map<string, string>();

/** The shapes and colours that a drawing refers to, and what these refer to. */
function partsOf(markup: string, known = new Set<string>()): string {
  let parts = '';
  for (const [, id] of markup.matchAll(PARTS)) {
    if (known.has(id)) continue;
    known.add(id);
    const part = document.getElementById(id)?.outerHTML ?? '';
    parts += part + partsOf(part, known);
  }
  return parts;
}

/** Only pictures that need nothing of the page: neither its colour nor its fonts, nor a place of their own form. */
const standsAlone = (symbol: SVGSymbolElement) => {
  const { width, height } = symbol.viewBox.baseVal;
  return width === height && !/<text|currentColor/.test(symbol.innerHTML);
};

async function draw(id: string): Promise<void> {
  const symbol = document.getElementById(id);
  // its package is still to come
  if (!(symbol instanceof SVGSymbolElement)) return void stills.delete(id);
  if (!standsAlone(symbol)) return;
  const markup = symbol.innerHTML;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${symbol.getAttribute('viewBox')}" width="${SIZE}" height="${SIZE}"><defs>${partsOf(markup)}</defs>${markup}</svg>`;
  const drawing = new Image();
  drawing.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  await drawing.decode();
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIZE;
  canvas.getContext('2d')!.drawImage(drawing, 0, 0, SIZE, SIZE);
  const blob = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve));
  if (blob) stills.set(id, URL.createObjectURL(blob));
}

/** Each is a document for the browser to read: one at a time, or the window that opens would wait for them all. */
let turn: Promise<unknown> = Promise.resolve();

/** The address of a picture's still; '' until it is drawn. */
export function stillOf(id: string): string {
  const still = stills.get(id);
  if (still !== undefined) return still;
  stills.set(id, '');
  turn = turn
    .then(() => new Promise<void>(whenStill))
    .then(() => draw(id))
    .catch(() => {});
  return '';
}
