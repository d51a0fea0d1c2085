/*
 * Trades a gift code from a fixed table for its goods, once for each player, whose used codes are
 * kept in his state.
 */
import { HPUseCdkRetSchema, HPUseCdkSchema } from '../../generated/protocol/Cdk_pb.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { goods, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';

class State {
  usedCodes = new Set<string>();
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** Gift codes, which everybody can use once. */
const GIFTS: Record<string, string> = {
  VIP666: '元宝666 招募令6',
  桃园结义: '关羽碎片30 张飞碎片30 铜钱10万',
};

export default {
  state: State,

  requests: [
    rule(code.USE_CDK_C, HPUseCdkSchema, (player, { cdkey: Cdkey }) => {
      // A plain lookup would also find inherited names such as toString.
      if (!Object.hasOwn(GIFTS, Cdkey)) throw new Refusal('codeInvalid');
      if (player.usedCodes.has(Cdkey)) throw new Refusal('codeUsed');
      // Marked before the goods are given, so the same code is refused from here on.
      player.usedCodes.add(Cdkey);
      reward(player, goods(GIFTS[Cdkey]));
      return frame(code.USE_CDK_S, HPUseCdkRetSchema, { Cdkey, Status: 0 });
    }),
  ],
} satisfies Feature;
