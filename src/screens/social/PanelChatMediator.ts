import type { HPChatMsg, HPPushChat } from '../../../generated/protocol/Chat_pb.ts';
import type { HPMsgPush } from '../../../generated/protocol/Friend_pb.ts';
import { textOf, withTexts } from '../../config/texts.ts';
import { SQFRIEND_APPLY_LIST_C_VALUE } from '../../net/requests/social.ts';
import { onEnter } from '../../platform/ui/enter.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { ChatManager, type Msg } from '../../state/ChatManager.ts';
import { inGuild } from '../../state/guild.ts';
import { ChatLines } from './ChatLines.ts';
import { EMOJI, type Line, publicLine } from './chatText.ts';
import { PrivateChat } from './PrivateChat.ts';
import { takeUnheard } from './sayings.ts';
import { sendChat } from './sendChat.ts';

const WORLD = 1;
const GUILD = 2;
const PRIVATE = 3;
const SYSTEM = 4;
/** by their numbers, from 1 on */
const TABS = [
  { title: '世界', channel: 'world' },
  { title: '@Guild', channel: 'guild' },
  { title: '私聊', channel: 'private' },
  { title: '系统', channel: 'system' },
] as const;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the tab, from 1 on; the world's unless it is given */
    [NotificationIDs.ID_OpenChatPanel]: number | undefined;
    [NotificationIDs.ID_OnPushChatRecv]: HPPushChat;
    [NotificationIDs.ID_OnHpMsgPushRecv]: HPMsgPush;
  }
}

/** The chat: what the world, the guild, other players and the game say. */
export class PanelChatMediator extends BaseMediator<'Com_chat_win', number | undefined> {
  static readonly NAME = 'PanelChatMediator';
  settings = {
    resGroupName: 'Panel_Chat',
    window: 'Com_chat_win',
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = { [NotificationIDs.ID_OpenChatPanel]: (tab?: number) => this.open(tab) };
  whileShown = {
    [screenNotes.PanelChatMediator.UNHEARD]: () => this.show(this.tab),
    [NotificationIDs.ID_OnPushChatRecv]: ({ ChatMsg }: HPPushChat) => this.hear(ChatMsg),
    [NotificationIDs.ID_OnHpMsgPushRecv]: ({ MsgBoxUnit }: HPMsgPush) => {
      if (!ChatManager.currentChatUnit) return this.showPartners();
      if (this.tab === PRIVATE) this.conversation.hear(MsgBoxUnit!.PlayerId);
      this.look();
    },
    [NotificationIDs.ID_HPMsgBoxInfo]: () => this.showPartners(),
    // a conversation ends with who is put on it
    [screenNotes.PanelFriendMainMediator.BLACKLIST]: () => this.showPartners(),
    [NotificationIDs.ID_OnOffLineMsgListRecv]: () => this.conversation.showConversation(),
    [NotificationIDs.ID_InitNewGuildPlayerInfo]: () => this.tab === GUILD && !inGuild() && this.turnTo(WORLD),
  };

  private tab = WORLD;
  private lines!: ChatLines;
  private conversation!: PrivateChat;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    const { m_n20: input, m_n22: picker, m_btn_news: news } = ui;
    this.lines = new ChatLines(ui.m_n15, news);
    this.conversation = new PrivateChat(ui, new ChatLines(ui.m_n25, news));
    news.onclick = () => this.toNewest();
    ui.m_n27.fill(TABS, (tab, { title }) => {
      tab.title.textContent = withTexts(title);
    });
    ui.m_n27.onChoose = (_, index) => this.choose(index + 1);
    ui.m_n24.onChoose = ({ data }) => {
      ChatManager.currentChatUnit = data as Msg;
      this.turnTo(PRIVATE);
    };
    ui.m_n23.onclick = () => this.openFriends();

    picker.m_list.fill(Object.entries(EMOJI), (face, [, picture]) => {
      face.icon.url = `ui://Panel_Chat/${picture}`;
    });
    picker.m_list.onTap = ({ data }) => {
      input.value += `(:${(data as [string, string])[0]}`;
      picker.visible = false;
    };
    ui.m_n18.onclick = () => {
      picker.visible = !picker.visible;
    };
    ui.m_n19.onclick = () => this.send();
    onEnter(input, () => this.send());
    // a button would take the focus, and with it the phone's keyboard, from who goes on writing
    ui.m_foot.onpointerdown = event => {
      if (event.target !== input) event.preventDefault();
    };
  }

