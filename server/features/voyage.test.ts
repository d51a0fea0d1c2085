/*
 * Sends heroes out, refreshes the board and tries a locked player, as the client would by its
 * requests. The tests move the clock with `skip` instead of waiting, and `settled` lets the server
 * work out who is back and how much energy has grown. Each test logs in a player of its own.
 */
import { expect, test } from 'vitest';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import {
  SQTASK_VOYAGE_DISPATCH_C,
  SQTASK_VOYAGE_GET_REWARD_C,
  SQTASK_VOYAGE_REFRESH_DIAMONDS_C,
  SQTASK_VOYAGE_REFRESH_FREE_C,
  SQTASK_VOYAGE_REFRESH_PROP_C,
  SQTASK_VOYAGE_SPEED_C,
} from '../../src/net/requests/pve.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { skip } from '../now.ts';
import { heard, login, refusal, settled, useClient } from '../testing.ts';

useClient();

test('heroes go on an errand, come back in time or for gold, and are paid once', async () => {
  const player = await login('5_demo');
  const { info, voyages } = player;
  const [task, other] = voyages.filter(({ State }) => State === 0);
  const { star, cardNum, time, cost } = find('expedition', task.VoyageId)!;
  const all = Object.values(player.heroes);
  // The hero of a camp with the most stars, so that the party also meets the stars the errand asks
  // for.
  const strongest = (camp: number) =>
    all
      .filter(({ DefId }) => find('card', DefId)!.camp === camp && find('card', DefId)!.type)
      .sort((a, b) => find('cardStar', b.StarDefId)!.star - find('cardStar', a.StarDefId)!.star)[0];
  const party = task.CampId.map(camp => strongest(camp).Id);
  // One hero for each camp asked for, which is one fewer than the errand has room for; such a
  // party is enough.
  expect(party.length).toBe(cardNum - 1);
  expect(find('cardStar', player.heroes[party[0]].StarDefId)!.star).toBeGreaterThanOrEqual(star);

  const energy = info.voyage;
  // The order matters, and the checks below go by place: 1 is the dispatch that succeeds, 5 the
  // one that brings the party home early. The first step fails because it names the same hero
  // twice.
  const steps: [send: () => void, refused?: string][] = [
    [() => SQTASK_VOYAGE_DISPATCH_C.SendInfo(task.TaskId, [party[0], party[0]]), 'failed'],
    [() => SQTASK_VOYAGE_DISPATCH_C.SendInfo(task.TaskId, party)],
    [() => SQTASK_VOYAGE_DISPATCH_C.SendInfo(other.TaskId, party), 'heroAway'],
    [() => SQTASK_VOYAGE_GET_REWARD_C.SendInfo(task.TaskId), 'notFound'],
    [() => skip(time - 5)],
    [() => SQTASK_VOYAGE_SPEED_C.SendInfo(task.TaskId)],
    [() => SQTASK_VOYAGE_GET_REWARD_C.SendInfo(task.TaskId)],
    [() => SQTASK_VOYAGE_GET_REWARD_C.SendInfo(task.TaskId), 'notFound'],
  ];
  for (const [place, [send, refused]] of steps.entries()) {
    send();
    await settled();
    expect([place, refusal()]).toEqual([place, refused]);
    if (place === 1) expect(info.voyage).toBe(energy - BigInt(cost[0].itemCount));
    // Speeding up sends no reply of its own; the notice that the party is back comes when all is
    // settled.
    if (place === 5) expect(heard.has(code.TASK_VOYAGE_FINISH_NOTICE_S)).toBe(true);
  }
});

test('others are put up a few times a day for nothing, then for a token; energy comes back with time', async () => {
  const player = await login('6_demo');
  // Errands get a new number whenever they are put up, so even the same errand dealt again counts
  // as another.
  const board = () => player.voyages.filter(({ State }) => State === 0).map(({ TaskId }) => TaskId);
  const [first] = board();
  const free = MainPlayerData.StateInfo!.voyageTimes;
  expect(free).toBeGreaterThan(0);
  for (let i = 0; i < free; i++) {
    SQTASK_VOYAGE_REFRESH_FREE_C.SendInfo();
    await settled();
  }
  expect([MainPlayerData.StateInfo!.voyageTimes, board().includes(first)]).toEqual([0, false]);
  SQTASK_VOYAGE_REFRESH_FREE_C.SendInfo();
  await settled();
  expect(refusal()).toBe('noTimesLeft');
  player.bag[20003] = 1;
  SQTASK_VOYAGE_REFRESH_PROP_C.SendInfo();
  await settled();
  expect(player.bag[20003]).toBe(0);

  player.info.voyage = 0n;
  // 3600 seconds at a point for each 360 give the 10 points expected below. Starting from 0 keeps
  // the limit out of the way.
  skip(3600);
  await settled();
  expect(Number(MainPlayerData.PlayerInfo!.voyage)).toBe(10);
});

test('what is locked takes no gold', async () => {
  const { info } = await login('1_novice');
  // Enough for the price of 30, so the refusal must come from the lock and not from an empty
  // purse.
  info.Gold = 100n;
  SQTASK_VOYAGE_REFRESH_DIAMONDS_C.SendInfo();
  await settled();
  expect([refusal(), info.Gold]).toEqual(['levelTooLow', 100n]);
});
