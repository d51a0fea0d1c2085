import { expect, test } from 'vitest';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, now, skip, untilTomorrow } from '../now.ts';
import { login, settled, useClient } from '../testing.ts';
import { roundOf, take } from './activity.ts';

useClient();

const EXCHANGE = 203;
const TREASURE = 201;

test('an activity closes, opens again, and then gives everything anew', async () => {
  const player = await login('1_zhouyu');
  const { activityInfo } = MainPlayerData;
  const left = activityInfo[EXCHANGE].LeftTime! - now();
  expect([left > 6 * DAY, left <= 7 * DAY, activityInfo[TREASURE].LeftTime]).toEqual([true, true, 0]);
  take(player, EXCHANGE, 1, true);
  const again = () => take(player, EXCHANGE, 1, true);
  expect(again).toThrow('alreadyTaken');

  skip(left);
  await settled();
  expect(Object.keys(MainPlayerData.activityInfo)).not.toContain(String(EXCHANGE));
  expect(again).toThrow('activityEnded');

  skip(untilTomorrow());
  await settled();
  expect(MainPlayerData.activityInfo[EXCHANGE].StageId).toBe(2);
  expect(() => take(player, EXCHANGE, 1, false)).toThrow('notReached');
  again();
  expect(roundOf(player, EXCHANGE).taken).toEqual([1]);
});
