import type { MailInfo } from '../../generated/protocol/Mail_pb.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { ofPlayer } from '../shell/ofPlayer.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';

const none = () => ({
  MailList: [] as MailInfo[],
  PvpFightEmailList: [] as MailInfo[],
  /** a list that the server has made before it heard of these still has them */
  deleted: new Set<number>(),
  /** since a login: what is told next replaces them */
  areOld: false,
});

/** The player's mails, for the mailbox and the arena's record. Each login fetches them anew. */
export const mails = ofPlayer(none);

export const forgetMails = () => Object.assign(mails, none());

/** A mail's `MailClassify`; any other value counts as the system's too. */
export const NORMAL = 1;
export const SYSTEM = 2;

const isArenaRecord = ({ Type }: MailInfo) => Type === GlobalVas.MailType.ARENA_ALL;

/** What a page of the mailbox lists, the latest first. The arena has a record of its own. */
export function mailsOf(page: number): MailInfo[] {
  return mails.MailList.filter(mail =>
    page === NORMAL ? mail.MailClassify === NORMAL && !isArenaRecord(mail) : mail.MailClassify !== NORMAL,
  ).reverse();
}

export const hasUnread = (page: number) => mailsOf(page).some(({ readed }) => !readed);

/** They have been read, or their rewards taken. */
export function closeMails(ids: number[]): void {
  for (const mail of mails.MailList) if (ids.includes(mail.Id)) Object.assign(mail, { readed: 1, isRead: 1 });
  // of one that is only read the server says nothing
  RedPointMgr.instance.renew();
}

export function dropMails(ids: number[]): void {
  for (const id of ids) mails.deleted.add(id);
  for (const list of ['MailList', 'PvpFightEmailList'] as const)
    mails[list] = mails[list].filter(({ Id }) => !ids.includes(Id));
}
