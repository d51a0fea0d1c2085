import { HPCardRebirthSchema } from '../../../generated/protocol/CardOpr_pb.ts';
import { find } from '../../../src/config/store.ts';
import { code } from '../../../src/net/code.ts';
import { NumDataType } from '../../../src/shell/GlobalVas.ts';
import { FREE_REBIRTHS, rebirthPrice, rebirthReturns } from '../../../src/state/rebirth.ts';
import { type Feature, rule } from '../../feature.ts';
import { done } from '../../frame.ts';
import { give, pay } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { heroOf } from '../../things.ts';
import { counter } from '../../today.ts';
import { isInCell } from '../resonanceCell.ts';

export default {
  requests: [
    rule(code.CARD_REBIRTH_C, HPCardRebirthSchema, (player, { OprCardId }) => {
      const hero = heroOf(player, OprCardId);
      const { lvBaseDefId, stepsDefId } = find('card', hero.DefId)!;
      if (hero.LvDefId <= lvBaseDefId || isInCell(player, hero.Id)) throw new Refusal('failed');
      const today = counter(player, NumDataType.CARD_REBIRTH);
      if (today.num >= FREE_REBIRTHS) pay(player, [rebirthPrice()!]);
      today.num++;
      give(player, rebirthReturns(hero.LvDefId, hero.StepsDefId));
      hero.LvDefId = lvBaseDefId;
      hero.StepsDefId = stepsDefId;
      return done(code.CARD_REBIRTH_S);
    }),
  ],
} satisfies Feature;
