import type { FriendItem, HPSendGift, HPSendGiftList } from '../../../generated/protocol/Friend_pb.ts';
import { plain } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import {
  SQFRIEND_APPLY_LIST_C_VALUE,
  SQFRIEND_BLACK_LIST_C_VALUE,
  SQFRIEND_LIST_C,
  SQFRIEND_RECEIVE_GIFT_ALL_C,
  SQFRIEND_SEND_GIFT_ALL_C,
} from '../../net/requests/social.ts';
import { isLeaving } from '../../parts/leaving.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { type Dots, drawDots } from '../../shell/dots.ts';
import { GameConfig } from '../../shell/GameConfig.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { cheer } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { expectGifts, GIFT } from '../../state/friends.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ROW, showFriend } from './friendRow.ts';
import { ACCEPT, answerApplicant, REFUSE } from './relations.ts';

const notes = screenNotes.PanelFriendMainMediator;
const APPLICATIONS = 2;

const friends = () => MainPlayerData.FriendList;
const gifts = () => friends()?.filter(({ ReceiveGift }) => ReceiveGift);
const canBeGiven = ({ SendGift }: FriendItem) => !SendGift;

interface Kind {
  title: string;
  /** the key of the text before their number */
  count: string;
  row: number;
  /** none before the server has told them */
  people: () => FriendItem[] | undefined;
  ask: { SendInfo(): void };
  dots?: Dots;
  empty: string;
}

/** The tabs, in their order. */
const KINDS: Kind[] = [
  {
    title: '好友',
    count: '@FriendNum',
    row: ROW.FRIEND,
    people: friends,
    ask: SQFRIEND_LIST_C,
    dots: [RedType.RED_FRIEND_GIVE],
    empty: '还没有好友，去结识几位吧',
  },
  {
    title: '礼物',
    count: '@GiftNum',
    row: ROW.GIFT,
    people: gifts,
    ask: SQFRIEND_LIST_C,
    dots: [RedType.RED_FRIEND_GET],
    empty: '没有等待收取的礼物',
  },
  {
    title: '申请',
    count: '@ApplyNum',
    row: ROW.APPLICANT,
    people: () => MainPlayerData.ApplyList,
    ask: SQFRIEND_APPLY_LIST_C_VALUE,
    dots: [RedType.RED_FRIEND_APPLY],
    empty: '没有新的好友申请',
  },
  {
    title: '黑名单',
    count: '@BlackNum',
    row: ROW.BLACKLISTED,
    people: () => MainPlayerData.BlackList,
    ask: SQFRIEND_BLACK_LIST_C_VALUE,
    empty: '黑名单空空如也',
  },
];

/** The buttons that do at once what the tabs' dots wait for. */
const AT_ONCE = {
  m_btn_auto_gift: [RedType.RED_FRIEND_GIVE],
  m_btn_auto_get: [RedType.RED_FRIEND_GET],
  m_btn_auto_pass: [RedType.RED_FRIEND_APPLY],
};

/** The people of one kind. All kinds share their part of the window. */
class People extends WindowComponent<'Com_Friend_People'> {
  fromTop = this.ui.m_list;
  /** the player picks whom he takes off the list */
  private isDeleting = false;

  constructor(
    ui: Ui<'Com_Friend_People'>,
    private readonly kind: Kind,
  ) {
    super(ui);
  }

  onShow(): void {
    const { ui } = this;
    this.isDeleting = false;
    ui.m_btn_delete.onclick = () => {
      if (friends()?.length) this.setDeleting(true);
      else showSingleInfoConfirm('没有可供删除的好友');
    };
    ui.m_btn_delete_cancel.onclick = () => this.setDeleting(false);
    super.onShow();
  }

  askServer(): void {
    this.kind.ask.SendInfo();
  }

