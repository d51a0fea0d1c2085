import type { MailInfo } from '../../../generated/protocol/Mail_pb.ts';
import { SQMAIL_GET_C, SQMAIL_INFO_C, SQMAIL_SEEN, SQUSE_CDK_C } from '../../net/requests/social.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import type { Dots } from '../../shell/dots.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { closeMails, hasUnread, mailsOf, NORMAL, SYSTEM } from '../../state/mails.ts';
import { mailTitle } from './mailText.ts';

const { RELINK, NEWS } = screenNotes.PanelMailMainMediator;

/** What a request is for, beside taking one mail's rewards. */
const DELETE_READ = 1;
const TAKE_ALL = 2;

const canTake = ({ readed, Item }: MailInfo) => !readed && Item.length > 0;

const dots = (kind: number): Dots => [[() => !hasUnread(kind), RedType.RED_MAIL]];

/** The letters of one kind. Both kinds share their part of the window. */
class Letters extends WindowComponent<'Com_Mail_Letters'> {
  fromTop = this.ui.m_list;

  constructor(
    ui: Ui<'Com_Mail_Letters'>,
    private readonly kind: number,
  ) {
    super(ui);
  }

  onShow(): void {
    this.ui.m_btn_get_all.onclick = () => this.takeAll();
    this.ui.m_btn_delete_all.onclick = () => this.deleteRead();
    super.onShow();
  }

  askServer(): void {
    SQMAIL_INFO_C.SendInfo(1);
  }

  draw(): void {
    const mails = mailsOf(this.kind);
    this.ui.m_btn_get_all.classList.toggle('grayed', !mails.some(canTake));
    this.ui.m_btn_delete_all.classList.toggle('grayed', !mails.some(({ readed }) => readed));
    this.ui.m_n25.textContent = `邮件数量：${mails.length}`;
    this.ui.m_list.fill(mails, (row, mail) => {
      const { CreateTime, Item, readed } = mail;
      const date = new Date(CreateTime * 1000);
      row.m_playercontent.textContent = mailTitle(mail);
      row.m_time.textContent = [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-');
      row.m_awardbtn.hidden = !Item.length;
      showDot(row, !readed);
      row.el.classList.toggle('done', readed > 0);
      row.onclick = () => {
        if (!Item.length && !readed) {
          // not every server answers
          SQMAIL_SEEN.SendInfo(mail.Id, mail.MailClassify);
          closeMails([mail.Id]);
          sendNotification(NEWS);
        }
        sendNotification(NotificationIDs.ID_OpenPanelMailContent, mail);
      };
    });
  }

  private takeAll(): void {
    if (mailsOf(this.kind).some(canTake)) this.ask(TAKE_ALL);
    else showSingleInfoConfirm('没有可以领取的邮件了');
  }

  private deleteRead(): void {
    if (mailsOf(this.kind).some(({ readed }) => readed)) this.ask(DELETE_READ);
    else showSingleInfoConfirm('已经删除了的所有的已读邮件');
  }

  private ask(wish: number): void {
    SQMAIL_GET_C.SendInfo(0, wish, this.kind);
  }
}

/** Here the player exchanges a code for gifts, which come as all others do. */
class GiftCode extends WindowComponent<'Com_Mail_Code'> {
  onShow(): void {
    this.ui.m_btn_getCDK.onclick = () => SQUSE_CDK_C.SendInfo(this.ui.m_input.value);
  }

  /** The next to write here may be another player. */
  onHide(): void {
    this.ui.m_input.value = '';
  }
}

/** The mailbox: letters from players and from the system, and gift codes. */
export class PanelMailMainMediator extends TabbedMediator<'Com_Mail_Win_Main'> {
  static readonly NAME = 'PanelMailMainMediator';
  settings = { resGroupName: 'Panel_Mail', window: 'Com_Mail_Win_Main' } as const;
  on = { [NotificationIDs.ID_OpenPanelMail]: () => this.open(), [RELINK]: () => this.Show(false) };
  drawOn = [NEWS];

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_letters, m_code } = this.ui;
    this.tabs = new Tabs(m_tabs, [
      { title: '邮件', dots: dots(NORMAL), page: new Letters(m_letters, NORMAL) },
      { title: '系统邮件', dots: dots(SYSTEM), page: new Letters(m_letters, SYSTEM) },
      { title: '礼包码', page: new GiftCode(m_code) },
    ]);
  }

  OnEnable(): void {
    this.tabs.openWhatWaits();
  }
}
