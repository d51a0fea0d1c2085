import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { Agreement } from './agreements.ts';

/** Leads a player to the legal texts on his first visit. He agrees there or on the login screen, not here. */
export class PanelLoginNoticeMediator extends BaseMediator<'Login_Win_Notice'> {
  static readonly NAME = 'PanelLoginNoticeMediator';
  settings = { resGroupName: 'Panel_Login', window: 'Login_Win_Notice' } as const;
  on = { [NotificationIDs.ID_OpenFirstNotice]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    this.ui.btn_userNote.onclick = () => this.read(1);
    this.ui.btn_privacy.onclick = () => this.read(2);
    this.ui.btn_agree.onclick = () => this.Show(false);
    this.ui.btn_refuses.onclick = () => this.Show(false);
  }

  private read(type: Agreement): void {
    sendNotification(NotificationIDs.ID_OpenPanelLoginAgree, { type });
  }
}
