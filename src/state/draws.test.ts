import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { DrawInfoSchema } from '../../generated/protocol/Draw_pb.ts';
import { giveTables } from '../config/testing.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { canDraw, DRAW, drawPrice, drawRest, drawsLeft } from './draws.ts';
import { newPlayer } from './testing.ts';

const TOKEN = 20005;

beforeEach(() => {
  giveTables({ drawBase: [{ id: 2, costOrder: '30000_20005_1,10000_1001_280', dailyLimit: 100 }] });
});

test.each([
  // tokens, gold; what one costs and ten, what can be paid, and what ten take besides the tokens
  [0, 0, [280, 2800], [false, false]],
  [1, 0, [1, 2800], [true, false]],
  [3, 1960, [1, 2800], [true, true], 1960],
  [3, 9999, [1, 2800], [true, true], 1960],
  [3, 1959, [1, 2800], [true, false]],
  [10, 0, [1, 10], [true, true]],
  [0, 2800, [280, 2800], [true, true]],
])('%i tokens and %i in gold', (tokens, Gold, prices, payable, rest?: number) => {
  newPlayer({ Gold: BigInt(Gold) }, { items: { [TOKEN]: tokens } });
  GameConfig.DrawCardFreeArr = undefined;
  const counts = [1, 10];
  expect(counts.map(count => drawPrice(DRAW.ADVANCED, count)?.itemCount)).toEqual(prices);
  expect(counts.map(count => canDraw(DRAW.ADVANCED, count))).toEqual(payable);
  expect(drawRest(DRAW.ADVANCED)?.money.itemCount).toBe(rest);
});

test('one is free, ten are not; the day counts each kind by its name, whatever the order', () => {
  newPlayer();
  const dailyDrawNum = [
    { drawType: 5, num: 7 },
    { drawType: 2, num: 91 },
  ];
  GameConfig.DrawCardFreeArr = create(DrawInfoSchema, { advancedFree: 1, dailyDrawNum });
  expect([1, 10].map(count => [drawPrice(2, count)?.itemCount, canDraw(2, count)])).toEqual([
    [undefined, true],
    [2800, false],
  ]);
  expect(drawsLeft(2)).toBe(9);
});
