import { create } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { EndlessTowerInfoSchema } from '../../../generated/protocol/EndlessTower_pb.ts';
import { HPEndlessTowerSkillPushSchema } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { HPProfRankingListRetSchema, RankItemInfoSchema } from '../../../generated/protocol/ProfRank_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { code } from '../../net/code.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import type { Mediator } from '../../platform/facade.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { underWay } from '../../shell/underWay.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { keepRanking } from '../../state/rankings.ts';
import { prepare, tell } from '../testing.ts';
import { PanelEndlessFBMediator } from './PanelEndlessFBMediator.ts';
import { PanelEndlessSkillMediator } from './PanelEndlessSkillMediator.ts';

const { ReciveData } = screenNotes.PanelRankPowerDetailMediator;
const sent = prepare({
  layouts: ['Panel_Endless'],
  tables: {
    endlessTowerReachReward: [5, 10].map((floor, i) => ({ id: i + 1, floor, items: '30000_20005_1' })),
    endlessTowerBuff: [11, 22].map(id => ({ id, name: `增益${id}` })),
    card: [{ id: 10501, name: '曹操', camp: 1, type: 4 }],
  },
});

async function open(highTowerId: number, dayHighTowerId: number, ingAwardId: number) {
  const info = { highTowerId, dayHighTowerId, ingAwardId, ingTowerId: dayHighTowerId + 1 };
  MainPlayerData.endLessTowerInfo = create(EndlessTowerInfoSchema, info);
  MainPlayerData.setEndlessTowerRewardData();
  const screen = new PanelEndlessFBMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenEndlessFBPanel);
  return { screen, ui };
}

test.for([
  { best: 0, today: 0, taken: 0, page: 0, says: ['当前没有通关记录', '首通奖励（第5关）', '5关后可领'] },
  { best: 7, today: 0, taken: 5, page: 0, says: ['个人记录 7关', '首通奖励（第10关）', '3关后可领'] },
  { best: 7, today: 1, taken: 0, page: 0, says: ['个人记录 7关', '首通奖励（第5关）', '4关后可领'] },
  { best: 7, today: 5, taken: 0, page: 1, says: ['个人记录 7关', '首通奖励（第5关）'] },
  { best: 12, today: 0, taken: 10, page: 2, says: ['个人记录 12关', '您已全部通关'] },
])('the next reward after $taken, with a record of $best and $today floors today', async row => {
  const { ui } = await open(row.best, row.today, row.taken);
  expect(ui.m_c1.selectedIndex).toBe(row.page);
  const says = [ui.m_lab_record, ui.m_lab_next, ui.m_lab_distance].map(({ textContent }) => textContent);
  expect(says.slice(0, row.says.length)).toEqual(row.says);
  sent.length = 0;
  // shown only where something is due
  ui.m_btn_get.click();
  expect(sent).toEqual(row.page === 1 ? [['ENDLESS_TOWER_REACH_AWARD_C', { awardId: 5 }]] : []);
});

test('the best three of the ranking show, with their names as they wrote them', async () => {
  const { screen, ui } = await open(1, 1, 0);
  expect(sent).toContainEqual(['PROF_RANK_LIST_C', { ProfType: 11 }]);
  const names = ['[color=#ff0000]一[/color]', '二', '三', '四'];
  const RankInfo = names.map((Name, i) =>
    create(RankItemInfoSchema, { Name, Rank: i + 1, rankType: 11, FightValue: BigInt(90 - i) }),
  );
  const reply = create(HPProfRankingListRetSchema, { SelfRank: 0, RankInfo });
  keepRanking(reply);
  await tell(screen, ReciveData, reply);
  expect(ui.m_list.rows.map(({ m_user }) => m_user.m_lab_name.textContent)).toEqual(names.slice(0, 3));
  expect([ui.m_lab_rank.textContent, ui.m_btn_rank.hidden]).toEqual(['我的排名：暂未上榜', false]);
});

