/** The four ways a sound is made here: a plucked string, a held voice, a struck body, moving air. */
/** Samples a second. MP3 of this size cuts what lies above 15 kHz, so more would be work for nothing. */
export const RATE = 32000;

/** Noise that is the same on every run, so that unchanged sources give unchanged files. */
export function noise(seed = 1): () => number {
  const state = new Int32Array([seed]);
  return () => {
    state[0] = Math.imul(state[0], 1664525) + 1013904223;
    return state[0] / 2 ** 31;
  };
}

export const semitones = (n: number) => 2 ** (n / 12);

/** How far one sample moves a value that follows its target within about `seconds`. */
export const follow = (seconds: number) => 1 - Math.exp(-1 / (seconds * RATE));

export interface Wire {
  /** seconds until it can no longer be heard */
  ring: number;
  /** 0 dull … 1 bright */
  bright: number;
  /** semitones above the pitch, t seconds after the pluck */
  bend?: (t: number) => number;
}

/** A string as a delay line that feeds itself: each round trip loses a little, the high tones most. */
export function pluck(pitch: number, { ring, bright, bend }: Wire): Float32Array {
  const out = new Float32Array(ring * RATE);
  const period = RATE / pitch;
  // a power of two, so that wrapping around is a cheap "&"
  const size = 2 ** Math.ceil(Math.log2(period * 1.3 + 4));
  const line = new Float32Array(size);
  const wrap = size - 1;

  // Plucked at a fifth of its length, a string lacks every fifth overtone.
  const overtones = Math.min(40, Math.floor(9000 / pitch));
  for (let n = 1; n <= overtones; n++) {
    const gain = Math.sin((n * Math.PI) / 5) / n ** (2 - bright);
    for (let i = size - Math.ceil(period * 1.3) - 3; i < size; i++)
      line[i] += gain * Math.sin((2 * Math.PI * n * (i - size)) / period);
  }

  const soft = 0.14 - 0.11 * bright;
  const keep = 10 ** (-3 / (ring * pitch));
  const nail = noise(Math.round(pitch));
  let delay = period - soft;
  let last = 0;
  for (let i = 0, write = 0; i < out.length; i++) {
    if (bend && i % 32 === 0) delay = period / semitones(bend(i / RATE)) - soft;
    const read = write - delay + size;
    const at = Math.floor(read);
    const x = read - at;
    const a = line[(at - 1) & wrap];
    const b = line[at & wrap];
    const c = line[(at + 1) & wrap];
    const d = line[(at + 2) & wrap];
    // cubic, because a linear reading would dull some pitches and not others
    const value = b + 0.5 * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a)));
    line[write] = keep * ((1 - soft) * value + soft * last);
    last = value;
    write = (write + 1) & wrap;
    out[i] = value;
    if (i < 300) out[i] += nail() * 0.15 * bright * Math.sin((Math.PI * i) / 300);
  }
  return fadeOut(out, 0.05);
}

export interface Voice {
  /** loudness of the fundamental and its overtones */
  overtones: number[];
  attack: number;
  release: number;
  /** seconds to slide from one note to the next */
  glide: number;
  /** semitones, on notes held long enough */
  vibrato: number;
  breath: number;
}

export interface Held {
  at: number;
  length: number;
  pitch: number;
  gain?: number;
}

const WAVE = 2048;

/** One wave to read again and again, and its first sample once more for reading between the last two. */
const oneWave = (overtones: number[]) =>
  new Float32Array(WAVE + 1).map((_, i) =>
    overtones.reduce((sum, gain, n) => sum + gain * Math.sin((2 * Math.PI * (n + 1) * i) / WAVE), 0),
  );

