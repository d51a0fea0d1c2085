import { expect, test, vi } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { show } from '../platform/testing.ts';
import { portraitOf } from './portrait.ts';

test('a hero is found by his number and his name; who has no picture yet shows as a stranger', async () => {
  giveTables({ card: [{ id: 20503, name: '关羽' }] });
  expect(portraitOf('关羽')).toBe(portraitOf(20503));
  const { face } = show('<template id="Who"><div><ui-pic name="face"></ui-pic></div></template>');
  const stranger = portraitOf('无名');
  face.url = portraitOf(99999);
  await vi.waitFor(() => expect(face.firstElementChild.src).toMatch(stranger));
});
