import type { FriendItem } from '../../../generated/protocol/Friend_pb.ts';
import {
  SQFRIEND_ADD_C,
  SQFRIEND_BLACK_C,
  SQFRIEND_DELETE_C,
  SQFRIEND_RECEIVE_GIFT_C,
  SQFRIEND_SEND_GIFT_C,
} from '../../net/requests/social.ts';
import {
  listedUser,
  openPlayerCard,
  openPrivateChat,
  SetUserInfoData,
  type UserEntry,
} from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { dropApplicant } from '../../state/friends.ts';

/** What a row offers: the pages of its `m_c1`. */
export const ROW = {
  FRIEND: 0,
  GIFT: 1,
  APPLICANT: 2,
  BLACKLISTED: 3,
  TO_DELETE: 4,
  RECOMMENDED: 5,
} as const;

/** What `SQFRIEND_BLACK_C` and `SQFRIEND_ADD_C` do with a player. */
export const ADD = 1;
export const REMOVE = 2;

/** Shows who somebody is. A tap on him opens his card. */
export function showPerson(row: Ui<'Com_Friend_Row'>, page: number, person: UserEntry): void {
  SetUserInfoData(row.m_user, person);
  row.m_c1.selectedIndex = page;
  row.m_btn_playerdetail.onclick = () => openPlayerCard(person.name, person);
}

export function showFriend(
  row: Ui<'Com_Friend_Row'>,
  page: number,
  friend: FriendItem,
  redraw: () => void,
): void {
  const { PlayerId: id, Name, Level, isOnline, SendGift, ReceiveGift } = friend;
  showPerson(row, page, listedUser(friend));
  row.m_c4.selectedIndex = isOnline ? 0 : 1;
  row.m_btn_send_heart.disabled = row.m_btn_return_gift.disabled = Boolean(SendGift);
  row.m_btn_get_heart.disabled = !ReceiveGift;
  const answer = (option: number) => () => {
    dropApplicant(id);
    SQFRIEND_ADD_C.SendInfo(id, option);
    redraw();
  };
  const taps = {
    m_btn_send_heart: () => SQFRIEND_SEND_GIFT_C.SendInfo(id),
    m_btn_private_chat: () => openPrivateChat(id, Name, Level),
    m_btn_add_black: () => SQFRIEND_BLACK_C.SendInfo(id, ADD),
    m_btn_delete_quick: () => SQFRIEND_DELETE_C.SendInfo(id),
    m_btn_delete: () => SQFRIEND_DELETE_C.SendInfo(id),
    m_btn_return_gift: () => SQFRIEND_SEND_GIFT_C.SendInfo(id),
    m_btn_get_heart: () => SQFRIEND_RECEIVE_GIFT_C.SendInfo(id),
    m_btn_agree: answer(ADD),
    m_btn_disagree: answer(REMOVE),
    m_btn_remove_black: () => SQFRIEND_BLACK_C.SendInfo(id, REMOVE),
  };
  for (const [name, tap] of Object.entries(taps)) {
    const button = row[name as keyof typeof taps];
    button.onclick = () => {
      // until the answer comes, and the list is drawn anew
      button.disabled = name !== 'm_btn_private_chat';
      tap();
    };
  }
}
