/*
 * Answers what players ask about guilds: finding, founding and joining them, leading their
 * members, and changing name, notice and entry rules. A request passes its checks first, and a
 * `Refusal` thrown there ends it before anything is paid or changed. The guilds and their members
 * are kept in `guilds.ts`; the handlers here decide who may do what, call its functions, and build
 * the answer from the state that results. Several helpers serve both as a check and as a lookup,
 * so a handler that needs a guild or a member gets it from them already tested.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPApplyGuildRetSchema,
  HPApplyGuildSchema,
  HPApplyListOprRetSchema,
  HPApplyListOprSchema,
  HPCreateGuildRetSchema,
  HPCreateGuildSchema,
  HPDissolveGuildRetSchema,
  HPGetGuildApplyListRetSchema,
  HPGetGuildInfoRetSchema,
  HPGetGuildListRetSchema,
  HPGetGuildListSchema,
  HPGetGuildMemberListRetSchema,
  HPGetGuildRecordRetSchema,
  HPGuildMemberOprSchema,
  HPSearchGuildRetSchema,
  HPSearchGuildSchema,
  HPSetGuildNameRetSchema,
  HPSetGuildNameSchema,
  HPSetGuildNoticeRetSchema,
  HPSetGuildNoticeSchema,
  HPSetGuildRetSchema,
  HPSetGuildSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { toName } from '../../../src/config/restrict.ts';
import { code } from '../../../src/net/code.ts';
import { BASE, baseItems, baseText, DEPUTY, LEADER } from '../../../src/state/guild.ts';
import { asc } from '../../../src/state/order.ts';
import { playerWith } from '../../accounts.ts';
import { type Feature, rule } from '../../feature.ts';
import { frame } from '../../frame.ts';
import { DAY, HOUR, now } from '../../now.ts';
import { type Player, tell } from '../../player.ts';
import { pay } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { isOnline } from '../../residents.ts';
import { proclaim } from '../chat.ts';
import {
  accept,
  apply,
  dissolve,
  EVENT,
  expel,
  found,
  guildOf,
  guilds,
  idOf,
  infoOf,
  leaderOf,
  leave,
  log,
  MEMBER,
  memberOf,
  membersOf,
  move,
  needGuild,
  obstacle,
  seen,
  woo,
} from './guilds.ts';

const LONGEST = { name: 8, notice: 60 };
const LAST_PAGE = 1;
/**
 * The records lie oldest first, so a negative slice takes the newest: of 130, the 31st to the
 * 130th go out.
 */
const LATEST = 100;

/**
 * Sorted before a caller cuts or filters, so an `index` of 20 and a `num` of 10 give the 21st to
 * the 30th guild by rank. An info without a rank counts as 0 and comes first.
 */
const infos = (viewer: Player) =>
  guilds()
    .map(guild => infoOf(guild, viewer))
    .sort(asc(({ rank = 0 }) => rank));

/**
 * Callers must store the returned name, not the typed one, because length and uniqueness are
 * tested on what `toName` gives. A guild's own present name counts as taken too.
 */
function nameFor(typed: string): string {
  const name = toName(typed);
  if (!name) throw new Refusal('nameInvalid');
  // Spreading counts code points, so a rare character made of two UTF-16 units counts once.
  if ([...name].length > LONGEST.name) throw new Refusal('textTooLong');
  if (guilds().some(guild => guild.name === name)) throw new Refusal('guildNameTaken');
  return name;
}

function checkNotice(notice: string): void {
  if (notice.length > LONGEST.notice) throw new Refusal('textTooLong');
}

function needNone(player: Player): void {
  if (guildOf(player)) throw new Refusal('inGuild');
}

/**
 * For requests in which an officer acts on somebody else. The rank must be strictly lower, so a
 * deputy can't touch another deputy, and nobody can act on himself.
 */
function memberWith(player: Player, id: number): Player {
  const guild = needGuild(player, DEPUTY);
  const member = playerWith(id);
  if (guildOf(member) !== guild) throw new Refusal('notFound');
  if (member.guild.pos >= player.guild.pos) throw new Refusal('noRight');
  return member;
}

/**
 * Both a handler and the closing answer of others, which call it after their change so that the
 * list shows the new ranks. The player must still be in a guild by then.
 */
const memberList = (player: Player) =>
  frame(code.GUILD_MEMBER_LIST_S, HPGetGuildMemberListRetSchema, {
    guildMemberInfo: membersOf(needGuild(player)).map(memberOf),
    value: LAST_PAGE,
  });

