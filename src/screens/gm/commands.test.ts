import { expect, test } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { search } from './commands.ts';

giveTables({
  UserProperty: [{ id: 1001, name: '元宝' }],
  card: [{ id: 20501, name: '关羽' }],
  item: [
    { id: 20001, name: '招募令(普)' },
    { id: 40101, name: '青铜剑10' },
  ],
  equipment: [{ id: 40101 }],
  bloodBaseEquip: [{ id: 111, name: '龙血刃' }],
});

test.each([
  ['', []],
  ['元', ['s_add_10000_1001_10000']],
  ['关羽', ['s_add_60000_20501_1']],
  ['刃', ['s_add_90000_111_1']],
  ['剑', ['s_add_40000_40101_10000']],
  ['(普)', ['s_add_30000_20001_10000']],
  ['.', []],
  // a number is an id, 0 is not
  [
    '01',
    ['s_add_10000_1001_10000', 's_add_60000_20501_1', 's_add_30000_20001_10000', 's_add_40000_40101_10000'],
  ],
  ['0', ['s_add_40000_40101_10000']],
])('"%s" finds %j', (text, commands) => {
  expect(search(text, '10000').map(({ gm }) => gm)).toEqual(commands);
});
