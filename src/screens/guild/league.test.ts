import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { HPGetGuildFightRecordRet_GuildFightRecordInfoSchema as DeedSchema } from '../../../generated/protocol/Guild_pb.ts';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { parseMarkup } from '../../platform/ui/markup.ts';
import { leaguePoints, leagueSecondsLeft } from '../../state/league.ts';
import { warText, wentWell } from './warText.ts';

giveTexts();

test.each([
  ['11:59:59', 0],
  ['12:00:00', 8 * 3600],
  ['19:59:59', 1],
  ['20:00:00', 0],
  ['23:00:00', 0],
])('at %s the war goes on for %i seconds', (time, left) => {
  expect(leagueSecondsLeft(new Date(`2026-03-04T${time}`).getTime() / 1000)).toBe(left);
});

test.each([
  [1, 3, [100, 120, 150]],
  [2, 3, [98, 117, 147]],
  [3, 1, [96, 115, 144]],
  [3, 0, [20, 20, 20]],
])('the stronghold in place %i with %i stars brings %j', (pos, star, points) => {
  giveTables({ guildBase: [{ id: 35, value: '100_120_150,20' }] });
  expect(leaguePoints({ pos, star })).toEqual(points);
});

const deed = (fields: object) =>
  create(DeedSchema, {
    type: 1,
    attackName: '云长',
    defName: '[color=#fff]{0}',
    winIntegral: 98,
    guildName: '蜀汉',
    guildStar: 7,
    isWin: 1,
    ...fields,
  });

test('a report names players as they wrote themselves, and stars only where some were won', () => {
  const shown = (text: string) =>
    parseMarkup(text)
      .map(({ text }) => text)
      .join('')
      // what keeps names from being read as markup is not seen
      .replaceAll('\u2060', '');
  expect(shown(warText(deed({ winStar: 2 })))).toBe(
    '云长挑战[color=#fff]{0}据点成功，获得(★★)和积分98点，己方军团蜀汉当前星数为★7',
  );
  expect(shown(warText(deed({ type: 2, isWin: 0, winStar: 0 })))).toBe(
    '敌方军团成员云长挑战[color=#fff]{0}据点失败，获得积分98点，敌方军团蜀汉当前星数为★7',
  );
  expect(warText(deed({}), '我')).toMatch(/^\[color=#3333ff\]我\[\/color\]挑战/);
  expect(warText(deed({ type: 3 }))).toBe('');
  expect([1, 2].flatMap(type => [1, 0].map(isWin => wentWell(deed({ type, isWin }))))).toEqual([
    true,
    false,
    false,
    true,
  ]);
});
