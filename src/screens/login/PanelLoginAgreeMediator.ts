import { resources } from '../../platform/resources.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { type Agreement, agree, agreements } from './agreements.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelLoginAgree]: { type: Agreement };
  }
}

/** The user agreement or the privacy policy, to be read and accepted or not. */
export class PanelLoginAgreeMediator extends BaseMediator<'Login_Win_Agree', { type: Agreement }> {
  static readonly NAME = 'PanelLoginAgreeMediator';
  settings = { resGroupName: 'Panel_Login', window: 'Login_Win_Agree' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelLoginAgree]: (body: { type: Agreement }) => this.open(body),
  };

  InitUI(): void {
    super.InitUI();
    this.ui.btn_comfirm.onclick = () => this.choose(true);
    this.ui.btn_cancel.onclick = () => this.choose(false);
  }

  async OnEnable(): Promise<void> {
    const { type } = this.body;
    const { title, file } = agreements[type];
    this.title = title;
    this.ui.list.clear();
    await resources.load(file);
    // the other one may have been opened meanwhile
    if (type !== this.body.type) return;
    const lines = resources.get<{ content: string }>(file)?.content.split('\n') ?? [];
    this.ui.list.fill(lines, (row, line) => {
      row.content.textContent = line;
    });
  }

  private choose(isAgreed: boolean): void {
    agree(agreements[this.body.type].flag, isAgreed);
    sendNotification(NotificationIDs.ID_QuickLoginAgree);
    this.UIBtnClose();
  }
}
