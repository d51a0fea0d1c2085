import { beforeAll, beforeEach, expect, test } from 'vitest';
import { clock } from '../../platform/clock.ts';
import { type Any, show } from '../../platform/testing.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { AddBattleLog, updateFightLogByTime } from './battleLog.ts';

let screen: Any;
const lines = () => screen.ui.m_log.rows.map((row: Any) => row.m_text.text);
const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => `${from + i}`);

beforeAll(() => {
  const ui = show(`
    <template id="Battle"><section class="full page"><ul name="m_log" class="scroll" data-row="Log_Line"></ul></section></template>
    <template id="Log_Line"><li style="height: 60px"><ui-text name="m_text"></ui-text></li></template>`);
  screen = { ui, isOnShow: true, panelType: 3 };
});
beforeEach(() => MainPlayerData.clear());

test('the log shows the last fifty lines and follows them, unless the player reads further up', () => {
  const { m_log } = screen.ui;
  for (const line of numbers(1, 60)) AddBattleLog(screen, line, 3);
  clock.step(1000);
  expect([lines(), m_log.atEnd]).toEqual([numbers(11, 60), true]);
  expect(MainPlayerData.fightLogArr_Daily).toEqual(numbers(1, 60));
  m_log.scrollTo(1200);
  const read = m_log.row(20).el;
  const place = read.getBoundingClientRect().top;
  AddBattleLog(screen, '61', 3);
  clock.step(1000);
  expect(read.getBoundingClientRect().top).toBe(place);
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
