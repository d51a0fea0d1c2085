/** The main city at dusk: a guzheng sings, a bamboo flute answers, then both. 24 bars, 80 seconds, loops. */
import { bodies, drum, playChords, playDrums, playStrings, playVoice, voices, wires } from './instruments.ts';
import { Mix } from './mix.ts';
import { notes, signs } from './score.ts';

const BAR = 10 / 3; // four beats at 72 a minute
/**
 * The frequency of degree 1, from which notes works out the others: 5 lies 7 semitones higher, at
 * 440 Hz. The drums have pitches of their own.
 */
const ONE = 293.66; // 1 = D

/**
 * Six rows of four bars. Only the rows after the first open with "|": one more at a row's end
 * would make an empty bar, which notes rejects. A sign lasts 0.417 s, so a note with one "-" lasts
 * 0.83 s and is long enough for playStrings to shake it.
 */
const guzheng = `
  3 - - 5 6 - 5 -         | 1' - - 6 5 - 3 -        | /6 - - 5 6 1' 2' 1'     | 5 - - - . . . .
| 3 - - 5 6 - 1' -        | /3' - - 2' 1' - 6 -     | 2' - 1' 6 5 3 2 3       | ^1 - - - . . . .
| . . . . . . . .         | . . . . . . . .         | . . . . . . . .         | . . . . 6 1' 2' 3'
| . . . . . . . .         | . . . . . . . .         | . . . . . . . .         | . . . . 5, 6, 1 2
| ^3' - - 2' 3' 5' 3' -   | . . . . . . . .         | 2' - - 1' 2' 3' 1' -    | . . . . . . . .
| . . . . . . . .         | . . . . . . . .         | . . . . . . 3' 2'       | 1' - - - . . . .`;

/**
 * One hold call plays all of this, so neighbouring notes glide into each other. The last note ends
 * at 75.8 s, and its tail of 0.63 s fades before the loop closes.
 */
const flute = `
  . . . . . . . .         | . . . . . . . .         | . . . . . . . .         | . . . 5 6 1' 2' -
| 1' - . . . . . .        | . . . . . . . .         | . . . . . . . .         | . . . 5 6 1' 2' -
| 3' - - - 2' - 1' -      | 6 - - 1' 2' - - -       | 3' - - 5' 3' 2' 1' -    | 2' - - - - - . .
| 3' - - 5' 6' - 5' -     | 3' - - 2' 1' - 6 -      | 2' - - 3' 1' - 6 -      | 5 - - - - - . .
| . . . . . . . .         | 6' - - 5' 6' 5' 3' -    | . . . . . . . .         | 5' - - 3' 5' 3' 2' -
| 3' - - 2' 1' - 6 -      | 1' - - 2' 6 - 5 -       | 1' - - - - - . .        | . . . . . . . .`;

const lowGuzheng = `
  1, - 5, - 1 - 5, -      | 6,, - 3, - 6, - 3, -    | 4,, - 1, - 6, - 1, -    | 5,, - 2, - 5, - 2, -
| 1, - 5, - 1 - 5, -      | 6,, - 3, - 6, - 3, -    | 2, - 6, - 5,, - 2, -    | 1, - 5, - 1 - - -
| 6,, 3, 6, 1 3 1 6, 3,   | 4,, 1, 6, 1 3 1 6, 1,   | 1, 5, 1 2 3 2 1 5,      | 5,, 2, 5, 6, 2 - - -
| 6,, 3, 6, 1 3 1 6, 3,   | 4,, 1, 6, 1 3 1 6, 1,   | 2, 6, 1 2 3 2 1 6,      | 5,, 2, 5, 6, - - - -
| 1, - 5, - 1 - 5, -      | 6,, 3, 6, 1 3 1 6, 3,   | 4,, - 1, - 6, - 1, -    | 5,, 2, 5, 6, 2 6, 5, 2,
| 4,, 1, 6, 1 3 1 6, 1,   | 5,, 2, 5, 6, 2 6, 5, 2, | 1, 5, 1 2 3 5 - -       | 1, - 5, - 1 - - -`;

/**
 * One chord fills a bar of 3.33 s; the two in bar 7 get half each, the second at gain 0.9. No
 * spaces may stand around "+", since spaces part the signs.
 */
const pad = `
  1,+5,+3  | 6,,+3,+1 | 4,,+1,+6, | 5,,+2,+5, | 1,+5,+3  | 6,,+3,+1  | 2,+6,+1 5,,+2,+5, | 1,+5,+2
| 6,,+3,+1 | 4,,+1,+6, | 1,+5,+3  | 5,,+2,+6, | 6,,+3,+1 | 4,,+1,+6, | 2,+6,+1           | 5,,+2,+5,
| 1,+5,+3  | 6,,+3,+1 | 4,,+1,+6, | 5,,+2,+5, | 4,,+1,+6, | 5,,+2,+6, | 1,+5,+3           | 1,+5,+2`;

// D low drum, d its rim, w wood
const drums = `
  D . . . . . . . | D . . . . . d . | D . . . . . . . | D . . . . . . .
| D . . . . . . . | D . . . . . d . | D . . . D . . . | D . . . . . d d
| D . . w . . w . | D . . w . d w . | D . . w . . w . | D . . w . d w .
| D . . w . . w . | D . . w . d w . | D . . w . . w . | D . . . . d d d
| D . . w . . w . | D . . w . d w . | D . . w . . w . | D . . w . d w .
| D . . w . . w . | D . . w . d w . | D . . . . . . . | D . . . . . . .`;

export function mainBG(): Mix {
  // The loop flag matters for the last pad chord: it is held up to the 80th second, and its
  // release goes on at the start of the tape.
  const mix = new Mix(24 * BAR, true);
  playStrings(mix, notes(guzheng, BAR, ONE), wires.guzheng, { gain: 0.5, side: -0.2, room: 0.35 });
  playStrings(mix, notes(lowGuzheng, BAR, ONE), wires.guzheng, { gain: 0.2, side: -0.35, room: 0.25 });
  playVoice(mix, notes(flute, BAR, ONE), voices.flute, { gain: 0.15, side: 0.25, room: 0.6 });
  playChords(mix, notes(pad, BAR, ONE), voices.pad, { gain: 0.05, room: 0.3 });
  // Each drum is struck once here and its samples serve every hit. The accent of the beat
  // multiplies the gain: a d off the strong beats comes to 0.12 * 0.8 = 0.096.
  playDrums(mix, signs(drums, BAR), {
    D: drum(82, bodies.softDrum, { gain: 0.3, room: 0.2 }),
    d: drum(123, bodies.softDrum, { gain: 0.12, side: 0.2 }),
    w: drum(620, bodies.wood, { gain: 0.05, side: 0.5, room: 0.5 }),
  });
  // Still without room and final loudness: the caller must run finish, which scales the whole, so
  // the gains above only set the balance between the players.
  return mix;
}
