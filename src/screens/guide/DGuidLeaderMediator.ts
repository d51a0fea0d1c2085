import { isUndecided } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { code } from '../../net/code.ts';
import { SQFINISH_GUIDE_ID_C } from '../../net/requests/login.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager, LATER_PARTS } from '../../shell/GuidLeaderManager.ts';
import { myFacade, sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { findScreen, type ScreenName } from '../../shell/screens.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { hideGuidMask, showGuidMask } from '../../shell/WaitPanel.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CloseAllWindowEx, getWindowEx } from '../../shell/windows.ts';
import { IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { Spotlight, type Step } from './Spotlight.ts';
import { CLOSES, DEEDS, DONE_BY_HAND, FIGHTS, PART_BEGINS, PART_ENDS, RESULTS } from './steps.ts';

const OPENING_ENDS = 110;
const FIRST_RECHARGE = 314;

/** A step's control that names nothing in its screen: the window says that a tap beside it closes it. */
const WHOLE_WINDOW = /^\w+$/;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a step; 0 or none ends the guide */
    [NotificationIDs.ID_OpenGuidLeaderPanel]: number | undefined;
  }
}

/**
 * Leads a new player from step to step. The hand does not press what lies under it: the guide does the same in
 * the player's place. The next step shows at once, or once the window that it belongs to has opened.
 */
export class DGuidLeaderMediator extends BaseMediator<'GuideLayer'> {
  static readonly NAME = 'DGuidLeaderMediator';
  settings = { resGroupName: 'GuidLeader', window: 'GuideLayer', type: WindowEnumType.GUIDE } as const;
  on = {
    [NotificationIDs.ID_OpenGuidLeaderPanel]: (id = 0) => {
      GuidLeaderManager.leaderID = id;
      GuidLeaderManager.getNextLeadID(0);
      this.isHeld = this.mustWait;
      if (GlobalVas.isJoinGame && !this.isHeld) this.lead();
    },
    // they may come after the news of the level that they bring
    [NotificationIDs.ID_OpenPanelGetRewards]: (rewards: ItemEntry[] = []) => {
      if (!rewards.length || !GuidLeaderManager.leading || !PART_BEGINS.includes(this.step.id)) return;
      this.Show(false);
      GuidLeaderManager.getNextLeadID(0);
      this.isHeld = true;
    },
    [NotificationIDs.ID_CloseGuidLeaderPanel]: () => {
      this.isHeld = false;
      this.Show(false);
      GuidLeaderManager.getNextLeadID(0);
      hideGuidMask();
    },
    // with the connection went what the hand has done, or where the player stands: the next login asks for that
    [NotificationIDs.ID_Refused]: (request: number) => {
      const { leading, isLeader } = GuidLeaderManager;
      const isLost = (leading || isLeader) && DONE_BY_HAND.includes(request);
      if (isLost || request === code.GuideInfo_C) GuidLeaderManager.isInitGame = true;
    },
    // a question or a refusal must be within reach, and the player free to try again
    [NotificationIDs.ID_ErrorCode]: hideGuidMask,
    [NotificationIDs.ID_OpenInfoConfirmPanel]: hideGuidMask,
    [NotificationIDs.ID_OpenPanelInfoConfirm]: hideGuidMask,
    [NotificationIDs.ID_OpenPanelInfoNewConfirm]: hideGuidMask,
  };
  private step!: Step;
  private secondsLeft = 0;
  private light!: Spotlight;
  private isHeld = false;

  onRegister(): void {
    for (const end of [EventType.BattleResultClosed, EventType.RewardsClosed])
      EventMgr.instance.addEventListener(end, () => {
        if (!this.isHeld || this.mustWait) return;
        this.isHeld = false;
        this.lead();
      });
  }

  /** A part that begins at a level waits until the player has seen the end of the battle, or the gifts, that brought it. */
  private get mustWait(): boolean {
    const { leaderID } = GuidLeaderManager;
    if (leaderID < LATER_PARTS) return false;
    const rewards = findScreen('PanelGetRewardsMediator');
    return isUndecided() || (PART_BEGINS.includes(leaderID) && !!rewards?.isOpen);
  }

