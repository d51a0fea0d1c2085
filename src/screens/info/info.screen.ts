import { beforeEach, expect, test, vi } from 'vitest';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { clock } from '../../platform/clock.ts';
import { type Any, tap, texts } from '../../platform/testing.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { addWindowEx, removeWindowEx } from '../../shell/windows.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelGetRewardsMediator } from './PanelGetRewardsMediator.ts';
import { PanelInfoArtifactMediator } from './PanelInfoArtifactMediator.ts';
import { PanelInfoEquipMediator } from './PanelInfoEquipMediator.ts';
import { PanelInfoLevelUpMediator } from './PanelInfoLevelUpMediator.ts';
import { PanelInfoShowPossibility } from './PanelInfoShowPossibility.ts';
import { PanelInfoSkillMediator } from './PanelInfoSkillMediator.ts';
import { PanelReachedMediator } from './PanelReachedMediator.ts';

const sent = prepare({
  layouts: ['Panel_Info'],
  tables: {
    UserProperty: [{ id: 1001, name: '元宝', quality: 4 }],
    playerLv: [{ id: 10, unlockName: '悬赏', reward: '10000_1001_20' }],
    equipment: [
      { id: 40101, name: '剑', set: 4001, attr: '201_1_120,213_2_55' },
      { id: 40102, name: '刀', set: 4002 },
    ],
    equipSuit: [{ id: 4001, name: '虎贲套装', desc: '虎贲', attr: '202_55,203_60', num: '2,4' }],
    skills: [
      { id: 10101, name: '武圣', desc: '一击', skillDesc: '0', cd: 3, castRound: 2 },
      {
        id: 10102,
        name: '灼热',
        desc: '一击',
        skillDesc: '两击',
        cd: 3,
        extraBuff: '1_50,0_50',
        tempBuff: '2_9',
      },
      { id: 700101, name: '珍宝', desc: '一击', skillDesc: '0', extraBuff: '1_50' },
      { id: 810101, name: '十矢', desc: '伤害提高{0}' },
    ],
    buffBase: [
      { id: 1, name: '灼烧', desc: '烈火' },
      { id: 2, name: '冰冻', desc: '寒气' },
    ],
    artifactUnLock: [{ id: 1 }],
    artifactUp: [{ id: 10001, lv: 1, name: '连弩', extraAttrAdd: '201_1_10,211_2_11' }],
    artifactRefineUp: [{ id: 1000, addValue: '0%' }],
    artifactSkillUp: [
      { id: 1001, relevanceSkillIds: 810101 },
      { id: 1005, extraAttrAdd: '201_2_20' },
      { id: 1010, extraAttrAdd: '201_2_20,202_2_30' },
    ],
  },
});

const rewards = new PanelGetRewardsMediator();
beforeEach(() => rewards.Show(false));
const INGOTS = { itemType: 10000, itemId: 1001, itemCount: 5 };

test.each([
  ['nothing', [{ ...INGOTS, itemCount: 0 }], 0, 112],
  ['one line', [INGOTS, { itemType: 10000, itemId: 1001, itemCount: 5 }], 2, 122],
  ['two lines', Array(7).fill(INGOTS), 7, 244],
  ['more than fit', Array(40).fill(INGOTS), 40, 732],
])('rewards, %s', async (_, items, icons, height) => {
  const { list_rewards } = await tell(rewards, NotificationIDs.ID_OpenPanelGetRewards, items);
  expect(texts(list_rewards)).toEqual(Array(icons).fill(expect.stringMatching(/5\s+元宝/)));
  expect(list_rewards.el.offsetHeight).toBe(height);
  expect(list_rewards.el.scrollHeight > height).toBe(icons > 36);
  const inOneLine = list_rewards.rows.filter(
    (row: Any) => row.el.offsetTop === list_rewards.rows[0].el.offsetTop,
  );
  expect(inOneLine).toHaveLength(Math.min(icons, 6));
});

test('a reply without rewards opens nothing', async () => {
  await tell(rewards, NotificationIDs.ID_OpenPanelGetRewards, []);
  expect(rewards.isOpen).toBe(false);
});

test('what comes while the player reads waits until he has closed it', async () => {
  await tell(rewards, NotificationIDs.ID_OpenPanelGetRewards, [INGOTS]);
  const { list_rewards } = await tell(rewards, NotificationIDs.ID_OpenPanelGetRewards, [INGOTS, INGOTS]);
  expect(list_rewards.count).toBe(1);
  rewards.Show(false);
  clock.step(1000);
  expect([rewards.isOpen, list_rewards.count]).toEqual([true, 2]);
});

