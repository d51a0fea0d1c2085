import { create } from '@bufbuild/protobuf';
import {
  HPCreateTimeSchema,
  HPPlayerInfoSyncSchema,
  type PlayerInfo,
  PlayerInfoSchema,
  PushPlayerAttrUpdateSchema,
} from '../../generated/protocol/Player_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { UPDATETYPE } from '../../src/state/UPDATETYPE.ts';
import type { Feature } from '../feature.ts';
import { now } from '../now.ts';
import type { Player } from '../player.ts';
import { give, goods } from '../purse.ts';
import { atLogin, each, later, whole } from '../told.ts';

/** beyond the enemies' line-ups: in some lists they stand among players, and are told apart by that */
let latest = 100_000;

class State {
  /** his name, level, currencies and daily counts */
  info = create(PlayerInfoSchema, {
    PlayerId: ++latest,
    level: 1,
    cardMaxCount: 60,
    jsonExt: '{}',
    genTime: now(),
  });
  /** when he came, in seconds */
  since = now();
}
declare module '../player.ts' {
  interface Player extends State {}
}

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

const fields = ({ info }: Player) =>
  Object.fromEntries(
    // a plain number as the key would bring them into its order
    FIELDS.map(([attrType, text]) => [`kind ${attrType}`, { attrType, value: text(info) }]),
  );

export default {
  state: State,
  // the client passes over everything that comes before his name
  order: -1,

  begin(player) {
    give(player, goods('元宝600 铜钱5万 武将经验3万'));
  },

  demo({ info }) {
    Object.assign(info, { level: 120, exp: 150_000, VipLevel: 10, vipExp: 95_000, cardMaxCount: 400 });
    Object.assign(info, { voyage: 100n, drawIntegral: 3000, SmeltValue: 1000 });
  },

  newDay({ info }) {
    info.NumData = [];
  },

  settle({ info }) {
    info.json = JSON.stringify({ privilegeData: privileges(info) });
  },

  news: [
    atLogin(whole(code.PLAYER_INFO_SYNC_S, HPPlayerInfoSyncSchema, ({ info }) => ({ PlayerInfos: [info] }))),
    later(each(code.PUSH_PLAYER_ATTR_CHANGE, PushPlayerAttrUpdateSchema, 'attrUpdateInfo', fields)),
    atLogin(whole(code.CREATETIME_S, HPCreateTimeSchema, ({ since }) => ({ CreateTime: since }))),
  ],
} satisfies Feature;
