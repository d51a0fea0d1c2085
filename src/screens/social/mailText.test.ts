import { create } from '@bufbuild/protobuf';
import { beforeAll, expect, test } from 'vitest';
import { MailInfoSchema } from '../../../generated/protocol/Mail_pb.ts';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { giveTables } from '../../config/testing.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ageText, mailText } from './mailText.ts';

beforeAll(() => {
  const content = '{0}|{1}|{2}';
  giveTables({ MailIdConfig: [0, 1, 5, 12, 38, 110, 111, 999].map(id => ({ id, content })) });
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

test('an age is told in its largest unit', () => {
  const ages = [59, 60, 3600, 86_400, 604_800, 2_592_000].map(ageText);
  expect(ages).toEqual(['刚刚', '1分钟前', '1小时前', '1天前', '1周前', '1月前']);
});