  draw(): void {
    const { ui, kind, isDeleting } = this;
    const people = kind.people()?.filter(({ PlayerId }) => !isLeaving(PlayerId));
    ui.m_page.selectedIndex = kind.row;
    ui.m_lab_desc.textContent = `${textOf(kind.count)}${people?.length}/${GameConfig.LimitFriendList}`;
    ui.m_lab_desc.toggleAttribute('data-untold', !people);
    ui.m_n45.textContent = String(MainPlayerData.PlayerInfo?.friendValue ?? 0);
    ui.m_empty.textContent = kind.empty;
    ui.m_btn_delete.hidden = isDeleting;
    for (const [button, canDo] of [
      [ui.m_btn_delete, friends()?.length],
      [ui.m_btn_auto_gift, friends()?.some(canBeGiven)],
      [ui.m_btn_auto_get, gifts()?.length],
      [ui.m_btn_auto_pass, MainPlayerData.ApplyList?.length],
      [ui.m_btn_auto_refuse, MainPlayerData.ApplyList?.length],
    ] as const)
      button.classList.toggle('grayed', !canDo);
    ui.m_btn_delete_cancel.hidden = !isDeleting;
    const row = isDeleting ? ROW.TO_DELETE : kind.row;
    ui.m_list.fill(
      people ?? [],
      (item, person) => showFriend(item, row, person),
      ({ PlayerId }) => PlayerId,
    );
  }

  private setDeleting(isDeleting: boolean): void {
    this.isDeleting = isDeleting;
    this.draw();
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [notes.RECIVEGIFTALL]: HPSendGiftList;
    [notes.SENDGIFT]: HPSendGift;
  }
}

/** Friends, the gifts that they send, who wants to be one, and who may not. */
export class PanelFriendMainMediator extends TabbedMediator<'Com_Friend_Win_Main'> {
  static readonly NAME = 'PanelFriendMainMediator';
  settings = { resGroupName: 'Panel_Friend', window: 'Com_Friend_Win_Main' } as const;
  on = {
    [NotificationIDs.ID_OpenFriendPanel]: () => this.open(),
    // they come before the player, also when the window still loads, but not when he is about something else
    [notes.APPLYLIST]: () => {
      if (!this.isOpen || this.isInUse || !MainPlayerData.ApplyList?.length) return;
      if (this.ui) this.tabs.open(APPLICATIONS);
      else this.first = APPLICATIONS;
    },
  };
  whileShown = {
    [notes.SENDGIFT]: ({ PlayerId }: HPSendGift) => {
      const name = friends()?.find(friend => friend.PlayerId === PlayerId)?.Name ?? '';
      cheer(`你刚才赠送了${plain(name)}一份礼物`);
    },
    [notes.SENDGIFTALL]: () => cheer('一键赠送成功'),
    [notes.RECIVEGIFT]: () => cheerFor(1),
    [notes.RECIVEGIFTALL]: ({ PlayerId }: HPSendGiftList) => cheerFor(PlayerId.length),
  };
  drawOn = [
    NotificationIDs.ID_FriendList,
    NotificationIDs.ID_UpdateHPPlayerInfoSync,
    notes.APPLYLIST,
    notes.BLACKLIST,
    notes.REFRESHLIST,
    notes.SENDGIFT,
    notes.SENDGIFTALL,
    notes.RECIVEGIFT,
    notes.RECIVEGIFTALL,
    notes.ADDBLACKLIST,
  ];

  /** the tab on which it opens */
  private first = 0;
  /** the player has tapped something there since it opened */
  private isInUse = false;

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_people: ui } = this.ui;
    this.ui.el.onclick = () => {
      this.isInUse = true;
    };
    this.tabs = new Tabs(
      m_tabs,
      KINDS.map(kind => ({ title: kind.title, dots: kind.dots, page: new People(ui, kind) })),
    );
    ui.m_btn_add_friend.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelFriendAdd);
    ui.m_btn_auto_gift.onclick = () => {
      if (friends()?.some(canBeGiven)) SQFRIEND_SEND_GIFT_ALL_C.SendInfo();
      else showSingleInfoConfirm('没有可以赠送礼物的朋友');
    };
    ui.m_btn_auto_get.onclick = () => {
      if (gifts()?.length) expectGifts(SQFRIEND_RECEIVE_GIFT_ALL_C.SendInfo());
      else showSingleInfoConfirm('没有可以收取的礼物');
    };
    ui.m_btn_auto_pass.onclick = () => answerAll(ACCEPT);
    ui.m_btn_auto_refuse.onclick = () => answerAll(REFUSE);
  }

  OnEnable(): void {
    if (this.first) this.tabs.open(this.first);
    else this.tabs.openWhatWaits();
    this.first = 0;
    this.isInUse = false;
  }

  AddRed(): void {
    super.AddRed();
    drawDots(this.ui.m_people, AT_ONCE);
  }
}

const cheerFor = (gifts: number) => cheer(`友情点+${GIFT * BigInt(gifts)}`);

function answerAll(answer: number): void {
  for (const { PlayerId } of MainPlayerData.ApplyList ?? []) answerApplicant(PlayerId, answer);
}
