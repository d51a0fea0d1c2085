import type { RowOf } from '../../config/store.ts';
import { clock } from '../../platform/clock.ts';
import { DESIGN_HEIGHT } from '../../platform/stage.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { pose } from '../../platform/ui/pose.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { ignoreDoubleTap } from '../../shell/taps.ts';
import { underWay } from '../../shell/underWay.ts';
import { arrange, type Box } from './arrange.ts';
import { findControl } from './control.ts';
import { Target } from './Target.ts';

export type Step = RowOf<'GuidLeader'>;

/** So long the guide waits for the thing that a step is about. */
const PATIENCE_MS = 3000;

/**
 * A table may give coordinates instead of a control, on the stage as it was designed. On a longer one they keep to its
 * foot, its middle or its top.
 */
const KEPT = [1, 0.5, 0];
const SPOT = 130;
const BUBBLE = 100;

/** Shows a step's words, and in the light what they are about. */
export class Spotlight {
  /** nothing shows until the thing is there; if it never is, the words come without it */
  state?: 'waits' | 'points' | 'speaks';
  private step!: Step;
  private look?: () => Box | undefined;
  private target?: Target;
  private thing?: Box;
  private height = 0;
  private missedSince = 0;
  private stop?: () => void;

  constructor(private readonly ui: Ui<'GuideLayer'>) {}

  show(step: Step): void {
    this.hide();
    this.step = step;
    this.ui.n54.n19.text = step.desc;
    this.begin();
    this.stop = clock.onStep(() => this.watch());
  }

  hide(): void {
    this.stop?.();
  }

  private begin(): void {
    const { control, x1, y1, hasHand } = this.step;
    this.height = uiRoot.height;
    this.missedSince = clock.time;
    const target = new Target(() => findControl(control));
    this.target = target;
    const spot = { x: x1 - SPOT / 2, y: y1 + this.shift - SPOT / 2, width: SPOT, height: SPOT };
    if (control) this.look = () => target.look();
    else this.look = Number(hasHand) ? () => spot : undefined;
    this.state = undefined;
    this.watch();
  }

  private get shift(): number {
    return (this.height - DESIGN_HEIGHT) * (KEPT[this.step.isCenter] ?? 0);
  }

  private watch(): void {
    if (this.height !== uiRoot.height) this.begin();
    const thing = this.look?.();
    // the thing may come with the server's answer
    if (thing || GlobalVas.isWaiting || underWay.any) this.missedSince = clock.time;
    const isLost = !this.look || clock.time - this.missedSince >= PATIENCE_MS;
    const state = thing ? 'points' : isLost ? 'speaks' : 'waits';
    if (state === this.state && thing === this.thing) return;
    Object.assign(this, { state, thing });
    this.draw();
  }

  private draw(): void {
    // the second tap on what stood here before must not pass over the words
    ignoreDoubleTap();
    const { n50: hand, n54: words, btnTest: skip } = this.ui;
    const { step, state, thing } = this;
    const hasHand = Number(step.hasHand) === 1;
    hand.el.hidden = !thing;
    words.el.hidden = state === 'waits' || !Number(step.hasContent);
    words.n56.hidden = hasHand && state === 'points';
    const places = arrange(uiRoot, thing, words, hasHand, this.target?.row);
    words.y = places.words.y;
    if (!step.control && step.des_offset_y) words.y = step.des_offset_y + this.shift - BUBBLE;
    Object.assign(pose(skip), places.skip);
    Object.assign(hand, places.light);
    hand.n2.hidden = hand.finger.hidden = !hasHand;
    const { classList } = hand.el;
    classList.toggle('soft', !hasHand);
    classList.toggle('from-above', !!places.fromAbove);
    classList.toggle('from-left', !!places.fromLeft);
  }
}
