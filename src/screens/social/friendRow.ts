import type { FriendItem } from '../../../generated/protocol/Friend_pb.ts';
import { SQFRIEND_RECEIVE_GIFT_C, SQFRIEND_SEND_GIFT_C } from '../../net/requests/social.ts';
import {
  listedUser,
  openPlayerCard,
  openPrivateChat,
  SetUserInfoData,
  type UserEntry,
} from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { expectGifts } from '../../state/friends.ts';
import { ACCEPT, answerApplicant, blacklist, deleteFriend, forgive, part, REFUSE } from './relations.ts';

/** What a row offers: the pages of its `m_c1`. */
export const ROW = {
  FRIEND: 0,
  GIFT: 1,
  APPLICANT: 2,
  BLACKLISTED: 3,
  TO_DELETE: 4,
  RECOMMENDED: 5,
} as const;

/** Shows who somebody is. A tap on him opens his card. */
export function showPerson(row: Ui<'Com_Friend_Row'>, page: number, person: UserEntry): void {
  SetUserInfoData(row.m_user, person);
  row.m_c1.selectedIndex = page;
  row.m_btn_playerdetail.onclick = () => openPlayerCard(person.name, person);
}

export function showFriend(row: Ui<'Com_Friend_Row'>, page: number, friend: FriendItem): void {
  const { PlayerId: id, Name, Level, isOnline, SendGift, ReceiveGift } = friend;
  showPerson(row, page, listedUser(friend));
  row.m_c4.selectedIndex = isOnline ? 0 : 1;
  row.m_btn_send_heart.disabled = row.m_btn_return_gift.disabled = Boolean(SendGift);
  row.m_btn_get_heart.disabled = !ReceiveGift;
  const taps = {
    m_btn_send_heart: () => SQFRIEND_SEND_GIFT_C.SendInfo(id),
    m_btn_private_chat: () => openPrivateChat(id, Name, Level),
    m_btn_add_black: () => blacklist(id, Name),
    m_btn_delete_quick: () => part(id, Name),
    m_btn_delete: () => deleteFriend(id),
    m_btn_return_gift: () => SQFRIEND_SEND_GIFT_C.SendInfo(id),
    m_btn_get_heart: () => expectGifts(SQFRIEND_RECEIVE_GIFT_C.SendInfo(id)),
    m_btn_agree: () => answerApplicant(id, ACCEPT),
    m_btn_disagree: () => answerApplicant(id, REFUSE),
    m_btn_remove_black: () => forgive(id),
  };
  for (const [name, tap] of Object.entries(taps)) row[name as keyof typeof taps].onclick = tap;
}