  InitUI(): void {
    super.InitUI();
    this.light = new Spotlight(this.ui);
    this.ui.n54.face.url = portraitOf('谋');
    this.ui.n50.n2.onclick = () => this.act();
    this.ui.catcher.onclick = () => {
      const { light, step } = this;
      if (light.state === 'waits') return;
      if (!Number(step.hasHand)) {
        this.Show(false);
        this.complete();
      } else if (light.state === 'speaks' || WHOLE_WINDOW.test(step.control)) this.act();
    };
    this.ui.btnTest.onclick = () => this.skip();
  }

  /** Shows the current step, on the page that it belongs to. */
  private lead(): void {
    hideGuidMask();
    const step = ConfigProxy.instance.getGuidLeaderByID(GuidLeaderManager.leaderID);
    if (!step) return this.Show(false);
    this.step = step;
    if (step.isMain === 1) this.goTo('PanelMainCityMediator', NotificationIDs.ID_OpenMainCityPanelByFast);
    if (step.isMain === 2) this.goTo('DFightMediator', NotificationIDs.ID_OpenFightPanelByFast, IDLE);
    this.open();
  }

  private goTo(name: ScreenName, route: string, mode?: number): void {
    const screen = myFacade.instance.retrieveMediator<BaseMediator & { panelType?: number }>(name);
    if (getWindowEx(name)?.onStage && screen?.panelType === mode) CloseAllWindowEx(name);
    else sendNotification(route, mode);
  }

  OnEnable(): void {
    const { step, ui } = this;
    GuidLeaderManager.leading = true;
    const question = findScreen('PanelInfoConfirmMediator');
    if (question?.m_type === GlobalVas.Confirm_Type206) question.Show(false);
    if (step.id < LATER_PARTS && step.finishId) SQFINISH_GUIDE_ID_C.SendInfo(step.finishId);
    GuidLeaderManager.getNextLeadID(step.nextId);

    this.light.show(step);
    // what the light leaves in the dark can't be tapped: it would lead the player away from where the hand points
    ui.catcher.hidden = !Number(step.hasBG) && !Number(step.hasHand);
    if (step.time && !this.secondsLeft && !GuidLeaderManager.isTest) {
      this.secondsLeft = step.time;
      TimerManager.getInstance().doTimer(1000, step.time, this.tick, this);
    }
  }

  OnDisable(): void {
    GuidLeaderManager.leading = false;
    this.light.hide();
    this.stopCountdown();
    if (!GuidLeaderManager.isLeader) EventMgr.instance.dispatchEventWith(EventType.GuideEnded);
  }

  private tick(): void {
    if (--this.secondsLeft === 0) this.act();
  }

  private stopCountdown(): void {
    this.secondsLeft = 0;
    TimerManager.getInstance().remove(this.tick, this);
  }

  /** Does in the player's place what the step is about. */
  private act(): void {
    this.stopCountdown();
    const deed = DEEDS.get(this.step.id);
    if (!deed || deed.when?.() === false) return;
    this.complete();
    if (deed.sound) playSound(deed.sound);
    deed.act();
  }

  private complete(): void {
    const { id, isOp, finishId } = this.step;
    console.log('完成引导ID=', id);
    if (FIGHTS.includes(id)) GuidLeaderManager.isFightEnd = true;
    else if (RESULTS.includes(id)) return sendNotification(NotificationIDs.ID_CloseFightOverPanel);
    if (id === LATER_PARTS && MainPlayerData.activityInfo[FIRST_RECHARGE])
      sendNotification(NotificationIDs.ID_OpenPanelNewFirstRechargeActivity);
    if (CLOSES[id]) sendNotification(CLOSES[id]);

    const isLast = !GuidLeaderManager.nextLeadID;
    if (!isLast && isOp !== 1) return GuidLeaderManager.openGuidLeader();
    this.Show(false);
    if (!isLast) showGuidMask();
    else if (isOp !== 1 && PART_ENDS.includes(id)) SQFINISH_GUIDE_ID_C.SendInfo(finishId);
  }

  private skip(): void {
    const { id } = this.step;
    GuidLeaderManager.getNextLeadID(0);
    this.Show(false);
    const opening = id < LATER_PARTS || id === 500;
    SQFINISH_GUIDE_ID_C.SendInfo(opening ? OPENING_ENDS : 10 * Math.floor(id / 10) + 1);
  }
}
