import { clearFightOf, noteOf, shownBattle } from '../../battle/modes.ts';
import { modeText } from '../../battle/modeTexts.ts';
import { isOver, openResults } from '../../battle/watching.ts';
import { celebrate, fillRewards } from '../../parts/rewards.ts';
import { ease, tween } from '../../platform/tween.ts';
import { type Pose, pose } from '../../platform/ui/pose.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { MaskBG } from '../../shell/MaskBG.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { Battle, IDLE } from '../../state/battleModes.ts';
import { showExperience, showOwnPlayer } from '../main/ownPlayer.ts';
import { DEFEAT, type Outcome, type Row, results, spoilsOf, VICTORY, WON } from './results.ts';

const SECONDS = 8;

const { OPENCARDPAGE } = screenNotes.PanelMainTogglePageMediator;
const { ID_OPENPANELGETNEWCARDMEDIATOR } = screenNotes.PanelGetNewCardMediator;

/** Where one who has lost can grow stronger. */
const WAYS_UP = {
  m_recruit: ID_OPENPANELGETNEWCARDMEDIATOR,
  m_train: OPENCARDPAGE,
  m_equip: OPENCARDPAGE,
  m_artifact: NotificationIDs.ID_OpenPanelArtifact,
};

function stamp(title: Pose): void {
  Object.assign(title, { scale: 2.6, alpha: 0 });
  tween<Pose>(title, { scale: 1, alpha: 1 }, { ms: 250, delay: 350, ease: ease.circIn });
}

/** Where a battle has ended the idle fight goes on, or the player would stand before an empty field. */
function reviveField(): void {
  if (isOver()) sendNotification(NotificationIDs.ID_OpenFight, IDLE);
}

/** Those that stand open, the latest last. It alone shows and counts down; the others wait below it. */
const standing = new Set<ResultWindow>();
const isLatest = (result: ResultWindow) => [...standing].at(-1) === result;
function showLatest(): void {
  for (const result of standing) result.ui.visible = isLatest(result);
}

/** The end of a mode's battle. It opens wherever the player is, and closes by itself. */
class ResultWindow extends BaseMediator<'Com_FightOver', Outcome> {
  settings = { resGroupName: 'Panel_Zhandou', window: 'Com_FightOver', winCloseType: 0 } as const;
  dots = {
    m_recruit: [RedType.RED_DRAW],
    m_train: [RedType.Red_Card_Has_Red],
    m_artifact: [RedType.RED_ARTIFACT_UP, RedType.RED_ARTIFACT_SKILL_UP, RedType.RED_ARTIFACT_UP_REFINE],
  };
  startTime = SECONDS;

  constructor(private readonly row: Row) {
    super();
    this.on = {
      // over the result of the battle before, too: to close that would drop the scores of this one
      [noteOf('ID_OpenFightOverPanel', row.mode)]: (outcome: Outcome) => this.open(outcome),
    };
    if (row.mode === Battle.MAIN_LINE)
      this.on[NotificationIDs.ID_CloseFightOverPanel] = () => this.Show(false);
  }

  InitUI(): void {
    super.InitUI();
    Object.assign(this.ui, { maskClose: false, maskAlpha: 0, isFightOverSL: true });
    this.ui.m_back.onclick = () => {
      this.Show(false);
      this.row.goHome();
      reviveField();
    };
    for (const [button, opens] of Object.entries(WAYS_UP))
      this.ui.child(button)!.onclick = () => {
        // he will come back to it
        reviveField();
        // the artifacts open over the result
        if (button !== 'm_artifact') this.Show(false);
        sendNotification(opens);
        this.Show(false);
      };
  }

  OnEnable(): void {
    const [outcome, reward] = this.body;
    openResults.add(this.row.mode);
    standing.delete(this);
    standing.add(this);
    showLatest();
    const { mode, home, called, win, opened } = this.row;
    const { ui } = this;
    const won = outcome === WON;
    playSound(won ? 'victory' : 'defeat');
    ui.c1.selectedIndex = won ? (win?.(ui, this.body) ?? VICTORY) : DEFEAT;
    const name = modeText(mode, 'result');
    ui.m_mode.textContent = `当前战斗：${name}`;
    ui.m_back.textContent = `返回${called ?? name}`;
    ui.c2.selectedIndex = getWindowEx(home)?.onStage ? 0 : 1;
    showOwnPlayer(ui.m_player);
    const isTop = showExperience(ui.m_exp);
    ui.m_exp.titleText = isTop ? 'MAX' : `${ui.m_exp.value}/${ui.m_exp.max}`;

    const spoils = won ? spoilsOf(reward) : [];
    ui.m_spoils.hidden = !spoils.length;
    fillRewards(ui.m_rewards, spoils);
    celebrate(ui.m_rewards);
    // the light behind is for the winner
    MaskBG.getInstance(this.uiName).el.style.filter = won ? '' : 'saturate(0.3) brightness(0.7)';
    if (won) stamp(pose(ui.m_won));

    this.startTime = SECONDS;
    this.showTime();
    TimerManager.getInstance().doTimer(1000, 0, this.doClosePanel, this);
    opened?.();
  }

  OnDisable(): void {
    TimerManager.getInstance().remove(this.doClosePanel, this);
    clearFightOf(this.row.mode);
    this.row.closed?.();
    openResults.delete(this.row.mode);
    standing.delete(this);
    showLatest();
    EventMgr.instance.dispatchEventWith(EventType.BattleResultClosed);
  }

  UIBtnClose(): void {
    super.UIBtnClose();
    if (!this.row.stays && shownBattle()) this.goHome();
  }

  /** But not away from another result. */
  private goHome(): void {
    if (!standing.size) this.row.goHome();
    // the way may be shut
    reviveField();
  }

  private doClosePanel(): void {
    if (!isLatest(this)) return;
    this.startTime--;
    if (this.startTime > 0) return this.showTime();
    this.Show(false);
    const { stays, guided } = this.row;
    if (stays || !shownBattle()) return;
    if (guided && GuidLeaderManager.leading) sendNotification(NotificationIDs.ID_OpenFight, IDLE);
    else this.goHome();
  }

  private showTime(): void {
    this.ui.m_time.textContent = `${this.startTime}秒后关闭`;
  }
}

/** The screen of a row, under its name. */
const screenOf = (name: string, row: Row): (new () => ResultWindow) =>
  ({
    [name]: class extends ResultWindow {
      static readonly NAME = name;
      constructor() {
        super(row);
      }
    },
  })[name];

export const resultWindows = Object.fromEntries(
  Object.entries(results).map(([name, row]) => [name, screenOf(name, row)]),
) as { [N in keyof typeof results]: { new (): ResultWindow; NAME: N } };
