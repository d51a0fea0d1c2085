/*
 * Plays runs through the client's own requests, then checks both the server's player and the state
 * that the client keeps from the replies. Each test logs in to a demo account of its own, already
 * partway through a run. `prepare` rewrites the cells of the next step, so that luck does not
 * decide the outcome, and `after` sends one request and then fetches the run anew. Within a test
 * the requests build on one another, so their order matters.
 */
import { expect, test } from 'vitest';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { find } from '../../src/config/store.ts';
import { SQSET_LINE_UP_C } from '../../src/net/requests/login.ts';
import * as ask from '../../src/net/requests/pve.ts';
import { RedPointMgr } from '../../src/shell/RedPointMgr.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, skip } from '../now.ts';
import type { Player } from '../player.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

/**
 * `prepare` uses these numbers as the places of the enemies in a formation.
 */
const steps = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Asks for something, and then what has become of the run. */
async function after(request: () => void) {
  // The refusal is read before the run is asked for again, so that the second request has no part
  // in it.
  request();
  await settled();
  const refused = refusal();
  ask.SQPLANES_GET_INFO_C.SendInfo();
  await settled();
  return { refused, run: MainPlayerData.planesInfo! };
}

/** Lets a fight, or another event, wait on the next step. */
function prepare({ planes }: Player, type: number, life?: number): void {
  // The step ahead is found from where he stands now, so this has to be called again after each
  // move. The cells of that step must be laid out already, which they are not when he stands at
  // the end of a layer.
  const { nextId } = find('planesBase', planes.step)!;
  const fight = Number(find('planesBase', nextId)!.randEvents.split(',')[0]);
  // With a life of 1 the enemies at all nine places have a single point left and the battle is as
  // good as won. Without it no wounds are recorded and they stand at full life.
  const lives = life === undefined ? {} : Object.fromEntries(steps.map(pos => [pos, life]));
  for (const cell of planes.cells[nextId])
    Object.assign(cell, { event: find('planesEvent', type || fight)!, lives });
}
/**
 * Zero is no event: it lets `prepare` fall back on the first event that the step lists.
 */
const FIGHT = 0;
const [SPRING, REVIVAL] = [1, 4];

test('a run goes on from battle to battle, with its wounds, its buffs and its spoils', async () => {
  const player = await login('7_demo');
  const { planes } = player;
  const [hero, other, third] = Object.keys(planes.lives);
  const coins = player.info.Coin;
  const victories = player.done[Goal.WM_KILL_MONSTER]!;

  // From column 1, where the demo stands, column 2 of the next step is out of reach.
  expect((await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(2))).refused).toBe('closed');
  prepare(player, FIGHT, 1);
  const won = await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(1));
  expect([won.run.ingPlanesId, won.run.index, won.run.randSkillIds.length]).toEqual([2006, 1, 3]);
  expect(player.done[Goal.WM_KILL_MONSTER]).toBe(victories + 1);
  const { awards2 } = find('planesBase', 2006)!;
  const { itemCount } = awards2.find(({ itemId }) => itemId === 1002)!;
  expect(player.info.Coin - coins).toBe(BigInt(itemCount));
  // The demo begins with 50,000 coins among its spoils, and the award is added to that same entry.
  expect(won.run.Items!.ShowItems.find(({ ItemId }) => ItemId === 1002)!.ItemCount).toBe(50_000 + itemCount);

  const [buff] = won.run.randSkillIds;
  expect((await after(() => ask.SQPLANES_CHOOSE_SKILL_C.SendInfo(1))).refused).toBe('failed');
  const chosen = await after(() => ask.SQPLANES_CHOOSE_SKILL_C.SendInfo(buff));
  expect([chosen.run.chooseSkillIds.at(-1), chosen.run.randSkillIds]).toEqual([buff, []]);
  // The choice has emptied the offer, so even a buff that was on it is refused now.
  expect((await after(() => ask.SQPLANES_CHOOSE_SKILL_C.SendInfo(buff))).refused).toBe('failed');

  // The spring is expected to add 0.3: 0.5 becomes 0.8, 0.9 stops at 1, and the fallen hero stays
  // at 0.
  Object.assign(planes.lives, { [hero]: 0, [other]: 0.5, [third]: 0.9 });
  prepare(player, SPRING);
  await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(1));
  expect([planes.lives[hero], planes.lives[other], planes.lives[third]]).toEqual([0, 0.8, 1]);
  prepare(player, REVIVAL);
  await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(0, hero));
  // Three steps in all: the battle led to 2006, the spring to 2007 and the revival to 2008.
  expect([planes.step, planes.lives[hero]]).toEqual([2008, 0.7]);
});

