import type { LayoutName } from '../../platform/ui/component.ts';
import { BaseMediator, type Settings } from '../../shell/BaseMediator.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';

export const popUp = <N extends LayoutName>(window: N): Settings<N> => ({
  resGroupName: 'Panel_Info',
  window,
  type: WindowEnumType.POP,
  hasPanelAnimation: true,
});

const CLOSE_SOUND = 4;

/** The windows that say what something is or what the player gets. They sound when they close, whatever closes them. */
export abstract class InfoPopUp<N extends LayoutName, Body> extends BaseMediator<N, Body> {
  UIBtnClose(): void {
    this.Show(false);
  }

  OnDisable(): void {
    SoundManager.Instance.playEffectByID(CLOSE_SOUND);
  }
}
