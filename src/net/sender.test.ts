import { beforeEach, expect, test, vi } from 'vitest';
import { encodeMessage } from '../protocol/message.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import * as wait from '../shell/WaitPanel.ts';
import { type PlayParams, setPlayParams } from './publisher.ts';
import {
  SQACTIVITY_SEVEN_GET_AWARD_C,
  SQACTIVITY_SEVEN_INFO_C,
  SQACTIVITY_TIME_RANK_FRIST,
  SQSUPER_GIFTS_INFO_C,
  SQSUPER_GIFTS_REWARD_C,
  SQTASK_GET_AWARD_C,
} from './requests/events.ts';
import { SQDRAW_C, SQOPEN_RESONANCE_CELL } from './requests/heroes.ts';
import { SQBLOOD_EQUIP_REFINE_C, SQEQUIP_NEW_COMPOUND_C, SQHPItemUse } from './requests/items.ts';
import { SQLogin, SQSET_LINE_UP_C } from './requests/login.ts';
import { SQBRAID_USE_SUPPLY_C, SQPLANES_GET_EVENT_C } from './requests/pve.ts';
import {
  SQCHALLENGE_DEFENDER_C,
  SQOPCODE_CS_BATTLEARRAY_INFO_C,
  SQZELQA_CS_ENTER_C,
  SQZELQA_CS_SKYLADDER_RANKING_LIST_C,
} from './requests/pvp.ts';
import { SQFETCH_SHOP_LIST_C, SQMONTHCARD_AWARD_C, SQMONTHCARD_INFO_C, SQSHOP_C } from './requests/shop.ts';
import { SQFRIEND_ADD_C, SQMAIL_GET_C } from './requests/social.ts';
import { SocketManager } from './SocketManager.ts';

let sent: unknown[];

const hex = (bytes: Uint8Array) => [...bytes].map(byte => byte.toString(16).padStart(2, '0')).join(' ');

beforeEach(() => {
  sent = [];
  vi.spyOn(wait, 'cover').mockImplementation(() => {
    sent.push('wait');
    return () => {};
  });
  vi.spyOn(SocketManager, 'sendMessage').mockImplementation(async (opcode, schema, fields) => {
    sent.push(opcode, schema ? hex(encodeMessage(schema, fields)) : '');
    return 'answered';
  });
});

