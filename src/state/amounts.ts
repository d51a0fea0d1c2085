import type { GuildMemberInfo } from '../../generated/protocol/Guild_pb.ts';
import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';

export const GOLD = 1001;
export const COINS = 1002;

/** Where the amount of each currency stands in the player's record. */
export const PLAYER_AMOUNTS: Record<number, keyof PlayerInfo> = {
  [GOLD]: 'Gold',
  [COINS]: 'Coin',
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
