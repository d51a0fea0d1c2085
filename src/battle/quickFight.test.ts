import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { code } from '../net/code.ts';
import { watch } from '../net/testing.ts';
import { clock } from '../platform/clock.ts';
import { doErrcode } from '../replies/login.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { quickFight } from './quickFight.ts';

beforeEach(() => {
  giveTables({ vipRight: [{ id: 528, price: '1_1001_30,1_1001_50,1_1001_80,1_1001_100,1_1001_999' }] });
  MainPlayerData.json = { privilegeData: { 109: 2, 110: 5 } };
});

/** The price after so many free ones and bought ones today. */
function price(free: number, bought: number) {
  const NumData = [
    { type: 13, num: free },
    { type: 14, num: bought },
  ];
  MainPlayerData.PlayerInfo = { NumData } as never;
  return quickFight.price();
}

test('the first ones are free, the next dearer and dearer, and then there are none', () => {
  expect([price(0, 0), price(1, 0)]).toEqual([0, 0]);
  expect([0, 1, 2, 3, 4, 5].map(bought => price(2, bought))).toEqual([30, 50, 80, 100, 100, undefined]);
});

test('a second tap does nothing until the first is counted, refused or lost with its connection', () => {
  const sent = watch();
  price(1, 0);
  const tapTwice = () => {
    sent.length = 0;
    quickFight.ask();
    quickFight.ask();
    return sent.length;
  };
  expect(tapTwice()).toBe(1);
  // other news of the player, however late
  MainPlayerData.PlayerInfo!.Coin = 5n;
  clock.step(60_000);
  expect(tapTwice()).toBe(0);
  MainPlayerData.PlayerInfo!.NumData = [{ type: 13, num: 2 }] as never;
  expect(tapTwice()).toBe(1);
  doErrcode({ HpCode: code.MAIN_FB_FIGHT_C, ErrCode: 1 } as never);
  expect(tapTwice()).toBe(0);
  doErrcode({ HpCode: code.MAIN_FB_QUICK_C, ErrCode: 1 } as never);
  expect(tapTwice()).toBe(1);
  price(2, 0);
  expect(tapTwice()).toBe(1);
});
