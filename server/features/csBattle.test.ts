/*
 * Tests the ladder through the client's requests: climbing and the daily challenges, the power it
 * shows, looking at others, and the end of the season. The clock is set to a Saturday first,
 * because challenges are refused during the week. Most checks look at MainPlayerData.Ladder, which
 * has to be fetched again with look after every change on the server.
 */
import { beforeAll, expect, test } from 'vitest';
import { FetchCSPlayerInfoRetSchema } from '../../generated/protocol/CsBattle_pb.ts';
import { FightDataManager } from '../../src/battle/replay/FightDataManager.ts';
import { code } from '../../src/net/code.ts';
import {
  SQOPCODE_CS_BATTLEARRAY_INFO_C,
  SQZELQA_CS_ONE_KEY_FIGHT_C,
  SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
  SQZELQA_CS_SKYLADDER_RANKING_LIST_C,
} from '../../src/net/requests/pvp.ts';
import { decodeMessage } from '../../src/protocol/message.ts';
import { challengesLeft } from '../../src/state/ladder.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { playerWith } from '../accounts.ts';
import { DAY, skip } from '../now.ts';
import type { Player } from '../player.ts';
import { heard, login, refusal, settled, toSaturday, useClient } from '../testing.ts';

useClient();
beforeAll(toSaturday);

const ask = async (send: () => void) => {
  send();
  await settled();
  return refusal();
};
/** The client asks for the defenders by itself. */
const look = async () => {
  await ask(SQZELQA_CS_SKYLADDER_RANKING_LIST_C.SendInfo);
  await settled();
};

/** Challenges the highest player on the ladder, whom all but one of his men have left. */
async function challenge({ ladder, info }: Player) {
  await look();
  const { RankInfo } = MainPlayerData.Ladder!;
  // Takes the first entry of a real player other than oneself. PlayerIdentify is a string, so the
  // own number is turned into one for the comparison.
  const best = RankInfo.find(one => one.IdentityType === 2 && one.PlayerIdentify !== `${info.PlayerId}`)!;
  const id = Number(best.PlayerIdentify);
  // Leaves only the first man of his line-up, so that the challenger can count on winning.
  playerWith(id).lineUps[1].Roles.splice(1);
  // Puts him among those the player may challenge, however far apart the two stand.
  ladder.offer = [id];
  const refused = await ask(() => SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C.SendInfo(best.Rank, 0));
  FightDataManager.Instance.clear();
  return refused;
}

test('who beats somebody above him climbs; five challenges are free, ten cost something, then the day is over', async () => {
  const player = await login('demo');
  await look();
  const before = MainPlayerData.Ladder!.Self!.Rank;
  expect(await challenge(player)).toBeUndefined();
  await look();
  // A smaller number is a higher place.
  expect(MainPlayerData.Ladder!.Self!.Rank).toBeLessThan(before);
  expect(challengesLeft()).toEqual({ free: 4, buyable: 10 });

  const gold = player.info.Gold;
  // Uses up the four free challenges left, without touching the gold.
  expect(await ask(SQZELQA_CS_ONE_KEY_FIGHT_C.SendInfo)).toBeUndefined();
  expect([challengesLeft(), player.info.Gold]).toEqual([{ free: 0, buyable: 10 }, gold]);
  // It doesn't go on to the challenges that cost gold, though ten of them could still be bought.
  expect(await ask(SQZELQA_CS_ONE_KEY_FIGHT_C.SendInfo)).toBe('noTimesLeft');
  for (let i = 0; i < 10; i++) expect(await challenge(player)).toBeUndefined();
  // Ten bought challenges come to 500 in all. Gold is a bigint, hence the n.
  expect([challengesLeft(), player.info.Gold]).toEqual([{ free: 0, buyable: 0 }, gold - 500n]);
  expect(await challenge(player)).toBe('noTimesLeft');
});

test('the ladder tells the power of those whom a player sends there', async () => {
  const player = await login('proud_demo');
  const power = async () => {
    await look();
    return MainPlayerData.Ladder!.Self!.FightValue;
  };
  const before = await power();
  const main = player.lineUps[1];
  // Line-up 11 is the one sent to the ladder. It gets one man of the main line-up, and slice
  // leaves the main one whole.
  player.lineUps[11] = { ...main, Index: 11, Roles: main.Roles.slice(0, 1) };
  // Shows that the power comes from line-up 11, since the main one hasn't changed.
  expect(await power()).toBeLessThan(before / 2);
});

test('everybody on the ladder can be looked at, a lord of the tables too', async () => {
  await login('demo');
  await look();
  const { RankInfo } = MainPlayerData.Ladder!;
  // Both kinds of entry are tried, as a lord from the tables has no player behind him.
  for (const kind of [1, 2]) {
    const { PlayerIdentify = '' } = RankInfo.find(({ IdentityType }) => IdentityType === kind)!;
    await ask(() => SQOPCODE_CS_BATTLEARRAY_INFO_C.SendInfo(1, PlayerIdentify));
    expect(refusal()).toBeUndefined();
    const reply = decodeMessage(FetchCSPlayerInfoRetSchema, heard.get(code.OPCODE_CS_BATTLEARRAY_INFO_S)![0]);
    expect(reply).toMatchObject({ PlayerIdentify, type: 1 });
    expect(reply.cardInfo.length).toBeGreaterThan(2);
  }
});

test('the season pays by place when it ends, and nobody fights during the week', async () => {
  const player = await login('other_demo');
  expect(await challenge(player)).toBeUndefined();
  // Emptied so that the mail found below can only have come with the end of the season.
  player.mails = [];
  // Two days after Saturday it is Monday: the season has been paid and the ladder is closed.
  skip(2 * DAY);
  await settled();
  expect(player.mails.map(({ MailId }) => MailId)).toContain(50);
  expect(await challenge(player)).toBe('closed');
  // Puts the clock back to where it stood before this test.
  skip(-2 * DAY);
});
