import type { NewConfirmRequest } from '../../shell/confirms.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { ConfirmDialog } from './ConfirmDialog.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoNewConfirm]: NewConfirmRequest;
  }
}

/** A dialog that only calls back. */
export class PanelInfoNewConfirmMediator extends ConfirmDialog {
  static readonly NAME = 'PanelInfoNewConfirmMediator';
  on = {
    [NotificationIDs.ID_OpenPanelInfoNewConfirm]: (request: NewConfirmRequest) => {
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
