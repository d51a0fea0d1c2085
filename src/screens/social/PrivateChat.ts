import { SQMESSAGE_LIST_C } from '../../net/requests/social.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { ChatManager, type Msg } from '../../state/ChatManager.ts';
import type { ChatLines } from './ChatLines.ts';
import { privateLine } from './chatText.ts';

/** The page of the chat with whom the player has talked to, and what he and one of them have said. */
export class PrivateChat {
  constructor(
    private readonly ui: Ui<'Com_chat_win'>,
    private readonly lines: ChatLines,
  ) {
    ui.m_n24.onChoose = ({ data }) => this.select(data as Msg);
  }

  /** Also when the server tells of others who have written meanwhile. */
  show(): void {
    const partner = ChatManager.currentChatUnit ?? Object.values(ChatManager.PlayerIdMsgDic)[0];
    if (partner) return this.select(partner);
    this.drawPartners();
    this.lines.show([]);
  }

  /** Somebody has just written. */
  hear(partnerId: number): void {
    const partner = ChatManager.currentChatUnit;
    if (!partner) return this.show();
    if (partnerId === partner.chatUnity.playerId) this.addLatest();
    this.drawPartners();
  }

  addLatest(): void {
    const latest = ChatManager.currentChatUnit?.chatMsgList.at(-1);
    if (latest) this.lines.add([privateLine(latest)]);
  }

  showConversation(): void {
    this.lines.show((ChatManager.currentChatUnit?.chatMsgList ?? []).map(privateLine));
  }

  private select(partner: Msg): void {
    ChatManager.currentChatUnit = partner;
    if (partner.isOffLine) SQMESSAGE_LIST_C.SendInfo(partner.chatUnity.playerId);
    this.drawPartners();
    this.showConversation();
  }

  private drawPartners(): void {
    const { m_n23: header, m_n24: list, m_n26: group, m_hint: hint } = this.ui;
    const partner = ChatManager.currentChatUnit;
    if (partner) partner.isNew = false;
    const partners = Object.values(ChatManager.PlayerIdMsgDic);
    list.fill(partners, (item, { chatUnity, isNew }) => {
      item.m_n4.textContent = chatUnity.name;
      showDot(item, isNew);
    });
    list.selectedIndex = partners.indexOf(partner!);
    list.scrollToMiddle(list.selectedIndex);
    group.hidden = !partners.length;
    header.visible = Boolean(partner);
    header.m_n1.textContent = partner?.chatUnity.name ?? '';
    hint.textContent = partner ? '还没有说过话，打个招呼吧' : '找位好友聊聊吧';
  }
}
