/*
 * Turns written parts into sounds and lays them on a Mix. The tables hold only numbers: wires feed
 * pluck, voices feed hold, bodies feed strike. For plucked and struck sounds the gain of the Place
 * is scaled by a weight per stroke; for held ones hold has already worked the note's gain into the
 * samples. Drums are struck beforehand and reach playDrums as a finished kit.
 */
import type { Mix, Place } from './mix.ts';
import type { Note, Sign } from './score.ts';
import type { Held, Voice } from './sources.ts';
import { type Body, hold, noise, pluck, semitones, strike, type Wire } from './sources.ts';

/**
 * Semitones of the degrees 1, 2, 3, 5 and 6: the strings that runUp sweeps over.
 */
const PENTATONIC = [0, 2, 4, 7, 9];

/** Loudness of n overtones that grow weaker by 1/n^fall. */
const overtones = (n: number, fall: number) => Array.from({ length: n }, (_, i) => (i + 1) ** -fall);

export const wires = {
  guzheng: { ring: 3.5, bright: 0.65 },
  pipa: { ring: 0.9, bright: 0.8 },
} satisfies Record<string, Wire>;

/**
 * release is a time constant, not the whole tail: hold leaves seven times as long after the last
 * note, 2.45 s for the pad.
 */
export const voices = {
  flute: {
    overtones: [1, 0.3, 0.16, 0.05, 0.03],
    attack: 0.05,
    release: 0.09,
    glide: 0.02,
    vibrato: 0.25,
    breath: 0.25,
  },
  horn: {
    overtones: [0.7, 1, 0.9, 0.7, 0.55, 0.35, 0.22, 0.14, 0.08],
    attack: 0.03,
    release: 0.06,
    glide: 0.015,
    vibrato: 0.3,
    breath: 0,
  },
  pad: { overtones: overtones(7, 1.9), attack: 0.5, release: 0.35, glide: 0.01, vibrato: 0.06, breath: 0 },
  lowStrings: {
    overtones: overtones(14, 1.15),
    attack: 0.012,
    release: 0.05,
    glide: 0.002,
    vibrato: 0,
    breath: 0.2,
  },
} satisfies Record<string, Voice>;

/** What a skin, a block of wood, bronze and steel sound like when struck. */
export const bodies = {
  drum: {
    tones: [1, 1.59, 2.14, 2.65, 3.6, 5.2],
    gains: [1, 0.6, 0.45, 0.35, 0.25, 0.15],
    rings: [0.8, 0.5, 0.4, 0.3, 0.2, 0.12],
    drop: 1.5,
    blow: [1.6, 0.09, 2500],
  },
  softDrum: { tones: [1, 1.59], gains: [1, 0.25], rings: [0.9, 0.4], drop: 1.3, swell: 0.004 },
  wood: {
    tones: [1, 2.72, 5.1],
    gains: [1, 0.35, 0.12],
    rings: [0.08, 0.04, 0.02],
    blow: [0.7, 0.012, 3000],
  },
  bell: { tones: [1, 2.76, 5.4], gains: [1, 0.3, 0.12], rings: [0.9, 0.5, 0.25] },
  gong: {
    tones: [1, 1.48, 2.03, 2.74, 3.42, 4.16, 5.43, 6.79, 8.21],
    gains: [1, 0.6, 0.7, 0.5, 0.45, 0.35, 0.3, 0.2, 0.15],
    rings: [6, 5, 4.5, 4, 3.5, 3, 2.2, 1.7, 1.3],
    swell: 0.03,
    blow: [0.5, 0.2, 900],
  },
  cymbals: {
    tones: [1, 1.34, 1.71, 2.27, 2.83],
    gains: [0.3, 0.3, 0.25, 0.25, 0.2],
    rings: [0.5, 0.45, 0.5, 0.4, 0.3],
    blow: [1.2, 0.35, 9000],
  },
  blade: {
    tones: [1, 1.53, 2.31, 3.17, 4.09],
    gains: [0.6, 0.5, 0.5, 0.35, 0.2],
    rings: [0.5, 0.6, 0.4, 0.3, 0.2],
    blow: [1, 0.05, 9000],
  },
} satisfies Record<string, Body>;

