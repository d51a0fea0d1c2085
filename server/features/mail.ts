import { create } from '@bufbuild/protobuf';
import {
  type MailInfo,
  MailInfoSchema,
  MailType,
  OPMailDelRetSchema,
  OPMailDelSchema,
  OPMailGetRetSchema,
  OPMailGetSchema,
  OPMailInfoRetSchema,
  OPMailInfoSchema,
} from '../../generated/protocol/Mail_pb.ts';
import { type ItemEntry, itemsOf, shownItems } from '../../src/config/parse.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { now } from '../now.ts';
import { type Player, tell } from '../player.ts';
import { give, goods, needRoom, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';

class State {
  mails: MailInfo[] = [];
}
declare module '../player.ts' {
  interface Player extends State {}
}

const PERSONAL = 1;
const SYSTEM = 2;
const VERSION = 1;
let latest = 0;

interface Letter {
  /** for the places of its text; the client knows the player's name by itself */
  params?: (string | number)[];
  gifts?: ItemEntry[];
  isPersonal?: boolean;
  /** the arena lists it; the mailbox doesn't */
  isRecord?: boolean;
}

/** Sends a player a letter, by its row in `MailIdConfig`. */
export function sendMail(
  player: Player,
  template: number,
  { params = [], gifts = [], isPersonal, isRecord }: Letter,
) {
  const { name, content } = find('MailIdConfig', template)!;
  const mail = create(MailInfoSchema, {
    Id: ++latest,
    MailId: template,
    Type: isRecord ? MailType.ARENA_ALL : gifts.length ? MailType.Reward : MailType.Normal,
    MailClassify: isPersonal || isRecord ? PERSONAL : SYSTEM,
    readed: Number(isRecord ?? false),
    Title: name,
    // tells a letter with gifts from one that is only read
    Content: gifts.length ? content : '',
    Params: params.map(String),
    Item: shownItems(gifts),
    CreateTime: now(),
  });
  player.mails.push(mail);
  tell(player, code.MAIL_INFO_S, OPMailInfoRetSchema, { Mails: [mail], Version: VERSION });
  return mail;
}

const isFull = ({ readed, Item }: MailInfo) => !readed && Item.length > 0;
const giftsOf = (mails: MailInfo[]) => itemsOf(mails.flatMap(({ Item }) => Item));

function close(mails: MailInfo[]): void {
  for (const mail of mails) Object.assign(mail, { isRead: 1, readed: 1 });
}

const take = (hand: typeof give | typeof reward) => (player: Player, mails: MailInfo[]) => {
  const gifts = giftsOf(mails);
  needRoom(player, gifts);
  hand(player, gifts);
  close(mails);
};

/** What a request wants, by its type: with which letters, and what it does with them. */
const WISHES: [fits: (mail: MailInfo) => unknown, act: (player: Player, mails: MailInfo[]) => void][] = [
  [isFull, take(reward)],
  [
    ({ readed }) => readed,
    (player, mails) => {
      player.mails = player.mails.filter(mail => !mails.includes(mail));
    },
  ],
  // of all at once the mailbox itself shows what was in them
  [isFull, take(give)],
  [({ Item }) => !Item.length, (_, mails) => close(mails)],
];

export default {
  state: State,

  begin(player) {
    sendMail(player, 52, { gifts: goods('元宝200 铜钱2万 招募令3') });
  },

  demo(player) {
    sendMail(player, 0, {});
    sendMail(player, 45, { gifts: goods('元宝100 铜钱1万') });
    sendMail(player, 36, { params: ['曹操', '江陵'], isPersonal: true });
    sendMail(player, 38, { params: [7], gifts: goods('元宝50'), isPersonal: true });
    close([sendMail(player, 38, { params: [12], gifts: goods('元宝30'), isPersonal: true })]);
  },

  dots: { [RedType.RED_MAIL]: ({ mails }) => mails.some(({ readed }) => !readed) },

  requests: [
    rule(code.MAIL_INFO_C, OPMailInfoSchema, ({ mails: Mails }) =>
      frame(code.MAIL_INFO_S, OPMailInfoRetSchema, { Mails, Version: VERSION }),
    ),

    rule(code.MAIL_GET_C, OPMailGetSchema, (player, { Id, Type, MailClassify }) => {
      if (!WISHES[Type]) throw new Refusal('failed');
      const [fits, act] = WISHES[Type];
      // without an id it is about all of a kind
      const isMeant = (mail: MailInfo) =>
        Id
          ? mail.Id === Id
          : mail.Type !== MailType.ARENA_ALL &&
            (mail.MailClassify === PERSONAL) === (MailClassify === PERSONAL);
      const mails = player.mails.filter(mail => isMeant(mail) && fits(mail));
      if (!mails.length) throw new Refusal('notFound');
      act(player, mails);
      const readId = mails.map(mail => mail.Id);
      return frame(code.MAIL_GET_S, OPMailGetRetSchema, { Id, Type, MailClassify, readId });
    }),

    rule(code.MAIL_DEL_C, OPMailDelSchema, (player, { MailId }) => {
      const mail = player.mails.find(({ Id }) => Id === MailId);
      if (!mail) throw new Refusal('notFound');
      if (mail.Item.length && !mail.readed) throw new Refusal('failed');
      player.mails.splice(player.mails.indexOf(mail), 1);
      return frame(code.MAIL_DEL_S, OPMailDelRetSchema, { Success: true });
    }),
  ],
} satisfies Feature;
