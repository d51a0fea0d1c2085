import {
  SQACTIVITY_111_INFO,
  SQACTIVITY_TIME_GIFT_AWARD_C,
  SQACTIVITY_TIME_GIFT_NIFO_C,
  SQSUPER_GIFTS_INFO_C,
  SQSUPER_GIFTS_REWARD_C,
} from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { fillSales } from '../../../parts/packs.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import type { Outcome } from '../../../shell/underWay.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { newServerPacks } from '../../../state/limited.ts';
import { giftPacks, type Sale } from '../../../state/welfare.ts';

interface Kind {
  ask(): void;
  packs(): Sale[];
  /** what is free, or paid for */
  take?(id: number): Promise<Outcome>;
}

/** Packs of a day (1), a week (2) or a month (3). */
const ofCalendar = (kind: number): Kind => ({
  ask: () => SQSUPER_GIFTS_INFO_C.SendInfo(kind),
  packs: () => giftPacks(kind),
  take: id => SQSUPER_GIFTS_REWARD_C.SendInfo(kind, id),
});

const KINDS = {
  day: ofCalendar(1),
  week: ofCalendar(2),
  month: ofCalendar(3),
  event: {
    ask: () => SQACTIVITY_TIME_GIFT_NIFO_C.SendInfo(),
    packs: () => giftPacks(4),
    take: id => SQACTIVITY_TIME_GIFT_AWARD_C.SendInfo(id),
  },
  newServer: { ask: () => SQACTIVITY_111_INFO.SendInfo(), packs: newServerPacks },
} satisfies Record<string, Kind>;

/** Packs that are sold for money. Some have a free one among them. */
export class GiftPacks extends WindowComponent<'Com_FuLi_Packs'> {
  fromTop = this.ui.m_list;
  private readonly kind: Kind;

  constructor(ui: Ui<'Com_FuLi_Packs'>, kind: keyof typeof KINDS) {
    super(ui);
    this.kind = KINDS[kind];
  }

  askServer(): void {
    this.kind.ask();
  }

  draw(): void {
    const { packs, take, ask } = this.kind;
    fillSales(this.ui.m_list, packs(), id => take && claim(take(id), ask));
  }
}
