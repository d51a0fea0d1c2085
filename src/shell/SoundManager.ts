import { ConfigProxy } from '../config/ConfigProxy.ts';
import { playMusic, playOnce, stopMusic } from '../platform/audio.ts';
import { storage } from '../platform/page.ts';
import { SOUNDS, type Sound } from './sounds.ts';

/** what the tap that is being answered has still to sound like */
let tapSound: Sound | undefined;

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
    tapSound = undefined;
    if (this.effectOn) void playOnce(name);
  }

  playEffectByID(id: number): void {
    tapSound = undefined;
    if (!this.effectOn) return;
    const row = ConfigProxy.instance.getSoundEffectNameByType(id);
    if (row) this.playEffect(row.meta);
    else console.log(`音效找不到 id=${id}`);
  }
}

export function playSound(name: Sound): void {
  SoundManager.Instance.playEffectByID(SOUNDS[name]);
}

/**
 * A tapped button sounds, unless what it does makes a sound of its own, as a window that closes. `data-sound` on it,
 * or on what holds it, names another sound or "none"; on a list, its rows sound too.
 */
function soundOf(target: Element): Sound | undefined {
  const tapped = target.closest('button, ul[data-sound] > *');
  if (!tapped) return undefined;
  const told = tapped.closest<HTMLElement>('[data-sound]')?.dataset.sound;
  const sound = told ?? (tapped.closest('.tabs') ? 'tick' : 'button');
  // what is chosen already stays as it is
  if (sound === 'none' || (sound === 'tick' && tapped.matches('[data-selected]'))) return undefined;
  return sound as Sound;
}

if (globalThis.document) {
  // before the button acts: it may be gone afterwards
  const hear = ({ target }: Event) => {
    tapSound = soundOf(target as Element);
  };
  document.addEventListener('click', hear, true);
  document.addEventListener('click', () => tapSound && playSound(tapSound));
}
