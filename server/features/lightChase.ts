/** The chase of the light: it runs along eighteen cells and stops on what the player has won. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPActivity403DrawRetSchema,
  HPActivity403DrawSchema,
  HPActivity403LimitShopInfoSchema,
  HPPushActivity403InfoRetSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw } from '../luck.ts';
import type { Player } from '../player.ts';
import { give, holds, pay, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { roundOf } from './activity.ts';
import { proclaim } from './chat.ts';

class State {
  /** draws of today */
  lightDraws = { paid: 0, free: 0 };
}
declare module '../player.ts' {
  interface Player extends State {}
}

const LIGHT = 403;

function leftToday({ lightDraws }: Player) {
  const { dailyFreeTimes, dailyLimit } = find('activity403Base', 1)!;
  return { dailyFreeTimes: dailyFreeTimes - lightDraws.free, dailyLimit: dailyLimit - lightDraws.paid };
}

/** He pays with the first thing that he has enough of. */
function payDraws(player: Player, num: number): void {
  const costs = times(num, rowsOf('activity403')[0].cost);
  pay(player, [costs.find(cost => holds(player, cost) >= cost.itemCount) ?? costs[0]]);
}

export default {
  state: State,

  newDay({ lightDraws }) {
    Object.assign(lightDraws, { paid: 0, free: 0 });
  },

  requests: [
    rule(code.ACTIVITY_403_DRAWINFO, EmptySchema, player => {
      const { taken } = roundOf(player, LIGHT);
      return frame(code.ACTIVITY_403_DRAWINFO, HPPushActivity403InfoRetSchema, {
        items: rowsOf('activity403').map(({ id }) => id),
        itemData: [...new Set(taken)].map(id => ({ id, num: taken.filter(other => other === id).length })),
        ...leftToday(player),
      });
    }),

    rule(code.ACTIVITY_403_DRAW, HPActivity403DrawSchema, (player, { num }) => {
      if (num !== 1 && num !== 10) throw new Refusal('failed');
      const { taken } = roundOf(player, LIGHT);
      const left = leftToday(player);
      if (num === 1 && left.dailyFreeTimes > 0) player.lightDraws.free++;
      else if (left.dailyLimit < num) throw new Refusal('noTimesLeft');
      else {
        payDraws(player, num);
        player.lightDraws.paid += num;
      }
      const drawn = Array.from({ length: num }, () => {
        const cells = rowsOf('activity403').filter(({ id, limitNum }) => !limitNum || !taken.includes(id));
        const { id, reward, limitNum } = draw(cells, ({ weightValue }) => weightValue);
        taken.push(id);
        // the best can be found once
        if (limitNum) proclaim('foundTreasure', player.info.name, find('item', reward[0].itemId)!.name);
        // the client shows it when the light stands still
        give(player, reward);
        return { id, num: 1 };
      });
      return frame(code.ACTIVITY_403_DRAW, HPActivity403DrawRetSchema, {
        goodsId: drawn,
        ...leftToday(player),
      });
    }),

    // none can be bought here
    rule(code.ACTIVITY_403_SHOPINFO, EmptySchema, () =>
      frame(code.ACTIVITY_403_SHOPINFO, HPActivity403LimitShopInfoSchema, {
        items: rowsOf('activity403Gift').map(({ id }) => ({ id, times: 0 })),
      }),
    ),
  ],
} satisfies Feature;
