import { expect, test } from 'vitest';
import {
  SQBLOOD_DUNGEON_CHALLENGE_C,
  SQBLOOD_DUNGEON_DATA_C,
  SQBLOOD_DUNGEON_DRAW_GROUP_C,
} from '../../src/net/requests/pve.ts';
import { frontier, whileOpen } from '../../src/state/bloodDungeon.ts';
import { login, plain, refusal, settled, useClient } from '../testing.ts';

useClient();

/** what the first box of each chapter gives, besides others */
const JADE = 20_016;

async function ask(request: () => void): Promise<string | undefined> {
  request();
  await settled();
  return refusal();
}
const fight = (stage: number) => ask(() => SQBLOOD_DUNGEON_CHALLENGE_C.SendInfo(stage));
const take = (chapter: number, star: number) =>
  ask(() => SQBLOOD_DUNGEON_DRAW_GROUP_C.SendInfo(chapter, star));

test('the road leads on from stage to stage, as often as the day allows; what is won stays open', async () => {
  const { bloodDungeon } = await login('7_road_demo');
  await ask(SQBLOOD_DUNGEON_DATA_C.SendInfo);
  const first = frontier().id;
  expect(await fight(first + 1)).toBe('stageLocked');
  for (let times = bloodDungeon.maxTimes; times > 0; times--)
    expect(await fight(frontier().id)).toBeUndefined();
  expect(frontier().id).toBeGreaterThan(first);
  expect(await fight(frontier().id)).toBe('noTimesLeft');
  expect(await fight(first)).toBeUndefined();
  // the client has followed all of it by the replies alone
  expect(plain(whileOpen())).toEqual(plain(bloodDungeon));
});

test('a box pays once, for the stars of its own chapter', async () => {
  const player = await login('7_boxes_demo');
  await ask(SQBLOOD_DUNGEON_DATA_C.SendInfo);
  const before = player.bag[JADE];
  const refusals = [];
  for (const [chapter, star] of [
    [3, 10],
    [3, 10],
    [3, 30],
    [3, 11],
    [99, 10],
  ])
    refusals.push(await take(chapter, star));
  expect(refusals).toEqual([undefined, 'alreadyTaken', 'notReached', 'notFound', 'notFound']);
  expect(whileOpen()?.groups.find(({ dupGroupCid }) => dupGroupCid === 3)?.boxes).toEqual([10]);
  expect(player.bag[JADE] - before).toBe(7);
});
