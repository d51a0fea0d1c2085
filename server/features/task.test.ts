/*
 * Follows tasks through claims, refusals and a change of day, sending requests as the client does
 * and reading the states that come back to it. The steps share one player, so each block relies on
 * what was claimed before it.
 */
import { expect, test } from 'vitest';
import { SQTASK_GET_ACTIVE_AWARD_C, SQTASK_GET_AWARD_C } from '../../src/net/requests/events.ts';
import { ArtifactService } from '../../src/state/ArtifactService.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { skip, untilTomorrow } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

const [LOGIN, QUICK_FIGHT, DRAW] = [1010101, 1010103, 1010102];
const BOX = 10_001;
const UNLOCK = [6010101, 6010102, 6010103];

test('tasks pay once and open boxes, those of a day every day; the last one for an artifact unlocks it', async () => {
  const player = await login('1_lusu');
  // The type is the leading part of the number: 1010101 gives 1, 6010101 gives 6.
  const claim = (id: number) => SQTASK_GET_AWARD_C.SendInfo(Math.floor(id / 1_000_000), id);
  const openBox = () => SQTASK_GET_ACTIVE_AWARD_C.SendInfo(1, BOX);
  const states = () => [LOGIN, DRAW].map(id => MainPlayerData.TaskDataInfo[id].state);
  const expectAnswers = async (...steps: [send: () => void, refused?: string][]) => {
    for (const [place, [send, refused]] of steps.entries()) {
      send();
      await settled();
      // The place is compared along with the refusal so that a failure shows which step went
      // wrong.
      expect([place, refusal()]).toEqual([place, refused]);
    }
  };

  player.done[33] = 1;
  await settled();
  await expectAnswers(
    [() => claim(LOGIN)],
    [() => claim(LOGIN), 'alreadyTaken'],
    [() => claim(QUICK_FIGHT), 'notReached'],
    [openBox, 'notReached'],
    [() => claim(DRAW)],
    [openBox],
    [openBox, 'alreadyTaken'],
  );
  expect(states()).toEqual([2, 2]);

  player.mainFb.highFbId = 5;
  player.info.level = 4;
  await settled();
  for (const id of UNLOCK) {
    // Still none before each claim, the third included: only all three together unlock it.
    expect(ArtifactService.instance.GetUnlockAmount()).toBe(0);
    await expectAnswers([() => claim(id)]);
  }
  expect(ArtifactService.instance.GetUnlockAmount()).toBe(1);

  skip(untilTomorrow());
  await settled();
  // The new day counts a login at once, so that task can be claimed again; the draw of yesterday
  // no longer counts.
  expect(states()).toEqual([1, 0]);
  expect(MainPlayerData.TaskBaseInfo[1]).toMatchObject({ activeValue: 0, awardIds: [] });
  expect(player.claimed.tasks).toEqual(new Set(UNLOCK));
});
