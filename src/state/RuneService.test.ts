import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { RuneInfoSchema } from '../../generated/protocol/Rune_pb.ts';
import { giveTables } from '../config/testing.ts';
import { RuneService } from './RuneService.ts';
import { newPlayer } from './testing.ts';

let service: RuneService;
beforeEach(() => {
  giveTables({ runeCompound: [{ id: 1, runeId: 2, num: 5, cost: '10000_1002_500' }] });
  newPlayer();
  service = RuneService.instance;
});

/** Gives so many of each kind. */
function hold(counts: Record<number, number>, part = 0): void {
  for (const [defId, count] of Object.entries(counts)) {
    for (let i = 0; i < count; i++) {
      service.updateRuneData(
        create(RuneInfoSchema, { id: `${defId}-${part}-${i}`, defId: Number(defId), part }),
      );
    }
  }
}

test.each<{ held: Record<number, number>; choice: { defId: number; count: number } }>([
  { held: { 2: 5, 3: 6 }, choice: { defId: 2, count: 5 } },
  { held: { 1: 4, 4: 4 }, choice: { defId: 1, count: 4 } },
  { held: { 1: 2, 4: 3 }, choice: { defId: 4, count: 3 } },
  { held: { 6: 9 }, choice: { defId: 0, count: 0 } },
])('of $held the automatic compose takes $choice', ({ held, choice }) => {
  hold(held);
  hold({ 1: 5 }, 1);
  expect(service.getAutoComposeData()).toEqual(choice);
});

test.each([
  { SmeltValue: 1000, Coin: 0n, lit: true },
  { SmeltValue: 999, Coin: 499n, lit: false },
  { SmeltValue: 0, Coin: 500n, lit: true },
])('the red dot with $SmeltValue smelt points and $Coin coins: $lit', ({ lit, ...player }) => {
  newPlayer(player);
  hold({ 2: 5 });
  expect(service.checkRed()).toBe(lit);
});
