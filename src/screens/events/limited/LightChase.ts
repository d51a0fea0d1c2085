/*
 * Runs the lucky draw with the moving light. A tap asks the server for a draw; the answer comes in
 * by take, which either shows the rewards at once or starts a run and keeps them back in finish
 * until the light arrives. As long as finish is set the draw buttons are disabled, and whichever
 * calls it first, the arriving light, a next answer or the page being hidden, brings up the
 * rewards once. Showing them also asks for the new state of the draw.
 */
import type { HPActivity403DrawRet } from '../../../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import { SQACTIVITY_403_DRAW, SQACTIVITY_403_DRAW_INFO } from '../../../net/requests/events.ts';
import { showDraw, showOwned } from '../../../parts/costs.ts';
import { showReward } from '../../../parts/rewards.ts';
import { showTimeLeft } from '../../../parts/timeLeft.ts';
import { clock } from '../../../platform/clock.ts';
import { showDot } from '../../../shell/dots.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { toast } from '../../../shell/toast.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { lightCells, lightOdds, payable } from '../../../state/limited.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { mergeItems } from '../../../state/mergeItems.ts';
import { markOn, stepsTo } from './chase.ts';

const LIGHT = 403;
/**
 * milliseconds the light stays on one step
 */
const STEP = 80;
/** how long the cell is marked on which the light has stopped */
const GLOW = 3000;

/** A light runs along eighteen cells, and stops on what the player has won. */
export class LightChase extends WindowComponent<'Com_TimeAct_Turn'> {
  /** shows at once what the light still runs to */
  private finish?: () => void;
  /**
   * ends the frame callback of the run
   */
  private stop?: () => void;
  /** how far the light is, and the cell to which it runs */
  private trail?: { step: number; stop: number };

  askServer(): void {
    SQACTIVITY_403_DRAW_INFO.SendInfo();
  }

  onHide(): void {
    super.onHide();
    // what he has won shows as he leaves; a frame later, for at a logout nothing may
    clock.onNextFrame(() => this.finish?.());
  }

  draw(): void {
    const { ui } = this;
    const { lightChase } = MainPlayerData;
    ui.el.toggleAttribute('data-untold', !lightChase);
    if (!lightChase) return;
    showTimeLeft(ui.m_lab_time, LIGHT);
    ui.m_list_cells.fill(lightCells(), (cell, { reward, isGone }) => {
      showReward(cell.m_comp_item, reward[0]);
      cell.m_c1.selectedIndex = Number(isGone);
    });
    this.drawMarks();
    ui.m_btn_showProbability.onclick = () =>
      sendNotification(NotificationIDs.ID_OpenPanelInfoPossibility, lightOdds());
    ui.m_btn_shop.onclick = () => sendNotification(NotificationIDs.ID_OpenActivityTimeShop, { type: 1 });
    this.drawButtons();
  }

  /** What the server has drawn: the light runs to one piece, several show at once, as for a player who has left. */
  take({ goodsId: drawn }: HPActivity403DrawRet): void {
    // An earlier run whose rewards still wait shows them now, or the new one would overwrite
    // finish and they would be lost.
    this.finish?.();
    const cells = lightCells();
    const rewards = mergeItems(drawn.flatMap(({ id }) => cells.find(cell => cell.id === id)?.reward ?? []));
    // This is -1 when nothing was drawn or the id has no cell; then there is no run.
    const stop = cells.findIndex(({ id }) => id === drawn[0]?.id);
    const show = () => {
      // Cleared first, so that the rewards show once and the drawing that follows enables the
      // buttons.
      this.finish = undefined;
      // he may have logged out meanwhile
      if (!MainPlayerData.lightChase) return;
      sendNotification(NotificationIDs.ID_OpenPanelGetRewards, rewards);
      SQACTIVITY_403_DRAW_INFO.SendInfo();
    };
    if (!this.isShown || this.ui.m_btn_skip.checked || drawn.length > 1 || stop < 0) show();
    else this.run(stop, show);
    this.draw();
  }

  private run(stop: number, show: () => void): void {
    this.stop?.();
    const start = clock.time;
    const end = stepsTo(stop);
    this.light(0, stop);
    this.finish = () => {
      this.light(end, stop);
      show();
      this.draw();
    };
    this.stop = clock.onFrame(time => {
      // The step comes from the time passed, not from counted frames: 500 ms give step 6, and a
      // slow frame just skips cells.
      const step = Math.floor((time - start) / STEP);
      if (step < end) return this.light(step, stop);
      // Does something only on the first frame after arrival; later ones find finish cleared and
      // just wait for the glow to end.
      this.finish?.();
      if (time < start + end * STEP + GLOW) return;
      this.trail = undefined;
      this.drawMarks();
      this.stop?.();
    });
  }

  private light(step: number, stop: number): void {
    // Several frames can fall within one step of 80 ms; the marks are drawn again only when it
    // changes.
    if (step === this.trail?.step) return;
    this.trail = { step, stop };
    this.drawMarks();
  }

  private drawMarks(): void {
    const { trail } = this;
    for (const [cell, { m_mark }] of this.ui.m_list_cells.rows.entries()) {
      const mark = trail && markOn(cell, trail.step, trail.stop);
      m_mark.url = mark ? `ui://Panel_TimeActivity/mark-${mark}` : '';
    }
  }

  private drawButtons(): void {
    const { ui } = this;
    // The ! holds because draw returns before this when lightChase is missing.
    const { dailyFreeTimes: free, dailyLimit: left } = MainPlayerData.lightChase!;
    const costs = ConfigProxy.instance.getActivity403Cfg()[0]?.cost ?? [];
    const isFree = free > 0;
    if (costs[0]) showOwned(ui.m_comp_owned, costs[0].itemType, costs[0].itemId);
    ui.m_lab_drawTimes.textContent = `今日还能抽奖次数：${left}次`;
    showDraw(ui.m_btn_draw1, isFree ? '免费一次' : '抽一次', isFree ? undefined : payable(costs));
    showDraw(ui.m_btn_draw10, '抽十次', payable(costs, 10));
    showDot(ui.m_btn_draw1, isFree);
    for (const [button, count] of [
      [ui.m_btn_draw1, 1],
      [ui.m_btn_draw10, 10],
    ] as const) {
      button.enabled = !this.finish;
      // A free single draw passes whatever the limit says. With 9 left, one is allowed and ten are
      // refused.
      const isOver = (count > 1 || !isFree) && left < count;
      if (isOver) button.onclick = () => toast('抽奖次数不足');
      else button.onclick = () => SQACTIVITY_403_DRAW.SendInfo(count);
    }
  }
}
