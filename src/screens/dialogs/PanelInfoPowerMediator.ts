import { stopTweens, tween } from '../../platform/tween.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowType } from '../../shell/WindowType.ts';

const COUNTING = 300;
const STAY = 1500;
const FADE = 2;

type Change = [hasRisen: 0 | 1, difference: number, start: number, end: number];

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoPower]: Change;
  }
}

/** Counts from a hero's former power to the new one. It takes no touch, so that he can go on at once. */
export class PanelInfoPower extends BaseMediator<'Com_Info_Win_Power', Change> {
  static readonly NAME = 'PanelInfoPower';
  settings = {
    resGroupName: 'Panel_Info',
    window: 'Com_Info_Win_Power',
    WinType: WindowType.notSet,
    winOpenType: 0,
    winCloseType: FADE,
  } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoPower]: (change: Change) => this.open(change) };

  private shown = 0;

  get power(): number {
    return this.shown;
  }
  set power(power: number) {
    this.shown = power;
    this.ui.m_lab_fight_value.textContent = String(Math.trunc(power));
  }

  OnEnable(): void {
    const [hasRisen, , start, end] = this.body;
    this.ui.m_c1.selectedIndex = hasRisen;
    stopTweens(this);
    this.power = start;
    tween<PanelInfoPower>(this, { power: end }, { ms: COUNTING });
    TimerManager.getInstance().doTimer(STAY, 1, this.hide, this);
  }

  private hide(): void {
    this.Show(false);
  }
}
