/** War drums, low strings that never rest, a pipa, and a horn that calls. 32 bars, 61 seconds, loops. */
import { bodies, drum, playDrums, playStrings, playVoice, voices, wires } from './instruments.ts';
import { Mix } from './mix.ts';
import { notes, signs } from './score.ts';

const BAR = 240 / 126; // four beats at 126 a minute
const ONE = 261.63; // 1 = C; the music rests on 6

// Low strings and drums repeat a few bars; their plan names one bar by one letter.
const planned = (plan: string, bars: Record<string, string>) =>
  [...plan.replaceAll(/\s/g, '')].map(letter => bars[letter]).join('|');

const lowStrings = planned('6665 66456653 64566456 abcd 64536456', {
  6: '6,, 6,, 6, 6,, 6,, 5, 6,, 6,',
  5: '5,, 5,, 5, 5,, 5,, 3, 5,, 5,',
  4: '4,, 4,, 4, 4,, 4,, 3, 4,, 4,',
  3: '3,, 3,, 3, 3,, 3,, 2, 3,, 5,,',
  a: '6,, . . . . . . .',
  b: '6,, . . . . . 5,, .',
  c: '6,, . . 6,, . . 6,, .',
  d: '3,, . . 3,, . . 5,, 5,,',
});

// O great drum, o the same softly, m middle, h high, k stick on wood, x cymbals, G gong
const drums = planned('abcf mmmfmmmf dddfdddg hijk dddfdddz', {
  a: 'G . . . . . . . O . . . . . o o',
  b: 'O . . . . . o o O . . . . . o o',
  c: 'O . . m . . O . O . . m . . o o',
  m: 'O . . m . . O . m . . m O . m m',
  d: 'O . h m . h O . m . h m O h m m',
  f: 'O . . m . . O . m m m m O O m h',
  g: 'O . O . O . . . m m m m h h h h',
  h: 'G . . . k . k . O . . k m . k k',
  i: 'O . . k m . k . O . k k m . m m',
  j: 'O . m m O . m m O m m h O m m h',
  k: 'O m m m O m m m O O O O x . . .',
  z: 'O . . m . . O . O . . . . . . .',
});

const pipa = `
  . | . | . | . . *3 -
| 6 6 1' 6 5 6 3 5 | 6 - *6 - | 4 . 6 1' 2' 1' 6 1' | *5 - - -
| 6 6 1' 6 5 6 3 5 | 6 - *1' - | 2' . 1' 2' 3' 2' 1' 6 | *3' - - -
| . | . | . | 6 1' 2' 3' 5' 3' 2' 1' | . | . | . | 6' 5' 3' 2' 1' 6 5 3
| . | . | *6 - *1' - | *2' - *3' -
| 6 1' 3' 1' 6 1' 3' 1' | 6 1' 4' 1' 6 1' 4' 1' | 5 2' 5' 2' 5 2' 5' 2' | 5 3' 5' 3' 5 3' 5' 3'
| 6 1' 3' 1' 6 1' 3' 1' | 6 1' 4' 1' 6 1' 4' 1' | 5 2' 5' 2' 5 2' 5' 2' | *6 - - .`;

const horn = `
  . | . | . | .
| . | . | . | . | . | . | . | .
| 3 - - 5 6 - 1' - | 6 - - - - - 5 6 | 2' - - 1' 2' - 5 - | 6 - - - . . . .
| 3 - - 5 6 - 1' - | 1' - - 2' 1' - 6 - | 5 - - 6 5 - 2 - | 3 - - - . . . .
| . | . | . | .
| 6 - - 1' 3' - - - | 2' - - 1' 6 - 1' - | 2' - - 3' 2' - 5 - | 3' - - - - - . .
| 6 - - 1' 3' - - - | 2' - - 1' 6 - 1' - | 5 - - 6 2' - 1' - | 6 - - - - . . .`;

const clashes = `
  . | . | . | . | x . . . | . | . | . | x . . . | . | . | .
| x . . . | . | . | . | x . . . | . | . | .
| . | . | . | . | x . . . | . | . | . | x . . . | . | . | .`;

export function battleBG(): Mix {
  const mix = new Mix(32 * BAR, true);
  // the players dig in briefly instead of holding the note
  const short = notes(lowStrings, BAR, ONE).map(note => ({ ...note, length: note.length * 0.7 }));
  playVoice(mix, short, voices.lowStrings, { gain: 0.12, side: -0.3, room: 0.15 });
  playVoice(
    mix,
    short.map(note => ({ ...note, pitch: note.pitch * 1.004 })),
    voices.lowStrings,
    { gain: 0.12, side: 0.3, room: 0.15 },
  );
  playStrings(mix, notes(pipa, BAR, ONE), wires.pipa, { gain: 0.3, side: 0.35, room: 0.25 });
  playVoice(mix, notes(horn, BAR, ONE), voices.horn, { gain: 0.08, side: -0.1, room: 0.5 });
  const cymbals = drum(2900, bodies.cymbals, { gain: 0.12, side: 0.4, room: 0.4 });
  playDrums(mix, signs(clashes, BAR), { x: cymbals });
  playDrums(mix, signs(drums, BAR), {
    O: drum(74, bodies.drum, { gain: 0.45, room: 0.2 }),
    o: drum(74, bodies.drum, { gain: 0.24, room: 0.2 }),
    m: drum(112, bodies.drum, { gain: 0.26, side: -0.35, room: 0.25 }),
    h: drum(190, bodies.drum, { gain: 0.16, side: 0.4, room: 0.25 }),
    k: drum(840, bodies.wood, { gain: 0.28, side: 0.3, room: 0.5 }),
    x: cymbals,
    G: drum(110, bodies.gong, { gain: 0.28, room: 0.4 }),
  });
  return mix;
}
