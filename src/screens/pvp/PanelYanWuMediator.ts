import type { RowOf } from '../../config/store.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { ModeHub } from '../main/ModeHub.ts';
import { pvpModes } from './modes.ts';

/** The page of the fights against other players. */
export class PanelYanWuMediator extends ModeHub<'Com_yanwu_win'> {
  static readonly NAME = 'PanelYanWuMediator';
  settings = { resGroupName: 'Panel_YanWu', window: 'Com_yanwu_win', type: WindowEnumType.FULL } as const;
  on = { [NotificationIDs.ID_OpenYanWuPanel]: () => this.open() };
  protected readonly type = 2;
  protected readonly modes = pvpModes;

  protected enter(mode: RowOf<'PvpConfig'>): void {
    if (mode.isOpen) super.enter(mode);
    else toast('功能暂未开放！');
  }
}
