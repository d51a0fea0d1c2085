/*
 * The city window wires its buildings and buttons once from the tables in `places.ts`, then shows
 * or labels them by what the player's level has unlocked. A level change or a task notification
 * draws it again. The task shortcut reads the task state afresh both when drawn and when tapped,
 * so the two share no stored copy. Each time the window is shown it starts the music and may
 * remind of rewards; the steps for a new arrival run only while `GlobalVas.isJoinGame` is unset.
 */
import type { TaskData } from '../../../generated/protocol/Task_pb.ts';
import { idleTime } from '../../battle/idleTime.ts';
import { submitOVReport } from '../../net/publisher.ts';
import { SQTASK_GET_AWARD_C } from '../../net/requests/events.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { getDeveloperData } from '../../platform/page.ts';
import { stage } from '../../platform/stage.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CaptureService } from '../../state/CaptureService.ts';
import { isLocked, levelOf } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { nextTask, taskProgress } from '../../state/tasks.ts';
import { buildingDots, buildingLocks, buttons, ways } from './places.ts';

const { SHOWTASK } = screenNotes.PanelMainCityMediator;

/**
 * `Object.entries` widens keys to string. The cast keeps the literal names, so that `town[name]`
 * is checked against the window's children.
 */
const entries = <K extends string, V>(table: Record<K, V>) => Object.entries(table) as [K, V][];

/**
 * Adds the type of this notification's body to the shared table. The city itself ignores the body
 * and looks up the next task instead.
 */
declare module '../../shell/brings.ts' {
  interface Brings {
    [SHOWTASK]: TaskData | -1;
  }
}

/** The main city: the buildings and buttons that lead to most of the game. */
export class PanelMainCityMediator extends BaseMediator<'Com_main_win'> {
  static readonly NAME = 'PanelMainCityMediator';
  settings = { resGroupName: 'Panel_MainCity', window: 'Com_main_win', type: WindowEnumType.FULL } as const;
  on = { [NotificationIDs.ID_OpenMainCityPanel]: () => this.open() };
  drawOn = [NotificationIDs.ID_UpdatePlayerLevel, SHOWTASK];

  InitUI(): void {
    super.InitUI();
    const { m_compMain: town } = this.ui;
    // The keys of `ways` must be names of children of the town, as must those of the other tables
    // used below.
    for (const [name, go] of entries(ways)) town[name].onclick = go;
    town.m_btn_dailyTask.onclick = () => this.followTask();
    if (getDeveloperData('gm') === '1') addConsoleButton();
  }

  OnEnable(): void {
    SoundManager.Instance.playBG('mainBG');
    if (!GlobalVas.isJoinGame) this.arrive();
    this.remindOfIdleReward();
  }

  draw(): void {
    const town = this.ui.m_compMain;
    // A locked button vanishes, whereas a locked building stays and gets a label, such as "14级解锁"
    // for level 14. The empty text takes the label away once it is unlocked.
    for (const [name, { feature }] of entries(buttons)) town[name].visible = !isLocked(feature);
    for (const [name, feature] of entries(buildingLocks)) {
      town[name].textContent = isLocked(feature) ? `${levelOf(feature)}级解锁` : '';
    }
    this.showTask();
  }

  /** The first time after a login. */
  private arrive(): void {
    submitOVReport('2');
    // Set here so that later showings of the city skip this method.
    GlobalVas.isJoinGame = true;
    const { leading, isLeader, leaderID } = GuidLeaderManager;
    if (!leading && !isLeader && leaderID) sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, leaderID);
  }

  private remindOfIdleReward(): void {
    // Nothing is reminded of while a leader is set, or before the main stage data has come.
    if (GuidLeaderManager.leaderID || !MainPlayerData.mainFBInfo) return;
    // The flag lets the full idle reward ask once. After that, even if it is still full, the other
    // branch runs and the capture rewards get their turn.
    if (idleTime().isFull && !GlobalVas.isCheckHookReward) {
      GlobalVas.isCheckHookReward = true;
      sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type206);
    } else CaptureService.instance.NoticeFullRewards();
  }

  AddRed(): void {
    const town = this.ui.m_compMain;
    // A building's dot is an element of its own and is hidden directly; a button carries its dot
    // inside and goes through `showDot`.
    for (const [name, dots] of entries(buildingDots)) town[name].hidden = !isLit(dots);
    for (const [name, { dots }] of entries(buttons)) showDot(town[name], isLit(dots));
  }

  /** Where the task stands that he is reminded of; nothing for none. Whether he sees it depends on his level, too. */
  private readTask() {
    const task = nextTask();
    if (!task) return;
    const { taskId, taskType, schedule, row } = task;
    const { value, max } = taskProgress(row, schedule);
    // 3 of 5 is not done, 5 of 5 is, and so is anything beyond.
    return { taskId, taskType, value, max, done: value >= max, row };
  }

  private showTask(): void {
    const task = this.readTask();
    const shortcut = this.ui.m_compMain.m_btn_dailyTask;
    shortcut.visible = task !== undefined;
    if (!task) return;
    const { row, value, max, done } = task;
    const color = done ? '00ff00' : 'ffffff';
    // At 3 of 5 the name is followed by a white "(3/5)", at 5 of 5 by a green "(5/5)".
    shortcut.title.text = `${row.name}[color=#${color}](${value}/${max})[/color]`;
    showDot(shortcut, done);
    shortcut.m_c1.selectedIndex = Number(done);
  }

  /** Takes its reward, or the player to where he can earn it. */
  private followTask(): void {
    // Read again at the tap, since the task may have moved on since the last drawing.
    const task = this.readTask();
    if (!task) return;
    // Only an unfinished task leads away; a finished one stays here and asks for its reward.
    if (!task.done) return GoToFinishTask(task.row.condition);
    SQTASK_GET_AWARD_C.SendInfo(task.taskType, task.taskId);
    sendNotification(screenNotes.PanelTaskMediator.CHECKDAILYTASKRED);
  }
}

/** For game masters, in the corner of an eye. */
function addConsoleButton(): void {
  const button = document.createElement('button');
  button.setAttribute('name', '__gmbutton__');
  button.dataset.sound = 'none';
  button.style.cssText = 'position:absolute; left:0; top:330px; width:20px; height:20px; background:red';
  button.onclick = () => sendNotification(NotificationIDs.ID_OpenGMToolsView);
  // It hangs on the stage, so hiding the city window does not hide it.
  stage.el.append(button);
}
