import { expect, test } from 'vitest';
import { mp3 } from './sound/mp3.ts';
import { names, render } from './sounds.ts';

const SLOW = 30_000;

test.each(names)('%s is clean', { timeout: SLOW }, name => {
  const { left, right, loop } = render(name);
  const last = left.length - 1;
  for (const side of [left, right]) {
    let peak = 0;
    let step = 0;
    for (let i = 1; i <= last; i++) {
      peak = Math.max(peak, Math.abs(side[i]));
      step = Math.max(step, Math.abs(side[i] - side[i - 1]));
    }
    expect(peak).toBeGreaterThan(0.1);
    expect(peak).toBeLessThan(0.85);
    // a click where a loop closes, or where an effect begins and ends
    if (loop) expect(Math.abs(side[0] - side[last])).toBeLessThan(step / 2);
    else expect(Math.max(Math.abs(side[0]), Math.abs(side[last]))).toBeLessThan(0.01);
  }
});

test('a player that heeds the tag plays exactly the samples that were made', async () => {
  const mix = render('sound_2');
  const file = await mp3(mix);
  let frames = -1; // the tag's own frame is not played
  for (let at = 0; at < file.length; frames++) {
    expect(file.readUInt16BE(at)).toBe(0xfffb);
    at += 365 + ((file[at + 2] >> 1) & 1); // 112 kbit/s at 44100 Hz
  }
  const cut = file.readUIntBE(73, 3);
  expect(frames * 1152 - (cut >> 12) - (cut & 0xfff)).toBe(mix.left.length);
});
