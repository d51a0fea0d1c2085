import type {
  FriendRecommendItem,
  HPFriendRecommendRet,
} from '../../../generated/protocol/FriendRecommend_pb.ts';
import type { HPSeeOtherPlayerInfoRet } from '../../../generated/protocol/Snapshot_pb.ts';
import { textOf } from '../../config/texts.ts';
import { code } from '../../net/code.ts';
import { SQSEARCH_PLAYER_INFO_C } from '../../net/requests/pvp.ts';
import { SQFRIEND_APPLY_C, SQRECOMMEND_FRIEND_LIST_C } from '../../net/requests/social.ts';
import { type Sender, waiting } from '../../net/sender.ts';
import type { UserEntry } from '../../parts/users.ts';
import { knownUser } from '../../parts/users.ts';
import { onEnter } from '../../platform/ui/enter.ts';
import { askFor } from '../../shell/askFor.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GameConfig } from '../../shell/GameConfig.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { cheer } from '../../shell/toast.ts';
import { hasFailed } from '../../shell/underWay.ts';
import { askWhoIsWho, isBlacklisted } from '../../state/friends.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ROW, showPerson } from './friendRow.ts';

const notes = screenNotes.PanelFriendAddMediator;

interface Stranger extends UserEntry {
  id: number;
}

const recommended = ({
  PlayerId: id,
  Name: name,
  Level: level,
  vipLv: vip,
  FightValue: power,
}: FriendRecommendItem) => ({
  id,
  name,
  level,
  vip,
  power,
});

function found({ PlayerInfo }: HPSeeOtherPlayerInfoRet): Stranger[] {
  if (!PlayerInfo?.PlayerInfo) return [];
  return [{ id: PlayerInfo.PlayerId, ...knownUser(PlayerInfo.PlayerInfo) }];
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [notes.SEEOTHERPLAYERINFO]: HPSeeOtherPlayerInfoRet;
    [notes.ADDFRIENDINBLACKLIST]: number | string;
    [notes.REFRESHRECOMMENDLIST]: HPFriendRecommendRet;
  }
}

/** Players who might become friends: some whom the server recommends, or one who is looked for. */
export class PanelFriendAddMediator extends BaseMediator<'Com_Friend_Win_Add_Friend'> {
  static readonly NAME = 'PanelFriendAddMediator';
  settings = { resGroupName: 'Panel_Friend', window: 'Com_Friend_Win_Add_Friend' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelFriendAdd]: () => this.open(),
    // they may come while the window still loads
    [notes.REFRESHRECOMMENDLIST]: ({ FriendRecommendItem }: HPFriendRecommendRet) => {
      if (this.isOpen) this.recommend(FriendRecommendItem.map(recommended));
    },
    [notes.SEEOTHERPLAYERINFO]: (message: HPSeeOtherPlayerInfoRet) => {
      if (this.isOpen) this.found = found(message);
    },
    [notes.ADDFRIENDINBLACKLIST]: (player: number | string) => this.ask(Number(player)),
    [NotificationIDs.ID_Refused]: (request: number) => {
      if (request === code.SEARCH_PLAYER_INFO_C) this.found = undefined;
    },
  };
  drawOn = [
    notes.REFRESHRECOMMENDLIST,
    notes.SEEOTHERPLAYERINFO,
    notes.ADDFRIENDINBLACKLIST,
    NotificationIDs.ID_FriendList,
    screenNotes.PanelFriendMainMediator.BLACKLIST,
  ];

  private recommended?: Stranger[];
  /** who was looked for: nobody until he is found */
  private found?: Stranger[];
  /** who has been asked */
  private readonly applied = new Set<number>();

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_refresh.onclick = () => {
      this.found = undefined;
      this.askForStrangers(waiting(SQRECOMMEND_FRIEND_LIST_C));
    };
    ui.m_btn_find.onclick = () => this.find(ui.m_input.value);
    onEnter(ui.m_input, () => this.find(ui.m_input.value));
    ui.m_btn_addall.onclick = () => {
      for (const stranger of this.shown) this.apply(stranger);
    };
  }

  askServer(): void {
    askWhoIsWho();
    this.askForStrangers(SQRECOMMEND_FRIEND_LIST_C);
  }

  /** An answer without anybody may be an empty one, of which no screen hears. */
  private async askForStrangers({ SendInfo }: Sender<[]>): Promise<void> {
    const { recommended } = this;
    if ((await SendInfo()) !== 'answered' || !this.isOpen || this.recommended !== recommended) return;
    this.recommend([]);
    this.draw();
  }

  draw(): void {
    const { ui, shown, applied } = this;
    ui.m_lab_friend_count.textContent = `${textOf('@FriendNum')}${MainPlayerData.FriendList?.length ?? 0}/${GameConfig.LimitFriendList}`;
    ui.m_list.fill(shown, (row, stranger) => {
      const isAsked = applied.has(stranger.id);
      showPerson(row, ROW.RECOMMENDED, stranger);
      row.m_n33.textContent = isAsked ? textOf('@WaitForAgree') : '申请好友';
      row.m_n33.disabled = isAsked;
      row.m_n33.classList.toggle('primary', !isBlacklisted(stranger.id));
      row.m_n33.onclick = () => this.apply(stranger);
    });
  }

  OnDisable(): void {
    this.recommended = undefined;
    this.found = undefined;
    this.applied.clear();
    this.ui.m_input.value = '';
  }

  private get shown(): Stranger[] {
    return this.found ?? this.recommended ?? [];
  }

  private recommend(strangers: Stranger[]): void {
    if (this.recommended) cheer(strangers.length ? '列表已刷新' : '没有适合添加好友的玩家');
    this.recommended = strangers;
  }

  private find(name: string): void {
    if (!name) return showSingleInfoConfirm('请输入要查找的玩家名字');
    if (name === MainPlayerData.PlayerInfo?.name) return showSingleInfoConfirm('请输入其他玩家的名字');
    GlobalVas.isAddSearchPlayer = true;
    askFor(this.ui.el, () => SQSEARCH_PLAYER_INFO_C.SendInfo(name));
    this.found = [];
    this.draw();
  }

  private apply({ id }: Stranger): void {
    if (isBlacklisted(id)) {
      const question = '是否将该玩家移出黑名单并发送好友申请？';
      return showDoubleInfoConfirm(question, GlobalVas.Confirm_New_Type4, id);
    }
    if (this.applied.has(id)) return;
    this.ask(id);
    this.draw();
  }

  private async ask(id: number): Promise<void> {
    if (this.isOpen) this.applied.add(id);
    if (hasFailed(await SQFRIEND_APPLY_C.SendInfo(id))) this.applied.delete(id);
  }
}
