import { resources } from '../platform/resources.ts';
import { setTexts } from '../platform/ui/texts.ts';

interface BootTexts {
  strings: { k: string; v: string }[];
}
interface TextFile {
  /** key, text, number, note */
  values: string[][];
}

let bootTexts = new Map<string, string>();
let gameTexts = new Map<string, string>();

/** Of two texts with the same key the first counts. */
const byKey = (rows: string[][]) => new Map([...rows].reverse().map(([key, text]) => [key, text]));

/** A part of a duration; none for 0. */
const part = (count: number, unit: string) => (count > 0 ? count + textOf(unit) : '');
const twoDigits = (count: number, unit: string) => String(count).padStart(2, '0') + textOf(unit);

/** The game's texts by key. */
export const texts = {
  /** what the loading screen says beyond its layout, if there is a file of it */
  initPreData(): void {
    const rows = resources.get<BootTexts>('data_initialchineseCN')?.strings ?? [];
    bootTexts = byKey(rows.map(({ k, v }) => [k, v]));
  },

  initNexData(): void {
    gameTexts = byKey(resources.get<TextFile>('data_chineseCN')?.values ?? []);
    setTexts(textOf);
  },

  getInitiChineseCNByKey(key: string): string | undefined {
    return bootTexts.get(key);
  },

  getChineseCNByKey(key: string): string {
    return gameTexts.get(key) ?? '';
  },

  getAttrName(attribute: number): string {
    return textOf(`@AttrName_${attribute}`);
  },

  /** 1天1小时1分钟; the seconds stand only beside minutes, and without them a part minute counts as one. */
  second2DateString(seconds: number, showSeconds = false): string {
    const minutes = Math.floor((seconds % 3600) / 60);
    const rest = seconds % 60;
    return [
      part(Math.floor(seconds / 86400), '@Days'),
      part(Math.floor((seconds % 86400) / 3600), '@Hour'),
      part(minutes || (showSeconds || rest <= 0 ? 0 : 1), '@Minute'),
      showSeconds && minutes > 0 ? rest + textOf('@Second') : '',
    ].join('');
  },

  /** 01小时02分钟03秒; the hours go on beyond a day. */
  second2DateString2(seconds: number): string {
    return [
      twoDigits(Math.floor(seconds / 3600), '@Hour'),
      twoDigits(Math.floor((seconds % 3600) / 60), '@Minute'),
      twoDigits(seconds % 60, '@Second'),
    ].join('');
  },
};

/** A text of the game by its key, such as "@Guild". */
export const textOf = texts.getChineseCNByKey;

/** A text in which others stand by their keys, such as "@Guild联赛". */
export const withTexts = (text: string): string => text.replace(/@\w+/g, textOf);
