import { expect, test } from 'vitest';
import { clock } from '../../platform/clock.ts';
import { drawn } from '../../platform/testing.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { points, task } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelTaskMediator } from './PanelTaskMediator.ts';

const { ID_OPENPANELTASKMEDIATOR, TASKGETREWARD } = screenNotes.PanelTaskMediator;
const [DAILY, WEEKLY] = [1, 2];
const RUNE = 10;
const FRIENDS = 3;

const sent = prepare({
  layouts: ['Panel_Task'],
  player: { level: 20 },
  tables: {
    UserProperty: [
      { id: 1001, name: '元宝' },
      { id: 1016, name: '日活跃度' },
      { id: 1017, name: '周活跃度' },
    ],
    task: [
      { id: 11, type: 1, param: 3, desc: '招募', reward: '10000_1001_5', activeValue: 15 },
      { id: 12, type: 1, param: 3, desc: '挑战', condition: FRIENDS },
      { id: 13, type: 1, param: 3, desc: '重铸', condition: RUNE },
      { id: 21, type: 2, param: 9, desc: '招募', activeValue: 15 },
      { id: 22, type: 2, param: 9, desc: '远征', limitLv: 30 },
    ],
    awardBase: [
      { id: 10001, type: 1, params: 25, awards: '10000_1001_20' },
      { id: 10002, type: 1, params: 50, awards: '10000_1001_30' },
    ],
  },
});

async function openTasks() {
  task(11, DAILY, 1, 3);
  task(12, DAILY, 0, 1);
  task(13, DAILY);
  task(21, WEEKLY, 1, 9);
  task(22, WEEKLY);
  points(DAILY, 30);
  const screen = new PanelTaskMediator();
  const ui = await tell(screen, ID_OPENPANELTASKMEDIATOR);
  sent.length = 0;
  const rows = () => ui.m_page.m_list_task.rows;
  return { screen, ui, rows };
}

test('a reward is asked for once, and again when the server has refused it', async () => {
  const { screen, ui, rows } = await openTasks();
  const claim = () => rows()[0].btn_get.click();
  const openBox = () => ui.m_page.m_progress.list.row(0)!.btn.click();
  const both = [
    ['TASK_GET_AWARD_C', { taskType: 1, taskId: 11 }],
    ['TASK_GET_ACTIVE_AWARD_C', { taskType: 1, awardId: 10001 }],
  ];
  for (const tap of [claim, claim, openBox, openBox]) tap();
  expect(sent).toEqual(both);
  await tell(screen, NotificationIDs.ID_Refused, 0);
  claim();
  openBox();
  expect(sent).toEqual([...both, ...both]);
});

test('a box out of reach shows what it holds', async () => {
  const { ui } = await openTasks();
  ui.m_page.m_progress.list.row(1)!.btn.click();
  expect(sent).toEqual([
    ['PANELTASKREWARDMEDIATOR_IDOPENPANELTASKREWARD', [{ itemType: 10000, itemId: 1001, itemCount: 30 }]],
  ]);
});

test('a task leads to where it is done, if anywhere, and the window opens on the first tab again', async () => {
  const { screen, ui, rows } = await openTasks();
  const ways = () =>
    rows().map(({ btn_go, lock }) => (btn_go.hidden ? lock.textContent : btn_go.textContent));
  expect(ways()).toEqual(['前往', '前往', '']);
  ui.m_tabs.row(1)!.el.click();
  await drawn();
  expect(ways()).toEqual(['前往', '30级解锁']);
  await tell(screen, ID_OPENPANELTASKMEDIATOR);
  rows()[1].btn_go.click();
  expect([screen.isOpen, sent.at(-1)]).toEqual([false, 'ID_OpenPanelFriendAdd']);
});

test("a week's task without a reward shows its points once the server has given them", async () => {
  const { screen, ui, rows } = await openTasks();
  ui.m_tabs.row(1)!.el.click();
  clock.step();
  await drawn();
  rows()[0].btn_get.click();
  expect(sent).toEqual([['TASK_GET_AWARD_C', { taskType: 2, taskId: 21 }]]);
  await tell(screen, TASKGETREWARD, {} as never);
  expect(sent.splice(0).at(-1)).toEqual([
    'ID_OpenPanelGetRewards',
    [{ itemType: 10000, itemId: 1017, itemCount: 15 }],
  ]);
  // that of a task which is claimed elsewhere
  await tell(screen, TASKGETREWARD, {} as never);
  expect(sent).toEqual([]);
});
