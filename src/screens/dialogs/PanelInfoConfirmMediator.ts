import type { ConfirmRequest } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { ConfirmDialog } from './ConfirmDialog.ts';
import { ACTIONS, CATALOGUE, type Confirm } from './confirms.ts';

const { Confirm_Type9, Confirm_Type101, Confirm_Type207, ConfirmStyleType } = GlobalVas;
/**
 * Without a connection nothing else counts, and still less once the server has sent the player away: only what is
 * more urgent takes the place of these, and they stand above all, even a loading screen.
 */
const URGENCY: Record<number, number> = { [Confirm_Type9]: 1, [Confirm_Type101]: 2, [Confirm_Type207]: 2 };
const NONE = -1;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a `Confirm_Type`, and what its text or action needs */
    [NotificationIDs.ID_OpenInfoConfirmPanel]: number | [type: number, parameter?: number];
    [NotificationIDs.ID_OpenPanelInfoConfirm]: ConfirmRequest;
  }
}

/** The dialog that every screen asks through. */
export class PanelInfoConfirmMediator extends ConfirmDialog {
  static readonly NAME = 'PanelInfoConfirmMediator';
  on = {
    [NotificationIDs.ID_OpenInfoConfirmPanel]: (body: number | [type: number, parameter?: number]) => {
      const [type, parameter = 0] = Array.isArray(body) ? body : [body];
      const confirm = CATALOGUE[type]?.(parameter);
      if (confirm) this.ask(confirm, type);
      else console.error(`no confirm dialog ${type}`);
    },
    [NotificationIDs.ID_OpenPanelInfoConfirm]: (request: ConfirmRequest) => {
      const [style, title, text, kind = 0, parameter, ok, cancel] = request;
      const makeAction = ACTIONS[kind];
      // one that lacks what it is about does nothing
      const isWhole = makeAction && (makeAction.length === 0 || parameter !== undefined);
      const action = isWhole ? makeAction(parameter) : {};
      const single = style === ConfirmStyleType.Single;
      const both = () => {
        action.ok?.();
        ok?.();
      };
      this.ask({ title, text, single, sounds: single, ...action, ok: both, cancel });
    },
  };
  /** the `Confirm_Type` that is shown; -1 for a screen's own text, and while closed */
  m_type = NONE;

  private ask(confirm: Confirm, type = NONE): void {
    const [shown = 0, urgency = 0] = [URGENCY[this.m_type], URGENCY[type]];
    if (this.isOpen && shown && urgency <= shown) return;
    this.m_type = type;
    this.open(confirm);
  }

  Show(visible: boolean): void {
    if (visible)
      this.ui.sortingOrder = URGENCY[this.m_type] ? WindowType.Sort_Connection : WindowType.Sort_Confirm;
    super.Show(visible);
  }

  OnDisable(): void {
    this.m_type = NONE;
  }
}
