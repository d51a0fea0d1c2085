/*
 * Sends real client requests as the player "1_demo" and checks what the server pays for month
 * cards, the fund and VIP gifts. The cases share one player and one clock, so their order counts:
 * each starts from what the former has left.
 */
import { expect, test } from 'vitest';
import {
  SQBUY_VIP_AWARD_C,
  SQGROWN_FUND_INFO_C,
  SQGROWN_FUND_REWARD_C,
  SQMONTHCARD_AWARD_C,
  SQMONTHCARD_INFO_C,
} from '../../src/net/requests/shop.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, skip } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

test('what money has bought pays once, a month card once a day', async () => {
  const player = await login('1_demo');
  const gold = () => Number(player.info.Gold);
  const gain = async (send: () => void) => {
    const before = gold();
    send();
    await settled();
    // A refusal takes precedence over the difference in gold, so one value tells the outcome: 100
    // for a paid claim, 'alreadyTaken' for the next.
    return refusal() ?? gold() - before;
  };
  const card = (kind: number) => gain(() => SQMONTHCARD_AWARD_C.SendInfo(kind));
  expect([await card(1), await card(1), await card(2)]).toEqual([100, 'alreadyTaken', 'cardInactive']);
  skip(DAY);
  SQMONTHCARD_INFO_C.SendInfo(1);
  await settled();
  // The demo card ends 23 days after the login, and one day has been skipped, which leaves 22.
  expect(MainPlayerData.monthCards[1]).toMatchObject({ LeftDays: 22, IsTodayRewardGot: false });
  expect(await card(1)).toBe(100);

  const fund = (id: number) => gain(() => SQGROWN_FUND_REWARD_C.SendInfo(id));
  // Rewards 1 and 2 were taken in the demo state, so 3 is the first one open.
  expect([await fund(3), await fund(3), await fund(99)]).toEqual([500, 'alreadyTaken', 'notReached']);
  SQGROWN_FUND_INFO_C.SendInfo();
  await settled();
  expect(MainPlayerData.fund).toMatchObject({ isBuyId: true, isGotRewardId: [1, 2, 3] });

  const gift = (level: number) => gain(() => SQBUY_VIP_AWARD_C.SendInfo(level));
  expect([await gift(9), await gift(9), await gift(11)]).toEqual([
    expect.any(Number),
    'alreadyTaken',
    'vipTooLow',
  ]);
  expect(MainPlayerData.PlayerInfo!.getVipAwardIds).toContain(9);
});
