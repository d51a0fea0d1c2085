/*
 * Answers two requests to look at another player, one by his name and one by his id. Both find the
 * other player and hand him to `snapshot` with the one who asks, so the two replies have the same
 * form. `snapshot` writes to neither player.
 */
import {
  HPSeeOtherPlayerInfoByNameSchema,
  HPSeeOtherPlayerInfoRetSchema,
  HPSeeOtherPlayerInfoSchema,
} from '../../generated/protocol/Snapshot_pb.ts';
import { code } from '../../src/net/code.ts';
import { everybody, playerWith } from '../accounts.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';

/** What one player learns of another: who he is, and the heroes of his main line-up. */
function snapshot(player: Player, { info, heroes, lineUps }: Player) {
  // Only these seven fields go out; the rest of `info`, such as his gold, stays on the server.
  const { PlayerId, name, level, VipLevel, combat, guildID, guildName } = info;
  const PlayerInfo = { PlayerId, name, level, VipLevel, combat, guildID, guildName };
  // Without a line-up 1 this is undefined. A place without a hero adds nothing: five roles, two of
  // them empty, give three heroes.
  const CardInfo = lineUps[1]?.Roles.flatMap(({ RoleId }) => heroes[RoleId] ?? []);
  // Friend and blacklist are looked up with the one who asks, not with the one he looks at.
  return {
    PlayerInfo: { PlayerId, PlayerInfo, CardInfo },
    IsFriend: player.friends.has(PlayerId),
    IsSendAllow: !player.blacklist.has(PlayerId),
  };
}

/** Looking at other players. */
export default {
  requests: [
    rule(code.SEARCH_PLAYER_INFO_C, HPSeeOtherPlayerInfoByNameSchema, (player, { PlayerName }) => {
      // The name must match exactly; the first who bears it is taken.
      const found = everybody().find(({ info }) => info.name === PlayerName);
      if (!found) throw new Refusal('playerNotFound');
      return frame(code.SEARCH_PLAYER_INFO_S, HPSeeOtherPlayerInfoRetSchema, snapshot(player, found));
    }),

    rule(code.SEE_OTHER_PLAYER_INFO_C, HPSeeOtherPlayerInfoSchema, (player, { PlayerId }) =>
      frame(
        code.SEE_OTHER_PLAYER_INFO_S,
        HPSeeOtherPlayerInfoRetSchema,
        snapshot(player, playerWith(PlayerId)),
      ),
    ),
  ],
} satisfies Feature;
