/** The short sounds of the screens and of the battle. */
import { bodies, playStrings, playVoice, voices } from './instruments.ts';
import { Mix } from './mix.ts';
import { notes } from './score.ts';
import { pluck, rush, strike } from './sources.ts';

const ONE = 587.33; // 1 = D, as in the main city

/** Swells to its loudest at `peak` seconds, then dies away. */
const gust = (peak: number, away: number) => (t: number) =>
  t < peak ? (t / peak) ** 2 : Math.exp((peak - t) / away);

/** A tab changes: a bamboo tick. */
export const tick = () => new Mix(0.12).add(0, strike(1250, bodies.wood), { room: 0.1 });

/** A button: the most common sound of all, so a soft, low block of wood. */
export const button = () =>
  new Mix(0.2)
    .add(0, strike(560, bodies.wood), { room: 0.1 })
    .add(0, strike(280, bodies.wood), { gain: 0.4, room: 0 });

/** Closing: the same wood, going down. */
export const back = () =>
  new Mix(0.26)
    .add(0, strike(660, bodies.wood), { gain: 0.7, room: 0.1 })
    .add(0.07, strike(440, bodies.wood), { room: 0.1 });

/** Refused: two dull knocks, a semitone apart so that they rub. */
export const refusal = () => {
  const mix = new Mix(0.4);
  for (const at of [0, 0.13]) {
    for (const pitch of [196, 207.65])
      mix.add(at, pluck(pitch, { ring: 0.22, bright: 0.35 }), { room: 0.05 });
  }
  return mix;
};

/** An upgrade succeeds: a run up the scale, and a bell on top. */
export const success = () => {
  const mix = new Mix(0.95);
  playStrings(mix, notes('1 2 3 5 6', 0.3, ONE), { ring: 0.6, bright: 0.7 }, { gain: 0.5, room: 0.3 });
  return mix
    .add(0.3, strike(2 * ONE, bodies.bell), { gain: 0.5, side: -0.2, room: 0.4 })
    .add(0.36, strike(3 * ONE, bodies.bell), { gain: 0.3, side: 0.2, room: 0.4 });
};

/** Victory: the gong, and three horns over it. */
export const victory = () => {
  const mix = new Mix(2.9)
    .add(0, strike(147, bodies.gong), { gain: 0.8, room: 0.3 })
    .add(0, strike(74, bodies.drum), { gain: 0.5 })
    .add(1.3, strike(74, bodies.drum), { gain: 0.6 });
  const horns = [
    ". 5 5 5 1' - 2' - 3' - - - - .",
    ". 3 3 3 5 - 5 - 1' - - - - .",
    '. 1 1 1 3 - 5 - 5 - - - - .',
  ];
  horns.forEach((part, i) => {
    playVoice(mix, notes(part, 2.28, ONE / 2), voices.horn, { gain: 0.15, side: (i - 1) * 0.5, room: 0.5 });
  });
  return mix;
};

/** Defeat: low strings sink to a last drum. */
export const defeat = () => {
  const mix = new Mix(2.2)
    .add(0, strike(66, bodies.drum), { gain: 0.4 })
    .add(0.9, strike(58, bodies.drum), { gain: 0.7 });
  const sinking = { ...voices.lowStrings, attack: 0.06, release: 0.15, glide: 0.06 };
  playVoice(mix, notes('3 2 1 6, - .', 1.8, ONE / 2), sinking, { gain: 0.2, side: -0.3, room: 0.5 });
  playVoice(mix, notes('6, 5, 3, 6,, - .', 1.8, ONE / 2), sinking, { gain: 0.2, side: 0.3, room: 0.5 });
  return mix;
};

/** A blade lands: the weight first, then steel that rings. */
export const blade = () =>
  new Mix(0.7)
    .add(
      0,
      rush(0.12, t => 1500 + t * 20000, gust(0.04, 0.02)),
      { gain: 0.5 },
    )
    .add(0.03, strike(90, { ...bodies.drum, drop: 2.4 }), { gain: 0.7, room: 0.1 })
    .add(0.03, strike(1730, bodies.blade), { gain: 0.7, room: 0.3 });

/** A shot: the string, the flight, the hit. */
export const arrow = () =>
  new Mix(0.65)
    .add(0, pluck(165, { ring: 0.2, bright: 0.6 }), { gain: 0.6, side: -0.4 })
    .add(
      0.02,
      rush(0.4, t => 3200 - 5500 * t, gust(0.16, 0.05), 0.35),
      { gain: 0.7 },
    )
    .add(0.3, strike(130, bodies.drum), { gain: 0.45, side: 0.3 })
    .add(0.3, strike(480, bodies.wood), { gain: 0.6, side: 0.3 });

/** A spell: fire that flares and flickers, with bells in it. */
export const spell = () => {
  const flare = gust(0.35, 0.18);
  const flicker = (t: number) => flare(t) * (1 + 0.35 * Math.sin(110 * t) * Math.sin(67 * t));
  const mix = new Mix(1.1)
    .add(
      0,
      rush(1.1, t => 350 + 1500 * Math.sin(Math.min(1.57, t * 2.6)), flicker, 0.9),
    )
    .add(0.33, strike(80, bodies.drum), { gain: 0.25 });
  for (const { at, pitch } of notes("6 1' 3' 5' 6'", 0.4, ONE)) {
    mix.add(at + 0.1, strike(pitch, bodies.bell), { gain: 0.12, side: at * 2 - 0.4, room: 0.6 });
  }
  return mix;
};
