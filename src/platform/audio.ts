import { Howl, Howler } from 'howler';
import { resources } from './resources.ts';

/**
 * Sounds by resource key. One that is not loaded yet is loaded first and played then. Browsers keep silent
 * until the first tap; howler waits for it.
 */
const sounds = new Map<string, Promise<Howl | undefined>>();

async function make(key: string, loop: boolean): Promise<Howl | undefined> {
  if (!(await resources.load(key))) {
    sounds.delete(key);
    return undefined;
  }
  return new Howl({ src: resources.get<string>(key)!, format: 'mp3', loop, volume: loop ? 0.6 : 1 });
}

function sound(key: string, loop: boolean): Promise<Howl | undefined> {
  const known = sounds.get(key) ?? make(key, loop);
  sounds.set(key, known);
  return known;
}

export async function playOnce(key: string): Promise<void> {
  (await sound(key, false))?.play();
}

/** the music last asked for, and what plays of it: nothing while it loads */
let wanted = '';
let playing: Howl | undefined;

/** Loops one piece at a time, in place of the one that plays. */
export async function playMusic(key: string): Promise<void> {
  if (key === wanted) return;
  stopMusic();
  wanted = key;
  const piece = await sound(key, true);
  // meanwhile another may have been asked for, or this one stopped, asked for again and started
  if (key !== wanted || playing) return;
  if (!piece) wanted = '';
  playing = piece;
  playing?.play();
}

export function stopMusic(): void {
  playing?.stop();
  playing = undefined;
  wanted = '';
}

/** A call, or a while in the background, can take a phone's sound away; howler doesn't ask for it again. */
globalThis.document?.addEventListener(
  'click',
  () => {
    if (Howler.ctx && Howler.ctx.state !== 'running') void Howler.ctx.resume();
  },
  true,
);
