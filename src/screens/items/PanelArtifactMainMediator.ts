/*
 * Runs the artifact screen: the skill of the artifact shown, and either the tasks that unlock it
 * or the tabs in which it grows. `id` says which one is shown, and `draw` brings the rest in line
 * with it, from the arrows to the tabs. One sync notice feeds the celebration of a won artifact,
 * the growth animation and the redraw. The first two compare the new state with what the last
 * drawing left in `seen` and `shown`, so they have to run before `draw` overwrites it.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { rowsOf } from '../../config/store.ts';
import { SQTASK_GET_AWARD_C } from '../../net/requests/events.ts';
import { artifactSkill, artifactTitle, fillBoons, skillTitle } from '../../parts/artifacts.ts';
import { setFrameSkillData } from '../../parts/attributes.ts';
import { playCelebration } from '../../parts/celebration.ts';
import { showGoal } from '../../parts/goals.ts';
import { RES } from '../../parts/itemBox.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { create, type Ui } from '../../platform/ui/component.ts';
import { type Dots, isLit, showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ofPlayer } from '../../shell/ofPlayer.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import {
  type Artifact,
  artifactOf,
  carried,
  levelIn,
  nextLocked,
  unlockTasks,
} from '../../state/artifacts.ts';
import { isBelow } from '../../state/locks.ts';
import { CLAIMABLE } from '../../state/tasks.ts';
import { ArtifactLevel, ArtifactRefine, ArtifactSkillUp } from './artifactPages.ts';

const { TASKBASE, TASKINFO } = screenNotes.PanelTaskMediator;
/**
 * In the order of the tabs, since `dotsOf` picks from it by the tab's index.
 */
const GROWTH = [RedType.RED_ARTIFACT_UP, RedType.RED_ARTIFACT_SKILL_UP, RedType.RED_ARTIFACT_UP_REFINE];

/**
 * The parts of an artifact whose `id` goes up with growth; `tellGrowth` compares them one by one.
 */
const GROWN = ['level', 'skill', 'refine'] as const;

/** The task that the guide claims, and the kind of goal that it leads on to. */
const FIRST_TASK = { type: 6, id: 6010101 };
const MAIN_LINE = 1;

/** What the player saw here last: the artifact that he was yet to win. */
const seen = ofPlayer(() => ({ locked: undefined as number | undefined }));

function drawArm(ui: Ui<'Com_Artifact_Arm'>, { id, isOpen }: Artifact): void {
  ui.m_icon.url = `${RES}artifact_${id}`;
  ui.m_arm.selectedIndex = id;
  ui.m_open.selectedIndex = Number(isOpen);
}

/** It is won. */
export function celebrateArtifact(artifact: Artifact): void {
  const scene = create('Com_Artifact_Won');
  drawArm(scene.m_arm, artifact);
  scene.m_lab_name.textContent = artifact.level.name;
  playCelebration(scene);
}

