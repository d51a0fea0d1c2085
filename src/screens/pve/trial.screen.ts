import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { TrialTowerInfoSchema } from '../../../generated/protocol/TrialTower_pb.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelTrailTowerMediator } from './PanelTrailTowerMediator.ts';

const FLOORS = 40;
const sent = prepare({
  layouts: ['Panel_TrailTower'],
  tables: {
    trialTower: Array.from({ length: FLOORS }, (_, i) => ({ id: i + 1, name: `第${i + 1}关` })),
    trialTowerReachReward: [5, 10, 20].map((floor, i) => ({ id: i + 1, floor })),
    vipRight: [{ id: 522, price: '10000_1001_30' }],
  },
});

async function open(ingId: number, highFbId: number, ingAwardId: number, sweeps = 1) {
  MainPlayerData.trailTowerInfo = create(TrialTowerInfoSchema, { ingId, highFbId, ingAwardId });
  MainPlayerData.setTrailTowerRewardData();
  MainPlayerData.json = { privilegeData: { 107: sweeps, 108: 4 } };
  const ui = await tell(new PanelTrailTowerMediator(), NotificationIDs.ID_OpenTrailTowerPanel);
  sent.length = 0;
  return ui;
}

test.for([1, 12, FLOORS])(
  'opens at floor %i, which alone can be fought; those below are swept',
  async ingId => {
    const { m_list } = await open(ingId, ingId - 1, 0);
    const rows = m_list.rows.map(row => row.data as { id: number; state: number });
    expect(rows.filter(({ state }) => state === 1).map(({ id }) => id)).toEqual([ingId]);
    expect(rows.every(({ id, state }) => state === (id < ingId ? 2 : id > ingId ? 3 : 1))).toBe(true);
    const current = m_list.rows.find(({ data }) => (data as { state: number }).state === 1)!;
    const [view, row] = [m_list.el, current.el].map(el => el.getBoundingClientRect());
    expect(row.top >= view.top && row.bottom <= view.bottom).toBe(true);
  },
);

test('once the free sweeps are used, the next one shows its price', async () => {
  const { m_list, m_lab_count } = await open(3, 2, 0, 0);
  const row = m_list.rows.find(({ data }) => (data as { id: number }).id === 2)!;
  expect([row.m_cCost.selectedIndex, row.m_cost.lab_count.text, m_lab_count.text]).toEqual([
    1,
    '30',
    '剩余扫荡购买次数：4',
  ]);
  row.m_btn_sweep.click();
  expect(sent).toEqual([['TRIAL_TOWER_MOP_C', { towerId: 2 }]]);
});

test('the chest gives what is reached, one after the other, then tells of what is ahead', async () => {
  const { m_btn_reward, m_reach } = await open(12, 11, 0);
  for (let tap = 0; tap < 3; tap++) m_btn_reward.click();
  expect(sent).toEqual([
    ['TRIAL_TOWER_REACH_AWARD_C', { awardId: 5 }],
    ['TRIAL_TOWER_REACH_AWARD_C', { awardId: 10 }],
    ['ID_OpenPanelReachedReward', [3, [expect.objectContaining({ floor: 20 })]]],
  ]);
  expect(m_reach.hidden).toBe(false);
  expect((await open(30, 29, 20)).m_reach.hidden).toBe(true);
});