  askServer(): void {
    if (this.tab === PRIVATE) this.conversation.fetch();
  }

  draw(): void {
    const { ui, tab } = this;
    ui.m_n27.selectedIndex = tab - 1;
    ui.m_c1.selectedIndex = Number(tab === PRIVATE);
    // there only the game speaks
    ui.m_foot.hidden = tab === SYSTEM;
  }

  OnEnable(): void {
    this.ui.m_n22.visible = false;
    this.show(this.body ?? WORLD);
  }

  /** Who opens it next may be another player, or want to write to somebody else. */
  OnDisable(): void {
    this.ui.m_n20.value = '';
  }

  /** The dots of what the player is not looking at. */
  AddRed(): void {
    const { isHaveAllianceMsg, isHaveNewPersonMsg } = ChatManager;
    const light = (tab: number, isLit: boolean) => {
      showDot(this.ui.m_n27.row(tab - 1)!, isLit && tab !== this.tab);
    };
    light(GUILD, isHaveAllianceMsg && inGuild());
    light(PRIVATE, isHaveNewPersonMsg);
  }

  private toNewest(): void {
    const { m_n15, m_n25 } = this.ui;
    (this.tab === PRIVATE ? m_n25 : m_n15).scrollTo(0, true);
  }

  private choose(tab: number): void {
    if (tab === this.tab) return;
    if (tab !== GUILD || inGuild()) return this.turnTo(tab);
    this.draw();
    TipManager.Instance.ShowFixTip(textOf('@joinGuildPlease'));
  }

  private turnTo(tab: number): void {
    this.show(tab);
    this.askAnew();
  }

  private showPartners(): void {
    if (this.tab === PRIVATE) this.turnTo(PRIVATE);
    else this.look();
  }

  private show(tab: number): void {
    this.tab = tab;
    this.draw();
    const said = tab === GUILD ? ChatManager.GuildMsgList : ChatManager.WorldMsgList;
    if (tab === PRIVATE) this.conversation.show();
    else this.lines.show(said.map(message => this.lineOf(message)));
    this.ui.m_n20.value ||= takeUnheard(TABS[tab - 1].channel);
    this.look();
  }

  /** The player has the tab before him: nothing that waited there is new any more. */
  private look(): void {
    if (this.tab === GUILD) ChatManager.isHaveAllianceMsg = false;
    if (this.tab === PRIVATE) ChatManager.isHaveNewPersonMsg = false;
    this.AddRed();
    sendNotification(NotificationIDs.ID_UpdateLiaotIanRed);
  }

  private lineOf(message: HPChatMsg): Line | undefined {
    const { channel } = TABS[this.tab - 1];
    return channel === 'private' ? undefined : publicLine[channel](message);
  }

  private hear(messages: HPChatMsg[]): void {
    this.lines.add(messages.map(message => this.lineOf(message)));
    this.look();
  }

  private send(): void {
    const { m_n20: input } = this.ui;
    const { channel } = TABS[this.tab - 1];
    const partner = ChatManager.GetCurrentChatId();
    if (!sendChat(channel, input.value)) return;
    input.value = takeUnheard(channel);
    if (channel === 'private' && partner) this.conversation.addLatest();
    this.toNewest();
  }

  private openFriends(): void {
    sendNotification(NotificationIDs.ID_OpenFriendPanel);
    SQFRIEND_APPLY_LIST_C_VALUE.SendInfo();
  }
}
