import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import {
  GuildInfoSchema,
  GuildMemberInfoSchema,
  GuildRecordInfoSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { newPlayer } from '../../state/testing.ts';
import { byDay, eventText } from './eventText.ts';
import { getOffTimeStr, inOrder, whyNot } from './guildTexts.ts';
import { LIT, LOCKED, NEXT, nodesOf } from './skillNodes.ts';

beforeEach(() => {
  giveTexts();
  newPlayer();
});

test.each([
  [1, '1分钟前'],
  [3599, '59分钟前'],
  [5400, '1小时前'],
  [86_400, '1天前'],
  [31_536_000, '1年前'],
])('%i seconds ago is %s', (seconds, text) => expect(getOffTimeStr(seconds)).toBe(text));

test('members stand by presence, rank and what they have given', () => {
  const rows = [
    [1, 0n, 0, 10],
    [2, 5n, 3, 99],
    [3, 0n, 2, 5],
    [4, 0n, 0, 20],
  ] as const;
  const members = rows.map(([id, lastOffLineTime, pos, totalContribute]) =>
    create(GuildMemberInfoSchema, { id, lastOffLineTime, pos, totalContribute }),
  );
  expect(inOrder(members).map(({ id }) => id)).toEqual([3, 4, 1, 2]);
});

test('the first obstacle is told', () => {
  const guild = create(GuildInfoSchema, { memberNum: 20, memberMax: 20, joinLv: 30, joinCombat: 500 });
  expect(whyNot(guild, 1, 1)).toBe('军团人数已满！');
  guild.memberNum = 19;
  expect([whyNot(guild, 29, 1), whyNot(guild, 30, 499), whyNot(guild, 30, 500)]).toEqual([
    '您的等级不足！',
    '您的战力不足！',
    undefined,
  ]);
});

const event = (type: number, params: string[] = [], at = new Date(2026, 11, 5, 9, 7)) =>
  create(GuildRecordInfoSchema, {
    type,
    params,
    playerName: '[color=#ff0000]{0}',
    createTime: BigInt(at.getTime() / 1000),
  });

test('the log tells who did what, and what players wrote is only text in it', () => {
  giveTables({
    guildBase: [{ id: 1, value: '10000_1002_500' }],
    item: [{ id: 1002, name: '铜钱' }],
  });
  const deeds = [
    event(3, ['0', '0']),
    event(3, ['1', '2']),
    event(4, ['1']),
    event(4, ['9']),
    event(5, ['[/color]喂']),
    event(77),
  ].map(event => eventText(event).replace(/^.*?\[\/color\]/, ''));
  expect(deeds).toEqual([
    '降为了成员',
    '升为了副团长',
    '捐献了500铜钱',
    '捐献了',
    '修改了公告:[\u2060/color]喂',
    '',
  ]);
  expect(eventText(event(1))).not.toContain('[color=#ff0000]');
});

test('the log is cut into days, the latest first', () => {
  const at = (day: number, hour: number) => event(1, [], new Date(2026, 11, day, hour, 5));
  const days = byDay([at(5, 8), at(5, 21), at(6, 1), at(5, 12)]);
  expect(days.map(({ day, events }) => [day, events.map(({ time }) => time)])).toEqual([
    ['12-06', ['01:05']],
    ['12-05', ['21:05', '12:05', '08:05']],
  ]);
});

test('nodes of a skill that are not lit yet still give what they gave a level before', () => {
  const id = (level: number, node: number) => 10_000 + 10 * level + node;
  const rows = [1, 2].flatMap(lv =>
    [1, 2, 3, 4, 5, 6].map(node => ({
      id: id(lv, node),
      lv,
      nextId: node < 6 ? id(lv, node + 1) : lv < 2 ? id(2, 1) : 0,
      attr: `${200 + Math.min(node, 5)}_2_${10 * lv}`,
    })),
  );
  giveTables({ guildSkill: [{ id: 10_001, lv: 0, nextId: id(1, 1) }, ...rows] });
  const at = (latest: number) => {
    MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, { guildSkillIds: [latest] });
    const { level, nodes, totals, next } = nodesOf(3);
    return [level, nodes.map(({ state }) => state), totals.map(({ attrValue }) => attrValue), !next];
  };
  const rest = [LOCKED, LOCKED, LOCKED, LOCKED];
  expect(at(10_001)).toEqual([1, [NEXT, LOCKED, ...rest], [0, 0, 0, 0, 0], false]);
  expect(at(id(1, 1))).toEqual([1, [LIT, NEXT, ...rest], [10, 0, 0, 0, 0], false]);
  expect(at(id(1, 6))).toEqual([2, [NEXT, LOCKED, ...rest], [10, 10, 10, 10, 20], false]);
  expect(at(id(2, 1))).toEqual([2, [LIT, NEXT, ...rest], [20, 10, 10, 10, 20], false]);
  expect(at(id(2, 6))).toEqual([2, Array(6).fill(LIT), [20, 20, 20, 20, 40], true]);
});
