import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { code } from '../../net/code.ts';
import { answer, refuse } from '../../net/testing.ts';
import { stage } from '../../platform/stage.ts';
import { mouse, tap } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { page } from '../../shell/windows.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { CaptureService } from '../../state/CaptureService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRoleArtifactMediator } from './PanelRoleArtifactMediator.ts';
import { PanelRoleFormationMediator } from './PanelRoleFormationMediator.ts';
import { PanelRoleRestrictsMediator } from './PanelRoleRestrictsMediator.ts';
import { PanelRoleSetFightMediator } from './PanelRoleSetFightMediator.ts';

const kind = { type: 2, star: 5, level: 50 };
const sent = prepare({
  layouts: ['Panel_Role'],
  tables: {
    formationData: [
      { id: 1, posList: '2,4,6,7,9' },
      { id: 2, posList: '1,3,4,6,8', limitLv: 30 },
    ],
    artifactUnLock: [1, 2, 3].map(id => ({ id })),
    artifactUp: [1, 2, 3].map(id => ({
      id: 10000 * id + 1,
      name: ['倚天剑', '连弩', '方天画戟'][id - 1],
      lv: 1,
    })),
    artifactSkillUp: [1, 2, 3].map(id => ({ id: 1000 * id + 1 })),
    artifactRefineUp: [1, 2, 3].map(id => ({ id: 1000 * id })),
    formation: [
      { id: 12, camp: 1, num: 2, attrAdd: '201_30', desc: '上阵2名魏国武将' },
      { id: 22, camp: 2, num: 2, attrAdd: '202_25', desc: '上阵2名蜀国武将' },
    ],
    card: [
      { id: 1, camp: 2 },
      { id: 2, camp: 2 },
    ],
  },
  heroes: {
    wood: { ...kind, name: '木人', defId: 6, type: 0 },
    guan: { ...kind, name: '关羽', defId: 1, power: 900, camp: 2 },
    copy: { ...kind, name: '关羽', defId: 1, power: 800, camp: 2 },
    zhao: { ...kind, name: '赵云', defId: 2, power: 700, camp: 2 },
    cao: { ...kind, name: '曹操', defId: 3, power: 600, camp: 1 },
  },
});

const saved = (Index: number, team: Record<number, string>) =>
  create(LineUpInfoSchema, {
    Index,
    Type: 1,
    Roles: Object.entries(team).map(([Pos, RoleId]) => ({ RoleId, Pos: Number(Pos) })),
  });
beforeEach(() => {
  MainPlayerData.LineUpInfo = { 1: saved(1, { 2: 'guan', 4: 'cao' }) };
});

async function edit(type: number, lineUp: number, excludesId?: string[]) {
  const screen = new PanelRoleSetFightMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRoleSetFight, { type, lineUp, excludesId });
  sent.length = 0;
  const { pos1, pos2, pos3, pos4, pos5, pos6, pos7, pos8, pos9 } = ui.m_field;
  const places = [pos1, pos2, pos3, pos4, pos5, pos6, pos7, pos8, pos9];
  const team = () =>
    places.map(({ m_state, m_hero }) => ['-', '', m_hero.m_name.text][m_state.selectedIndex]).join(' ');
  return { screen, ui, places, team };
}

test.each([[0.3], [0.5]])(
  'a hero follows the finger on a stage of scale %f, and lands where he may',
  async scale => {
    const { places, team } = await edit(0, 1);
    const [, two, , four, five, , , , nine] = places.map(({ el }) => el);
    stage.el.style.transform = `scale(${scale})`;
    stage.scale = scale;
    const way = (from: Element, to: Element): [number, number] => {
      const [a, b] = [from.getBoundingClientRect(), to.getBoundingClientRect()];
      return [b.left - a.left, b.top - a.top];
    };
    const drag = async (from: Element, to: Element) => {
      await mouse('Pressed', from);
      await mouse('Moved', from, ...way(from, to));
      const piece = from.querySelector('[name="m_piece"]')!.getBoundingClientRect();
      const middle = { x: piece.left + piece.width / 2, y: piece.top + piece.height / 2 };
      const below = to.getBoundingClientRect();
      expect(middle.x).toBeCloseTo(below.left + below.width / 2, 0);
      expect(middle.y).toBeCloseTo(below.top + below.height / 2, 0);
      expect(to.hasAttribute('data-target')).toBe(to !== five);
      await mouse('Released', from, ...way(from, to));
    };
    await drag(two, nine);
    expect(team()).toBe('-  - 曹操 -   - 关羽');
    await drag(nine, four);
    expect(team()).toBe('-  - 关羽 -   - 曹操');
    await drag(four, five);
    expect(team()).toBe('-  - 关羽 -   - 曹操');
    await tap(four);
    expect(team()).toBe('-  -  -   - 曹操');
  },
);

