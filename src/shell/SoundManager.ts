import { ConfigProxy } from '../config/ConfigProxy.ts';
import { playMusic, playOnce, stopMusic } from '../platform/audio.ts';
import { storage } from '../platform/page.ts';

/** The effects, as the table of sounds numbers them. */
const EFFECTS = {
  tick: 1,
  button: 2,
  success: 3,
  back: 4,
  victory: 5,
  defeat: 6,
  blade: 7,
  arrow: 8,
  spell: 9,
};
export type Sound = keyof typeof EFFECTS;

const isOn = (key: string) => (storage.get(key) ?? '1') === '1';

/** Music and effects, each with a switch that the player sets and that outlives the page. */
export class SoundManager {
  private static manager?: SoundManager;
  private music = isOn('bgOn');
  private effects = isOn('effectOn');
  /** the music last asked for, whether or not it played */
  currBg = '';

  static get Instance(): SoundManager {
    SoundManager.manager ??= new SoundManager();
    return SoundManager.manager;
  }

  get bgOn(): boolean {
    return this.music;
  }
  set bgOn(on: boolean) {
    this.music = on;
    storage.set('bgOn', on ? '1' : '0');
    if (on && this.currBg) this.playBG(this.currBg);
    else this.stopBG();
  }

  get effectOn(): boolean {
    return this.effects;
  }
  set effectOn(on: boolean) {
    this.effects = on;
    storage.set('effectOn', on ? '1' : '0');
  }

  playBG(name: string): void {
    this.currBg = name;
    if (this.bgOn) void playMusic(name);
  }

  stopBG(): void {
    stopMusic();
  }

  playEffect(name: string): void {
    if (this.effectOn) void playOnce(name);
  }

  playEffectByID(id: number): void {
    if (!this.effectOn) return;
    const row = ConfigProxy.instance.getSoundEffectNameByType(id);
    if (row) this.playEffect(row.meta);
    else console.log(`音效找不到 id=${id}`);
  }
}

export function playSound(name: Sound): void {
  SoundManager.Instance.playEffectByID(EFFECTS[name]);
}
