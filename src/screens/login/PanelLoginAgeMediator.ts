import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';

/** From which age on the game is suitable, and why. */
export class PanelLoginAgeMediator extends BaseMediator<'Login_Win_Age_Notice'> {
  static readonly NAME = 'PanelLoginAgeMediator';
  settings = { resGroupName: 'Panel_Login', window: 'Login_Win_Age_Notice' } as const;
  on = { [NotificationIDs.ID_OpenGameAgreePanel]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    this.ui.btnComfirm.onclick = () => this.UIBtnClose();
  }
}