const names = (ui: Awaited<ReturnType<typeof edit>>['ui']) =>
  ui.m_list_role.rows.map(({ el, m_name }) => m_name.text + (el.hasAttribute('data-selected') ? '✓' : ''));
const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];

test('a tap on a hero brings him into the team or out of it, but no copy of one who stands there', async () => {
  const { ui, team } = await edit(2, 7, ['cao']);
  expect(names(ui)).toEqual(['关羽✓', '关羽', '赵云']);
  ui.m_list_role.row(1)!.el.click();
  expect(sent).toEqual([notice('不能同时上阵两个相同武将')]);
  expect(names(ui)).toEqual(['关羽✓', '关羽', '赵云']);
  ui.m_list_role.row(0)!.el.click();
  ui.m_list_role.row(2)!.el.click();
  expect(names(ui)).toEqual(['关羽', '关羽', '赵云✓']);
  expect(team()).toBe('- 赵云 - 曹操 -   - ');
  // the camp that is shown does not count
  ui.m_list_camp.row(1)!.el.click();
  ui.m_btn_auto.click();
  expect(team()).toBe('- 关羽 - 赵云 -   - ');
});

test('a line-up that was never saved begins as that of the main line, and is saved under its own number', async () => {
  const { screen, ui, places } = await edit(2, 4);
  expect([...ui.m_select_lineUp.options].map(({ text }) => text)).toEqual(['主线剧情', '竞技场防守']);
  screen.handleNotification({ name: IDs.ID_UpdateFormationData, body: 2 });
  screen.handleNotification({ name: IDs.ID_SetArtifactUp, body: 3 });
  expect(ui.m_btn_artifact.title.textContent).toBe('方天画戟');
  ui.m_btn_save.click();
  const Roles = [
    { RoleId: 'guan', Pos: 1 },
    { RoleId: 'cao', Pos: 3 },
    { RoleId: '3', Pos: 10 },
  ];
  expect(sent.splice(0)).toEqual([['SET_LINE_UP_C', { Index: 4, Type: 2, Roles }]]);
  places[0].el.click();
  places[2].el.click();
  ui.m_btn_start.click();
  expect(sent).toEqual([notice('必须至少上阵一名武将。')]);
  expect(screen.isOpen).toBe(true);
});

test('whoever is taken out before a save is answered stays out', async () => {
  const { screen, ui, places, team } = await edit(0, 1);
  const former = team();
  ui.m_btn_save.click();
  places.find(({ m_state }) => m_state.selectedIndex === 2)!.el.click();
  const edited = team();
  await tell(screen, IDs.ID_UpdatePlayerLineUpList);
  expect(team()).toBe(edited);
  expect(edited).not.toBe(former);
});

test('a save shows what the server has made of it, and stays as it was after a refusal', async () => {
  const { screen, ui, places, team } = await edit(0, 1);
  places.find(({ m_state }) => m_state.selectedIndex === 2)!.el.click();
  const edited = team();
  ui.m_btn_save.click();
  underWay.refuse(code.SET_LINE_UP_C);
  await new Promise(resolve => setTimeout(resolve));
  MainPlayerData.LineUpInfo[1] = saved(1, { 4: 'zhao' });
  await tell(screen, IDs.ID_UpdatePlayerLineUpList);
  expect(team()).toBe(edited);
  ui.m_btn_save.click();
  await tell(screen, IDs.ID_UpdatePlayerLineUpList);
  expect(team()).toContain('赵云');
});

