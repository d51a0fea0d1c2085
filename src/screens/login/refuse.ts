import { SoundManager } from '../../shell/SoundManager.ts';
import { TipManager } from '../../shell/TipManager.ts';

/** Tells the player what is wrong with what he has entered. */
export function refuse(text: string): void {
  SoundManager.Instance.playEffect('wav_error');
  TipManager.Instance.ShowFixTip(text);
}
