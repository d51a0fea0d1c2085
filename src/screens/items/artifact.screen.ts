/*
 * Tests the artifact window by clicking through it and checking what it sends and shows. The
 * config tables are made up for two artifacts, and a helper plays the server by feeding a sync
 * into the service and notifying the screen. Another helper captures what a single act sends. The
 * tests cover unlocking, waiting for answers, the conditions for raising a skill, and which
 * artifact is shown on opening.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { ArtifactInfoSchema, HPArtifactInfoSyncSchema } from '../../../generated/protocol/Artifact_pb.ts';
import { clock } from '../../platform/clock.ts';
import { drawn } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { ARTIFACT } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { give, task } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelArtifactMainMediator } from './PanelArtifactMainMediator.ts';

const IRON = 20021;
const ARMS = [1, 2];
/**
 * The ids follow from the artifact's number. Artifact 2 has the levels 20001 and 20002, the skills
 * 2001 and 2002, the refinement 2000 and the tasks 6021 and 6022. The second level and the second
 * skill have no nextId, so the chains end there.
 */
const sent = prepare({
  layouts: ['Panel_Artifact'],
  tables: {
    item: [{ id: IRON, name: '玄铁' }],
    artifactUnLock: ARMS.map(id => ({ id, unlockTaskIds: `60${id}1_60${id}2` })),
    artifactUp: ARMS.flatMap(id => [
      { id: 10000 * id + 1, name: '剑', lv: 1, exp: 20, nextId: 10000 * id + 2, cost: `30000_${IRON}_5` },
      { id: 10000 * id + 2, name: '剑', lv: 2 },
    ]),
    artifactSkillUp: ARMS.flatMap(id => [
      { id: 1000 * id + 1, nextId: 1000 * id + 2, cost: `30000_${IRON}_3`, limitLv: 2 },
      { id: 1000 * id + 2, extraAttrAdd: '201_2_20' },
    ]),
    artifactRefineUp: ARMS.map(id => ({ id: 1000 * id, addValue: '0%' })),
    task: ARMS.flatMap(id => [
      { id: Number(`60${id}1`), type: 6, condition: 55, param: '5', desc: '通关' },
      { id: Number(`60${id}2`), type: 6, condition: 56, param: '1_6', desc: '升星' },
    ]),
  },
  player: { level: 10 },
});

/**
 * Plays the server's word that the player has an artifact at a level: own(screen, 2, 2) gives
 * levelId 20002, skillId 2001 and refineId 2000.
 */
const own = (screen: PanelArtifactMainMediator, id: number, level = 1) => {
  const info = { Id: id, levelId: 10000 * id + level, skillId: 1000 * id + 1, refineId: 1000 * id };
  const artifactInfo = [create(ArtifactInfoSchema, info)];
  // Clears the requests still under way, as an answer would; without it a later click might stay
  // blocked.
  underWay.forget();
  // The service has to know the artifact before the screen is notified, because the notification
  // carries no body.
  ArtifactService.instance.UpdateArtifactData(create(HPArtifactInfoSyncSchema, { artifactInfo }));
  screen.handleNotification({ name: IDs.ID_HPArtifactInfoSync, body: undefined });
  clock.step();
};
const answer = (act: () => void) => {
  // Emptied in place, because prepare returned this very array and later messages land in it.
  sent.length = 0;
  act();
  return sent;
};
let screen: PanelArtifactMainMediator;
beforeEach(() => {
  screen = new PanelArtifactMainMediator();
});

