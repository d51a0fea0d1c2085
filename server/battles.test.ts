/*
 * Sends requests as the client does and checks what the server answers, what the client then knows
 * and what the player's data hold. fight catches a battle as it reaches the client's store. The
 * tests often set a player up directly through the server's objects before they ask, and move the
 * clock or set a timestamp back instead of waiting.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { HPEndlessTowerSkillPushSchema } from '../generated/protocol/EndlessTowerOpr_pb.ts';
import { FightDataManager } from '../src/battle/replay/FightDataManager.ts';
import { find, lastKey } from '../src/config/store.ts';
import { code } from '../src/net/code.ts';
import { SQGUILD_FB_FIGHT_C, SQGUILD_FIGHT_FIGHT_C } from '../src/net/requests/guild.ts';
import * as ask from '../src/net/requests/pve.ts';
import {
  SQCHALLENGE_DEFENDER_C,
  SQMINE_FIGHT_FIGHT_C,
  SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
} from '../src/net/requests/pvp.ts';
import { decodeMessage } from '../src/protocol/message.ts';
import { CardService } from '../src/state/CardService.ts';
import { MainPlayerData } from '../src/state/MainPlayerData.ts';
import { playerOf } from './accounts.ts';
import { guildOf, idOf } from './features/guild/guilds.ts';
import { frontOf } from './features/guild/war.ts';
import { HOUR, now, skip, untilTomorrow } from './now.ts';
import { heard, login, plain, refusal, settled, toSaturday, useClient } from './testing.ts';

useClient();
beforeAll(toSaturday);

const store = FightDataManager.Instance;

/** What the client has received when the server has answered. */
async function fight(send: () => void) {
  store.clear();
  // The stub does nothing but remember its arguments, so no replay is taken in. If it isn't
  // called, mode and battle are undefined.
  const accept = vi.spyOn(store, 'accept').mockImplementation(() => {});
  send();
  await settled();
  const [mode, battle] = accept.mock.lastCall ?? [];
  accept.mockRestore();
  return { mode, battle };
}

const LORD = 90_001;

/** Somebody of the guild that the player's one meets, at an hour when that may be. */
function leagueRival(): number {
  skip(untilTomorrow() + 13 * HOUR);
  const { foe } = frontOf(guildOf(playerOf('2_demo'))!);
  return idOf(foe.strongholds[0].player);
}

const MODES: [mode: number, send: () => void][] = [
  [2, ask.SQMAIN_FB_FIGHT_C.SendInfo],
  [3, () => ask.SQDAILY_FB_FIGHT_C.SendInfo(1)],
  [4, ask.SQTRIAL_TOWER_FIGHT_C.SendInfo],
  [5, ask.SQENDLESS_TOWER_FIGHT_C.SendInfo],
  [20, () => SQCHALLENGE_DEFENDER_C.SendInfo(1, LORD)],
  [21, SQGUILD_FB_FIGHT_C.SendInfo],
  [22, () => ask.SQPLANES_GET_EVENT_C.SendInfo(0)],
  [23, () => SQGUILD_FIGHT_FIGHT_C.SendInfo(leagueRival(), 1)],
  [24, () => SQMINE_FIGHT_FIGHT_C.SendInfo(2, 0)],
  [
    25,
    () => {
      // Puts the lord on offer before the challenge. The offer holds his number negated, while the
      // request names him by the plain one.
      playerOf('2_demo').ladder.offer = [-LORD];
      SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C.SendInfo(1, LORD);
    },
  ],
  [26, () => ask.SQBLOOD_DUNGEON_CHALLENGE_C.SendInfo(10_001)],
  [
    27,
    () => {
      ask.SQBRAID_FORMATION_C.SendInfo([Object.keys(playerOf('2_demo').heroes)[0]]);
      ask.SQBRAID_CHALLENGE_C.SendInfo(1);
    },
  ],
];

test.each(MODES)('mode %i answers a challenge with its battle', async (expected, send) => {
  await login('2_demo');
  const { mode, battle } = await fight(send);
  // Compared together, so that a failure shows the reason for a refusal beside the mode.
  expect([mode, refusal()]).toEqual([expected, undefined]);
  expect(new Set(battle?.battleData?.character.map(({ type }) => type))).toEqual(new Set([1, 2]));
});

test('a hero fights with the level that his cell lends him', async () => {
  const player = await login('4_demo');
  const id = player.cells[1].cardId;
  ask.SQBRAID_FORMATION_C.SendInfo([id]);
  const { battle } = await fight(() => ask.SQBRAID_CHALLENGE_C.SendInfo(1));
  const { level, resonancelevel } = CardService.instance.cards[id];
  // Makes sure that the cell really lends something; with equal levels the last check would prove
  // nothing.
  expect(resonancelevel).toBeGreaterThan(level);
  expect(battle?.battleData?.character[0].level).toBe(resonancelevel);
});

