import { expect, test } from 'vitest';
import { find } from '../../../src/config/store.ts';
import * as ask from '../../../src/net/requests/guild.ts';
import { ChatManager } from '../../../src/state/ChatManager.ts';
import { LEADER } from '../../../src/state/guild.ts';
import { MainPlayerData } from '../../../src/state/MainPlayerData.ts';
import { playerOf } from '../../accounts.ts';
import { DAY, HOUR, now, skip, untilTomorrow } from '../../now.ts';
import type { Player } from '../../player.ts';
import { login, refusal, settled, useClient } from '../../testing.ts';
import { accept, guildOf, guilds, idOf, leaderOf, membersOf, seen } from './guilds.ts';

useClient();

/** What the server says to a request. */
async function answer(request: () => void): Promise<string | undefined> {
  request();
  await settled();
  return refusal();
}

/** Somebody who can afford a guild. */
async function arrive(account: string): Promise<Player> {
  const player = await login(account);
  Object.assign(player.info, { VipLevel: 1, Gold: 5000n, Coin: 1_000_000n, level: 30 });
  return player;
}

const create = (name: string) => () => ask.SQGUILD_CREATE_C.SendInfo(name, '', 0, 0, 0);

test('a guild is founded, and others apply, are accepted, and leave', async () => {
  const bei = await arrive('1_liubei');
  expect(await answer(create(' \u200b'))).toBe('nameInvalid');
  expect(await answer(create('桃园义盟'))).toBe('guildNameTaken');
  expect(await answer(create('蜀汉'))).toBeUndefined();
  expect(bei.info.Gold).toBe(4500n);
  expect(MainPlayerData.NewGuildPlayerInfo).toMatchObject({ pos: LEADER, guildName: '蜀汉' });
  const guild = guildOf(bei)!;

  const yu = await arrive('1_guanyu');
  expect(await answer(() => ask.SQGUILD_APPLY_C.SendInfo(guild.id))).toBeUndefined();
  expect(await answer(() => ask.SQGUILD_APPLY_C.SendInfo(guild.id))).toBe('alreadyApplied');
  expect(await answer(() => ask.SQGUILD_APPLY_OPR_C.SendInfo(idOf(yu), 1))).toBe('noGuild');

  await login('1_liubei');
  expect(await answer(() => ask.SQGUILD_APPLY_OPR_C.SendInfo(idOf(yu), 1))).toBeUndefined();
  expect(guildOf(yu)).toBe(guild);
  expect(ChatManager.GuildMsgList.at(-1)!.ChatMsg).toContain(yu.info.name);
  expect(await answer(ask.SQGUILD_EXIT_C.SendInfo)).toBe('leaderStays');

  await login('1_guanyu');
  expect(await answer(() => ask.SQGUILD_MEMBER_OPR_C.SendInfo(idOf(bei), 4))).toBe('noRight');
  expect(await answer(ask.SQGUILD_DISSOLVE_C.SendInfo)).toBe('noRight');
  expect(await answer(ask.SQGUILD_EXIT_C.SendInfo)).toBeUndefined();
  expect([MainPlayerData.NewGuildPlayerInfo!.guildId, membersOf(guild)]).toEqual([0, [bei]]);
  expect(await answer(() => ask.SQGUILD_APPLY_C.SendInfo(guild.id))).toBe('leftRecently');
  skip(2 * HOUR);
  expect(await answer(() => ask.SQGUILD_APPLY_C.SendInfo(guild.id))).toBeUndefined();
});

test('officers are made, and the leadership is handed over', async () => {
  const bei = await login('1_liubei');
  const guild = guildOf(bei)!;
  const fei = playerOf('1_zhangfei');
  accept(guild, fei);
  const move = (how: number) => answer(() => ask.SQGUILD_MEMBER_OPR_C.SendInfo(idOf(fei), how));
  expect([await move(2), fei.guild.pos]).toEqual([undefined, 2]);
  expect([await move(0), fei.guild.pos]).toEqual([undefined, 0]);
  expect([await move(3), fei.guild.pos, bei.guild.pos]).toEqual([undefined, 3, 0]);
  expect(await move(4)).toBe('noRight');
});

