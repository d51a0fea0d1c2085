import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { DailyFbInfoSchema } from '../../../generated/protocol/DailyFb_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelDailyFBMediator } from './PanelDailyFBMediator.ts';

const stage = (id: number, power: number, limitLv = 1) => ({
  id,
  name: `副本${Math.floor(id / 100)}`,
  type: Math.floor(id / 100),
  power,
  limitLv,
});
const sent = prepare({
  layouts: ['Panel_DailyFB'],
  tables: {
    dailyFb: [
      stage(101, 10),
      stage(102, 20),
      stage(103, 30),
      stage(201, 20, 99),
      stage(301, 900),
      stage(401, 1),
    ],
    vipRight: [{ id: 516, price: '10000_1001_50' }],
    ErrorCode: [{ id: 24, desCN: '今日次数已用完' }],
  },
  player: { level: 15, combat: 25n },
});

beforeEach(() => {
  MainPlayerData.DailyFbInfo = [create(DailyFbInfoSchema, { dailyFbType: 1, dailyFbId: 102, highFbId: 101 })];
  MainPlayerData.setDailyFBData();
});

/** Entries: what there is for nothing and for a price, and how many of each are used. */
function allow(free: number, toBuy: number, ...used: number[]): void {
  MainPlayerData.json = { privilegeData: { 105: free, 106: toBuy } };
  MainPlayerData.PlayerInfo!.NumData = used.map((num, i) => ({ type: i + 1, num })) as never;
}

const open = (type: number) =>
  tell(new PanelDailyFBMediator(), NotificationIDs.ID_OpenDailyFBPanel, type).then(({ m_stages }) => {
    sent.length = 0;
    return m_stages;
  });

test.for([
  { free: 2, toBuy: 3, used: [1, 0], pages: [1, 0, 4], says: '今日免费次数：1' },
  { free: 2, toBuy: 3, used: [2, 1], pages: [3, 2, 4], says: '今日购买次数：2' },
  // a higher VIP level has brought a free one after another was bought
  { free: 2, toBuy: 3, used: [1, 2], pages: [1, 0, 4], says: '今日免费次数：1' },
])('stages are fought, swept or shut, and cost once the free entries are used: $used', async row => {
  allow(row.free, row.toBuy, ...row.used);
  const { m_list, m_lab_count } = await open(1);
  expect(m_list.rows.map(({ m_c1 }) => m_c1.selectedIndex)).toEqual(row.pages);
  expect(m_list.rows.map(({ m_best }) => m_best.hidden)).toEqual([true, false, true]);
  expect(m_lab_count.textContent).toBe(row.says);
});

test.for<[name: string, type: number, place: number, answer: unknown[]]>([
  ['a cleared stage is swept', 1, 0, [['DAILY_FB_MOP_C', { fbId: 101 }]]],
  ['the next one is fought', 1, 1, [['DAILY_FB_FIGHT_C', { fbType: 1 }]]],
  ['those after it are shut', 1, 2, [['ID_ErrorCode', '当前日常副本还未开启！']]],
  ['a low level is told', 2, 0, [['ID_ErrorCode', '挑战副本2需要玩家达到99级']]],
  ['a weak player is told', 3, 0, [['ID_ErrorCode', '战力达到900才能挑战']]],
])('%s', async ([, type, place, answer]) => {
  allow(1, 0);
  const { m_list } = await open(type);
  const { m_btn_fight: button } = m_list.row(place)!;
  button.click();
  expect(sent).toEqual(answer);
  // the server may refuse, too
  expect(m_list.el.closest('[inert]')).toBeNull();
  // a refusal shows before the tap
  const isRefused = sent.flat()[0] === 'ID_ErrorCode';
  expect(button.classList.contains('grayed')).toBe(isRefused);
});

test('without entries nothing is sent, but a battle that waits is gone on with', async () => {
  allow(0, 0);
  const { m_list } = await open(1);
  m_list.row(0)!.m_btn_sweep.click();
  m_list.row(1)!.m_btn_fight.click();
  FightDataManager.Instance.Daily_BattleData = {} as never;
  m_list.row(1)!.m_btn_fight.click();
  FightDataManager.Instance.clear();
  const refused = ['ID_ErrorCode', '今日次数已用完'];
  expect(sent).toEqual([refused, refused, ['ID_OpenFightPanelByFast', 3]]);
});