/** The armoury: one artifact at a time, what unlocks it, and what makes it grow. */
export class PanelArtifactMainMediator extends TabbedMediator<'Com_Artifact_Win_Main'> {
  static readonly NAME = 'PanelArtifactMainMediator';
  settings = { resGroupName: 'Panel_Artifact', window: 'Com_Artifact_Win_Main' } as const;
  on = {
    [IDs.ID_OpenPanelArtifact]: () => this.open(),
    // he may have left before the answer
    [IDs.ID_HPArtifactInfoSync]: () => this.tellWon(),
  };
  whileShown = {
    [IDs.ID_HPArtifactInfoSync]: () => this.tellGrowth(),
    [IDs.ID_OnLeaderToSQGetReward]: () => SQTASK_GET_AWARD_C.SendInfo(FIRST_TASK.type, FIRST_TASK.id),
    [IDs.ID_OnLeaderToSQGoTo]: () => this.leaveFor(MAIN_LINE),
  };
  drawOn = [
    IDs.ID_HPArtifactInfoSync,
    TASKBASE,
    TASKINFO,
    IDs.ID_UpdateItemInfo,
    IDs.ID_updateItemConsumeInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
  ];
  /**
   * Growth lights the arrow that points to the carried artifact: with 2 carried, the left one
   * while 4 is shown and the right one while 1 is. With none carried, `carried()` is 0, so it is
   * the left one. A locked artifact also lights the left arrow when the unlocking dot is lit.
   */
  dots = {
    m_btn_prev: [
      () => this.id > carried() && isLit(GROWTH),
      () => !this.shown?.isOpen && isLit([RedType.RED_UNLOCK_ARTIFACT]),
    ],
    m_btn_next: [() => this.id < carried() && isLit(GROWTH)],
  };
  /** the one that is shown */
  private id = 0;
  private shown?: Artifact;

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_level, m_skill_up, m_refine, m_btn_prev, m_btn_next } = this.ui;
    // Skill and refining stay shut until no artifact is left to unlock.
    const canRise = () => !nextLocked();
    this.tabs = new Tabs(m_tabs, [
      { title: '@LevelUp', dots: this.dotsOf(0), page: new ArtifactLevel(m_level) },
      { title: '@Skill', dots: this.dotsOf(1), when: canRise, page: new ArtifactSkillUp(m_skill_up) },
      { title: '@Refining', dots: this.dotsOf(2), when: canRise, page: new ArtifactRefine(m_refine) },
    ]);
    m_btn_prev.onclick = () => this.turn(-1);
    m_btn_next.onclick = () => this.turn(1);
  }

  /** The artifact and the tab stay as they were. */
  OnEnable(): void {}

  draw(): void {
    const { ui } = this;
    const locked = nextLocked();
    // Kept for `tellWon`, which can tell by it that this artifact has opened since the last
    // drawing.
    seen.locked = locked;
    // The arrows end at the next locked artifact: if that is 3, the player can turn from 1 to 3.
    // Once none is locked, they end at the number of rows.
    const last = locked ?? rowsOf('artifactUnLock').length;
    // nobody has chosen yet, or somebody who had more
    if (!this.id || this.id > last) this.id = locked ?? (carried() || last);
    const artifact = artifactOf(this.id);
    if (!artifact) return;
    this.shown = artifact;
    ui.m_btn_prev.hidden = this.id <= 1;
    ui.m_btn_next.hidden = this.id >= last;
    ui.m_lab_name.textContent = artifactTitle(artifact);
    ui.m_page.selectedIndex = Number(artifact.isOpen);
    drawArm(ui.m_arm, artifact);
    this.drawSkill(artifact);
    // Handed over before a tab is opened, so that the page does not open with the artifact shown
    // before.
    this.tabs.data = artifact;
    if (artifact.isOpen) this.tabs.open(this.tabs.index);
    else this.drawTasks();
  }

  AddRed(): void {
    super.AddRed();
    showDot(this.ui.m_level.m_btn_line_up, isLit([RedType.RED_UNLOCK_ARTIFACT]));
    // The pages are listed in tab order, so that `i` fits `dotsOf`.
    for (const [i, page] of [this.ui.m_level, this.ui.m_skill_up, this.ui.m_refine].entries())
      showDot(page.m_btn_up, isLit(this.dotsOf(i)));
  }

  private drawSkill(artifact: Artifact): void {
    const { m_skill: ui } = this.ui;
    const { skill, isOpen } = artifact;
    const name = ConfigProxy.instance.getNewSkillsDataById(skill.relevanceSkillIds)?.name ?? '';
    setFrameSkillData(ui.m_comp_skill, { name, level: levelIn(skill.id) }, isOpen);
    ui.m_comp_skill.onclick = () => sendNotification(IDs.ID_OpenPanelInfoArtifact, artifact.id);
    ui.m_open.selectedIndex = Number(isOpen);
    ui.m_lab_title.textContent = skillTitle(artifact);
    ui.m_lab_desc.textContent = artifactSkill(artifact);
    fillBoons(ui.m_list_boon, artifact);
  }

  private drawTasks(): void {
    this.ui.m_list_task.fill(unlockTasks(this.id), (goal, { row, state, value, max }) => {
      const { type, id, condition, desc, reward: rewards, limitLv } = row;
      // If `isBelow(20)` holds, the goal carries the text 20级解锁; otherwise it has no lock.
      const lock = isBelow(limitLv) ? `${limitLv}级解锁` : undefined;
      showGoal(goal, { title: `${desc}(${value}/${max})`, value, max, rewards, state, lock }, () => {
        // A claimable task is claimed on the spot and the screen stays; a tap on another one
        // closes the screen and jumps by the task's `condition`.
        if (state === CLAIMABLE) SQTASK_GET_AWARD_C.SendInfo(type, id);
        else this.leaveFor(condition);
      });
    });
  }

  /** Only the artifact that the main line-up takes along has dots; without one, any may grow. */
  private dotsOf(tab: number): Dots {
    // With 2 carried, the tabs have dots only while 2 is shown; with 0, whichever is shown may
    // have them. The test sits inside the function because the dots are handed to the tabs once,
    // in `InitUI`, while `id` changes later.
    return [() => [0, this.id].includes(carried()) && isLit([GROWTH[tab]])];
  }

  /**
   * There is no bound here; `draw` hides the arrow at either end. The dots depend on `id` too, and
   * a turn sends no notice, so they are refreshed by hand.
   */
  private turn(by: number): void {
    this.id += by;
    this.draw();
    this.AddRed();
  }

  /** One that is unlocked hands over to the next, if the player still looks at it. */
  private tellWon(): void {
    const won = artifactOf(seen.locked ?? 0);
    if (!won?.isOpen) return;
    // Moved on before the scene plays, so that the next sync does not celebrate the same artifact
    // again. If 3 was locked and has opened, this becomes 4, and a player who looks at 3 is taken
    // to 4. After the last one it is undefined and he stays where he is.
    seen.locked = nextLocked();
    celebrateArtifact(won);
    if (this.id === won.id) this.id = seen.locked ?? won.id;
  }

  private tellGrowth(): void {
    const { shown } = this;
    const now = artifactOf(this.id);
    // `tellWon` may have moved `id` to the next artifact without a drawing. The ids are compared
    // so that the difference between two artifacts does not pass for growth.
    if (shown && now?.id === shown.id && GROWN.some(part => now[part].id > shown[part].id))
      this.ui.m_arm.t_grow.play();
  }

  private leaveFor(goal: number): void {
    // The screen closes first, so that it does not lie over the one that the jump opens.
    this.Show(false);
    GoToFinishTask(goal);
  }
}
