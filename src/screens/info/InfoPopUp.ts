import type { LayoutName } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { known } from '../../state/known.ts';

/** The windows that say what something is or what the player gets. They sound when they close, whatever closes them. */
export abstract class InfoPopUp<N extends LayoutName, Body> extends BaseMediator<N, Body> {
  /** Opens on a row of the tables; for one that they lack it stays closed. */
  protected openOn(row: Body | undefined, id: unknown): void {
    const found = known(row, '没有找到对应ID', this.uiName, id);
    if (found) this.open(found);
  }

  UIBtnClose(): void {
    this.Show(false);
  }

  OnDisable(): void {
    playSound('back');
  }
}
