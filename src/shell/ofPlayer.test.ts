import { expect, test } from 'vitest';
import { forgetPlayer, ofPlayer } from './ofPlayer.ts';

test('what belongs to the player begins anew when he leaves, for everyone who holds it; what lasts stays', () => {
  const prices = ofPlayer((): Record<number, number> => ({}));
  const bag = ofPlayer(() => ({ items: [] as string[], room: 3 }), {
    taps: 0,
    put(item: string) {
      this.items.push(item);
      this.taps++;
    },
  });
  const { items } = bag;
  prices[7] = 100;
  bag.put('剑');
  bag.room = 2;
  forgetPlayer();
  expect([prices, bag, items]).toEqual([{}, { items: [], room: 3, taps: 1, put: bag.put }, ['剑']]);
  bag.put('弓');
  forgetPlayer();
  expect(bag.items).toEqual([]);
});