test('whoever goes on before he has chosen a buff may choose twice', async () => {
  const player = await login('6_demo');
  // Each request adds the offer that it leaves behind. The later requests read this list only when
  // they run, so they can choose from what the earlier ones brought.
  const offers: number[][] = [];
  for (const request of [
    () => ask.SQPLANES_GET_EVENT_C.SendInfo(1),
    () => ask.SQPLANES_GET_EVENT_C.SendInfo(1),
    () => ask.SQPLANES_CHOOSE_SKILL_C.SendInfo(offers[0][0]),
    () => ask.SQPLANES_CHOOSE_SKILL_C.SendInfo(offers[2][0]),
  ]) {
    prepare(player, FIGHT, 1);
    offers.push((await after(request)).run.randSkillIds);
  }
  expect(offers[1]).toEqual(offers[0]);
  // The second victory waits behind the first offer, the first choice brings its three buffs out,
  // and the second choice leaves nothing.
  expect(offers.map(({ length }) => length)).toEqual([3, 3, 3, 0]);
});

test('who loses stays where he is; the fallen and the wounds of both sides remain', async () => {
  const player = await login('8_demo');
  const { planes } = player;
  const heroes = Object.keys(planes.lives);
  // One hero with a thousandth of his life and the rest fallen cannot beat enemies at full life.
  for (const [i, id] of heroes.entries()) planes.lives[id] = i ? 0 : 0.001;
  prepare(player, FIGHT);
  const { run } = await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(1));
  expect([run.ingPlanesId, run.planesCardInfo.map(({ hp }) => Number(hp))]).toEqual([
    2005,
    heroes.map(() => 0),
  ]);
  expect((await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(1))).refused).toBe('lineUpEmpty');
  // all may have to leave the line-up
  expect((await after(() => SQSET_LINE_UP_C.SendInfo(7, 1, '', []))).refused).toBeUndefined();

  const stones = player.bag[20014];
  // A stone clears the list of wounds, and a hero who is not on it has his full life.
  const healed = await after(ask.SQPLANES_RECOVER_C.SendInfo);
  expect([healed.run.planesCardInfo, player.bag[20014]]).toEqual([[], stones - 1]);
});

test('a gate leads on, the chest at the end opens once, and a new week begins below', async () => {
  const player = await login('9_demo');
  const { planes } = player;
  planes.enter(2009);
  // At the last step of a layer the request only opens the next layer, whatever column it names.
  const gate = await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(0, '0'));
  expect(gate.run.ingPlanesId).toBe(3001);
  // a second tap on it must not begin a battle
  expect((await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(0, '0'))).refused).toBe('closed');
  expect((await after(ask.SQPLANES_GET_END_BOX_AWARD.SendInfo)).refused).toBe('notReached');

  // The gate has laid out the whole third layer, so he can be put just before its end.
  planes.step = 3008;
  prepare(player, FIGHT, 1);
  const end = await after(() => ask.SQPLANES_GET_EVENT_C.SendInfo(0));
  const isRed = () => RedPointMgr.instance.isRedPoint(RedType.RED_PLANES);
  expect([end.run.ingPlanesId, end.run.randSkillIds, isRed()]).toEqual([3009, [], true]);
  const opened = await after(ask.SQPLANES_GET_END_BOX_AWARD.SendInfo);
  expect([opened.refused, opened.run.endBoxState]).toEqual([undefined, 1]);
  expect((await after(ask.SQPLANES_GET_END_BOX_AWARD.SendInfo)).refused).toBe('alreadyTaken');

  skip(7 * DAY);
  // An empty request is enough, as fetching the run is what replaces one whose week is over.
  const fresh = await after(() => {});
  expect([fresh.run.ingPlanesId, fresh.run.chooseSkillIds, fresh.run.endBoxState]).toEqual([1001, [], 0]);
});
