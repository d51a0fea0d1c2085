import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { BloodDungeonDataSchema } from '../../../generated/protocol/BloodDungeon_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { updateBloodBox } from '../../replies/pve.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { setBloodDungeon } from '../../state/bloodDungeon.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelChapterFindMediator } from './PanelChapterFindMediator.ts';
import { PanelHeveanMediator } from './PanelHeveanMediator.ts';
import { PanelStarRewordMediator } from './PanelStarRewordMediator.ts';

const CHAPTERS = [1, 2, 3];
const LAST = 10_030;
const sent = prepare({
  layouts: ['HeavenZone'],
  tables: {
    bloodDungeon: Array.from({ length: 10 * CHAPTERS.length }, (_, i) => ({
      id: 10_001 + i,
      group: 1 + Math.floor(i / 10),
      condition: '1_101,2_201,3_310',
    })),
    bloodDungeonGroup: CHAPTERS.map(id => ({
      id,
      star: '2,4,6',
      drop: '10000_1001_5;10000_1001_6;10000_1001_7',
    })),
    bloodContidtion: [101, 201, 310].map(id => ({ id, desc: `条件${id}` })),
  },
});

let tips: string[];
beforeEach(() => {
  tips = [];
  hideWaitPanel();
  vi.spyOn(TipManager.Instance, 'ShowFixTip').mockImplementation(text => void tips.push(text));
});

/** Has won all stages up to this one, each with the same stars. */
function winUpTo(last: number, stars = [1, 3], boxes: number[] = []): void {
  const nodes = Array.from({ length: last - 10_000 }, (_, i) => ({ dupCid: 10_001 + i, stars }));
  const playerInfo = { remainTimes: 4, nodes, groups: [{ dupGroupCid: 1, boxes }] };
  setBloodDungeon(create(BloodDungeonDataSchema, { status: 1, playerInfo }));
}

async function open(note: typeof IDs.ID_OpenHeveanPanel | typeof IDs.ID_OpenHeveanPanelByID, stage = 0) {
  const screen = new PanelHeveanMediator();
  const ui = await tell(screen, note as typeof IDs.ID_OpenHeveanPanelByID, stage);
  /** The chapter's stages by their pages: 0 won, 1 locked, 2 chosen. */
  const road = () => ui.m_stages.rows.map(row => row.m_c1.selectedIndex).join('');
  const about = () => [ui.m_stages.rows[0].m_btn.textContent, road(), ui.m_lab_stage.textContent];
  return { screen, ui, about };
}
const TIMES = '今日剩余挑战次数:4';
const FREELY = '已通关卡可无限挑战';

test.each([
  ['a new player', 10_000, ['1-1', '2111111111', '第1关']],
  ['before the end of a chapter', 10_009, ['1-1', '0000000002', '第10关']],
  ['at the next chapter', 10_010, ['2-1', '2111111111', '第1关']],
  ['after the last stage', LAST, ['3-1', '0000000002', '第10关']],
])('%s finds what comes next', async (_, won, shows) => {
  winUpTo(won);
  const { ui, about } = await open(IDs.ID_OpenHeveanPanel);
  expect(sent).toEqual(['BLOOD_DUNGEON_DATA_C']);
  expect([...about(), ui.m_lab_times.textContent]).toEqual([...shows, TIMES]);
});

test.each([
  ['a victory at the latest stage leads to the next', 2, 10_013, ['2-1', '0002111111', '第4关'], TIMES],
  ['a stage won again stays chosen', 1, 10_012, ['2-1', '0200111111', '第2关'], FREELY],
  ['so does one of a former chapter', 1, 10_004, ['1-1', '0002000000', '第4关'], FREELY],
  ['and the last one of a chapter', 2, 10_010, ['1-1', '0000000002', '第10关'], FREELY],
])('%s', async (_, type, stage, shows, times) => {
  winUpTo(Math.max(10_013, stage));
  MainPlayerData.fightClipType = type;
  const { ui, about } = await open(IDs.ID_OpenHeveanPanelByID, stage);
  expect([...about(), ui.m_lab_times.textContent]).toEqual([...shows, times]);
  if (ui.m_c1.selectedIndex) ui.m_btn_latest.click();
  else ui.m_stages.rows[3].m_btn.click();
  expect(about()).toEqual(['2-1', '0002111111', '第4关']);
});