/** One voice (flute, horn, bowed string) that holds and joins its notes. Starts at time 0, not at the first note. */
export function hold(notes: Held[], voice: Voice): Float32Array {
  const end = Math.max(...notes.map(note => note.at + note.length)) + voice.release * 7;
  const out = new Float32Array(end * RATE);
  const rise = follow(voice.attack);
  const fall = follow(voice.release);
  const slide = follow(voice.glide);
  const air = noise(7);
  const wave = oneWave(voice.overtones);
  let pitch = 0;
  let level = 0;
  let phase = 0;
  let low = 0;
  let band = 0;
  for (const [index, note] of notes.entries()) {
    const start = Math.round(note.at * RATE);
    const next = notes[index + 1];
    const stop = next ? Math.round(next.at * RATE) : out.length;
    const full = note.gain ?? 1;
    if (level < 0.001) pitch = note.pitch * semitones(-voice.vibrato);
    for (let i = start; i < stop; i++) {
      const t = (i - start) / RATE;
      // lifts a little before the next note, so that repeated notes stay apart
      const target = t < note.length - 0.03 ? full : 0;
      level += (target - level) * (target > level ? rise : fall);
      if (target === 0 && level < 0.0001) break;
      const swell = t < 0.3 ? 0 : Math.min(1, (t - 0.3) * 2) * Math.sin(2 * Math.PI * 5.2 * t);
      pitch += (note.pitch - pitch) * slide;
      phase += (pitch * (1 + 0.0595 * voice.vibrato * swell) * WAVE) / RATE;
      if (phase >= WAVE) phase -= WAVE;
      const from = Math.floor(phase);
      let sum = wave[from] + (phase - from) * (wave[from + 1] - wave[from]);
      if (voice.breath) {
        const width = (6 * pitch) / RATE;
        low += width * band;
        band += width * (air() - low - band * 0.7);
        sum += voice.breath * band * (1 + 2 * Math.exp(-t * 15));
      }
      out[i] = sum * level * (1 + 0.1 * swell);
    }
  }
  return fadeOut(out, 0.01);
}

export interface Body {
  /** its tones as multiples of the pitch, how loud each is, and in how many seconds it dies away */
  tones: number[];
  gains: number[];
  rings: number[];
  /** the skin is tighter at the blow: starts this many times higher */
  drop?: number;
  /** seconds until the tones are fully there (a gong swells) */
  swell?: number;
  /** the blow itself: loudness, seconds, highest frequency */
  blow?: [number, number, number];
}

/** A drum, a block of wood, a gong, a blade: a few tones that die away, and the noise of the blow. */
export function strike(
  pitch: number,
  { tones, gains, rings, drop = 1, swell = 0.001, blow }: Body,
): Float32Array {
  const length = Math.max(...rings, blow?.[1] ?? 0);
  const out = new Float32Array(length * 1.2 * RATE);
  for (const [n, times] of tones.entries()) {
    const step = (2 * Math.PI * pitch * times) / RATE;
    const fade = 10 ** (-3 / (rings[n] * RATE));
    let level = gains[n];
    for (let i = 0; i < out.length && level > 0.0001; i++) {
      const t = i / RATE;
      const extra = (drop - 1) * 0.03 * (1 - Math.exp(-t / 0.03)) * RATE;
      out[i] += level * (1 - Math.exp(-t / swell)) * Math.sin(step * (i + extra));
      level *= fade;
    }
  }
  if (blow) {
    const [gain, seconds, highest] = blow;
    const hiss = noise(Math.round(pitch));
    const soft = Math.min(1, (2 * Math.PI * highest) / RATE);
    let a = 0;
    let b = 0;
    for (let i = 0; i < seconds * 1.2 * RATE; i++) {
      a += (hiss() - a) * soft;
      b += (a - b) * soft;
      out[i] += b * gain * Math.min(1, i / 30) * 10 ** ((-3 * i) / (seconds * RATE));
    }
  }
  return fadeOut(out, 0.01);
}

/** Air that something rushes through: noise around a moving frequency. */
export function rush(
  seconds: number,
  pitch: (t: number) => number,
  gain: (t: number) => number,
  width = 0.6,
): Float32Array {
  const hiss = noise(3);
  let low = 0;
  let band = 0;
  return new Float32Array(seconds * RATE).map((_, i) => {
    const t = i / RATE;
    const step = 2 * Math.sin((Math.PI * pitch(t)) / RATE);
    low += step * band;
    band += step * (hiss() - low - width * band);
    return band * gain(t);
  });
}

/** Ends without a click. */
export function fadeOut(sound: Float32Array, seconds: number): Float32Array {
  const from = Math.max(0, sound.length - Math.round(seconds * RATE));
  for (let i = from; i < sound.length; i++) sound[i] *= (sound.length - 1 - i) / (sound.length - from);
  return sound;
}
