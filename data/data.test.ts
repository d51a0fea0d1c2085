import { readFileSync } from 'node:fs';
import { globSync } from 'tinyglobby';
import { expect, test } from 'vitest';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../src/config/parse.ts';
import type { Table } from '../src/config/schema.ts';
import { find, loadTables, rowsOf, type TableName } from '../src/config/store.ts';
import { tables } from '../src/config/tables.ts';
import { packTables } from '../tools/data.ts';
import { range, readPlain } from './rows.ts';

loadTables(await packTables());

/** Where the things of a list have their rows, by type. */
const GOODS: Record<number, TableName> = {
  10000: 'UserProperty',
  30000: 'item',
  40000: 'equipment',
  60000: 'card',
  70000: 'rune',
  80000: 'UserProperty',
  90000: 'bloodBaseEquip',
};

/** These are written like lists of things, but name kinds. */
const KINDS = ['exchangeType.subType', 'rankListBase.subType'];

/** No screen asks for these. */
const UNUSED =
  'role cardInfo bloodAttrWash bloodConfig bloodSummon juqing braidAbility braidConfig rechargeRight data activityFirstRecharge';

const numbersIn = (value: unknown): number[] => {
  if (typeof value === 'number') return [value];
  return value && typeof value === 'object' ? Object.values(value).flatMap(numbersIn) : [];
};

/** The things that a cell costs or gives, also where it keeps their text. */
const thingsIn = (value: unknown): ItemEntry[] =>
  [value].flat().flatMap(part => {
    if (typeof part !== 'string') return Object.hasOwn(Object(part), 'itemType') ? [part as ItemEntry] : [];
    return [...part.matchAll(/\b\d0000_\d+_\d+/g)].flatMap(([text]) => getItemArrFromCostOrDrop(text));
  });

function faultsOf(value: unknown, refersTo?: string): string[] {
  const named = refersTo ? numbersIn(value).filter(Boolean) : [];
  const rows = [
    ...named.map(id => [refersTo, id]),
    ...thingsIn(value).map(({ itemType, itemId }) => [GOODS[itemType] ?? itemType, itemId]),
  ] as [TableName, number][];
  return [
    ...(numbersIn(value).some(Number.isNaN) ? ['not a number'] : []),
    ...rows
      .filter(([table, id]) => !(table in tables) || !find(table, id))
      .map(([table, id]) => `no ${table} ${id}`),
  ];
}

test('every cell can be read, and what it names is there', () => {
  const faults: string[] = [];
  for (const [name, { columns, key }] of Object.entries<Table>(tables))
    for (const [place, row] of (rowsOf(name as TableName) as Record<string, unknown>[]).entries())
      for (const column of Object.keys(columns).filter(column => !KINDS.includes(`${name}.${column}`)))
        for (const fault of faultsOf(row[column], columns[column].refersTo))
          faults.push(`${name} ${row[key] ?? place} ${column}: ${fault}`);
  expect(faults).toEqual([]);
});

const ids = (table: TableName) => (rowsOf(table) as { id: number }[]).map(row => row.id);
const artifacts = range(1, 5);
const vipLevels = range(0, rowsOf('vipWelfare').length - 1);
const fightLines = [101, ...range(201, 203), ...range(301, 304), ...range(306, 313), ...range(501, 505)];

/** Rows that the client asks for by an id of its own. */
const NEEDED: [TableName, (number | string)[]][] = [
  ['UserProperty', [...range(1001, 1005), 1010, 1014, 1015, 1018, 1019, 1020, ...range(1023, 1026)]],
  ['UserProperty', [1040, 1042, 1043]],
  // names and pictures of currencies and equipment come from here
  ['item', [...ids('UserProperty'), ...ids('equipment')]],
  ['equipment', range(1, 4).flatMap(part => range(1, 17).map(grade => 40000 + part * 100 + grade))],
  ['equipSuit', range(4007, 4017)],
  [
    'cardStar',
    rowsOf('card').flatMap(card => range(card.initStar, card.maxStar).map(n => card.id * 100 + n)),
  ],
  ['playerLv', range(1, rowsOf('playerLv').length)],
  ['artifactUnLock', artifacts],
  ['artifactUp', artifacts.map(id => id * 10000 + 1)],
  ['artifactSkillUp', artifacts.map(id => id * 1000 + 1)],
  ['artifactRefineUp', artifacts.map(id => id * 1000)],
  ['formationData', range(1, 6)],
  ['FightLogConfig', ['FightStart', 'FightAttack', 'FightDefence', 'RoundConfig', 'Lose', 'Victory']],
  ['FightLogConfig', fightLines.map(String)],
  ['charName', range(1, 100)],
  ['SoundEffect', range(1, 9)],
  ['FunctionLock', range(1, 20)],
  ['vipWelfare', vipLevels],
  ['vipPrivilege', vipLevels],
  ['vipRight', [504, 516, 522, 528, 534]],
  ['guildBase', [1, 2, 3, 9, 12, 13, 18, 22, 34, 35]],
  ['minefight', [1]],
  ['mineFightBase', range(3, 7)],
  ['crossServerBase', [1, 2, 4, 6]],
  ['braidEvent', [2, 3, 4]],
  ['awardBase', [10001, 20001].flatMap(first => range(first, first + 3))],
  ['awardBase', [...range(40001, 40007), ...range(70001, 70003)]],
  ['activity316Base', [1, 5]],
  ['activity404Base', range(1001, 1005)],
];

test('the rows that the client counts on are there', () => {
  const used = (Object.keys(tables) as TableName[]).filter(name => !UNUSED.split(' ').includes(name));
  expect(used.filter(name => !rowsOf(name).length)).toEqual([]);
  const missing = NEEDED.flatMap(([table, keys]) =>
    keys.filter(key => !find(table, key)).map(key => `${table} ${key}`),
  );
  expect(missing).toEqual([]);
});

test('every text that the code asks for has words', () => {
  const texts = readPlain('data/texts.tsv');
  expect(texts.filter(({ value }) => !value).map(({ key }) => key)).toEqual([]);

  const code = globSync('src/**/*.ts', { ignore: '**/*.{test,screen}.ts' });
  const asked = code.flatMap(file => [...readFileSync(file, 'utf8').matchAll(/(['"`])(@\w+)(\1|\$)/g)]);
  const missing = asked.filter(([, , key, end]) =>
    // "`@Attr_${id}`": one that begins so
    texts.every(text => (end === '$' ? !text.key.startsWith(key) : text.key !== key)),
  );
  expect(missing.map(([, , key]) => key)).toEqual([]);
});
