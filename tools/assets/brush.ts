import { readFileSync } from 'node:fs';
import opentype from 'opentype.js';

export const BRUSH = 'node_modules/@expo-google-fonts/ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf';

let font: opentype.Font | undefined;
export function brushFont(): opentype.Font {
  font ??= opentype.parse(new Uint8Array(readFileSync(BRUSH)).buffer);
  return font;
}

/** Lettering as an outline, for files of their own, which see no font of the page. x and y are its middle. */
export function written(text: string, x: number, y: number, size: number): string {
  const left = x - (size * text.length) / 2;
  return brushFont()
    .getPath(text, left, y + size * 0.36, size)
    .toPathData(1);
}