const applicantList = (player: Player) =>
  frame(code.GUILD_APPLY_LIST_S, HPGetGuildApplyListRetSchema, {
    guildMemberInfo: [...needGuild(player).applicants].map(id => memberOf(playerWith(id))),
    value: LAST_PAGE,
  });

/** By the `opType` of a request: what an officer does with a member. */
const MOVES: Record<number, (member: Player, officer: Player) => void> = {
  0: member => move(guildOf(member)!, member, MEMBER),
  2: member => move(guildOf(member)!, member, DEPUTY),
  // The successor rises before the old leader steps down, so the guild isn't without a leader in
  // between.
  3(member, officer) {
    move(guildOf(member)!, member, LEADER);
    move(guildOf(member)!, officer, MEMBER);
  },
  4: member => expel(guildOf(member)!, member),
};
/** the only one that a deputy may do, too */
const EXPEL = 4;

/** Who belongs to which guild, and who may say so. */
export default {
  lock: 'guild',
  requests: [
    rule(code.GUILD_GET_LIST_C, HPGetGuildListSchema, (player, { index, num }) =>
      frame(code.GUILD_GET_LIST_S, HPGetGuildListRetSchema, {
        guildInfo: infos(player).slice(index, index + num),
        value: LAST_PAGE,
      }),
    ),
    rule(code.GUILD_SEARCH_C, HPSearchGuildSchema, (player, { name }) =>
      frame(code.GUILD_SEARCH_S, HPSearchGuildRetSchema, {
        guildInfo: infos(player).filter(guild => guild.name?.includes(name)),
        value: LAST_PAGE,
      }),
    ),

    rule(code.GUILD_CREATE_C, HPCreateGuildSchema, (player, { name, notice, ...rules }) => {
      needNone(player);
      checkNotice(notice);
      const called = nameFor(name);
      if (player.info.VipLevel < Number(baseText(BASE.FOUNDER_VIP))) throw new Refusal('vipTooLow');
      // Who left at 10:00 can found again from 14:00 on; exactly four hours are enough.
      if (now() < player.leftGuild + 4 * HOUR) throw new Refusal('leftRecently');
      // Paid after all the checks above, so a refused founding costs nothing.
      pay(player, baseItems(BASE.FOUNDATION));
      const { isAutoJoin, joinLv, joinCombat } = rules;
      woo(found(player, called, notice, { isAutoJoin, joinLv, joinCombat }));
      proclaim('foundedGuild', called);
      return frame(code.GUILD_CREATE_S, HPCreateGuildRetSchema, { value: 1 });
    }),

    rule(code.GUILD_APPLY_C, HPApplyGuildSchema, (player, { guildId }) => {
      needNone(player);
      const guild = guilds().find(({ id }) => id === guildId);
      if (!guild) throw new Refusal('guildNotFound');
      if (guild.applicants.has(idOf(player))) throw new Refusal('alreadyApplied');
      // Yields the key of a refusal, or nothing if the player may apply.
      const why = obstacle(guild, player);
      if (why) throw new Refusal(why);
      apply(guild, player);
      return frame(code.GUILD_APPLY_S, HPApplyGuildRetSchema, { guildInfo: infoOf(guild, player) });
    }),
    rule(code.GUILD_APPLY_LIST_C, EmptySchema, applicantList),
    rule(code.GUILD_APPLY_OPR_C, HPApplyListOprSchema, (player, { playerId, OprType }) => {
      const guild = needGuild(player, DEPUTY);
      if (!guild.applicants.has(playerId)) throw new Refusal('notFound');
      const applicant = playerWith(playerId);
      // Only an acceptance is tested again, since the applicant may have changed since applying;
      // turning somebody down is always possible. If the test fails, the application stays in the
      // list.
      const why = OprType ? obstacle(guild, applicant) : undefined;
      if (why) throw new Refusal(why);
      guild.applicants.delete(playerId);
      if (OprType) accept(guild, applicant);
      tell(applicant, code.GUILD_APPLY_OPR_S, HPApplyListOprRetSchema, { succ: OprType });
      // The list is built after the deletion, so the officer sees it without this applicant.
      return [
        frame(code.GUILD_APPLY_OPR_S, HPApplyListOprRetSchema, { succ: OprType }),
        applicantList(player),
      ];
    }),

    rule(code.GUILD_GET_INFO_C, EmptySchema, player =>
      frame(code.GUILD_GET_INFO_S, HPGetGuildInfoRetSchema, { guildInfo: infoOf(needGuild(player), player) }),
    ),
    rule(code.GUILD_MEMBER_LIST_C, EmptySchema, memberList),
    rule(code.GUILD_MEMBER_OPR_C, HPGuildMemberOprSchema, (player, { playerId, opType }) => {
      const member = memberWith(player, playerId);
      // A number without an entry, such as 1, ends here instead of calling undefined.
      if (!MOVES[opType]) throw new Refusal('notFound');
      // A deputy who sends 4 passes, but with 0, 2 or 3 is refused.
      if (opType !== EXPEL && player.guild.pos < LEADER) throw new Refusal('noRight');
      MOVES[opType](member, player);
      return memberList(player);
    }),

    rule(code.GUILD_EXIT_C, EmptySchema, player => {
      const guild = needGuild(player);
      // A leader must hand over the lead or dissolve the guild instead.
      if (player.guild.pos === LEADER) throw new Refusal('leaderStays');
      leave(guild, player);
    }),
    rule(code.GUILD_DISSOLVE_C, EmptySchema, player => {
      dissolve(needGuild(player, LEADER));
      return frame(code.GUILD_DISSOLVE_S, HPDissolveGuildRetSchema, { succ: 1 });
    }),
    rule(code.GUILD_IMPEACH, EmptySchema, player => {
      const guild = needGuild(player);
      const leader = leaderOf(guild);
      // The wait depends on who asks: deputies have their own number of days, everybody else the
      // other.
      const days = baseText(player.guild.pos === DEPUTY ? BASE.DEPUTY_IMPEACHES : BASE.MEMBER_IMPEACHES);
      // Being online now outweighs an old entry in `seen`. If the setting were 7, a leader last
      // seen ten days ago could be replaced, one seen six days ago not. Without an entry the sum
      // is NaN, the comparison fails, and the leader counts as present.
      const isAway = !isOnline(leader) && now() >= seen.get(leader)! + Number(days) * DAY;
      if (leader === player || !isAway) throw new Refusal('failed');
      pay(player, baseItems(BASE.IMPEACHMENT));
      move(guild, leader, MEMBER);
      move(guild, player, LEADER);
      log(guild, EVENT.IMPEACHED, player);
      return memberList(player);
    }),

    rule(code.GUILD_CHANGE_NAME_C, HPSetGuildNameSchema, (player, { name }) => {
      const guild = needGuild(player, DEPUTY);
      const called = nameFor(name);
      // The setting is a text in hours: "24" would block a new name for a day after the last one.
      if (now() < guild.renamed + Number(baseText(BASE.NEW_NAME_HOURS)) * HOUR)
        throw new Refusal('coolingDown');
      pay(player, baseItems(BASE.NEW_NAME));
      Object.assign(guild, { name: called, renamed: now() });
      // Each member's info carries a copy of the guild's name, which would otherwise keep the old
      // one.
      for (const { info } of membersOf(guild)) info.guildName = called;
      log(guild, EVENT.RENAMED, player, called);
      return frame(code.GUILD_CHANGE_NAME_S, HPSetGuildNameRetSchema, { succ: 1 });
    }),
    rule(code.GUILD_CHANGE_NOTICE_C, HPSetGuildNoticeSchema, (player, { notice }) => {
      const guild = needGuild(player, DEPUTY);
      checkNotice(notice);
      guild.notice = notice;
      log(guild, EVENT.NOTICE, player, notice);
      return frame(code.GUILD_CHANGE_NOTICE_S, HPSetGuildNoticeRetSchema, { succ: 1 });
    }),
    rule(code.GUILD_CHANGE_SET_C, HPSetGuildSchema, (player, { autoJoin, joinLv, joinCombat }) => {
      // Replaces all three rules at once; the request's `autoJoin` is the guild's `isAutoJoin`.
      Object.assign(needGuild(player, DEPUTY), { isAutoJoin: autoJoin, joinLv, joinCombat });
      return frame(code.GUILD_CHANGE_SET_S, HPSetGuildRetSchema, { succ: 1 });
    }),
    rule(code.GUILD_RECORD_LIST_C, EmptySchema, player =>
      frame(code.GUILD_RECORD_LIST_S, HPGetGuildRecordRetSchema, {
        guildRecordInfo: needGuild(player).records.slice(-LATEST),
        value: LAST_PAGE,
      }),
    ),
  ],
} satisfies Feature;