/** Plucks the notes, with the ornaments that the score asks for. */
export function playStrings(mix: Mix, part: Note[], wire: Wire, place: Place): void {
  const { gain = 1 } = place;
  const hand = noise(5);
  const plucked = new Map<string, Float32Array>(); // a tune comes back to the same few notes
  for (const note of part) {
    const slides = note.text[0] === '/';
    // Thirteen strokes a second: a roll of 0.417 s gets round(5.4) = 5, weighted 0.45, 0.42, 0.61,
    // 0.55 and 0.77.
    const strokes = note.text[0] === '*' ? Math.round(note.length * 13) : 1;
    const shakes = strokes === 1 && note.length > 0.7;
    // Semitones off the pitch after t seconds. A slide starts 2 below and is 0.27 below after 0.1
    // s; a shake sets in at 0.25 s and takes a third of a second to reach its full 0.18.
    const bend = (t: number) =>
      (slides ? -2 * Math.exp(-t / 0.05) : 0) +
      (shakes && t > 0.25 ? 0.18 * Math.min(1, (t - 0.25) * 3) * Math.sin(33 * (t - 0.25)) : 0);
    // The pitch is not in the key because step fixes it, as long as the whole part has one first
    // degree. Whatever else comes to shape the sound must join the key, or notes would share the
    // wrong samples.
    const key = `${note.step} ${slides} ${shakes}`;
    const sound =
      plucked.get(key) ?? pluck(note.pitch, { ...wire, bend: slides || shakes ? bend : undefined });
    plucked.set(key, sound);

    if (note.text[0] === '^') runUp(mix, note, wire, place);
    for (let i = 0; i < strokes; i++) {
      // a roll grows, and every other finger is weaker
      const weight = strokes === 1 ? note.gain : (0.45 + (0.4 * i) / strokes) * (i % 2 ? 0.8 : 1);
      // hand gives -1 to 1, so a stroke comes up to 12 ms late but never early.
      const late = 0.006 * (1 + hand());
      mix.add(note.at + (i * note.length) / strokes + late, sound, { ...place, gain: gain * weight });
    }
  }
}

/** The finger sweeps over the strings below the note. */
function runUp(mix: Mix, note: Note, wire: Wire, place: Place): void {
  const { gain = 1 } = place;
  // For step 0 this leaves 3, 5, 8, 10 and 12 semitones down. Adding 48 keeps the left side of %
  // from going negative for low notes.
  const below = Array.from({ length: 14 }, (_, i) => i + 1).filter(down =>
    PENTATONIC.includes((note.step - down + 48) % 12),
  );
  below.forEach((down, i) => {
    const sound = pluck(note.pitch * semitones(-down), wire);
    // The nearest string sounds last, 0.055 s before the note, and farther ones earlier and
    // softer, so the sweep rises.
    mix.add(note.at - (i + 1) * 0.055, sound, { ...place, gain: gain * (0.5 - i * 0.05) });
  });
}

/** One player who joins the notes. */
export function playVoice(mix: Mix, part: Held[], voice: Voice, place: Place): void {
  mix.add(0, hold(part, voice), place);
}

/** A chord: each note is a player of its own. */
export function playChords(mix: Mix, part: Held[], voice: Voice, place: Place): void {
  // hold counts from time 0, so the start is given to Mix.add alone; otherwise it would count
  // twice.
  for (const note of part) mix.add(note.at, hold([{ ...note, at: 0 }], voice), place);
}

/** A letter of the part is a drum of the kit. */
export function playDrums(mix: Mix, part: Sign[], kit: Record<string, [Float32Array, Place]>): void {
  for (const { at, text, gain } of part) {
    if (!kit[text]) throw new Error(`no such drum: ${text}`);
    const [sound, place] = kit[text];
    mix.add(at, sound, { ...place, gain: gain * (place.gain ?? 1) });
  }
}

export const drum = (pitch: number, body: Body, place: Place): [Float32Array, Place] => [
  strike(pitch, body),
  place,
];