test('a locked stage says so; the one that is chosen is fought, unless a battle waits', async () => {
  winUpTo(10_002);
  const { ui } = await open(IDs.ID_OpenHeveanPanel);
  sent.length = 0;
  ui.m_stages.rows[3].m_btn.click();
  expect(tips).toEqual(['上一个关卡还未通关！']);
  ui.m_stages.rows[1].m_btn.click();
  expect(ui.m_goals.rows.map(row => row.m_c1.selectedIndex)).toEqual([1, 0, 1]);
  ui.m_btn_fight.click();
  expect([MainPlayerData.fightClipID, MainPlayerData.fightClipType]).toEqual([10_002, 1]);
  FightDataManager.Instance.BloodFB_BattleData = {} as never;
  ui.m_btn_fight.click();
  FightDataManager.Instance.clear();
  expect(sent).toEqual([
    ['BLOOD_DUNGEON_CHALLENGE_C', { dupCid: 10_002 }],
    ['ID_OpenFightPanelByFast', 26],
  ]);
});

test('a dungeon that is shut closes again', async () => {
  const { screen } = await open(IDs.ID_OpenHeveanPanel);
  const data = create(BloodDungeonDataSchema, { status: 2 });
  setBloodDungeon(data);
  await tell(screen, IDs.ID_BloodDungeonDATA, data);
  expect([screen.isOpen, tips]).toEqual([false, ['血脉副本还未开启!']]);
});

test('boxes open for stars, once, and then show it without being opened anew', async () => {
  winUpTo(10_002, [1, 3], [6]);
  const screen = new PanelStarRewordMediator();
  const ui = await tell(screen, IDs.ID_OpenHeveanStarPanel, [1, 4]);
  const states = () => ui.m_list.rows.map(row => row.state.selectedIndex);
  // the last one was taken with more stars than he has now
  expect(states()).toEqual([1, 1, 2]);
  ui.m_list.rows[1].btn_get.click();
  expect(sent).toEqual([['BLOOD_DUNGEON_DRAW_GROUP_C', { dupGroupCid: 1, star: 4 }]]);
  updateBloodBox({ dupGroupItem: { dupGroupCid: 1, boxes: [6, 4] } } as never);
  await tell(screen, IDs.ID_BloodDungeoBOXUpdate);
  expect(states()).toEqual([1, 2, 2]);
  // the answer was lost with the connection
  winUpTo(10_002, [1, 3], [6, 4, 2]);
  await tell(screen, IDs.ID_BloodDungeonDATA, MainPlayerData.BloodDungeonData!);
  expect(states()).toEqual([2, 2, 2]);
});

test('chapters with stars can be visited again', async () => {
  winUpTo(10_010);
  const finder = new PanelChapterFindMediator();
  const { m_list } = await tell(finder, IDs.ID_OpenHeveanFindCPanel, 2);
  expect(m_list.rows.map(row => [row.m_bar.value, row.m_c1.selectedIndex])).toEqual([[20, 1]]);
  m_list.rows[0].m_btn_go.click();
  expect([finder.isOpen, sent]).toEqual([false, [['ID_OpenHeveanPanelByFind', 1]]]);

  const { screen, about } = await open(IDs.ID_OpenHeveanPanel);
  await tell(screen, IDs.ID_OpenHeveanPanelByFind, 1);
  expect(about()).toEqual(['1-1', '2000000000', '第1关']);
  await tell(screen, IDs.ID_OpenHeveanPanelByFind, 1);
  expect(tips).toEqual(['您已经在此章节了']);
});

test('a new day, which begins while the window is open, brings its challenges', async () => {
  winUpTo(10_000);
  const { screen } = await open(IDs.ID_OpenHeveanPanel);
  sent.length = 0;
  await tell(screen, IDs.ID_Outdated);
  expect(sent).toEqual(['BLOOD_DUNGEON_DATA_C']);
});
