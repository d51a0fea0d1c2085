/**
 * Portraits of heroes and of all others, for any `<ui-pic>`: `ui.m_hero.url = portraitOf(20503)`. They are files of
 * their own, fetched when one is first shown; tools/assets/portraits.ts draws them.
 */
import stamps from '../../generated/portraits.json';
import { type PortraitSize, portraitFile } from '../config/portraitFile.ts';
import { rowsOf } from '../config/store.ts';

const NOBODY = '无名';

/** One that has been drawn anew has a new address, or browsers would show the former one for days. */
function addressOf(who: number | string, size?: PortraitSize): string {
  const file = portraitFile(who, size);
  return `${file}?v=${(stamps as Record<string, string>)[file]}`;
}

const STRANGER = addressOf(NOBODY);

/** `who` is a hero's id, or the name of someone who need not be a hero. */
export function portraitOf(who: number | string, size?: PortraitSize): string {
  const hero = typeof who === 'string' && rowsOf('card').find(({ name }) => name === who);
  return addressOf(hero ? hero.id : who || NOBODY, size);
}

// who is newer than the pictures shows all the same
globalThis.document?.addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLImageElement && target.src.includes('/hero/') && !target.src.endsWith(STRANGER))
      target.src = STRANGER;
  },
  true,
);
