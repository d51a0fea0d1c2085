import { beforeEach, expect, test, vi } from 'vitest';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { SoundManager } from './SoundManager.ts';

const heard: string[] = [];
vi.mock('../platform/audio.ts', () => ({
  playMusic: (name: string) => heard.push(name),
  playOnce: (name: string) => heard.push(name),
  stopMusic: () => heard.push('silence'),
}));
const store = new Map<string, string>();
vi.stubGlobal('localStorage', {
  getItem: (key: string) => store.get(key) ?? null,
  setItem: (key: string, value: string) => store.set(key, value),
});

beforeEach(() => {
  heard.length = 0;
  store.clear();
});

test('music asked for while it is off is played once it is on; the switch outlives the page', () => {
  const sound = new SoundManager();
  sound.playBG('mainBG');
  sound.bgOn = false;
  sound.playBG('battleBG');
  expect(heard).toEqual(['mainBG', 'silence']);
  expect(new SoundManager().bgOn).toBe(false);
  sound.bgOn = true;
  expect(heard.at(-1)).toBe('battleBG');
  expect(new SoundManager().bgOn).toBe(true);
});

test('effects go by their number in the table, and are silent when off', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const table = vi.spyOn(ConfigProxy.instance, 'getSoundEffectNameByType');
  table.mockImplementation(id => (id === 2 ? { id, meta: 'click' } : undefined));
  const sound = new SoundManager();
  sound.playEffectByID(2);
  sound.playEffectByID(77);
  expect(heard).toEqual(['click']);
  expect(log).toHaveBeenCalledWith('音效找不到 id=77');
  sound.effectOn = false;
  sound.playEffectByID(2);
  sound.playEffect('wav_error');
  expect(heard).toHaveLength(1);
  expect(new SoundManager().effectOn).toBe(false);
});
