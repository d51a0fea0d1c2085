import { create } from '@bufbuild/protobuf';
import { beforeAll, expect, test } from 'vitest';
import { MailInfoSchema } from '../../../generated/protocol/Mail_pb.ts';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { giveTables } from '../../config/testing.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { mailText } from './mailText.ts';

beforeAll(() => {
  const content = '{0}|{1}|{2}';
  giveTables({
    MailIdConfig: [0, 1, 5, 12, 38, 39, 110, 111, 999].map(id => ({ id, content })),
    guildGradingIntegral: [{ id: 2, name: '黄金' }],
  });
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { name: '云长' });
});

test.each([
  [0, ['a'], '||'],
  [1, ['a', 'b'], 'a||'],
  [5, ['a'], ''],
  [12, ['a', 'b', 'c'], 'a|b|c'],
  // fewer than its text has places
  [12, ['a'], 'a||'],
  [38, ['7'], '云长|7|'],
  [39, ['2'], '云长|黄金|'],
  [39, ['白银'], '云长|白银|'],
  [110, ['1', '2'], '云长|12|'],
  [111, ['1', '2', '3'], '云长|1,2,3|'],
  [999, ['a'], '云长||'],
  [404, ['a'], ''],
])('template %i with %j', (MailId, Params, text) => {
  expect(mailText(create(MailInfoSchema, { MailId, Params }))).toBe(text);
});

test('a letter of its own text shows what players wrote letter for letter', () => {
  const mail = create(MailInfoSchema, { MailId: 37, text: '{0}：{1}', Params: ['[color=#ff0000]甲', '{0}'] });
  expect(mailText(mail).replace(/[\u200b\u2060]/g, '')).toContain('{0}');
});