const offer = () =>
  create(HPEndlessTowerSkillPushSchema, {
    skillIds: [11, 99, 22],
    CardStateData: [{ cardId: 10501, lv: 9, star: 5, hp: 30, hpMax: 60, pos: 1 }],
  });

test('a buff is chosen once, or again after a refusal; unknown ones are not on offer', async () => {
  const screen = new PanelEndlessSkillMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenEndlessSkillPanel, offer());
  expect(ui.m_list.rows.map(({ m_name }) => m_name.textContent)).toEqual(['增益11', '增益22']);
  expect(ui.m_team.rows.map(({ m_c1 }) => m_c1.selectedIndex)).toEqual([0, 1, 1, 1, 1]);
  expect(ui.m_team.row(0)!.m_hp.value).toBe(50);
  ui.m_list.row(1)!.m_btn_choose.click();
  expect(sent).toEqual([['ENDLESS_TOWER_CHOOSE_SKILL_C', { skillId: 22 }]]);
  expect(MainPlayerData.EndlessNeedSkill).toBe(false);
  await tell(screen, NotificationIDs.ID_Refused, code.ENDLESS_TOWER_CHOOSE_SKILL_C);
  expect(MainPlayerData.EndlessNeedSkill).toBe(true);
});

test('a choice that comes while the run still plays is asked for after it', async () => {
  const screen = new PanelEndlessSkillMediator();
  FightDataManager.Instance.Endless_BattleData = {} as never;
  screen.handleNotification({ name: NotificationIDs.ID_OpenEndlessSkillPanel, body: offer() });
  FightDataManager.Instance.clear();
  expect([screen.isOpen, MainPlayerData.EndlessNeedSkill]).toEqual([false, false]);
});

test('a choice that is left open waits for the player; one that he gives up does not', async () => {
  const screen = new PanelEndlessSkillMediator();
  await tell(screen, NotificationIDs.ID_OpenEndlessSkillPanel, offer());
  screen.Show(false);
  expect(MainPlayerData.EndlessNeedSkill).toBe(true);
  // it may come when he has gone elsewhere
  MainPlayerData.EndlessNeedSkill = false;
  vi.spyOn(underWay, 'isLeft', 'get').mockReturnValueOnce(true);
  screen.handleNotification({ name: NotificationIDs.ID_OpenEndlessSkillPanel, body: offer() });
  expect([MainPlayerData.EndlessNeedSkill, screen.isOpen]).toEqual([true, false]);
  const ui = await tell(screen, NotificationIDs.ID_OpenEndlessSkillPanel, offer());
  screen.uiBtnClose!.click();
  expect([sent, ui.onStage]).toEqual([[['ID_OpenInfoConfirmPanel', 208]], true]);
  await tell(screen, NotificationIDs.ID_CloseEndlessSkillPanel);
  expect([MainPlayerData.EndlessNeedSkill, ui.onStage]).toEqual([false, false]);
});

test('a run whose offer does not come, as after midnight, leaves the battlefield, then the tower opens', async () => {
  const screen = new PanelEndlessSkillMediator();
  const shown = vi.spyOn(myFacade.instance, 'retrieveMediator');
  shown.mockReturnValue({ panelType: 5, isOnShow: true } as unknown as Mediator);
  // lost with its connection, it is asked for once the player is back
  await tell(screen, NotificationIDs.ID_Refused, code.ENDLESS_TOWER_GET_RAND_SKILL_C);
  expect(sent).toEqual([]);
  SocketManager.connected = true;
  await tell(screen, NotificationIDs.ID_UpdateHPAssembleFinish);
  expect(sent.splice(0)).toEqual(['ENDLESS_TOWER_GET_RAND_SKILL_C']);
  await tell(screen, NotificationIDs.ID_Refused, code.ENDLESS_TOWER_GET_RAND_SKILL_C);
  shown.mockReturnValue(undefined);
  await tell(screen, NotificationIDs.ID_Refused, code.ENDLESS_TOWER_GET_RAND_SKILL_C);
  expect(sent).toEqual([['ID_OpenFight', 1], 'ID_OpenEndlessFBPanel']);
});