test('many rewards scroll, wherever the finger is put down', async () => {
  const { list_rewards: list } = await tell(
    rewards,
    NotificationIDs.ID_OpenPanelGetRewards,
    Array(40).fill(INGOTS),
  );
  const { right, top } = list.row(0)!.el.getBoundingClientRect();
  expect(list.el.contains(document.elementFromPoint(right + 1, top + 9))).toBe(true);
});

test('a tap on an icon says what it is, one between the icons closes the window', async () => {
  myFacade.instance.registerMediator(rewards);
  const ui = await tell(rewards, NotificationIDs.ID_OpenPanelGetRewards, [INGOTS]);
  await tap(ui.list_rewards.row(0)!.el);
  expect([sent, rewards.isOpen]).toEqual([[['ID_OpenPanelInfoItem', [10000, 1001]]], true]);
  await tap(ui.el.querySelector('.notice')!);
  expect(rewards.isOpen).toBe(false);
});

test('a new level, with what it gives and what comes next; nothing of it stays for the one after', async () => {
  const screen = new PanelInfoLevelUpMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenPanelLevelUp, 10);
  const shown = () =>
    [ui.lab_pre_value, ui.lab_now_value, ui.lab_unlock_name].map(label => label.textContent);
  expect([shown(), ui.list_rewards.count, ui.c1.selectedIndex]).toEqual([['9', '10', '悬赏'], 1, 0]);
  // another one while he reads
  await tell(screen, NotificationIDs.ID_OpenPanelLevelUp, 11);
  expect([shown(), ui.list_rewards.count, ui.c1.selectedIndex]).toEqual([['9', '11', ''], 1, 1]);
  screen.Show(false);
  await tell(screen, NotificationIDs.ID_OpenPanelLevelUp, 11);
  expect([shown(), ui.list_rewards.count]).toEqual([['10', '11', ''], 0]);
  screen.Show(false);
  MainPlayerData.oldLv = 8;
  await tell(screen, NotificationIDs.ID_OpenPanelLevelUp, 11);
  expect([shown(), ui.list_rewards.count]).toEqual([['8', '11', ''], 1]);
  screen.Show(false);
  // a number without sense must not hold up the game
  MainPlayerData.oldLv = -2_000_000_000;
  await tell(screen, NotificationIDs.ID_OpenPanelLevelUp, 11);
  expect(ui.list_rewards.count).toBe(1);
  // the title stands beside it
  await tap(ui.find('Comp_Frame')!.btnClose);
  expect(screen.isOpen).toBe(false);
});

test('a new level waits until the player has seen how the battle ends that brings it', async () => {
  const screen = new PanelInfoLevelUpMediator();
  const tell = (name: string, body?: unknown) => screen.handleNotification({ name, body });
  screen.onRegister();
  const battle = {} as Any;
  const closeResult = () => {
    FightDataManager.Instance.Daily_BattleData = undefined;
    EventMgr.instance.dispatchEventWith(EventType.BattleResultClosed);
  };
  const battleScreen = vi.spyOn(myFacade.instance, 'retrieveMediator');
  battleScreen.mockReturnValue({ isOnShow: true, panelType: 3 } as Any);
  FightDataManager.Instance.Daily_BattleData = battle;
  tell(NotificationIDs.ID_OpenPanelLevelUp, 10);
  expect(screen.isOpen).toBe(false);
  closeResult();
  expect([screen.isOpen, screen.body]).toEqual([true, 10]);
  screen.Show(false);
  closeResult();
  expect(screen.isOpen).toBe(false);

  FightDataManager.Instance.Daily_BattleData = battle;
  tell(NotificationIDs.ID_OpenPanelLevelUp, 11);
  tell(NotificationIDs.ID_ClosePanelLevelUp);
  closeResult();
  expect(screen.isOpen).toBe(false);
  tell(NotificationIDs.ID_OpenPanelLevelUp, 12);
  expect(screen.isOpen).toBe(true);
  battleScreen.mockRestore();
});

