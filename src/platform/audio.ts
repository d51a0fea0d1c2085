import { Howl } from 'howler';
import { resources } from './resources.ts';

/** Sounds by resource key. One that is not loaded yet is loaded first and played then. */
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

let music = '';

/** Loops one piece at a time, in place of the one that plays. */
export async function playMusic(key: string): Promise<void> {
  if (key === music) return;
  stopMusic();
  music = key;
  const piece = await sound(key, true);
  if (music === key) piece?.play();
}

export function stopMusic(): void {
  const last = music;
  music = '';
  if (last) void sounds.get(last)?.then(piece => music !== last && piece?.stop());
}
