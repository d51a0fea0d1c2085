import { clock } from '../platform/clock.ts';
import { PlayerPool } from './PlayerPool.ts';

/** Called with the milliseconds since its last run. */
type Method = (elapsed: number) => void;

class TimerHandler {
  /** counts frames, not milliseconds */
  userFrame = false;
  delay = 0;
  repeat = false;
  repeatCount = 0;
  method!: Method;
  methodObj: unknown;
  exeTime = 0;
  dealTime = 0;
}

/**
 * Delayed and repeated calls on the game's clock. A timer is known by its method and owner: registering the
 * pair again replaces it. A repeat count of 0 runs until it is removed.
 */
export class TimerManager {
  private static manager?: TimerManager;
  /** In the order in which they run. A set can be walked while a callback adds and removes. */
  private _handlers = new Set<TimerHandler>();
  private _currFrame = 0;
  private walking = false;
  /** removed during a walk: back to the pool only when it no longer refers to them */
  private released: TimerHandler[] = [];

  static getInstance(): TimerManager {
    if (!TimerManager.manager) {
      const manager = new TimerManager();
      TimerManager.manager = manager;
      clock.onStep(() => manager.tick());
    }
    return TimerManager.manager;
  }

  doTimer(delay: number, repeatCount: number, method: Method, methodObj?: unknown): void {
    this.register(false, delay, repeatCount, method, methodObj);
  }

  doFrame(delay: number, repeatCount: number, method: Method, methodObj?: unknown): void {
    this.register(true, delay, repeatCount, method, methodObj);
  }

  remove(method: Method, methodObj?: unknown): void {
    const timer = this.find(method, methodObj);
    if (timer) this.drop(timer);
  }

  removeAll(methodObj: unknown): void {
    for (const timer of this._handlers) if (timer.methodObj === methodObj) this.drop(timer);
  }

  isExists(method: Method, methodObj?: unknown): boolean {
    return this.find(method, methodObj) !== undefined;
  }

  private find(method: Method, methodObj: unknown): TimerHandler | undefined {
    for (const timer of this._handlers) {
      if (timer.method === method && timer.methodObj === methodObj) return timer;
    }
    return undefined;
  }

  private register(
    userFrame: boolean,
    delay: number,
    repeatCount: number,
    method: Method,
    methodObj: unknown,
  ): void {
    if (delay < 0 || repeatCount < 0 || !method) return;
    this.remove(method, methodObj);
    const timer = PlayerPool.pop('TimerHandler', () => new TimerHandler());
    const { time } = clock;
    const now = userFrame ? this._currFrame : time;
    Object.assign(timer, { userFrame, delay, repeatCount, method, methodObj, dealTime: time });
    timer.repeat = repeatCount === 0;
    timer.exeTime = now + delay;
    this._handlers.add(timer);
  }

  private drop(timer: TimerHandler): void {
    if (!this._handlers.delete(timer)) return;
    if (this.walking) this.released.push(timer);
    else PlayerPool.push(timer);
  }

  private tick(): void {
    this._currFrame++;
    const { time } = clock;
    this.walking = true;
    const finished: TimerHandler[] = [];
    for (const timer of this._handlers) {
      if ((timer.userFrame ? this._currFrame : time) < timer.exeTime) continue;
      try {
        timer.method.call(timer.methodObj, time - timer.dealTime);
      } catch (error) {
        // one that fails must not keep the others, the game's own step among them, from running
        console.error(error);
      }
      timer.dealTime = time;
      timer.exeTime += timer.delay;
      if (!timer.repeat && --timer.repeatCount < 1) finished.push(timer);
    }
    for (const timer of finished) this.drop(timer);
    this.walking = false;
    for (const timer of this.released.splice(0)) PlayerPool.push(timer);
  }
}
