import { textOf } from '../../config/texts.ts';
import { storage } from '../../platform/page.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';

const HELP = 0;
const NOTICE = 1;
/** What is stored for "noticeOpen": whether the login shows the notice by itself. */
const SHOW = '1';
const HIDE = '2';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenHelpPanel]: [lines: string[], isNotice: boolean];
  }
}

/** What a screen's help says, or the game's notice. */
export class DHelpMediator extends BaseMediator<'Com_bangzhu', [lines: string[], isNotice: boolean]> {
  static readonly NAME = 'DHelpMediator';
  settings = { resGroupName: 'bangzhu', window: 'Com_bangzhu' } as const;
  on = { [NotificationIDs.ID_OpenHelpPanel]: (body: [string[], boolean]) => this.open(body) };

  InitUI(): void {
    super.InitUI();
    this.ui.m_n9.onclick = () => this.UIBtnClose();
    this.ui.m_n19.onchange = () => storage.set('noticeOpen', this.ui.m_n19.checked ? HIDE : SHOW);
  }

  draw(): void {
    const [lines, isNotice] = this.body;
    const { m_c1, m_n13, m_n15, m_n19 } = this.ui;
    m_c1.selectedIndex = isNotice ? NOTICE : HELP;
    this.title = isNotice ? '公告' : textOf('@bangzhu');
    const list = isNotice ? m_n15 : m_n13;
    list.fill(isNotice ? lines.slice(0, 1) : lines, (row, line) => {
      row.m_n1.text = line;
    });
    list.scrollToRow(0);
    m_n19.checked = (storage.get('noticeOpen') ?? SHOW) !== SHOW;
  }
}
