import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import type { CardData } from '../../state/CardData.ts';

/** All that a hero's frame shows, for a long list that draws only whom something has changed. */
export function lookOf(card: CardData, inTeam: boolean) {
  const { id, colId, defId, name, camp, type, star, level, resonancelevel } = card;
  return { id: id || colId, defId, name, camp, type, star, level, resonancelevel, inTeam };
}

/** Lists heroes to choose from, with a mark on those of a team: on whoever stands in a line-up, if none is named. */
export function fillHeroes(
  list: List<Ui<'Comp_Hero_Head'>>,
  cards: CardData[],
  chosen: string[],
  team?: string[],
): void {
  const looks = cards.map(card => lookOf(card, team?.includes(card.id) ?? card.isFight));
  list.fillChanged(looks, (frame, look) => SetHeroFrameComponentStyle(frame, look, look.inTeam));
  list.selection.clear();
  for (const [i, { id }] of cards.entries()) if (chosen.includes(id)) list.selection.add(i);
  list.refresh();
}
