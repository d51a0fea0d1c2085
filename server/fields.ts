import type { PlayerInfo } from '../generated/protocol/Player_pb.ts';
import { find } from '../src/config/store.ts';
import { UPDATETYPE } from '../src/state/UPDATETYPE.ts';
import type { Player } from './player.ts';

/** What a player's VIP level allows, by the id of the right. */
export function privileges({ VipLevel }: PlayerInfo): Record<string, number> {
  const rights = find('vipPrivilege', VipLevel)?.vipRights.split(',') ?? [];
  return Object.fromEntries(rights.map(right => right.split('_')).map(([id, value]) => [id, Number(value)]));
}

const field = (name: keyof PlayerInfo) => (info: PlayerInfo) => String(info[name]);

/** The parts of the player's record that are told alone, as text, after the login. */
const FIELDS: [kind: number, text: (info: PlayerInfo) => string][] = [
  // no screen hears of these alone: they come before the money, at which screens draw anew
  [UPDATETYPE.UPDATENUMDATA, info => JSON.stringify(info.NumData.map(({ type, num }) => ({ type, num })))],
  [UPDATETYPE.COIN_UPDATE, field('Coin')],
  [UPDATETYPE.DIAMOND_UPDATE, field('Gold')],
  [UPDATETYPE.CARD_EXP_UPDATE, field('cardExp')],
  [UPDATETYPE.OFFER_SCORE_UPDATE, field('voyage')],
  [UPDATETYPE.PALYER_LEVEL_UPDATE, field('level')],
  [UPDATETYPE.PLAYER_EXP_IPDATE, field('exp')],
  [UPDATETYPE.VIP_LEVEL_UPDATE, field('VipLevel')],
  [UPDATETYPE.VIP_EXP_UPDATE, field('vipExp')],
  [UPDATETYPE.FRIENDVALUE, field('friendValue')],
  [UPDATETYPE.UPDATEMEDAL, field('SmeltValue')],
  [UPDATETYPE.BLACKMARKET, field('treasureIntegral')],
  [UPDATETYPE.STARCOIN, field('expeditionBadge')],
  [UPDATETYPE.UPDATE_XIANZHI, field('prophetCrystal')],
  [UPDATETYPE.UPDATE_TIANTI, field('ladderIntegral')],
  [UPDATETYPE.UPDATE_ZHAOHUAN, field('drawIntegral')],
  [UPDATETYPE.UPDATE_HORNR, field('HonorValue')],
  [UPDATETYPE.UPDATE_SPIRIT, field('spirit')],
  [UPDATETYPE.UPDATE_SHENGWEN, field('xmValue')],
  [UPDATETYPE.VIPGIFTARR, info => JSON.stringify(info.getVipAwardIds)],
  [UPDATETYPE.UPDATERIGHT, info => JSON.stringify(privileges(info))],
  [
    UPDATETYPE.PLAYER_DATA,
    ({ name, cardMaxCount, buyCardGridNum, guildName, combat, guildID }) =>
      JSON.stringify([name, 0, cardMaxCount, buyCardGridNum, guildName, Number(combat), 0, 0, guildID]),
  ],
];

export const fields = ({ info }: Player) =>
  Object.fromEntries(
    // a plain number as the key would bring them into its order
    FIELDS.map(([attrType, text]) => [`kind ${attrType}`, { attrType, value: text(info) }]),
  );
