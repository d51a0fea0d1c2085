import { expect, test, vi } from 'vitest';
import { Fonts } from './Fonts.ts';

test('a font gets five tries; one that is there is not loaded again', async () => {
  let failures = 0;
  const load = vi.fn(async () => {
    if (failures-- > 0) throw new Error('offline');
    return {};
  });
  vi.stubGlobal('FontFace', function FontFace() {
    return { load };
  });
  vi.stubGlobal('document', { fonts: new Set() });
  failures = 5;
  await expect(Fonts.loadFontAsync('FONT', 'font.ttf')).rejects.toBe('FONT');
  expect(load).toHaveBeenCalledTimes(5);
  failures = 4;
  expect(await Fonts.loadFontAsync('FONT', 'font.ttf')).toBe('FONT');
  expect(await Fonts.loadFontAsync('FONT', 'font.ttf')).toBe('FONT');
  expect(load).toHaveBeenCalledTimes(10);
});
