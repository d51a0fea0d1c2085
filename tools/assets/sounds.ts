/*
 * Makes the sounds of the table and writes each as an MP3 named after its key. For one name after
 * another, render builds the mix and finishes it, and mp3 encodes the result.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import type { Step } from '../generate.ts';
import { battleBG } from './sound/battleBG.ts';
import * as effects from './sound/effects.ts';
import { mainBG } from './sound/mainBG.ts';
import type { Mix } from './sound/mix.ts';
import { mp3 } from './sound/mp3.ts';

/** Every sound by its file name, with its loudness in dB: music stays below the effects. */
const TABLE: Record<string, [make: () => Mix, loudness: number]> = {
  mainBG: [mainBG, -22],
  battleBG: [battleBG, -22],
  wav_error: [effects.refusal, -17],
  sound_1: [effects.tick, -20],
  sound_2: [effects.button, -19],
  sound_3: [effects.success, -16],
  sound_4: [effects.back, -19],
  sound_5: [effects.victory, -16],
  sound_6: [effects.defeat, -18],
  sound_7: [effects.blade, -15],
  sound_8: [effects.arrow, -16],
  sound_9: [effects.spell, -16],
};

export const names = Object.keys(TABLE);

/**
 * finish changes the mix in place, so make has to build a new one on each call. A loudness of -22
 * dB brings the loudest moment to about 0.079 before peaks are bent.
 */
export function render(name: string): Mix {
  const [make, loudness] = TABLE[name];
  return make().finish(loudness);
}

const FOLDER = 'generated/site/resource/assets/sound';

export const sounds: Step = {
  name: 'sounds',
  inputs: ['tools/assets/sounds.ts', 'tools/assets/sound/*.ts'],
  async run() {
    mkdirSync(FOLDER, { recursive: true });
    for (const name of names) writeFileSync(`${FOLDER}/${name}.mp3`, await mp3(render(name)));
  },
};
