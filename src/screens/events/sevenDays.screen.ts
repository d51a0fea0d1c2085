import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPSevenDayInfoSchema } from '../../../generated/protocol/Activity_pb.ts';
import { TaskDataSchema } from '../../../generated/protocol/Task_pb.ts';
import { answer } from '../../net/testing.ts';
import { texts } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ActivityService } from '../../state/ActivityService.ts';
import { points, task } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelSevenMediator } from './PanelSevenMediator.ts';

const RUNES = 10;
const FRIENDS = 4;
const goal = (id: number, more = {}) => ({
  id,
  type: 5,
  condition: RUNES,
  param: '2_6',
  reward: '10000_1001_5',
  desc: `目标${id}`,
  name: `页${id % 10_000}`,
  dayName: `日${id}`,
  ...more,
});
const pack = (id: number, price: number) =>
  goal(id, { type: 0, cost: `10000_1001_${price}`, showCost: '10000_1001_900', desc: `礼包${id}` });
const rows = [
  goal(10101),
  goal(10102),
  goal(10103, { condition: FRIENDS }),
  goal(10104, { limitLv: 30 }),
  pack(10401, 0),
  pack(10402, 300),
  pack(10403, 301),
  goal(20101),
  goal(30101),
];

const sent = prepare({
  layouts: ['Panel_Seven'],
  player: { level: 20, Gold: 300n },
  tables: {
    UserProperty: [{ id: 1001, name: '元宝' }],
    item: [{ id: 1001, name: '元宝' }],
    activity102: rows,
    activity210: rows.filter(({ id }) => id < 20_000),
    awardBase: [25, 50].map((params, i) => ({ id: 30001 + i, type: 3, params, awards: '10000_1001_7' })),
  },
});

const told = (event: number, days: number, gotAwards: number[] = []) => {
  ActivityService.instance.dataSeven[event] = create(HPSevenDayInfoSchema, { days, gotAwards });
};

beforeEach(() => {
  ActivityService.instance.onStart();
  told(1, 2);
  task(10101, 5, 2, 2);
  task(10102, 5, 0, 1);
  task(10103, 5, 1, 2);
  task(10104, 5, 1, 2);
  points(5, 30);
});

async function open(type: number) {
  const screen = new PanelSevenMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelSevenPanel, { type });
  const dots = () => [
    ui.m_list_days.rows.map(({ m_red }) => !m_red.hidden),
    ui.m_list_tags.rows.map(({ m_cRed }) => m_cRed.selectedIndex),
  ];
  sent.length = 0;
  return { screen, ui, dots };
}

test('what can be taken stands first, what was taken last; a goal leads to where it is reached', async () => {
  const { screen, ui } = await open(1);
  const { rows } = ui.m_list_task;
  expect(rows.map(({ title }) => title.textContent)).toEqual([
    '目标10103(2/2)',
    '目标10104(2/2)',
    '目标10102(1/2)',
    '目标10101(2/2)',
  ]);
  rows[0].btn_get.click();
  rows[1].btn_get.click();
  expect(sent.splice(0)).toMatchObject([
    ['TASK_GET_AWARD_C', { taskType: 5, taskId: 10103 }],
    ['ID_OpenPanelInfoConfirm', [0, '提示', '玩家等级不足']],
  ]);
  rows[2].btn_go.click();
  expect([screen.isOpen, sent]).toEqual([false, [['ID_OpenPanelBagFast', 3]]]);
});

test('a day that has not come stays shut', async () => {
  const { ui } = await open(1);
  expect(ui.m_list_days.rows.map(({ m_cOpen }) => m_cOpen.selectedIndex)).toEqual([1, 1, 0]);
  ui.m_list_days.row(2)!.el.click();
  expect(sent).toMatchObject([['ID_OpenPanelInfoConfirm', [0, '提示', '还未到活动天数']]]);
  expect([ui.m_list_days.selectedIndex, ui.m_list_task.count]).toEqual([0, 4]);
  ui.m_list_days.row(1)!.el.click();
  expect([ui.m_list_days.selectedIndex, texts(ui.m_list_task)[0]]).toEqual([
    1,
    expect.stringContaining('目标20101'),
  ]);
});

test('a free pack has a dot until it is taken, a dear one its price', async () => {
  for (const id of [10103, 10104]) task(id, 5, 2, 2);
  const { screen, ui, dots } = await open(1);
  expect(dots()).toEqual([
    [true, false, false],
    [0, 1],
  ]);
  ui.m_list_tags.row(1)!.el.click();
  const buttons = ui.m_list_gift.rows.map(({ btn_buy }) => btn_buy);
  expect(buttons.map(({ textContent }) => textContent)).toEqual(['0元宝', '300元宝', '301元宝']);
  for (const button of buttons) button.click();
  expect(sent).toEqual([
    ['ACTIVITY_102_GET_AWARD_C', { awardId: 10401 }],
    ['ACTIVITY_102_GET_AWARD_C', { awardId: 10402 }],
    // he can't pay for this one
    ['ID_OpenPanelInfoConfirm', [0, '提示', '元宝不足']],
  ]);
  await answer('ACTIVITY_102_GET_AWARD_C');
  expect(sent.at(-1)).toBe('ACTIVITY_102_INFO_C');
  told(1, 2, [10401]);
  await tell(screen, IDs.ID_HPSevenDayInfo);
  expect(dots()).toEqual([
    [false, false, false],
    [0, 0],
  ]);
  // it moves behind the others only when nobody's finger is on it
  const states = () => ui.m_list_gift.rows.map(({ state }) => state.selectedIndex);
  expect(states()).toEqual([2, 0, 0]);
  ui.m_list_tags.row(1)!.el.click();
  expect(states()).toEqual([0, 0, 2]);
});

test('the other event has goals, days and packs of its own, and the same boxes', async () => {
  const { screen, ui } = await open(1);
  ui.m_list_days.row(1)!.el.click();
  told(2, 1, [10402]);
  ActivityService.instance.taskData210[10101] = create(TaskDataSchema, {
    taskId: 10101,
    taskType: 5,
    state: 1,
  });
  await tell(screen, IDs.ID_OpenPanelSevenPanel, { type: 2 });
  expect([ui.find('Comp_Frame')!.lab_title.textContent, ui.m_list_days.selectedIndex]).toEqual([
    '七日仙履',
    0,
  ]);
  sent.length = 0;
  ui.m_list_task.row(0)!.btn_get.click();
  for (const box of ui.m_comp_task_progress.list.rows) box.btn.click();
  expect(sent.splice(0)).toMatchObject([
    ['TASK_GET_ACTIVITY210_AWARD', { taskType: 5, taskId: 10101 }],
    ['TASK_GET_ACTIVE_AWARD_C', { taskType: 5, awardId: 30001 }],
    ['ID_OpenPanelShowRewards', [{ itemCount: 7 }]],
  ]);
  await tell(screen, IDs.ID_HPSevenDayInfo);
  ui.m_list_tags.row(1)!.el.click();
  expect(ui.m_list_gift.rows.map(({ state }) => state.selectedIndex)).toEqual([0, 0, 2]);
});
