import { textOf } from '../../../config/texts.ts';
import { SQSUPER_GIFTS_INFO_C, SQSUPER_GIFTS_REWARD_C } from '../../../net/requests/events.ts';
import { buyForMoney } from '../../../parts/buyForMoney.ts';
import { leftText, showPack } from '../../../parts/packs.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { CLAIMABLE } from '../../../state/tasks.ts';
import { giftPacks } from '../../../state/welfare.ts';

/** Packs of a day (1), a week (2) or a month (3): one is free, the others are sold for money. */
export class GiftPacks extends WindowComponent<'Com_FuLi_Packs'> {
  constructor(
    ui: Ui<'Com_FuLi_Packs'>,
    private readonly kind: number,
  ) {
    super(ui);
  }

  onShow(): void {
    super.onShow();
    this.ui.m_list.scrollTo(0);
    SQSUPER_GIFTS_INFO_C.SendInfo(this.kind);
  }

  draw(): void {
    this.ui.m_list.fill(
      giftPacks(this.kind),
      (row, { id, name, price, goodsId, reward, limit, left, state }) => {
        const pack = {
          title: name,
          rewards: reward,
          price: price + textOf('@RMB'),
          isFree: !price,
          note: leftText(left, limit),
          state,
        };
        showPack(row, pack, () => {
          if (price && state !== CLAIMABLE) return buyForMoney({ goodsId, price });
          SQSUPER_GIFTS_REWARD_C.SendInfo(this.kind, id);
          SQSUPER_GIFTS_INFO_C.SendInfo(this.kind);
        });
      },
    );
  }
}
