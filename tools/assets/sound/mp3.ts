import { createMp3Encoder } from 'wasm-media-encoders';
import type { Mix } from './mix.ts';
import { RATE } from './sources.ts';

const KBPS = 96;
/** samples and bytes of a frame */
const FRAME = 1152;
const BYTES = (FRAME / 8) * ((KBPS * 1000) / RATE);
/** samples by which the encoder shifts the sound */
const DELAY = 576;

/**
 * MP3 adds silence at both ends. The tag frame in front tells players how much to cut, so that loops close
 * and clicks come at once. A loop is encoded with a piece of its other end on each side, because the
 * encoder looks across the cut.
 */
export async function mp3({ left, right, loop }: Mix): Promise<Buffer> {
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: RATE, channels: 2, bitrate: KBPS });
  const input = [left, right].map(side => (loop ? around(side) : side));
  const parts = [encoder.encode(input).slice(), encoder.finalize().slice()];
  const sound = Buffer.concat(parts);

  const frames = sound.length / BYTES;
  const delay = DELAY + (loop ? FRAME : 0);
  return Buffer.concat([tag(sound, frames, delay, frames * FRAME - delay - left.length), sound]);
}

function around(side: Float32Array): Float32Array {
  const out = new Float32Array(side.length + 2 * FRAME);
  out.set(side.subarray(-FRAME));
  out.set(side, FRAME);
  out.set(side.subarray(0, FRAME), FRAME + side.length);
  return out;
}

/** A silent frame that holds the number of frames and the samples to cut at the start and the end. */
function tag(sound: Buffer, frames: number, delay: number, padding: number): Buffer {
  const frame = Buffer.alloc(BYTES);
  sound.copy(frame, 0, 0, 4);
  frame.write('Info', 36);
  frame.writeUInt32BE(3, 40); // frames and bytes follow
  frame.writeUInt32BE(frames, 44);
  frame.writeUInt32BE(frame.length + sound.length, 48);
  frame.write('LAME3.100', 52);
  frame.writeUIntBE((delay << 12) | padding, 73, 3);
  return frame;
}
