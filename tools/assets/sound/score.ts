/**
 * Music as numbered notation (jianpu). Bars are split by "|"; the signs of a bar share its time evenly.
 *   1 to 7  the degree   '  an octave up   ,  an octave down   +  together   -  goes on   .  silence
 * Before a note: / slides up into it, ^ runs up to it over the strings, * rolls it (tremolo).
 * A drum part is written the same way, with a letter for each drum.
 */
import { semitones } from './sources.ts';

export interface Sign {
  at: number;
  length: number;
  /** the first beat is the strongest, then the middle of the bar */
  gain: number;
  text: string;
}

export interface Note extends Sign {
  /** semitones above the first degree */
  step: number;
  pitch: number;
}

const DEGREES = [0, 2, 4, 5, 7, 9, 11];

export function signs(part: string, bar: number): Sign[] {
  const found: Sign[] = [];
  part.split('|').forEach((text, index) => {
    const row = text.trim().split(/\s+/);
    row.forEach((sign, i) => {
      const length = bar / row.length;
      if (sign === '-') found[found.length - 1].length += length;
      else
        found.push({
          at: index * bar + i * length,
          length,
          gain: i === 0 ? 1 : i * 2 === row.length ? 0.9 : 0.8,
          text: sign,
        });
    });
  });
  return found.filter(sign => sign.text !== '.');
}

/** The notes of a part; `one` is the frequency of the first degree. */
export function notes(part: string, bar: number, one: number): Note[] {
  return signs(part, bar).flatMap(sign =>
    sign.text.split('+').map(text => {
      const match = /^[/^*]?([1-7])('*)(,*)$/.exec(text);
      if (!match) throw new Error(`not a note: ${text}`);
      const step = DEGREES[Number(match[1]) - 1] + 12 * (match[2].length - match[3].length);
      return { ...sign, text, step, pitch: one * semitones(step) };
    }),
  );
}
