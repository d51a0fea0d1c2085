/** How the player ends what is between him and others. Each of it takes somebody off one of the friends' lists. */
import { plain } from '../../config/format.ts';
import { SQFRIEND_ADD_C, SQFRIEND_BLACK_C, SQFRIEND_DELETE_C } from '../../net/requests/social.ts';
import { takeOff } from '../../parts/leaving.ts';
import { askWhether } from '../../shell/confirms.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import type { Outcome } from '../../shell/underWay.ts';

export const ACCEPT = 1;
export const REFUSE = 2;
/** What `SQFRIEND_BLACK_C` does with a player. */
const ADD = 1;
const REMOVE = 2;

const { REFRESHLIST } = screenNotes.PanelFriendMainMediator;

const redraw = () => sendNotification(REFRESHLIST);

export function answerApplicant(id: number, answer: number): void {
  takeOff(id, SQFRIEND_ADD_C.SendInfo(id, answer), redraw);
}

/** Takes somebody off the blacklist. */
export function forgive(id: number): Promise<Outcome> {
  const over = SQFRIEND_BLACK_C.SendInfo(id, REMOVE);
  takeOff(id, over, redraw);
  return over;
}

export function deleteFriend(id: number): void {
  takeOff(id, SQFRIEND_DELETE_C.SendInfo(id), redraw);
}

/** Deletes a friend if the player is sure; then `done`. */
export function part(id: number, name: string, done = () => {}): void {
  askWhether(`确定要与${plain(name)}解除好友关系吗？`, () => {
    deleteFriend(id);
    done();
  });
}

export function blacklist(id: number, name: string, done = () => {}): void {
  askWhether(`确定要拉黑${plain(name)}吗？\n好友关系和私聊记录会一并清除`, () => {
    takeOff(id, SQFRIEND_BLACK_C.SendInfo(id, ADD), redraw);
    done();
  });
}