test('a won battle opens the next stage, a lost one changes nothing', async () => {
  const player = await login('2_guanyu');
  const won = await fight(ask.SQMAIN_FB_FIGHT_C.SendInfo);
  expect(won.battle).toMatchObject({ fightResult: 1, RewardInfo: { ShowItems: expect.anything() } });
  expect(MainPlayerData.mainFBInfo).toMatchObject({ ingFbId: 2, highFbId: 1 });

  // Stage 18 at level 9 is chosen to be lost, which the expected fightResult of 0 confirms.
  Object.assign(player.mainFb, { ingFbId: 18, highFbId: 17 });
  player.info.level = 9;
  await settled();
  // others may talk meanwhile
  const state = () => plain({ ...player, heardLines: 0 });
  // Taken once the changes made by hand have settled, so that they aren't mistaken for effects of
  // the lost battle.
  const before = state();
  const lost = await fight(ask.SQMAIN_FB_FIGHT_C.SendInfo);
  expect([lost.battle?.fightResult, lost.battle?.RewardInfo]).toEqual([0, undefined]);
  expect(state()).toEqual(before);
});

/** A player whose experience brings no more levels, and so no gifts. */
async function veteran(account: string) {
  const player = await login(account);
  player.info.level = lastKey('playerLv');
  return player;
}

test('quick fights are free at first, then cost more each time, and end', async () => {
  const player = await veteran('2_zhaoyun');
  const { Gold } = player.info;
  const spent: number[] = [];
  while (spent.length < 9) {
    ask.SQMAIN_FB_QUICK_C.SendInfo();
    await settled();
    if (refusal()) break;
    spent.push(Number(Gold - player.info.Gold));
  }
  // These are sums so far, not single prices: the first fight is free, the second costs 30 and the
  // third 50. The fourth is refused.
  expect([spent, refusal()]).toEqual([[0, 30, 80], 'noTimesLeft']);
  expect([13, 14].map(type => MainPlayerData.getNumCount(type))).toEqual([1, 2]);
});

test('time brings spoils, up to a limit, and they can be had once', async () => {
  const player = await veteran('2_machao');
  player.mainFb.onHookAwardTime = 0;
  const wait = async (seconds: number) => {
    player.mainFb.lastOnHookTime = BigInt(now() - seconds);
    await settled();
    return MainPlayerData.mainFBInfo?.onHookAwardTime;
  };
  // Time counts in whole minutes, so 130 seconds give 120, and it stops at twelve hours, which are
  // 43,200 seconds.
  expect([await wait(30), await wait(130), await wait(1_000_000)]).toEqual([0, 120, 12 * 3600]);
  const { Coin } = player.info;
  // The second request follows at once, with no full minute gathered since the first, and is
  // refused.
  for (const expected of [undefined, 'notReached']) {
    ask.SQMAIN_FB_ON_HOOK_C.SendInfo();
    await settled();
    expect(refusal()).toBe(expected);
  }
  const { itemCount } = find('mainFb', 1)!.onHookBaseAwards[0];
  // Twelve hours are 720 minutes, each worth one itemCount. The refused request must have added
  // nothing.
  expect(player.info.Coin).toBe(Coin + BigInt(720 * itemCount));
});

test('milestones are paid in their order, each once', async () => {
  const player = await login('2_huangzhong');
  player.mainFb.highFbId = 5;
  // With stage 5 behind him, 4 is refused at first just because 2 hasn't been taken yet; 6 lies
  // beyond what he has reached.
  for (const [goal, expected] of [
    [4, 'notReached'],
    [2, undefined],
    [2, 'alreadyTaken'],
    [4, undefined],
    [6, 'notReached'],
  ] as const) {
    ask.SQMAIN_FB_REACH_AWARD_C.SendInfo(goal);
    await settled();
    expect([goal, refusal()]).toEqual([goal, expected]);
  }
});

test('a run through the tower goes on with a chosen buff and the wounds of the floors before, also on the next day', async () => {
  const player = await login('3_demo');
  player.endlessTower = { ...player.endlessTower, ingTowerId: 1, dayHighTowerId: 0 };
  await fight(ask.SQENDLESS_TOWER_FIGHT_C.SendInfo);
  // A single request has carried him from floor 1 to floor 4, and the run isn't over.
  expect([player.endlessTower.ingTowerId, store.Endless_isOver]).toEqual([4, 0]);

  // A life of 7 is planted so that it can be recognised in the offer and again in the next battle.
  player.run!.lives[Object.keys(player.run!.lives)[1]] = 7;
  ask.SQENDLESS_TOWER_GET_RAND_SKILL_C.SendInfo();
  await settled();
  const offer = decodeMessage(HPEndlessTowerSkillPushSchema, heard.get(code.ENDLESS_TOWER_SKILL_PUSH_S)![0]);
  const wounds = offer.CardStateData.map(({ hp }) => BigInt(hp));
  expect(wounds).toContain(7n);
  skip(untilTomorrow());
  const { battle } = await fight(() => ask.SQENDLESS_TOWER_CHOOSE_SKILL_C.SendInfo(offer.skillIds[0]));
  const { character, actions } = battle!.battleData!;
  // Side 1 stands first in `character`, with its heroes before an artifact, so these are the
  // player's own, in the order of the offer.
  expect(character.slice(0, 5).map(({ curHp }) => curHp)).toEqual(wounds);
  const { buffId } = find('endlessTowerBuff', offer.skillIds[0])!;
  const given = actions
    .find(({ type }) => type === 4)!
    .passive.filter(({ changeBuffIds }) => changeBuffIds.includes(buffId));
  // Five entries in one action: the chosen buff goes to as many fighters as were compared above.
  expect(given).toHaveLength(5);
});
