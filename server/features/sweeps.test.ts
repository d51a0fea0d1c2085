/*
 * Plays one course of sweeps against two features that limit them alike. Each step builds on the
 * counts that the one before left, so their order matters. A sweep waits until all is settled and
 * returns the refusal, or undefined if it went through.
 */
import { expect, test } from 'vitest';
import { SQDAILY_FB_MOP_C, SQTRIAL_TOWER_MOP_C } from '../../src/net/requests/pve.ts';
import { entriesOf } from '../../src/state/dailyFb.ts';
import { sweepsOf } from '../../src/state/trialTower.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

// `left` is a function, so that each call reads the counts anew.
test.for([
  { what: 'daily dungeons', sweep: SQDAILY_FB_MOP_C, cleared: 101, ahead: 109, left: () => entriesOf(1) },
  { what: 'the trial tower', sweep: SQTRIAL_TOWER_MOP_C, cleared: 7, ahead: 800, left: sweepsOf },
])('sweeps of $what: free ones, then for the price that shows, then none', async ({ what, ...mode }) => {
  const { info } = await login(`7_${what}_demo`);
  const sweep = async (stage: number) => {
    mode.sweep.SendInfo(stage);
    await settled();
    return refusal();
  };
  expect(await sweep(mode.ahead)).toBe('mopLocked');
  const { free, toBuy } = mode.left();
  // With none free or none to buy the loops below would prove nothing.
  expect(Math.min(free, toBuy)).toBeGreaterThan(0);
  const { Gold } = info;
  for (let i = 0; i < free; i++) expect(await sweep(mode.cleared)).toBeUndefined();
  const { price, free: rest } = mode.left();
  expect([info.Gold, rest]).toEqual([Gold, 0]);
  expect(await sweep(mode.cleared)).toBeUndefined();
  expect([info.Gold, mode.left().toBuy]).toEqual([Gold - BigInt(price!.itemCount), toBuy - 1]);
  // Starts at 1, since one was already bought above.
  for (let i = 1; i < toBuy; i++) await sweep(mode.cleared);
  expect(await sweep(mode.cleared)).toBe('noTimesLeft');
});
