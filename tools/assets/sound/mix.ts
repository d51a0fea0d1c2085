import { fadeOut, follow, RATE } from './sources.ts';

/** Below about 200 Hz: what a phone hardly plays and a room turns to mud. */
const LOW = follow(0.0008);

export interface Place {
  gain?: number;
  /** -1 left … 1 right */
  side?: number;
  /** how much of it the room echoes */
  room?: number;
}

/** The desk: sounds are laid on a stereo tape. On a loop, what runs over the end goes on at the start. */
export class Mix {
  readonly left: Float32Array;
  readonly right: Float32Array;
  private readonly echo: Float32Array;

  constructor(
    readonly seconds: number,
    readonly loop = false,
  ) {
    const length = Math.round(seconds * RATE);
    this.left = new Float32Array(length);
    this.right = new Float32Array(length);
    this.echo = new Float32Array(length);
  }

  add(at: number, sound: Float32Array, { gain = 1, side = 0, room = 0.2 }: Place = {}): this {
    const { left, right, echo } = this;
    const length = left.length;
    const toLeft = gain * Math.cos(((side + 1) * Math.PI) / 4);
    const toRight = gain * Math.sin(((side + 1) * Math.PI) / 4);
    let i = Math.round(at * RATE) % length;
    if (i < 0) i += length;
    for (const value of sound) {
      left[i] += value * toLeft;
      right[i] += value * toRight;
      echo[i] += value * gain * room;
      if (++i < length) continue;
      if (!this.loop) break;
      i = 0;
    }
    return this;
  }

  /** Adds the room and brings the whole to its loudness (dB, loudest moment). */
  finish(loudness: number): this {
    this.addRoom();
    const gain = 10 ** (loudness / 20) / this.loudest();
    for (const side of [this.left, this.right]) {
      side.forEach((value, i) => {
        side[i] = limit(value * gain);
      });
      if (!this.loop) fadeOut(side, 0.02);
    }
    if (this.loop) this.cutAtRest();
    return this;
  }

  /** Some players hear silence beyond the ends of a loop, so it is cut where the wave is next to nothing. */
  private cutAtRest(): void {
    const { left, right } = this;
    const size = (i: number) =>
      Math.abs(left[i - 1]) + Math.abs(left[i]) + Math.abs(right[i - 1]) + Math.abs(right[i]);
    let cut = left.length - 1;
    for (let i = cut; i > left.length - RATE / 20; i--) if (size(i) < size(cut)) cut = i;
    for (const side of [left, right]) {
      const end = side.slice(cut);
      side.copyWithin(end.length, 0, cut);
      side.set(end);
    }
  }

  /** Eight echoes that feed each other. A loop hears its own end first, so its start has the end's echo. */
  private addRoom(): void {
    const { left, right, echo } = this;
    const lines = [863, 991, 1123, 1237, 1361, 1489, 1627, 1759].map(size => new Float32Array(size));
    const at = lines.map(() => 0);
    const dull = lines.map(() => 0);
    const length = echo.length;
    let rumble = 0;
    for (let n = this.loop ? -2 * RATE : 0; n < length; n++) {
      const i = n < 0 ? n + length : n;
      rumble += (echo[i] - rumble) * LOW;
      const input = echo[i] - rumble;
      let sum = 0;
      for (let k = 0; k < 8; k++) {
        dull[k] += (lines[k][at[k]] - dull[k]) * 0.65;
        sum += dull[k];
      }
      const shared = sum / 4;
      for (let k = 0; k < 8; k++) {
        lines[k][at[k]] = input + (dull[k] - shared) * 0.84;
        if (++at[k] === lines[k].length) at[k] = 0;
      }
      if (n < 0) continue;
      left[i] += (dull[0] - dull[2] + dull[4] - dull[6]) * 0.5;
      right[i] += (dull[1] - dull[3] + dull[5] - dull[7]) * 0.5;
    }
  }

  /** The loudest twentieth of a second, counting low tones less, as the ear (and a phone) does. */
  private loudest(): number {
    const step = RATE / 20;
    let low = 0;
    let most = 0;
    for (let from = 0; from < this.left.length; from += step) {
      let sum = 0;
      for (let i = from; i < Math.min(from + step, this.left.length); i++) {
        const value = (this.left[i] + this.right[i]) / 2;
        low += (value - low) * LOW;
        sum += (value - low) ** 2;
      }
      most = Math.max(most, Math.sqrt(sum / step));
    }
    return most;
  }
}

/** Leaves what is quiet alone and bends peaks to stay below 0.8, room enough for what MP3 adds. */
function limit(value: number): number {
  const over = Math.abs(value) - 0.5;
  return over <= 0 ? value : Math.sign(value) * (0.5 + 0.3 * Math.tanh(over / 0.3));
}
