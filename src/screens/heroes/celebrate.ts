/*
 * Builds the scene for a hero's new star or new shape, fills in his picture and the title, and has
 * it played.
 */
import { playCelebration } from '../../parts/celebration.ts';
import { drawHero } from '../../parts/heroCards.ts';
import { create } from '../../platform/ui/component.ts';
import type { CardData } from '../../state/CardData.ts';

/** A hero has a new star, or has become another. */
export function celebrateStar(hero: CardData, title: string): void {
  const scene = create('Com_Role_New_Star');
  // drawHero takes its parts under fixed names, so the scene's own are renamed here; the star
  // label goes in as level.
  const { face, m_camp: camp, m_lab_name: name, m_lab_star: level, m_stars: stars } = scene;
  drawHero({ face, camp, name, level, stars }, hero, String(hero.star), 'single_deep', 'large');
  scene.m_lab_title.textContent = title;
  playCelebration(scene);
}
