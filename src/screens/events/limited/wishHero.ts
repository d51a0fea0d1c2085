import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import { SetHeroFrameComponentStyle } from '../../../parts/heroCards.ts';
import type { Ui } from '../../../platform/ui/component.ts';

/** Shows who can be wished for, by his row in the table. */
export function drawWish(card: Ui<'Comp_Hero_Head'>, id: number): void {
  const { cardId = 0 } = ConfigProxy.instance.getActivity404PickById(id) ?? {};
  const hero = ConfigProxy.instance.getCardDataByID(cardId);
  if (!hero) return console.error('ID错误', cardId);
  const star = ConfigProxy.instance.getCardStarDataByStarId(hero.starBaseDefId)?.star ?? hero.initStar;
  SetHeroFrameComponentStyle(card, { ...hero, defId: hero.id, star, level: 1 });
}
