import { create } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { LineUpInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { giveTexts } from '../config/testing.ts';
import { SQSET_LINE_UP_C } from '../net/requests/login.ts';
import { watch } from '../net/testing.ts';
import { removeAllLineUpByServerId } from './lineups.ts';
import { MainPlayerData } from './MainPlayerData.ts';

const left = '已在【主线剧情】阵容中下阵。\n';
const ARTIFACT = 10;

test.each([
  ['in none', { 1: [8] }, [], ''],
  ['with another', { 1: [7, 8] }, [[1, 3, '', ['8']]], left],
  [
    'with another in one, alone in two',
    { 1: [7, 8], 4: [7], 5: [7] },
    [[1, 3, '', ['8']]],
    `${left}该武将是【竞技场防守、竞技场进攻】阵容中最后一名武将，需要手动下阵`,
  ],
  // an artifact does not fight alone
  ['with an artifact only', { 2: [7, ARTIFACT] }, [], '该武将是【平定黄巾】阵容中最后一名武将，需要手动下阵'],
])('a hero stands %s', (_, lineUps, requests, message) => {
  giveTexts();
  MainPlayerData.LineUpInfo = {};
  for (const [index, heroes] of Object.entries(lineUps)) {
    const Roles = heroes.map(hero => ({ RoleId: String(hero), Pos: hero }));
    MainPlayerData.LineUpInfo[Number(index)] = create(LineUpInfoSchema, {
      Index: Number(index),
      Type: 3,
      Roles,
    });
  }
  const sent = watch();
  const saved: unknown[] = [];
  vi.spyOn(SQSET_LINE_UP_C, 'SendInfo').mockImplementation(async (index, type, name, roles) => {
    saved.push([index, type, name, roles.map(({ RoleId }) => RoleId)]);
    return 'answered';
  });
  removeAllLineUpByServerId('7');
  expect(saved).toEqual(requests);
  expect(sent).toEqual(message ? [['ID_OpenPanelInfoConfirm', [0, '提示', message]]] : []);
});
