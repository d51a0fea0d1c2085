import { expect, test } from 'vitest';
import { FightDataManager } from '../../../src/battle/replay/FightDataManager.ts';
import {
  SQMINE_FIGHT_BUY_ENERGY_C,
  SQMINE_FIGHT_BUY_TROOPS_C,
  SQMINE_FIGHT_DATA_C,
  SQMINE_FIGHT_EXIT_C,
  SQMINE_FIGHT_FIGHT_C,
  SQMINE_FIGHT_GET_AWARD_C,
  SQMINE_FIGHT_ONE_DATA_C,
  SQMINE_FIGHT_RECORD_C,
} from '../../../src/net/requests/pvp.ts';
import { CaptureService } from '../../../src/state/CaptureService.ts';
import { playerWith } from '../../accounts.ts';
import { DAY, HOUR, skip } from '../../now.ts';
import type { Player } from '../../player.ts';
import { login, refusal, settled, useClient } from '../../testing.ts';

useClient();

const war = () => CaptureService.instance;
const ask = async (send: () => void) => {
  send();
  await settled();
  FightDataManager.Instance.clear();
  return refusal();
};
const [HOME, OTHER] = [6, 7];

/** Somebody in the player's city whom he is sure to beat. */
async function weakling({ info }: Player): Promise<Player> {
  await ask(() => SQMINE_FIGHT_ONE_DATA_C.SendInfo(HOME));
  const { playerId } = war().playersData[HOME].find(
    member => member.playerId !== info.PlayerId && member.guildId !== info.guildID,
  )!;
  const rival = playerWith(playerId);
  rival.lineUps[1].Roles.splice(1);
  return rival;
}

test('who is beaten loses troops, and with the last of them his city; both have a record of it', async () => {
  const player = await login('demo');
  const rival = await weakling(player);
  Object.assign(rival.war, { troops: 25 });
  expect(await ask(() => SQMINE_FIGHT_FIGHT_C.SendInfo(HOME, rival.info.PlayerId))).toBeUndefined();
  expect([rival.war.city, rival.war.records.at(-1)]).toEqual([
    1,
    expect.objectContaining({ type: 2, isWin: 0, objId: player.info.PlayerId, mineFightId: HOME }),
  ]);
  expect(war().userData).toMatchObject({ ingMineId: HOME, energy: 75, troops: 59 });
  await ask(SQMINE_FIGHT_RECORD_C.SendInfo);
  expect(war().records?.records.at(-1)).toMatchObject({ type: 1, isWin: 1, objName: rival.info.name });
  expect(await ask(() => SQMINE_FIGHT_FIGHT_C.SendInfo(HOME, rival.info.PlayerId))).toBe('notFound');
});

test('a city pays by the hour, for one day at most, and what it has paid is claimed once', async () => {
  const player = await login('other_demo');
  Object.assign(player.war, { income: [], units: 0 });
  skip(HOUR);
  await settled();
  const anHour = war().userData!;
  expect([anHour.awardNum, anHour.awardInfo[0].itemCount]).toEqual([6, expect.any(Number)]);
  skip(3 * DAY);
  await settled();
  expect([war().userData!.awardNum, war().isFullReward]).toEqual([144, true]);
  const { Coin } = player.info;
  expect(await ask(SQMINE_FIGHT_GET_AWARD_C.SendInfo)).toBeUndefined();
  expect(player.info.Coin).toBeGreaterThan(Coin);
  expect([war().userData!.awardNum, await ask(SQMINE_FIGHT_GET_AWARD_C.SendInfo)]).toEqual([0, 'notReached']);
  skip(-3 * DAY - HOUR);
});

test('troops are sold outside the cities only, morale everywhere, and both are used up', async () => {
  const player = await login('third_demo');
  const gold = player.info.Gold;
  expect(await ask(SQMINE_FIGHT_BUY_TROOPS_C.SendInfo)).toBe('failed');
  await ask(SQMINE_FIGHT_EXIT_C.SendInfo);
  expect(war().userData?.ingMineId).toBe(0);
  await ask(SQMINE_FIGHT_BUY_TROOPS_C.SendInfo);
  await ask(SQMINE_FIGHT_BUY_ENERGY_C.SendInfo);
  expect([war().userData, gold - player.info.Gold]).toMatchObject([{ troops: 100, energy: 105 }, 72n + 20n]);

  player.war.energy = 19;
  expect(await ask(() => SQMINE_FIGHT_FIGHT_C.SendInfo(OTHER, 0))).toBe('noMorale');
  Object.assign(player.war, { energy: 20, troops: 9 });
  expect(await ask(() => SQMINE_FIGHT_FIGHT_C.SendInfo(OTHER, 0))).toBe('noTroops');
});

test('the cities change hands while the hours pass', async () => {
  await login('demo');
  const crowds = async () => {
    await ask(SQMINE_FIGHT_DATA_C.SendInfo);
    return Object.values(war().citysData).map(({ playerSize }) => playerSize);
  };
  const before = await crowds();
  skip(5 * HOUR);
  const after = await crowds();
  skip(-5 * HOUR);
  const sum = (sizes: number[]) => sizes.reduce((a, b) => a + b);
  expect(sum(after)).toBe(sum(before));
  expect(after).not.toEqual(before);
});