test.each([
  ['the main line', 1, 1, 1, ['MAIN_FB_FIGHT_C']],
  ['another that the player has turned to', 1, 1, 2, ['TRIAL_TOWER_FIGHT_C']],
  ['the arena, whose screen knows against whom', 1, 5, 5, ['PANELPVPFIGHTMEDIATOR_STARTCHANLLENGE']],
  ['nothing against nobody', 1, 1, 5, []],
  ['the city war', 1, 10, 10, [['MINE_FIGHT_FIGHT_C', { mineId: 7, playerId: 70 }]]],
  ['no attack, only a defence', 2, 10, 10, []],
  ['nothing, where the player only arranges', 0, 1, 1, []],
])('start saves, closes and begins %s', async (_, type, opened, chosen, begins) => {
  for (const index of [2, 5, 10]) MainPlayerData.LineUpInfo[index] = saved(index, { 4: 'zhao' });
  Object.assign(CaptureService.instance, { currentID: 7, targetPlayerID: 70 });
  const { screen, ui } = await edit(type, opened);
  ui.m_select_lineUp.value = String(chosen);
  ui.m_select_lineUp.dispatchEvent(new Event('change'));
  screen.handleNotification({ name: IDs.ID_OnLeaderToRoleFight, body: undefined });
  expect(screen.isOpen).toBe(false);
  expect(sent).toEqual([['SET_LINE_UP_C', expect.objectContaining({ Index: chosen })], ...begins]);
});

const leaveFirst: typeof answer = request => {
  page.now++;
  return answer(request);
};
test.each([
  ['fights once the server has it', false, answer, true],
  ["doesn't fight if the player has gone elsewhere by then", false, leaveFirst, false],
  ["doesn't fight if the server refuses it", false, refuse, false],
  ['and is being saved fights after that', true, answer, true],
])('a line-up that was changed %s', async (_, isSaved, decide, fights) => {
  const { ui } = await edit(1, 1);
  ui.m_btn_auto.click();
  if (isSaved) ui.m_btn_save.click();
  ui.m_btn_start.click();
  expect(sent.splice(0)).toEqual([['SET_LINE_UP_C', expect.anything()]]);
  await decide('SET_LINE_UP_C');
  expect(sent.includes('MAIN_FB_FIGHT_C')).toBe(fights);
});

test('a formation waits for its level, then the picker answers and closes', async () => {
  const screen = new PanelRoleFormationMediator();
  const { m_list } = await tell(screen, IDs.ID_OpenPanelRoleFormation, 1);
  const second = m_list.row(1)!;
  expect(second.m_lab_lock.textContent).toBe('30级解锁');
  sent.length = 0;
  second.el.click();
  expect([sent.splice(0), screen.isOpen]).toEqual([[notice('玩家等级不足')], true]);
  MainPlayerData.PlayerInfo!.level = 30;
  second.el.click();
  expect([sent, screen.isOpen]).toEqual([[['ID_UpdateFormationData', 2]], false]);
});

test('a line-up takes along an artifact that the player has, or none', async () => {
  ArtifactService.instance.artifact[3] = { Id: 3, levelId: 30001, skillId: 3001, refineId: 3000 };
  const screen = new PanelRoleArtifactMediator();
  const { m_list, m_btn_ok } = await tell(screen, IDs.ID_OpenPanelRoleArtifact, 0);
  const offers = () => m_list.rows.map(row => `${row.title.textContent} ${buttons(row.el)}`);
  const buttons = (el: HTMLElement) =>
    [...el.querySelectorAll('.btn')]
      .filter(button => button.checkVisibility())
      .map(button => button.textContent);
  expect(offers()).toEqual(['倚天剑+1【精炼+0级】 ', '连弩+1【精炼+0级】 ', '方天画戟+1【精炼+0级】 装备']);
  m_list.row(2)!.m_btn_install.click();
  expect(offers()[0]).toBe('方天画戟+1【精炼+0级】 卸下');
  m_list.row(0)!.m_btn_uninstall.click();
  sent.length = 0;
  m_btn_ok.click();
  expect(sent).toEqual([['ID_SetArtifactUp', 0]]);
});

test('the sum of the bonuses counts all camps, whichever is looked at', async () => {
  const ui = await tell(new PanelRoleRestrictsMediator(), IDs.ID_OpenPanelRoleRestricts, [1, 2]);
  const rows = () => ui.m_list.rows.map(({ el, m_state }) => [el.textContent, m_state.selectedIndex]);
  const second = ['上阵2名蜀国武将: 生命+2.5%', 1];
  expect(rows()).toEqual([['上阵2名魏国武将: 攻击+3%', 0], second]);
  ui.m_list_camp.row(1)!.el.click();
  expect(rows()).toEqual([['上阵2名魏国武将: 攻击+3%', 0]]);
  expect(ui.m_lab_total.text).toBe('总加成效果： 生命+2.5%');
});
