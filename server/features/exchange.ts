/** The limited exchange: the idle fight drops a currency, each round another one, for which the shop 61 sells. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { HPActivity203InfoRetSchema } from '../../generated/protocol/Activity_pb.ts';
import type { ItemEntry } from '../../src/config/parse.ts';
import { rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { DAY, now } from '../now.ts';
import type { Player } from '../player.ts';
import { isRunning, roundOf } from './activity.ts';

const EXCHANGE = 203;

/** The row of the round that runs, which names its currency. Refuses when none does. */
export function exchangeOf(player: Player) {
  const rows = rowsOf('activity203');
  return rows[(roundOf(player, EXCHANGE).stage - 1) % rows.length];
}

/** What so many minutes of idling drop. On its last day the exchange only sells. */
export function festivalDrops(player: Player, minutes: number): ItemEntry[] {
  const { LeftTime: end = 0 } = player.activities.find(({ ActivityId }) => ActivityId === EXCHANGE) ?? {};
  if (end - now() <= DAY) return [];
  const [{ itemRate = 0, ...currency }] = exchangeOf(player).award;
  // in a thousand minutes
  const itemCount = Math.floor((minutes * itemRate) / 1000 + Math.random());
  return itemCount ? [{ ...currency, itemCount }] : [];
}

export default {
  demo(player) {
    player.bag[exchangeOf(player).award[0].itemId] = 66;
  },

  /** What wasn't spent in its round is lost. */
  settle(player) {
    const current = isRunning(player, EXCHANGE) ? exchangeOf(player).id : 0;
    for (const { id, award } of rowsOf('activity203'))
      if (id !== current && player.bag[award[0].itemId]) player.bag[award[0].itemId] = 0;
  },

  requests: [
    rule(code.ACTIVITY_203_INFO_C, EmptySchema, player =>
      frame(code.ACTIVITY_203_INFO_S, HPActivity203InfoRetSchema, { cfgId: exchangeOf(player).id }),
    ),
  ],
} satisfies Feature;
