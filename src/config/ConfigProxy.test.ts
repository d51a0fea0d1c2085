/*
 * Checks the tables from two sides. The first test sends small files through `resources` and
 * `initJson` and looks at what is kept of them. The cases after it put one question each to tables
 * that are filled afresh before every test, mostly at the borders and fallbacks of the lookups.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resources } from '../platform/resources.ts';
import { ConfigProxy } from './ConfigProxy.ts';
import { HelpProxy } from './HelpProxy.ts';
import { giveTables } from './testing.ts';

const config = ConfigProxy.instance;

test('the start reads the files it has, whatever they lack, and lets them go', async () => {
  // Rows are bare lists of texts here. Item 9 comes twice and the later row counts, item 10 has no
  // name and gets an empty one, and the order is by number: as texts, "10" would come before "5".
  // Both rows of HelpRune stay, although they share the id 1.
  const files: Record<string, object> = {
    save_json: {
      item_json: { key: [], values: [['9', '盾'], ['1', '刀'], ['5', '甲'], ['9', '剑'], ['10']] },
      cstime_json: { key: [], values: [['2'], ['1']] },
      HelpRune_json: {
        key: [],
        values: [
          ['1', '先'],
          ['1', '后'],
        ],
      },
    },
    restrict: {
      key: [],
      values: [
        ['1', '粗话'],
        ['2', ''],
        ['4', '脏话'],
      ],
    },
  };
  // A file's name is also its address, so the stub finds the answer by what is fetched.
  vi.stubGlobal('fetch', async (name: string) => Response.json(files[name]));
  const entries = Object.keys(files).map(name => ({ name, type: 'json' as const, url: name }));
  resources.addConfig({ groups: [], resources: entries }, '');
  for (const name in files) await resources.load(name);
  // Silences the warnings about the many tables that these files don't bring; one of them is
  // checked below.
  const warn = vi.spyOn(console, 'warn').mockReturnValue();

  config.initJson();
  expect(config.getAllItemData().map(({ id, name }) => [id, name])).toEqual([
    [1, '刀'],
    [5, '甲'],
    [9, '剑'],
    [10, ''],
  ]);
  // The row with 1 is the answer, although the one with 2 stands first in the file.
  expect(config.getCstime()?.warId).toBe(1);
  expect(HelpProxy.instance.HelpRune).toEqual(['先', '后']);
  // The word with id 2 is empty and drops out; the others keep the order of the file.
  expect(config.RestrictArr).toEqual(['粗话', '脏话']);
  // A missing table is only warned about and then reads as an empty list, so the start goes on.
  expect(warn).toHaveBeenCalledWith('no table card');
  expect(config.getAllCardData()).toEqual([]);
  expect(Object.keys(files).filter(name => resources.has(name))).toEqual([]);
});

/**
 * Lets undefined through, so that a missing list can't pass for an empty one.
 */
const idsOf = (rows?: { id: number }[]) => rows?.map(({ id }) => id);

/**
 * Each answer is a function, as the tables are still empty when this list is built. Some results
 * are easy to mix up: `getExchangeTpeLength` gives the highest id and one, 7 + 1 = 8, while
 * `getAllvipWelfareLength` counts rows, 2 for the ids 1 and 5. A fund of kind 9 falls back to the
 * row with id 1, but one without a kind is looked up as kind 0, which is row 2.
 */
const cases: [question: string, answer: () => unknown, expected: unknown][] = [
  ['an error without words', () => config.getErrorStr(77), '未知错误码77'],
  ['a setting', () => config.getValue('rate'), '10'],
  ['a setting that is not there', () => config.getValue('none'), ''],
  ['a line without places', () => config.getFightValues('Lose'), []],
  ['what places stand for', () => config.getFightValues('201'), ['10001', '10005']],
  ['a filled line', () => config.getFightLog('201', '赵云', 5), '赵云失去5点生命'],
  ['the highest id and one', () => config.getExchangeTpeLength(), 8],
  ['levels', () => config.getAllvipWelfareLength(), 2],
  ['dungeons', () => config.getDailyFbDataArr().map(idsOf), [[101, 102], [201]]],
  ['offers of a platform', () => idsOf(config.getMonthCardDataByWindowId(2)), [2]],
  ['offers of one without', () => idsOf(config.getMonthCardDataByWindowId(3)), [1]],
  ['a fund of no kind', () => config.getActivityFundDataByType()?.id, 2],
  ['a fund of an unknown kind', () => config.getActivityFundDataByType(9)?.id, 1],
  ['goals of the second day', () => idsOf(config.getActivitySevenTaskDataByDay(1, 2)), [201]],
  ['goals of the other event', () => idsOf(config.getActivitySevenTaskDataByDay(2, 2)), [202]],
  ['goals of an unknown event', () => config.getActivityRewardByKey(999), []],
  ['skills of treasures', () => idsOf(config.getRunesSkillsByLevel(1)), [700001]],
  ['levels that add attributes', () => idsOf(config.getArtifactSkillAttrById(1)), [1002]],
  ['a grade at its border', () => config.getGuildIntergralDataByJiFen(199)?.id, 1],
  ['the next grade', () => config.getNextIntergralDataByJiFen(150)?.id, 2],
  ['no grade above the last', () => config.getNextIntergralDataByJiFen(400), undefined],
  [
    'things',
    () => ConfigProxy.getItemId_3ListByItemTotleStr('1_2_3,,4_5_6'),
    [
      ['1', '2', '3'],
      ['4', '5', '6'],
    ],
  ],
  ['no things', () => ConfigProxy.getItemId_3ListByItemTotleStr(''), null],
];

// The rows hold near misses for the cases. Skill 700000 has level 1 and still must not appear,
// 700002 has the wrong level; 1001 adds no attributes, and 2001 does but belongs to another
// artifact. The grades include both ends: 199 is still grade 1. A score of 150 has grade 2 as its
// next, and 400 lies in the last grade, so nothing follows.
beforeEach(() =>
  giveTables({
    GameConfig: [{ id: 1, name: 'rate', value: 10 }],
    FightLogConfig: [
      { key: 'Lose', template: '战败', values: '0' },
      { key: '201', template: '{0}失去{1}点生命', values: '10001,10005' },
    ],
    exchangeType: [{ id: 7 }, { id: 1 }],
    vipWelfare: [{ id: 1 }, { id: 5 }],
    dailyFb: [{ id: 201 }, { id: 101 }, { id: 102 }],
    activity307: [
      { id: 1, platform: 0 },
      { id: 2, platform: 2 },
    ],
    activity302: [
      { id: 1, type: 4 },
      { id: 2, type: 0 },
    ],
    activity102: [{ id: 101 }, { id: 201 }, { id: 1002 }],
    activity210: [{ id: 202 }],
    skills: [
      { id: 700000, level: 1 },
      { id: 700001, level: 1 },
      { id: 700002, level: 2 },
    ],
    artifactSkillUp: [
      { id: 1001 },
      { id: 1002, extraAttrAdd: '201_1_5' },
      { id: 2001, extraAttrAdd: '201_1_5' },
    ],
    guildGradingIntegral: [
      { id: 1, minIntegral: 100, maxIntegral: 199 },
      { id: 2, minIntegral: 200, maxIntegral: 299 },
      { id: 3, minIntegral: 300, maxIntegral: 999 },
    ],
  }),
);

test.each(cases)('%s', (_, answer, expected) => expect(answer()).toEqual(expected));
