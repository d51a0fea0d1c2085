import { textOf } from '../../config/texts.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { toast } from '../../shell/toast.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { goldName } from '../../state/recharge.ts';
import type { Confirm } from './confirms.ts';

/** How long a window takes to close. */
const CLOSING = 500;

/** A question or a notice. Another one takes its place. */
export abstract class ConfirmDialog extends BaseMediator<'Com_Info_Win_Confirm', Confirm> {
  settings = {
    resGroupName: 'Panel_Info',
    window: 'Com_Info_Win_Confirm',
    sortingOrder: WindowType.Sort_Confirm,
  } as const;

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_ok.onclick = () => this.confirm();
    this.ui.m_btn_cancel.onclick = () => this.UIBtnClose();
  }

  draw(): void {
    const { title, text, single } = this.body;
    this.ui.m_c1.selectedIndex = single ? 0 : 1;
    this.title = title || textOf('@HintTitle');
    this.ui.m_lab_desc.text = text;
  }

  /** Closed before it acts: what it does may open another dialog. */
  protected confirm(): void {
    const { cost = 0, sounds, ok, afterwards } = this.body;
    if ((MainPlayerData.PlayerInfo?.Gold ?? 0) < cost) {
      return toast(`您的${goldName()}不足！`);
    }
    if (sounds) super.UIBtnClose();
    else this.Show(false);
    ok?.();
    if (afterwards) TimerManager.getInstance().doTimer(CLOSING, 1, afterwards);
  }

  /** The cross is a no. */
  UIBtnClose(): void {
    super.UIBtnClose();
    this.body.cancel?.();
  }
}