test("an equipment's rates and its set; one whose set is unknown shows none", async () => {
  const screen = new PanelInfoEquipMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenPanelInfoEquip, 40101);
  expect(texts(ui.list_attr)).toEqual(['攻击：120', '暴击率：5.5%']);
  expect(texts(ui.list_suit)).toEqual(['生命：5.5%(虎贲2件激活)', '防御：6%(虎贲4件激活)']);
  await tell(screen, NotificationIDs.ID_OpenPanelInfoEquip, 40102);
  expect([ui.comp_title_n2.textContent, texts(ui.list_suit)]).toEqual(['', []]);
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  screen.Show(false);
  await tell(screen, NotificationIDs.ID_OpenPanelInfoEquip, 40199);
  expect([screen.ui.onStage, log.mock.calls.length]).toEqual([false, 1]);
});

test.each([
  [10101, 408 + 92, '冷却3回合，第2回合释放', []],
  [10102, 476 + 92 + 2 * 32, '冷却3回合', ['【灼烧】烈火', '【冰冻】寒气']],
  [700101, 312 + 92, '无冷却时间', undefined],
])('skill %i takes the room that it needs', async (id, height, coolDown, effects) => {
  const ui = await tell(new PanelInfoSkillMediator(), NotificationIDs.ID_OpenPanelInfoSkill, id);
  expect([ui.find('Comp_Frame')!.height, ui.lab_cd.text]).toEqual([height, coolDown]);
  if (effects) expect(texts(ui.list_effect)).toEqual(effects);
  else expect(ui.list_effect.el.offsetParent).toBeNull();
});

test('an artifact that is still locked shows how it would begin; then how far it is', async () => {
  const screen = new PanelInfoArtifactMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenPanelInfoArtifact, 1);
  expect([ui.lab_name, ui.lab_desc].map(label => label.textContent)).toEqual([
    '连弩+1【精炼+0级】',
    '伤害提高0%',
  ]);
  expect(texts(ui.list_attr)).toEqual(['攻击:10', '命中:1.1%']);
  const steps = () => ui.list_skill_attr.rows.map((row: Any) => [row.c1.selectedIndex, row.n0.text]);
  const lines = ['技能5级：全队攻击+2%', '技能10级：全队生命+3%'];
  expect(steps()).toEqual(lines.map(line => [0, line]));
  ArtifactService.instance.artifact[1] = { Id: 1, levelId: 10001, refineId: 1000, skillId: 1005 };
  await tell(screen, NotificationIDs.ID_OpenPanelInfoArtifact, 1);
  expect(steps()).toEqual(lines.map((line, i) => [i ? 0 : 1, line]));
});

test('odds: the best first, equal ones as they came', async () => {
  const item = (itemCount: number) => ({ itemType: 10000, itemId: 1001, itemCount });
  const chances = [1 / 8, 1 / 3, 1 / 8].map((possibility, i) => ({ item: item(i), possibility }));
  const screen = new PanelInfoShowPossibility();
  const { list } = await tell(screen, NotificationIDs.ID_OpenPanelInfoPossibility, chances);
  const shown = () =>
    list.rows.map(({ data, ...row }: Any) => [data.item.itemCount, row.lab_possibility.textContent]);
  expect(shown()).toEqual([
    [1, '33.333%'],
    [0, '12.500%'],
    [2, '12.500%'],
  ]);
  await tell(screen, NotificationIDs.ID_OpenPanelInfoPossibility, []);
  expect(shown()).toHaveLength(3);
});

test('the milestones of the main line lead back to it, also by their cross, but not at a logout', async () => {
  const screen = new PanelReachedMediator();
  MainPlayerData.mainFBInfo = { highFbId: 13 } as Any;
  const show = (kind: number, milestone: object) =>
    tell(screen, NotificationIDs.ID_OpenPanelReachedReward, [kind, [milestone]]);
  const back = ['ID_OpenFightPanelByFast', 1];
  addWindowEx('DFightMediator', {} as Any);
  const ui = await show(1, { reached: 20, award: [{ itemType: 10000, itemId: 1001, itemCount: 5 }] });
  expect(ui.find('Comp_Frame')!.lab_title.textContent).toBe('主线副本通关奖励');
  expect(texts(ui.list)[0]).toMatch(/^通关20关\(13\/20\).*5\s+元宝/s);
  screen.UIBtnClose();
  expect(sent).toEqual([back]);
  await show(1, { reached: 20, award: [] });
  ui.list.row(0)!.btn_go.click();
  expect(sent).toEqual([back, back, back]);

  await show(1, { reached: 20, award: [] });
  // all windows close, the battle's first
  removeWindowEx('DFightMediator');
  screen.Show(false);
  await show(4, { floor: 20, items: [] });
  screen.UIBtnClose();
  expect(sent).toHaveLength(3);
});
