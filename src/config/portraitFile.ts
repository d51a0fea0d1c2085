/** `small` is for boxes and cards, `large` for a window of one hero. */
export type PortraitSize = 'small' | 'large';

/** Where a portrait stands, which tools/assets/portraits.ts draws: a hero's by his number, any other's by his name. */
export const portraitFile = (who: number | string, size: PortraitSize = 'small'): string => {
  const letters = [...String(who)].map(letter => letter.codePointAt(0)!.toString(16));
  return `resource/hero/${size}/${typeof who === 'number' ? who : letters.join('-')}.webp`;
};
