import { create, fromBinary, toBinary } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { ConsumeItemSchema, SyncAttrInfoSchema } from '../../generated/protocol/Consume_pb.ts';
import { GuildMemberInfoSchema } from '../../generated/protocol/Guild_pb.ts';
import { giveTables, giveTexts } from '../config/testing.ts';
import { watch } from '../net/testing.ts';
import { updateConsumInfo, updateplayerShuXing } from './consume.ts';
import { held } from './held.ts';
import { checkCostHasEnough, GetResourceCountByItemId } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { newPlayer } from './testing.ts';

let sent: unknown[];

beforeEach(() => {
  giveTexts();
  giveTables({
    UserProperty: [{ id: 1002, name: '银两' }],
    item: [{ id: 20004, name: '招募令' }],
  });
  newPlayer({ Gold: 100n, Coin: 500n, level: 7, VipLevel: 1 }, { items: { 20004: 3 } });
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, { guildContribute: 30 });
  sent = watch();
});

test('every currency has its place, others are 0', () => {
  expect([1001, 1002, 1003, 1042, 1043, 1016].map(GetResourceCountByItemId)).toEqual([100, 500, 7, 30, 0, 0]);
});

test.each([
  [10000, 1002, 500, undefined],
  [10000, 1002, 501, '银两不足'],
  [30000, 20004, 3, undefined],
  [30000, 20004, 4, '招募令不足'],
])('%i_%i_%i: lacks %s', (type, id, count, lack) => {
  expect(checkCostHasEnough(type, id, count, true)).toBe(!lack);
  expect(sent).toEqual(lack ? [['ID_OpenPanelInfoConfirm', [0, '提示', lack]]] : []);
});

test('equipment pays nothing, not even a price of 0', () => {
  expect(checkCostHasEnough(40000, 40101, 0)).toBe(false);
});

test('what a spending reports goes into the record; of a 0 only the larger numbers mean it', () => {
  const report = create(SyncAttrInfoSchema, { Gold: 0, VipLevel: 0, Level: 8, Coin: 0n, cardExp: 9n });
  updateplayerShuXing(fromBinary(SyncAttrInfoSchema, toBinary(SyncAttrInfoSchema, report)));
  const { Gold, VipLevel, level, Coin, cardExp } = MainPlayerData.PlayerInfo!;
  expect([Gold, VipLevel, level, Coin, cardExp]).toEqual([100n, 1, 8, 0n, 9]);
});

test('items are taken one by one, and each is told', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const kinds = [8, 9, 42, 14, 1, 8];
  updateConsumInfo(kinds.map(Type => create(ConsumeItemSchema, { Type, ItemId: 20004, Id: 0n })));
  expect(held.items).toEqual({});
  expect(sent).toEqual([
    'ID_updateItemConsumeInfo',
    'ID_updateEquConsumeInfo',
    'ID_UpdateRuneConsumeInfo',
    'ID_updateItemConsumeInfo',
  ]);
});
