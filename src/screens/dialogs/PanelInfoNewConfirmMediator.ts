import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { ConfirmDialog } from './ConfirmDialog.ts';

interface Request {
  /** 1: OK only, 2: OK and cancel */
  type: number;
  title: string;
  content: string;
  onConfirm?: () => void;
  onCancel?: () => void;
  thisObj?: unknown;
}

/** A dialog that only calls back. */
export class PanelInfoNewConfirmMediator extends ConfirmDialog {
  static readonly NAME = 'PanelInfoNewConfirmMediator';
  on = {
    [NotificationIDs.ID_OpenPanelInfoNewConfirm]: (request: Request) => {
      const { type, title, content, onConfirm, onCancel, thisObj } = request;
      this.open({
        title,
        text: content,
        single: type === 1,
        sounds: true,
        ok: onConfirm?.bind(thisObj),
        cancel: onCancel?.bind(thisObj),
      });
    },
  };
}