const cases: [send: () => void, ...sent: unknown[]][] = [
  // no version of its own, no token yet: both go out as empty texts
  [
    () => SQLogin.SendInfo('a', 'd', 'pc', 'x', 'y', 1),
    1000,
    '0a 01 61 12 01 64 1a 02 70 63 22 00 2a 00 30 01',
  ],
  [() => SQSET_LINE_UP_C.SendInfo(1, 2, '', []), 1009, '08 01 10 02'],
  [
    () => SQSET_LINE_UP_C.SendInfo(1, 2, 'b', [{ RoleId: '7', Pos: 5 }]),
    1009,
    '08 01 10 02 1a 01 62 22 05 0a 01 37 10 05',
  ],

  [() => SQDRAW_C.SendInfo(1, 1, 0), 'wait', 29001, '08 01 10 01 18 00 2a 01 30'],
  [() => SQDRAW_C.SendInfo(7, 0, 0, 3, '9'), 'wait', 29001, '08 07 10 00 18 00 20 03 2a 01 39'],
  [() => SQHPItemUse.SendInfo(5), 'wait', 3001, '08 05 10 01'],
  [() => SQHPItemUse.SendInfo(5, 4, 2), 'wait', 3001, '08 05 10 04 18 02'],
  [() => SQEQUIP_NEW_COMPOUND_C.SendInfo(1, 4001), 28003, '08 01 10 a1 1f'],
  [() => SQEQUIP_NEW_COMPOUND_C.SendInfo(2, 0, 3), 28003, '08 02 18 03'],
  // one tag for each entry of a list
  [() => SQBLOOD_EQUIP_REFINE_C.SendInfo('9', [1, 3]), 54005, '0a 01 39 10 01 10 03'],
  [() => SQOPEN_RESONANCE_CELL.SendInfo(6, 1), 160, '08 06 10 01 18 00'],
  [() => SQOPEN_RESONANCE_CELL.SendInfo(6, 2), 160, '08 06 10 00 18 01'],

  [() => SQPLANES_GET_EVENT_C.SendInfo(0), 'wait', 37003, '08 00'],
  [() => SQPLANES_GET_EVENT_C.SendInfo(0, '0'), 'wait', 37003, '08 00 12 01 30'],
  [() => SQBRAID_USE_SUPPLY_C.SendInfo(5, 0, 7), 55007, '08 05'],
  [() => SQBRAID_USE_SUPPLY_C.SendInfo(5, 2, 0), 55007, '08 05 10 02 18 00'],
  [() => SQCHALLENGE_DEFENDER_C.SendInfo(3, 1001), 'wait', 8009, '08 03 10 e9 07'],
  [() => SQCHALLENGE_DEFENDER_C.SendInfo(3, 0, 77), 'wait', 8009, '08 03 10 00 18 4d'],
  [() => SQOPCODE_CS_BATTLEARRAY_INFO_C.SendInfo(2, 'z'), 22027, '08 01 1a 01 7a 20 02'],
  // nothing is given, yet a required field goes out empty
  [() => SQZELQA_CS_ENTER_C.SendInfo(), 22102, '32 00'],
  [() => SQZELQA_CS_SKYLADDER_RANKING_LIST_C.SendInfo(), 22103, ''],

  [() => SQFRIEND_ADD_C.SendInfo(9), 17003, '08 09 10 01'],
  [() => SQMAIL_GET_C.SendInfo(5), 13003, '08 05'],
  [() => SQMAIL_GET_C.SendInfo(0, 2, 1), 13003, '08 00 10 02 18 01'],
  [() => SQMAIL_GET_C.SendInfo(7, 0), 13003, '08 07 10 00'],

  [() => SQSHOP_C.SendInfo(1, 51), 10001, '08 01 10 33'],
  [() => SQSHOP_C.SendInfo(2, 5, 3, 10), 10001, '08 02 10 05 18 03 20 0a'],
  [() => SQFETCH_SHOP_LIST_C.SendInfo(), 16003, ''],
  [() => SQFETCH_SHOP_LIST_C.SendInfo('p'), 16003, '0a 01 70'],
  [() => SQMONTHCARD_INFO_C.SendInfo(), 860013, ''],
  [() => SQMONTHCARD_INFO_C.SendInfo(0), 860015, ''],
  [() => SQMONTHCARD_AWARD_C.SendInfo(1), 860017, ''],
  [() => SQMONTHCARD_AWARD_C.SendInfo(2), 860019, ''],

  [() => SQSUPER_GIFTS_INFO_C.SendInfo(2), 840032, ''],
  [() => SQSUPER_GIFTS_INFO_C.SendInfo(4)],
  [() => SQSUPER_GIFTS_REWARD_C.SendInfo(3, 8), 840040, '08 08'],
  [() => SQACTIVITY_SEVEN_INFO_C.SendInfo(2), 860093, ''],
  [() => SQACTIVITY_SEVEN_GET_AWARD_C.SendInfo(1, 8), 860023, '08 08'],
  [() => SQACTIVITY_SEVEN_GET_AWARD_C.SendInfo(3, 8)],
  [() => SQACTIVITY_TIME_RANK_FRIST.SendInfo(109), 8019, ''],
  [() => SQTASK_GET_AWARD_C.SendInfo(6, 9), 35001, '08 06 10 09'],
  [() => SQTASK_GET_AWARD_C.SendInfo(6, 9, 2), 35006, '08 06 10 09'],
];

test.each(cases)('%s', (send, ...expected) => {
  send();
  expect(sent).toEqual(expected);
});

test('on a publishing platform the login names the account there', () => {
  GlobalVas.isOrvel = true;
  setPlayParams({ pid: 50, channelid: 3 } as PlayParams);
  SQLogin.SendInfo('', '', '', '', '', 1);
  GlobalVas.isOrvel = false;
  expect(sent).toEqual([1000, '0a 00 12 00 1a 00 22 00 2a 00 30 01 38 02 40 32 48 03']);
});

test('nobody can read in the log who has logged in', () => {
  const log = vi.spyOn(console, 'log');
  SQLogin.SendInfo('zhangfei', '', 'pc', '', '', 1);
  expect(log.mock.calls.join()).not.toContain('zhangfei');
});
