import { expect, test, vi } from 'vitest';
import { playMusic, stopMusic } from './audio.ts';
import { resources } from './resources.ts';

const playing: string[] = [];
vi.mock('howler', () => ({
  Howl: class {
    src: string;
    constructor({ src }: { src: string }) {
      this.src = src;
    }
    play = () => playing.push(this.src);
    stop = () => playing.splice(0, Infinity, ...playing.filter(src => src !== this.src));
  },
}));

/** Asks for the given music one after the other, '' for none, before anything has loaded. */
test.each([
  [['a'], ['a']],
  [['a', ''], []],
  [['a', '', 'a'], ['a']],
  [['a', 'b', 'a', 'a'], ['a']],
  [['missing', 'b'], ['b']],
])('asked for %j while it loads, %j plays', async (asked, heard) => {
  vi.spyOn(resources, 'load').mockImplementation(async key => key !== 'missing');
  vi.spyOn(resources, 'get').mockImplementation(key => key);
  for (const key of asked) {
    if (key) void playMusic(key);
    else stopMusic();
  }
  await new Promise(resolve => setTimeout(resolve));
  expect(playing).toEqual(heard);
  stopMusic();
  expect(playing).toEqual([]);
});
