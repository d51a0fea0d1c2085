/*
 * Pins down how numbers, names and filled texts are written, with most rows at a border where
 * rounding or the unit changes. The last two tests cover which message fields count as brought and
 * how ids of mixed types compare.
 */
import { create } from '@bufbuild/protobuf';
import { beforeAll, expect, test } from 'vitest';
import { SyncAttrInfoSchema } from '../../generated/protocol/Consume_pb.ts';
import {
  getNumberStr,
  getNumberStr2,
  getNumberStr3,
  hasValueInArray,
  isNotNull,
  plain,
  removeValueInArray,
  replaceStr,
  setTextLineStyle,
  toFixedStr,
} from './format.ts';
import { giveTexts } from './testing.ts';

// The units 万 and 亿 are texts of the game, so these must be there before a number is written.
beforeAll(giveTexts);

// Places are filled one after the other: "{0}" becomes "{1}", which the second value then fills.
// "$&" stays as it is, because the replacement is passed as a function. A place without a value
// remains.
test.each([
  ['{0}级', [5], '5级'],
  ['{0}/{0} {1}', [3, 9n], '3/3 9'],
  ['{1}', [1], '{1}'],
  // a text may bring a place that a later value fills
  ['{0}', ['{1}', '$&'], '$&'],
  // a player's name may not
  ['{0}', [plain('{1}'), 'x'], plain('{1}')],
])('%s with %s', (template, values, text) => {
  expect(replaceStr(template, ...values)).toBe(text);
});

// Without decimals the count is cut, 19999 to 1万; with one it is rounded, 1.9999 to 2万. The unit
// is chosen before rounding, so 99999999 becomes 10000万 and not 1亿. Three decimals keep their
// zeros unless the number is a whole multiple of the unit.
test.each([
  [9999, 0, '9999'],
  [-20000, 0, '-20000'],
  [10000, 0, '1万'],
  [19999, 0, '1万'],
  [19999, 1, '2万'],
  [20000, 2, '2万'],
  [10001, 2, '1万'],
  [11250, 2, '1.13万'],
  [15000, 2, '1.5万'],
  [12345, 3, '1.234万'],
  [15000, 3, '1.500万'],
  [1000000, 2, '100万'],
  [99999999, 1, '10000万'],
  ['100000000', 0, '1亿'],
  [150000000n, 1, '1.5亿'],
  [12345, -1, ''],
  ['?', 0, ''],
])('%s with %i decimals is %s', (value, decimals, text) => {
  expect(getNumberStr(value, decimals)).toBe(text);
});

// 99999 is 9.9999 and rounds to 10万; from 100000 on any rest counts up, so 100001 is 11万.
test.each([
  [10000, '10000', '10000'],
  [10001, '1万', '10001'],
  [12345, '1.2万', '12345'],
  [99999, '10万', '99999'],
  [100000, '10万', '100000'],
  [100001, '11万', '11万'],
  [Number.NaN, '', ''],
])('powers: %i is %s, for a guild %s', (value, power, guild) => {
  expect([getNumberStr2(value), getNumberStr3(value)]).toEqual([power, guild]);
});

// Mode 1 wants exactly one zero after the point, so "12.00" stays. Mode 2 cuts a zero only behind
// a digit from 1 to 9, which leaves "3.05" whole.
test.each([
  ['12.0', 1, '12'],
  ['12.00', 1, '12.00'],
  ['3.00', 2, '3'],
  ['3.50', 2, '3.5'],
  ['3.05', 2, '3.05'],
  ['3.0', 3, '3.0'],
])('%s in mode %i is %s', (text, mode, short) => {
  expect(toFixedStr(text, mode)).toBe(short);
});

// With five characters the first line gets the odd one: three, then two.
test.each([
  ['', undefined],
  ['武圣刀', '武圣刀'],
  ['水淹七军', '水淹\n七军'],
  ['青龙偃月刀', '青龙偃\n月刀'],
  ['一二三四五六七', '一二三四五六七'],
])('the name "%s" stands as %j', (name, lines) => {
  expect(setTextLineStyle(name)).toBe(lines);
});

test('a field counts when the message brought it, a 64-bit one even with 0', () => {
  const spent = create(SyncAttrInfoSchema, { Gold: 0, Coin: 0n, Exp: 1 });
  expect((['Gold', 'Coin', 'Exp', 'cardExp'] as const).filter(field => isNotNull(spent, field))).toEqual([
    'Coin',
    'Exp',
  ]);
});

// The text "8" removes the number 8, and what remains keeps its own type.
test('choices hold ids as numbers or as texts', () => {
  const chosen = ['7', 8, '9'];
  expect([hasValueInArray(9, chosen), hasValueInArray(6, chosen)]).toEqual([true, false]);
  expect(removeValueInArray('8', chosen)).toEqual(['7', '9']);
});
