import { expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { giveTables } from '../config/testing.ts';
import { resources } from '../platform/resources.ts';
import { type Any, show } from '../platform/testing.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { portraitOf } from './portrait.ts';

test('a hero is found by his number and his name; who has no picture yet shows as a stranger', async () => {
  giveTables({ card: [{ id: 20503, name: '关羽' }] });
  expect(portraitOf('关羽')).toBe(portraitOf(20503));
  const { face } = show('<template id="Who"><div><ui-pic name="face"></ui-pic></div></template>');
  const stranger = portraitOf('无名');
  face.url = portraitOf(99999);
  await vi.waitFor(() => expect(face.firstElementChild.src).toMatch(stranger));
});

test.each([
  ['its window opens again', ({ el }: Any) => uiRoot.add({ el, sortingOrder: 1 }), 20501],
  ['the browser is online again', () => dispatchEvent(new Event('online')), 20502],
])('a picture that the line has lost comes once %s', async (_, happens, hero) => {
  const line = cdp() as Any;
  await line.send('Network.enable');
  const block = (...urls: string[]) => line.send('Network.setBlockedURLs', { urls });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const field = { name: `field of ${hero}`, type: 'image' as const, url: 'imgs/loading.jpg' };
  resources.addConfig({ groups: [], resources: [field] }, '/');
  await block('*/hero/*', '*/imgs/*');
  const ui = show(
    '<template id="Lost"><p><ui-pic name="face"></ui-pic><ui-pic name="field"></ui-pic></p></template>',
  );
  ui.face.url = portraitOf(hero);
  ui.field.url = field.name;
  await vi.waitFor(() => {
    expect(console.warn).toHaveBeenCalled();
    expect(ui.face.firstChild.getAttribute('src')).toBe(portraitOf('无名'));
  });
  await block();
  happens(ui);
  await vi.waitFor(() => {
    expect(ui.face.firstChild.getAttribute('src')).toBe(portraitOf(hero));
    expect([ui.face, ui.field].every(pic => pic.firstChild?.naturalWidth)).toBe(true);
  });
});