test('a donation of a day counts once, for the member and for his guild', async () => {
  const player = await arrive('1_liubei');
  const guild = guildOf(player)!;
  const { Coin } = player.info;
  for (const said of [undefined, 'donated'])
    expect(await answer(() => ask.SQGUILD_DONATE_C.SendInfo(1))).toBe(said);
  expect([Coin - player.info.Coin, guild.dayExp, player.guild.guildContribute]).toEqual([50_000n, 50, 50]);
  expect(MainPlayerData.NewGuildInfo!.dayExp).toBe(50);
  expect(await answer(() => ask.SQGUILD_GET_AWARD.SendInfo(70_001))).toBe('notReached');
  guild.dayExp = 200;
  for (const said of [undefined, 'alreadyTaken'])
    expect(await answer(() => ask.SQGUILD_GET_AWARD.SendInfo(70_001))).toBe(said);
  skip(untilTomorrow());
  await settled();
  expect(MainPlayerData.NewGuildPlayerInfo).toMatchObject({ donateState: 0, getGuildAwardId: [] });
  expect(await answer(() => ask.SQGUILD_DONATE_C.SendInfo(1))).toBeUndefined();
});

test('skills and activity cost what they show', async () => {
  const player = await arrive('1_liubei');
  const { guild } = player;
  guild.guildContribute = 30;
  for (const said of [undefined, 'resourceNotEnough'])
    expect(await answer(() => ask.SQGUILD_SKILL_UP.SendInfo(3))).toBe(said);
  expect([guild.guildSkillIds[0], guild.guildContribute]).toEqual([10_011, 5]);
  guild.allActiveValue = 120;
  for (const said of [undefined, 'notReached']) expect(await answer(ask.SQACTIVE_UP.SendInfo)).toBe(said);
  expect([guild.activeId, guild.allActiveValue]).toEqual([2, 20]);
});

test('the members wear a lord down, and the last blow brings the next', async () => {
  const player = await login('1_demo');
  const { dungeon } = guildOf(player)!;
  const { chapter } = dungeon;
  dungeon.harm = 0;
  expect(await answer(ask.SQGUILD_FB_FIGHT_C.SendInfo)).toBeUndefined();
  const blow = dungeon.harm;
  expect(blow).toBeGreaterThan(0);
  expect(await answer(ask.SQGUILD_FB_MOP.SendInfo)).toBeUndefined();
  expect(dungeon.harm).toBe(2 * blow);
  dungeon.harm = find('guildFb', chapter)!.hp - 1;
  const letters = player.mails.length;
  expect(await answer(ask.SQGUILD_FB_MOP.SendInfo)).toBeUndefined();
  expect([dungeon.chapter, dungeon.harm, dungeon.blows.size]).toEqual([chapter + 1, 0, 0]);
  expect(player.mails.length).toBe(letters + 1);
  expect(await answer(ask.SQGUILD_FB_MOP.SendInfo)).toBe('mopLocked');
});

test('a leader who has been away for long can be impeached, but no other', async () => {
  const player = await arrive('1_zhaoyun');
  const deserted = guilds().find(({ name }) => name === '铜雀台')!;
  const leader = leaderOf(deserted);
  expect(await answer(() => ask.SQGUILD_APPLY_C.SendInfo(deserted.id))).toBeUndefined();
  seen.set(leader, now() - 6 * DAY);
  expect(await answer(ask.SQGUILD_IMPEACH.SendInfo)).toBe('failed');
  seen.set(leader, now() - 7 * DAY);
  expect(await answer(ask.SQGUILD_IMPEACH.SendInfo)).toBeUndefined();
  expect([leaderOf(deserted), leader.guild.pos]).toEqual([player, 0]);
});
