/** Recruiting with a wish: the hero whom the player wishes for comes more often, and surely in the end. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPGetActivity404ChooseSchema,
  HPGetActivity404DrawRetSchema,
  HPGetActivity404DrawSchema,
  HPGetActivity404InfoRetSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw } from '../luck.ts';
import type { Player } from '../player.ts';
import { give, holds, needRoom, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { roundOf } from './activity.ts';

const nothing = () => ({
  /** the round that it belongs to */
  stage: 0,
  /** the hero, by his row in `activity404Pick` */
  chosen: 0,
  /** draws since he came last */
  draws: 0,
  paidWithGold: 0,
});
class State {
  wish = nothing();
  freeWishes = 1;
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** rows of the settings */
const ONE = 1001;
const TEN = 1002;
const GOLD_LIMIT = 1003;
const SURE = 1004;
const setting = (id: number) => find('activity404Base', id)!.value;

function wishOf(player: Player) {
  const { stage } = roundOf(player, 404);
  if (player.wish.stage !== stage) player.wish = { ...nothing(), stage };
  return player.wish;
}

/** One draw takes a token, or gold as long as that is allowed; ten take tokens only. */
function payWish(player: Player, isTen: boolean): void {
  const wish = wishOf(player);
  const [token, gold] = getItemArrFromCostOrDrop(setting(isTen ? TEN : ONE));
  if (!isTen && player.freeWishes) player.freeWishes--;
  else if (isTen || holds(player, token) >= token.itemCount) pay(player, [token]);
  else if (wish.paidWithGold >= Number(setting(GOLD_LIMIT))) throw new Refusal('noTimesLeft');
  else {
    pay(player, [gold]);
    wish.paidWithGold++;
  }
}

function drawOne(player: Player): number {
  const wish = wishOf(player);
  const hero = find('activity404Pick', wish.chosen);
  wish.draws++;
  const isSure = hero && wish.draws >= Number(setting(SURE));
  const id = isSure
    ? hero.drawId
    : draw(rowsOf('activity404Draw'), ({ id, pro }) => pro + (id === hero?.drawId ? hero.addPro : 0)).id;
  if (id === hero?.drawId) wish.draws = 0;
  return id;
}

export default {
  state: State,

  demo(player) {
    Object.assign(wishOf(player), { chosen: 2, draws: 23, paidWithGold: 4 });
  },

  newDay(player) {
    player.freeWishes = 1;
  },

  requests: [
    rule(code.ACTIVITY_404_INFO, EmptySchema, player => {
      const { chosen, draws, paidWithGold } = wishOf(player);
      return frame(code.ACTIVITY_404_INFO, HPGetActivity404InfoRetSchema, {
        // of the tables; all rounds are alike
        stageId: 1,
        // without a wish the last step isn't taken
        drawNum: Math.min(draws, Number(setting(SURE)) - 1),
        freeNum: player.freeWishes,
        diamondDrawNum: paidWithGold,
        chooseId: chosen,
      });
    }),

    rule(code.ACTIVITY_404_CHOOSE, HPGetActivity404ChooseSchema, (player, { chooseId }) => {
      if (!find('activity404Pick', chooseId)) throw new Refusal('notFound');
      wishOf(player).chosen = chooseId;
      return frame(code.ACTIVITY_404_CHOOSE, HPGetActivity404ChooseSchema, { chooseId });
    }),

    rule(code.ACTIVITY_404_DRAW, HPGetActivity404DrawSchema, (player, { isTen }) => {
      const count = isTen ? 10 : 1;
      const [hero] = find('activity404Draw', 1)!.awards;
      needRoom(player, [{ ...hero, itemCount: count }]);
      payWish(player, !!isTen);
      const drawn = Array.from({ length: count }, () => drawOne(player));
      return frame(code.ACTIVITY_404_DRAW, HPGetActivity404DrawRetSchema, {
        inDrawIds: drawn,
        RewardInfo: give(
          player,
          drawn.flatMap(id => find('activity404Draw', id)!.awards),
        ),
      });
    }),
  ],
} satisfies Feature;
