import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { ModeHub } from '../main/ModeHub.ts';
import { pveModes } from './modes.ts';

/** The page of the campaigns: dungeons, towers and runs against the game itself. */
export class PanelLiLianMediator extends ModeHub<'Com_lilian_win'> {
  static readonly NAME = 'PanelLiLianMediator';
  settings = { resGroupName: 'Panel_LiLian', window: 'Com_lilian_win', type: WindowEnumType.FULL } as const;
  on = { [NotificationIDs.ID_OpenLiLianPanel]: () => this.open() };
  protected readonly type = 1;
  protected readonly modes = pveModes;
}
