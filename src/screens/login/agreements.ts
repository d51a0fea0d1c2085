import { storage } from '../../platform/page.ts';
import { NativeService } from '../../state/app/NativeService.ts';

/** The legal texts. What the player has agreed to is stored under the name of its flag. */
export const agreements = {
  1: { title: '用户协议', file: 'userNote_json', flag: 'isAgreeUserNote' },
  2: { title: '隐私政策', file: 'privacy_json', flag: 'isAgreePrivacy' },
} as const;

export type Agreement = keyof typeof agreements;
type Flag = (typeof agreements)[Agreement]['flag'];

const flags = Object.values(agreements).map(({ flag }) => flag);

export function agree(flag: Flag, isAgreed: boolean): void {
  NativeService.instance[flag] = isAgreed;
  storage.set(flag, isAgreed ? '1' : '0');
}

export function agreeToAll(isAgreed: boolean): void {
  for (const flag of flags) agree(flag, isAgreed);
}

/** Reads what was stored; answers whether it is everything. */
export function recallAgreements(): boolean {
  for (const flag of flags) NativeService.instance[flag] = storage.get(flag) === '1';
  return flags.every(flag => NativeService.instance[flag]);
}
