import { beforeEach, expect, test, vi } from 'vitest';
import {
  GuildFightPlayerInfoSchema,
  HPGetGuildFightFightDataRetSchema,
  HPGetGuildFightRecordRetSchema,
  HPGuildFightFightRetSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { FightDataManager } from '../../../src/battle/replay/FightDataManager.ts';
import { code } from '../../../src/net/code.ts';
import * as ask from '../../../src/net/requests/guild.ts';
import { decodeMessage } from '../../../src/protocol/message.ts';
import { leaguePoints } from '../../../src/state/league.ts';
import { MainPlayerData } from '../../../src/state/MainPlayerData.ts';
import { HOUR, skip, untilTomorrow } from '../../now.ts';
import type { Player } from '../../player.ts';
import { isResident } from '../../residents.ts';
import { heard, login, refusal, settled, useClient } from '../../testing.ts';
import { dissolve, found, guildOf, guilds, idOf, leaderOf } from './guilds.ts';
import { standingOf } from './leagueTable.ts';
import { frontOf, holdersOf, holdOf, raid, starsOf } from './war.ts';

useClient();
vi.spyOn(FightDataManager.Instance, 'accept').mockImplementation(() => {});

async function answer(request: () => void): Promise<string | undefined> {
  request();
  await settled();
  return refusal();
}

let player: Player;
const front = () => frontOf(guildOf(player)!);
/** The weakest of the other side, who is no match for a rich account. */
const weakest = () => holdersOf(front().foe).at(-1)!;

beforeEach(async () => {
  player = await login('1_demo');
  skip(untilTomorrow() + 14 * HOUR);
  await settled();
});

test('a stronghold falls: its stars and points count as they were promised, and the log tells of it', async () => {
  const target = weakest();
  target.star = 2;
  const { points } = standingOf(front().guild);
  const promised = leaguePoints(target)[2];
  expect(await answer(() => ask.SQGUILD_FIGHT_FIGHT_C.SendInfo(idOf(target.player), 3))).toBeUndefined();
  const reply = decodeMessage(HPGuildFightFightRetSchema, heard.get(code.GUILD_FIGHT_FIGHT_S)![0]);
  expect(reply).toMatchObject({ addStar: 2, addIntegral: promised });
  expect([target.star, standingOf(front().guild).points]).toEqual([0, points + promised]);
  const { fightNum, objInfo } = decodeMessage(
    HPGetGuildFightFightDataRetSchema,
    heard.get(code.GUILD_FIGHT_FIGHT_DATA_S)![0],
  );
  expect([fightNum, objInfo!.star]).toEqual([1, starsOf(front().foe)]);

  await answer(ask.SQGUILD_FIGHT_RECORD_C.SendInfo);
  const records = decodeMessage(HPGetGuildFightRecordRetSchema, heard.get(code.GUILD_FIGHT_RECORD_S)![0]);
  expect(records.guildFightRecordInfo[0]).toMatchObject({
    type: 1,
    attackId: idOf(player),
    defName: target.player.info.name,
    winStar: 2,
    isWin: 1,
  });
});

test('nobody attacks more than twice a day, his own side, or at night', async () => {
  const strike = (id: number) => answer(() => ask.SQGUILD_FIGHT_FIGHT_C.SendInfo(id, 1));
  const rival = idOf(weakest().player);
  expect(await strike(idOf(player))).toBe('notFound');
  expect([await strike(rival), await strike(rival), await strike(rival)]).toEqual([
    undefined,
    undefined,
    'noTimesLeft',
  ]);
  const state = async () => {
    await answer(ask.SQGUILD_FIGHT_DATA_C.SendInfo);
    return MainPlayerData.NewGuildGraInfo!.state;
  };
  expect(await state()).toBe(1);
  skip(7 * HOUR);
  expect([await strike(rival), await state()]).toEqual(['leagueOver', 0]);
});

test('the members of both sides reach the client, with their heroes; whoever is struck is told at once', async () => {
  MainPlayerData.NewGuildGraPlayerInfo = [];
  // also to a screen that asks again
  for (let i = 0; i < 2; i++) await answer(ask.SQGUILD_FIGHT_PLAYER_INFO_C.SendInfo);
  const known = MainPlayerData.NewGuildGraPlayerInfo;
  expect(known).toHaveLength(holdersOf(front()).length + holdersOf(front().foe).length);
  expect(known.every(({ cardInfo }) => cardInfo.length)).toBe(true);

  const own = holdOf(front(), idOf(player))!;
  own.player.lineUps[9] = { ...own.player.lineUps[1], Type: 5 };
  own.star = 1;
  await settled();
  const shown = MainPlayerData.NewGuildGraPlayerInfo.find(({ playerId }) => playerId === idOf(player));
  expect(shown).toMatchObject({ star: 1, lineUpType: 5, $typeName: GuildFightPlayerInfoSchema.typeName });
});

test('a box opens once, and for each member only one', async () => {
  const free = [...Array(9).keys()].filter(pos => !front().boxes.some(box => box.pos === pos));
  const open = (pos: number) => answer(() => ask.SQGUILD_FIGHT_BOX_AWARD_C.SendInfo(pos));
  expect([await open(free[0]), await open(free[1]), await open(9)]).toEqual([
    undefined,
    'alreadyTaken',
    'notFound',
  ]);
  expect(front().boxes.at(-1)).toMatchObject({ pos: free[0], playerName: player.info.name });
});

test('in the evening the day is decided once, and pays', async () => {
  const guild = guildOf(player)!;
  const { joined } = standingOf(guild);
  for (const hold of holdersOf(front().foe)) hold.star = 0;
  player.mails = [];
  skip(7 * HOUR);
  await settled();
  await settled();
  expect(player.mails.map(({ MailId }) => MailId)).toEqual([120, 39, 46]);
  expect(player.mails.every(({ Item }) => Item.length)).toBe(true);
  expect(standingOf(guild).joined).toBe(joined + 1);
});

test('residents storm strongholds in the course of the day, and their guilds climb', async () => {
  const before = standingOf(front().foe.guild).points;
  const attacks = front().deeds.length;
  const luck = vi.spyOn(Math, 'random').mockReturnValue(0);
  skip(4 * HOUR);
  await settled();
  luck.mockRestore();
  expect(front().deeds.length).toBeGreaterThan(attacks + 5);
  expect(standingOf(front().foe.guild).points).toBeGreaterThan(before);
  const [avenger] = holdersOf(front().foe);
  raid(front().foe, avenger, holdOf(front(), idOf(player))!);
  expect(front().deeds.at(-1)).toMatchObject({ attacker: avenger.player, defender: player });
});

test('a guild that is founded in the afternoon fights from then on, and never stands without an enemy', async () => {
  const founder = await login('1_caocao');
  const guild = found(founder, '魏', '', { isAutoJoin: 0, joinLv: 0, joinCombat: 0 });
  const { deeds, foe } = frontOf(guild);
  expect([deeds, holdersOf(foe).every(({ star }) => star === 3)]).toEqual([[], true]);
  dissolve(foe.guild);
  const next = frontOf(guild);
  expect(next.foe.guild).not.toBe(foe.guild);
  expect(holdersOf(next.foe).length).toBeGreaterThan(0);
});

test("two players' guilds meet each other, and their war goes on when a third arrives", async () => {
  for (const guild of [...guilds()]) if (!isResident(leaderOf(guild))) dissolve(guild);
  const [cao, quan] = [await login('1_caocaodemo'), await login('1_sunquandemo')].map(one => guildOf(one)!);
  const foes = () => [cao, quan].map(guild => frontOf(guild).foe.guild);
  expect(foes()).toEqual([quan, cao]);
  await login('1_yuanshaodemo');
  expect(foes()).toEqual([quan, cao]);
});
