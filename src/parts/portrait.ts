/** The kit's faces: a character in brush before a weapon. */
import type { Pic } from '../platform/ui/elements.ts';

/** by profession: warriors, guards, strategists, physicians */
const WEAPONS: Record<number, string> = { 2: 'halberd', 3: 'shield', 4: 'feather', 5: 'medicine' };

/** Gives a hero's card his face. */
export function setPortrait(
  card: { face: HTMLElement; weapon: Pic },
  name: string,
  profession: number,
): void {
  card.face.textContent = name.slice(-1);
  card.weapon.url = WEAPONS[profession] ? `ui://Res_Common/weapon_${WEAPONS[profession]}` : '';
}
