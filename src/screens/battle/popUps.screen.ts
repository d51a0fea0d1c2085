import { expect, test } from 'vitest';
import { noteOf } from '../../battle/modes.ts';
import { type Any, texts } from '../../platform/testing.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { PlayerInfo } from '../../state/PlayerInfo.ts';
import { prepare, tell } from '../testing.ts';
import { PanelBuffXQMediator } from './PanelBuffXQMediator.ts';
import { PanelFightBuffMediator } from './PanelFightBuffMediator.ts';
import { PanelZhanBaoMediator } from './PanelZhanBaoMediator.ts';

const DAILY = 3;
const ARENA = 20;
const { ID_UpdateFightBuff } = NotificationIDs;

const buff = (id: number) => ({
  ...{ id, showId: id, parentId: 7 },
  ...{ icon: `${id}`, isShow: id === 2 ? 0 : 1, desc: `第${id}` },
});
const sent = prepare({
  layouts: ['Panel_Zhandou'],
  tables: { buffs: [1, 2, 3, 4, 5, 6, 7, 8, 9].map(buff), buffBase: [{ id: 7, desc: '灼烧' }] },
});

function stand(fightIndex: number, buffs: number[] = []): PlayerInfo {
  const buffArr = buffs.map(buffId => ({ buffId, buffRound: 2 }));
  const fighter = Object.assign(PlayerInfo.take(), { fightIndex, curHP: 5, maxHP: 9, buffArr });
  fighter.fightName = `${fightIndex}`;
  MainPlayerData.fightPlayerArr_Daily[fightIndex] = fighter;
  return fighter;
}

const names = (list: Any) => list.rows.map((row: Any) => row.m_card.m_name.textContent);

test('the buffs of five fighters a side, as they come, die and rise again', async () => {
  for (const place of [0, 1, 2, 3, 4, 5, 9, 10, 19]) stand(place);
  const last = stand(18, [9, 8, 7, 6, 5, 4, 3, 2, 1, 1, 99]);
  const screen = new PanelFightBuffMediator();
  const { m_own, m_enemy } = await tell(screen, NotificationIDs.ID_OpenFightBuffPanel, DAILY);
  expect([names(m_own), names(m_enemy)]).toEqual([
    ['0', '1', '2', '3', '4'],
    ['10', '18'],
  ]);
  const row = m_enemy.row(1)!;
  const look = () => {
    const icons = row.m_card.m_buffs.rows.filter((icon: Any) => icon.el.style.visibility !== 'hidden');
    return [row.m_dead.hidden, icons.map((icon: Any) => icon.el.textContent).join(' ')];
  };
  const all = [true, '12 3 4 5 6 7 8'];
  expect(look()).toEqual(all);
  row.el.click();
  expect(sent).toEqual([['ID_OpenBuffXiangQingPanel', [DAILY, 18]]]);

  last.curHP = 0;
  await tell(screen, ID_UpdateFightBuff, DAILY);
  expect(look()).toEqual([false, '']);
  row.el.click();
  expect(sent).toHaveLength(1);
  last.curHP = 3;
  await tell(screen, ID_UpdateFightBuff, DAILY);
  expect(look()).toEqual(all);
});

test('every buff of one fighter, until he dies', async () => {
  const fighter = stand(18, [3, 99, 3]);
  const screen = new PanelBuffXQMediator();
  const { m_list } = await tell(screen, NotificationIDs.ID_OpenBuffXiangQingPanel, [DAILY, 18]);
  expect(texts(m_list)).toEqual(Array(2).fill('3 第3 2回合后失效 灼烧'));
  fighter.curHP = 0;
  await tell(screen, ID_UpdateFightBuff, DAILY);
  expect(texts(m_list)).toEqual([]);
});

test('the end of a battle takes the windows about its fighters away', async () => {
  const screens = [new PanelFightBuffMediator(), new PanelBuffXQMediator()];
  await tell(screens[0], NotificationIDs.ID_OpenFightBuffPanel, DAILY);
  await tell(screens[1], NotificationIDs.ID_OpenBuffXiangQingPanel, [DAILY, 18]);
  for (const [mode, open] of [
    [ARENA, true],
    [DAILY, false],
  ] as const) {
    for (const screen of screens) await tell(screen, noteOf('ID_OpenFightOverPanel', mode), [1]);
    expect(screens.map(({ isOpen }) => isOpen)).toEqual([open, open]);
  }
});

test("a report begins with the latest fifty lines and then keeps all of its battle's", async () => {
  MainPlayerData.fightLogArr_Daily = Array.from({ length: 80 }, (_, i) => `${i + 1}`);
  const screen = new PanelZhanBaoMediator();
  const ui = await tell(screen, NotificationIDs.ID_OpenFightZhanBaoPanel, DAILY);
  const { m_list } = ui;
  const { lab_title } = ui.find('Comp_Frame')!;
  const lines = () => m_list.rows.map((row: Any) => Number(row.m_text.text));
  const from31 = (to: number) => Array.from({ length: to - 30 }, (_, i) => i + 31);
  expect([lab_title.textContent, lines()]).toEqual(['日常副本', from31(80)]);
  await tell(screen, noteOf('ID_AddBattleLog', ARENA), '0');
  await tell(screen, noteOf('ID_AddBattleLog', DAILY), '81');
  expect(lines()).toEqual(from31(81));
});
