import { beforeAll, beforeEach, expect, test } from 'vitest';
import { type Any, show } from '../../platform/testing.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { AddBattleLog, updateFightLogByTime } from './battleLog.ts';

let screen: Any;
const lines = () => screen.ui.m_log.rows.map((row: Any) => row.m_text.text);
const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => `${from + i}`);

beforeAll(() => {
  const ui = show(`
    <template id="Battle"><section><ul name="m_log" data-row="Log_Line"></ul></section></template>
    <template id="Log_Line"><li><ui-text name="m_text"></ui-text></li></template>`);
  screen = { ui, isOnShow: true, panelType: 3 };
});
beforeEach(() => MainPlayerData.clear());

test('the log shows the last fifty lines', () => {
  for (const line of numbers(1, 60)) AddBattleLog(screen, line, 3);
  expect(lines()).toEqual(numbers(11, 60));
  expect(MainPlayerData.fightLogArr_Daily).toEqual(numbers(1, 60));
});

test('a battle that nobody watches keeps its lines for later', () => {
  updateFightLogByTime(screen);
  AddBattleLog(screen, '1', 4);
  AddBattleLog({ ...screen, isOnShow: false }, '2', 3);
  expect(lines()).toEqual([]);
  updateFightLogByTime({ ...screen, panelType: 4 });
  expect(lines()).toEqual(['1']);
  updateFightLogByTime(screen);
  expect(lines()).toEqual(['2']);
});