test('an artifact is unlocked by its tasks, and hands over to the next', async () => {
  // The 7 exceeds the 5 that the task's param asks for, and the row below is expected to stop at
  // 5/5.
  task(6011, 6, 1, 7);
  const ui = await tell(screen, IDs.ID_OpenPanelArtifact);
  // the server has not told of the second
  expect(ui.m_list_task.rows.map(row => [row.title.textContent, row.state.selectedIndex])).toEqual([
    ['通关(5/5)', 1],
    ['升星(0/1)', 0],
  ]);
  expect([ui.m_btn_prev.hidden, ui.m_btn_next.hidden]).toEqual([true, true]);
  expect(answer(() => ui.m_list_task.row(0)!.btn_get.click())).toEqual([
    ['TASK_GET_AWARD_C', { taskType: 6, taskId: 6011 }],
  ]);

  own(screen, 1);
  // With the first artifact owned the window moves on to the second, which still shows its tasks
  // on page 0.
  expect([ui.m_arm.m_arm.selectedIndex, ui.m_page.selectedIndex]).toEqual([2, 0]);
  ui.m_btn_prev.click();
  // it gives what it has, but grows only when all are there
  expect([ui.m_page.selectedIndex, ui.m_tabs.el.hidden, ui.m_level.m_btn_up.checkVisibility()]).toEqual([
    1,
    true,
    false,
  ]);
});

test('an automatic rise waits for the answer to the one before, as does a single stroke', async () => {
  // Exactly what one rise from level 1 costs, so the click isn't refused for want of iron.
  give({ items: { [IRON]: 5 } });
  for (const id of ARMS) own(screen, id);
  const { m_level } = await tell(screen, IDs.ID_OpenPanelArtifact);
  const rise = () => m_level.m_btn_auto.click();
  // Artifact 2 is the one on display once both are owned.
  const asked = ['ARTIFACT_UP_C', { artifactId: 2, type: 1 }];
  expect(answer(rise)).toEqual([asked]);
  // While the first request is unanswered, neither the automatic nor the single button may send
  // another.
  expect([answer(rise), answer(() => m_level.m_btn_up.click())]).toEqual([[], []]);
  // Stands for the answer. The level stays 1, so the next click asks for the same rise again.
  own(screen, 2);
  await drawn();
  expect(answer(rise)).toEqual([asked]);
});

test('a skill waits for the level, and then for what it costs', async () => {
  for (const id of ARMS) own(screen, id);
  const { m_tabs, m_skill_up: page } = await tell(screen, IDs.ID_OpenPanelArtifact);
  m_tabs.row(1)!.el.click();
  const rise = () => page.m_btn_up.click();
  const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];
  // The skill has a limitLv of 2 and the artifact is at level 1, so the level is refused before
  // the iron is looked at.
  expect(answer(rise)).toEqual([notice('兵装等级不足')]);
  // At level 2 the first condition holds, and the notice turns to the missing iron, of which 3 are
  // needed.
  own(screen, 2, 2);
  expect(answer(rise)).toEqual([notice('玄铁不足')]);
  give({ items: { [IRON]: 3 } });
  expect(answer(rise)).toEqual([['ARTIFACT_SKILL_UP_C', { artifactId: 2 }]]);
});

test('an artifact that only the server knows leaves the others to be seen', async () => {
  for (const id of ARMS) own(screen, id);
  // The lineup names artifact 9, which the tables don't have. The window is expected to fall back
  // on 2 and still let the player go to the one before.
  const lineUp = { Index: 1, Roles: [{ RoleId: '9', Pos: ARTIFACT }] };
  MainPlayerData.StateInfo = { lineUpInfo: [lineUp] } as never;
  const ui = await tell(screen, IDs.ID_OpenPanelArtifact);
  expect([ui.m_arm.m_arm.selectedIndex, ui.m_btn_prev.hidden]).toEqual([2, false]);
});

test('another player, who has less, finds his own', async () => {
  for (const id of ARMS) own(screen, id);
  const ui = await tell(screen, IDs.ID_OpenPanelArtifact);
  // Acts out a change of player on the same screen: with nothing owned and an empty lineup,
  // opening again must show artifact 1 with its tasks, not the second one from before.
  ArtifactService.instance.onClearData();
  MainPlayerData.LineUpInfo = {};
  await tell(screen, IDs.ID_OpenPanelArtifact);
  expect([ui.m_arm.m_arm.selectedIndex, ui.m_page.selectedIndex]).toEqual([1, 0]);
});
