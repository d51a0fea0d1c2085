import type { MailInfo } from '../../generated/protocol/Mail_pb.ts';

/** The player's mails, for the mailbox and the arena's record. Each login fetches them anew. */
export const mails = {
  MailList: [] as MailInfo[],
  PvpFightEmailList: [] as MailInfo[],
};
