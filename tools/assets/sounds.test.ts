/*
 * Checks the finished samples of each sound in the table, then walks through one encoded MP3 frame
 * by frame to compare its length with the mix.
 */
import { expect, test } from 'vitest';
import { mp3 } from './sound/mp3.ts';
import { names, render } from './sounds.ts';

test.each(names)('%s is heard, does not clip and has no click at its ends', name => {
  const { left, right } = render(name);
  for (const side of [left, right]) {
    const peak = side.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
    expect(peak).toBeGreaterThan(0.1);
    expect(peak).toBeLessThan(0.85);
    expect(Math.abs(side[0])).toBeLessThan(0.01);
    expect(Math.abs(side[side.length - 1])).toBeLessThan(0.01);
  }
});

test('a player that heeds the tag plays exactly the samples that were made', async () => {
  const mix = render('sound_2');
  const file = await mp3(mix);
  let frames = -1; // the tag's own frame is not played
  for (let at = 0; at < file.length; frames++) {
    expect(file.readUInt16BE(at)).toBe(0xfffb);
    at += 432; // 96 kbit/s at 32 kHz
  }
  // Three bytes hold two 12-bit numbers: samples to cut at the start, then at the end.
  const cut = file.readUIntBE(73, 3);
  expect(frames * 1152 - (cut >> 12) - (cut & 0xfff)).toBe(mix.left.length);
});
