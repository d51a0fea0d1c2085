import type { MailInfo } from '../../../generated/protocol/Mail_pb.ts';
import { itemsOf } from '../../config/parse.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQMAIL_DEL_C, SQMAIL_GET_C, SQMAIL_INFO_C } from '../../net/requests/social.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { dropMails, mails } from '../../state/mails.ts';
import { ageText } from '../../state/time.ts';
import { mailText, mailTitle } from './mailText.ts';

const { NEWS } = screenNotes.PanelMailMainMediator;
const TAKE = 0;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelMailContent]: MailInfo;
  }
}

/** One mail, with what came with it. */
export class PanelMailContentMediator extends BaseMediator<'Com_Mail_Win_Content', MailInfo> {
  static readonly NAME = 'PanelMailContentMediator';
  settings = { resGroupName: 'Panel_Mail', window: 'Com_Mail_Win_Content' } as const;
  on = { [NotificationIDs.ID_OpenPanelMailContent]: (mail: MailInfo) => this.open(mail) };
  drawOn = [NEWS];

  InitUI(): void {
    super.InitUI();
    this.ui.m_getbtn.onclick = () => {
      SQMAIL_GET_C.SendInfo(this.body.Id, TAKE, this.body.MailClassify);
      this.Show(false);
    };
    this.ui.m_deletebtn.onclick = () => {
      this.delete(this.body);
      this.Show(false);
    };
  }

  /** It leaves the list with the tap, and comes back if it may not be deleted. */
  private async delete({ Id }: MailInfo): Promise<void> {
    const over = SQMAIL_DEL_C.SendInfo(Id);
    dropMails([Id]);
    sendNotification(NEWS);
    if ((await over) !== 'refused') return;
    mails.deleted.delete(Id);
    SQMAIL_INFO_C.SendInfo(1);
  }

  draw(): void {
    const { ui, body: mail } = this;
    const canTake = mail.Item.length > 0 && !mail.readed;
    this.title = mailTitle(mail);
    ui.m_lab_content.text = mailText(mail);
    ui.m_lab_get_time.textContent = ageText(GamePrecedure.Instance.GetServerTime() - mail.CreateTime);
    ui.m_gifts.hidden = !mail.Item.length;
    fillRewards(ui.m_awardlist, itemsOf(mail.Item), mail.readed > 0);
    ui.m_getbtn.hidden = !canTake;
    ui.m_deletebtn.hidden = canTake;
  }
}
