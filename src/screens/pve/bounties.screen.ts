import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { HPPlayerStateSyncSchema } from '../../../generated/protocol/Player_pb.ts';
import { VoyageItemSchema } from '../../../generated/protocol/Voyage_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelExPeditionMediator } from './PanelExPeditionMediator.ts';
import { PanelExpeditionDetailMeditor } from './PanelExpeditionDetailMeditor.ts';

const notes = screenNotes.PanelExPeditionMediator;
const errand = (id: number) => ({
  id,
  name: `悬赏${id}`,
  quality: 2,
  cardNum: 2,
  star: 3,
  time: 3600,
  reward: `10000_1002_${id}`,
  cost: '10000_1015_5',
  speedUpCost: '10000_1001_10',
});
const sent = prepare({
  layouts: ['Panel_Expedition'],
  tables: {
    expedition: [errand(101), errand(201)],
    card: [
      { id: 1, camp: 1, type: 2, initStar: 3 },
      { id: 2, camp: 2, type: 2, initStar: 4 },
    ],
  },
  player: { Gold: 29n, voyage: 5n },
  heroes: {
    a: { defId: 1, name: '甲', camp: 1, type: 2, star: 3 },
    b: { defId: 2, name: '乙', camp: 2, type: 2, star: 4 },
  },
});

const task = (TaskId: number, VoyageId: number, Endtime = 0, CardId: string[] = []) =>
  create(VoyageItemSchema, { TaskId, VoyageId, Endtime, CardId, CampId: [1] });

async function open(voyageTimes = 0) {
  MainPlayerData.StateInfo = create(HPPlayerStateSyncSchema, { voyageTimes });
  const screen = new PanelExPeditionMediator();
  const ui = await tell(screen, notes.ID_OPENPANELEXPEDITIONMEDIATOR);
  await tell(screen, notes.VOYAGELISTREADY, [task(1, 101), task(2, 201)]);
  const now = GamePrecedure.Instance.GetServerTime();
  await tell(screen, notes.VOYAGELISTSTART, [task(3, 101, now + 7000)]);
  await tell(screen, notes.VOYAGELISTFINISH, [task(4, 101, 0, ['b']), task(5, 201)]);
  sent.length = 0;
  return { screen, ui };
}

test('what is done comes first, then what can be done, then what is under way', async () => {
  const { ui } = await open();
  expect(ui.list_expediton.rows.map(row => [row.m_name.textContent, row.m_c2.selectedIndex])).toEqual([
    ['悬赏201', 2],
    ['悬赏101', 2],
    ['悬赏201', 0],
    ['悬赏101', 0],
    ['悬赏101', 1],
  ]);
  const running = ui.list_expediton.row(4)!;
  expect(running.m_cost.lab_count.text).toBe('20');
  running.m_btn_speed.click();
  expect(sent).toEqual([['TASK_VOYAGE_SPEED_C', { taskId: 3 }]]);
});

test.for<[free: number, tokens: number, gold: bigint, answer: unknown]>([
  [1, 1, 99n, 'TASK_VOYAGE_REFRESH_FREE_C'],
  [0, 1, 99n, 'TASK_VOYAGE_REFRESH_PROP_C'],
  [0, 0, 30n, 'TASK_VOYAGE_REFRESH_DIAMONDS_C'],
  [0, 0, 29n, ['ID_OpenPanelInfoConfirm', [0, '提示', '资源不足']]],
])('with %i free refreshes, %i tokens and %i gold', async ([free, tokens, gold, answer]) => {
  if (tokens) give({ items: { 20003: tokens } });
  MainPlayerData.PlayerInfo!.Gold = gold;
  const { ui } = await open(free);
  ui.m_btn_refresh.click();
  expect(sent).toEqual([answer]);
});

test('what is paid shows in one window and leaves the list', async () => {
  const { screen, ui } = await open();
  await tell(screen, notes.GETREWARD, { TaskId: 99 } as never);
  expect(sent).toEqual([]);
  await tell(screen, notes.GETREWARDALL, { TaskId: [4, 5] } as never);
  const rewards = [101, 201].map(itemCount => ({ itemType: 10000, itemId: 1002, itemCount }));
  expect(sent).toEqual([['ID_OpenPanelGetRewards', rewards]]);
  expect(ui.list_expediton.count).toBe(3);
  ui.m_btn_get_all.click();
  expect(sent.at(-1)).toEqual(['ID_OpenPanelInfoConfirm', [0, '提示', '没有已完成的悬赏任务可以领取']]);
});

test('a party that is back has each list asked for once, also while nobody looks', async () => {
  const { screen } = await open();
  screen.Show(false);
  await tell(screen, notes.VOYAGEFINISHNOTICE);
  expect(sent).toEqual(['READY', 'START', 'FINISH'].map(list => `TASK_VOYAGE_LIST_${list}_C`));
});

test('a party is chosen by hand or by itself; who is away, is busy until his reward is taken', async () => {
  const { ui: board } = await open();
  board.list_expediton.row(3)!.m_btn_start.click();
  const [[note, bounty]] = sent as [[string, never]];
  const screen = new PanelExpeditionDetailMeditor();
  const ui = await tell(screen, note as never, bounty);
  const chosen = () => ui.m_party.rows.map(({ data }) => (data as { id: string } | undefined)?.id);
  sent.length = 0;
  const [first, second] = ui.m_heroes.rows;
  second.el.click();
  expect(chosen()).toEqual([undefined, undefined]);
  ui.m_btn_send.click();
  expect(sent).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', '请派出适合的武将人选']]]);
  first.el.click();
  expect(chosen()).toEqual(['a', undefined]);
  ui.m_party.row(0)!.el.click();
  expect(sent.at(-1)).toEqual(['ID_ErrorCode', '没有符合条件的武将人选']);
  await tell(screen, NotificationIDs.ID_OnLeaderToExptionAuto);
  sent.length = 0;
  await tell(screen, NotificationIDs.ID_OnLeaderToExptionSend);
  expect(sent).toEqual([['TASK_VOYAGE_DISPATCH_C', { TaskId: 1, CardId: ['a'] }]]);
});
