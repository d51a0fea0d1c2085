/** Whom the player may give for another hero. Who stands in a line-up is shown, and has to leave it first. */
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { type PlanSlot, slotsOf } from './compose.ts';

const isFree = ({ id }: CardData) => !ResonanceCellService.instance.checkCardHasInCells(id);

/** For a place of the star-up that is planned; nobody fills two of them. */
export function fitting({ type, data: slot }: PlanSlot, self?: string): CardData[] {
  const { cardComposeTempData: plan } = CardService.instance;
  const elsewhere = plan ? slotsOf(plan).filter(({ data }) => data !== slot) : [];
  const taken = [self, ...elsewhere.flatMap(({ data }) => data.ids)];
  return CardService.instance.getAllCards().filter(card => {
    if (card.star !== slot.star || taken.includes(card.id) || !isFree(card)) return false;
    if (type === 'fixed') return card.defId === slot.defId;
    return !slot.camp || !card.camp || card.camp === slot.camp;
  });
}

export const GIVEN_STAR = 5;

/** For the change of a hero into one of these: another of his camp, who can have as many stars. */
export function exchangeable(hero: CardData): CardData[] {
  return CardService.instance
    .getNormalCards()
    .filter(
      card =>
        card.camp === hero.camp &&
        card.defId !== hero.defId &&
        card.star === GIVEN_STAR &&
        card.starMax >= hero.star &&
        isFree(card),
    );
}
