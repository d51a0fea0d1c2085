import { common } from '../../config/common.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { clearLoginOut } from '../../shell/clearLoginOut.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { showWaitPanel } from '../../shell/WaitPanel.ts';
import { WindowEnumType, WindowType } from '../../shell/WindowType.ts';

interface Confirm {
  title: string;
  text: string;
  /** a notice, with nothing to cancel */
  single?: boolean;
  ok?(): void;
  cancel?(): void;
}

const CLOSE_SOUND = 4;
const RECONNECT_WAIT = 10;

const reconnect = () => {
  showWaitPanel('重连中....', RECONNECT_WAIT);
  SocketManager.ReConnectFunc();
};

/** What a dialog says and does, by its `Confirm_Type`. A title or text that begins with "@" is a text's key. */
const CATALOGUE: Record<number, Confirm> = {
  [GlobalVas.Confirm_Type9]: {
    title: '@LoadingFrameConnectFailedTitle',
    text: '@ReceivedTimeoutAndRetry',
    ok: reconnect,
    cancel: clearLoginOut,
  },
  [GlobalVas.Confirm_Type101]: {
    title: '@HintTitle',
    text: '@HasKickedOut',
    ok: clearLoginOut,
    cancel: clearLoginOut,
  },
  [GlobalVas.Confirm_Type120]: { title: '@HintTitle', text: '@loginchaoshi', single: true },
  [GlobalVas.Confirm_Type207]: {
    title: '@HintTitle',
    text: '您已被踢下线',
    ok: clearLoginOut,
    cancel: clearLoginOut,
  },
};

const textOf = (text: string) => (text.startsWith('@') ? common.getChineseCNByKey(text) : text);

/** The dialog that every screen asks through. */
export class PanelInfoConfirmMediator extends BaseMediator<'Com_Info_Win_Confirm', Confirm> {
  static readonly NAME = 'PanelInfoConfirmMediator';
  settings = {
    resGroupName: 'Panel_Info',
    window: 'Com_Info_Win_Confirm',
    type: WindowEnumType.POP,
    hasPanelAnimation: true,
    sortingOrder: WindowType.Sort_Confirm,
  } as const;
  on = {
    [NotificationIDs.ID_OpenInfoConfirmPanel]: (body: number | [number, ...unknown[]]) => {
      const type = Array.isArray(body) ? body[0] : body;
      const confirm = CATALOGUE[type];
      if (confirm) this.open(confirm);
      else console.error(`no confirm dialog ${type}`);
    },
    [NotificationIDs.ID_OpenPanelInfoConfirm]: ([style, title, text, , , ok, cancel]: [
      style: number,
      title: string,
      text: string,
      kind?: number,
      parameter?: unknown,
      ok?: () => void,
      cancel?: () => void,
    ]) => this.open({ title, text, single: style === GlobalVas.ConfirmStyleType.Single, ok, cancel }),
  };

  OnEnable(): void {
    const { title, text, single, ok, cancel } = this.body;
    this.ui.m_c1.selectedIndex = single ? 0 : 1;
    this.ui.m_frame.lab_title.textContent = textOf(title);
    this.ui.m_lab_desc.text = textOf(text);
    this.ui.m_btn_ok.onclick = () => this.answer(ok);
    this.ui.m_btn_cancel.onclick = () => this.answer(cancel);
  }

  /** The cross is a no. */
  UIBtnClose(): void {
    this.answer(this.body.cancel);
  }

  private answer(act?: () => void): void {
    SoundManager.Instance.playEffectByID(CLOSE_SOUND);
    this.Show(false);
    act?.();
  }
}
