import { SQMESSAGE_LIST_C } from '../../net/requests/social.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { ChatManager } from '../../state/ChatManager.ts';
import type { ChatLines } from './ChatLines.ts';
import { privateLine } from './chatText.ts';

/** The page of the chat with whom the player has talked to, and what he and one of them have said. */
export class PrivateChat {
  constructor(
    private readonly ui: Ui<'Com_chat_win'>,
    private readonly lines: ChatLines,
  ) {}

  /** Asks for what the server still holds of the conversation. */
  fetch(): void {
    const { isOffLine, chatUnity } = ChatManager.currentChatUnit ?? {};
    if (isOffLine) SQMESSAGE_LIST_C.SendInfo(chatUnity!.playerId);
  }

  /** Also when the server tells of others who have written meanwhile. */
  show(): void {
    ChatManager.currentChatUnit ??= Object.values(ChatManager.PlayerIdMsgDic)[0];
    this.drawPartners();
    this.showConversation();
  }

  /** Somebody has just written. */
  hear(partnerId: number): void {
    if (partnerId === ChatManager.GetCurrentChatId()) this.addLatest();
    this.drawPartners();
  }

  addLatest(): void {
    const latest = ChatManager.currentChatUnit?.chatMsgList.at(-1);
    if (latest) this.lines.add([privateLine(latest)]);
  }

  showConversation(): void {
    this.lines.show((ChatManager.currentChatUnit?.chatMsgList ?? []).map(privateLine));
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
