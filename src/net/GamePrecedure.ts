import { Countdown } from '../platform/ui/elements.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { TimerManager } from '../shell/TimerManager.ts';
import { SQHEART_BEAT } from './requests/login.ts';
import { SocketManager } from './SocketManager.ts';

/** One step, in seconds. Battles and the server clock count steps, not the wall clock. */
const STEP = 0.0165;
/** Seconds of steps between a heartbeat and the end of its watch, and from there to the next. */
const BEAT = 10;
/** A day begins so many seconds late here: this clock may be ahead, and the server would still tell of yesterday. */
const GRACE = 2;

/** The replays that can run side by side, in the order in which a step advances them. */
const REPLAYS = [
  '_updateBattle',
  '_updateDailyBattle',
  '_updateTrailBattle',
  '_updateEndlessBattle',
  '_updatePvpBattle',
  '_updateGuildFBBattle',
  '_updateArenaBattle',
  '_updateGuildGraBattle',
  '_updateZhanKengBattle',
  '_updatePVPCSBattle',
  '_updateBloodBattle',
  '_updateBraidBattle',
] as const;

export type ReplayFlag = (typeof REPLAYS)[number];

interface ReplayDriver {
  UpdateState(seconds: number): void;
  /** stops, ready for another battle */
  QuitView(): void;
  /** ends the battle at once, with its result */
  doFightEnd(): void;
}

/** The game's step while a player is signed in: replays, the server's clock, the heartbeat. */
export class GamePrecedure {
  static readonly Instance = new GamePrecedure();
  /** replays that are running; the battle sets and clears them */
  readonly updating = new Set<ReplayFlag>();
  /** set by the battle, which knows this file */
  readonly drivers: Partial<Record<ReplayFlag, ReplayDriver>> = {};
  /** wanted from the opening of the navigation bar until the login screen opens */
  _beginHeartBeat = false;
  _serverTime = 0;
  private _elapseTime = 0;
  private _beginRecord = false;
  private _heartBeatTime = 0;
  private _gotHeartBeatTime = 0;
  private day = '';

  setTick(): void {
    TimerManager.getInstance().doFrame(1, 0, this.updateTick, this);
  }

  stopTick(): void {
    TimerManager.getInstance().remove(this.updateTick, this);
  }

  updateTick(): void {
    for (const flag of REPLAYS) if (this.updating.has(flag)) this.advance(flag);
    this._elapseTime += STEP;
    if (this._elapseTime > 1) {
      this._elapseTime -= 1;
      this.SetSetverTime(this._serverTime + 1);
    }
    this.beat();
  }

  /** The server's time in whole seconds. */
  GetServerTime(): number {
    return this._serverTime;
  }

  SetSetverTime(seconds: number): void {
    this._serverTime = seconds;
    const day = new Date((seconds - GRACE) * 1000).toDateString();
    if (day === this.day) return;
    this.day = day;
    // not every server says that a day has begun; a login asks anyway
    if (SocketManager.isIn) sendNotification(NotificationIDs.ID_Outdated);
  }

  /** Logout. The clock stays until the next login sets it. */
  dispose(): void {
    this.stopTick();
    this._gotHeartBeatTime = 0;
    this._beginRecord = false;
    this._heartBeatTime = 0;
    this._beginHeartBeat = false;
    this.updating.clear();
    for (const driver of Object.values(this.drivers)) driver.QuitView();
  }

  private advance(flag: ReplayFlag): void {
    try {
      this.drivers[flag]?.UpdateState(STEP);
    } catch (error) {
      // a record that cannot be played must not cost the player his connection
      console.error(`${flag} stopped`, error);
      this.updating.delete(flag);
    }
  }

  private beat(): void {
    if (!this._beginHeartBeat || SocketManager.IsReconnecting) {
      this._gotHeartBeatTime = -BEAT;
      this._heartBeatTime = 0;
      return;
    }
    if (this._beginRecord && this._gotHeartBeatTime > BEAT) {
      this._gotHeartBeatTime = 0;
      this._beginRecord = false;
      this._heartBeatTime = 0;
      console.log('没有心跳包了');
    }
    if (!this._beginRecord && this._heartBeatTime > BEAT) {
      SQHEART_BEAT.SendInfo();
      this._beginRecord = true;
      this._gotHeartBeatTime = 0;
      this._heartBeatTime = 0;
    } else {
      this._heartBeatTime += STEP;
    }
    if (this._beginRecord) this._gotHeartBeatTime += STEP;
  }
}

Countdown.now = () => GamePrecedure.Instance.GetServerTime();
