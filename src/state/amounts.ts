import type { GuildMemberInfo } from '../../generated/protocol/Guild_pb.ts';
import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';

/** Where the amount of each currency stands in the player's record. */
export const PLAYER_AMOUNTS: Record<number, keyof PlayerInfo> = {
  1001: 'Gold',
  1002: 'Coin',
  1003: 'level',
  1004: 'exp',
  1005: 'VipLevel',
  1010: 'HonorValue',
  1014: 'cardExp',
  1015: 'voyage',
  1018: 'spirit',
  1019: 'friendValue',
  1020: 'treasureIntegral',
  1023: 'ladderIntegral',
  1024: 'drawIntegral',
  1025: 'prophetCrystal',
  1026: 'expeditionBadge',
  1040: 'xmValue',
};
/** Where those of the guild's currencies stand in his record as its member. */
export const GUILD_AMOUNTS: Record<number, keyof GuildMemberInfo> = {
  1042: 'guildContribute',
  1043: 'allActiveValue',
};
