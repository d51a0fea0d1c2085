import { drawHero } from '../../parts/heroCards.ts';
import { stage } from '../../platform/stage.ts';
import { create } from '../../platform/ui/component.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { WindowType } from '../../shell/WindowType.ts';
import type { CardData } from '../../state/CardData.ts';

/** A hero has a new star, or has become another. It takes no touch: the next tap ends it, and does besides what it always does. */
export function celebrateStar(hero: CardData, title: string): void {
  const scene = create('Com_Role_New_Star');
  const { face, m_camp: camp, m_lab_name: name, m_lab_star: level, m_stars: stars } = scene;
  drawHero({ face, camp, name, level, stars }, hero, String(hero.star), 'single_deep', 'large');
  scene.m_lab_title.textContent = title;
  uiRoot.add({ el: scene.el, sortingOrder: WindowType.Sort_FloatText });
  const taps = new AbortController();
  const end = () => {
    taps.abort();
    scene.t0.stop();
    scene.el.remove();
  };
  stage.el.addEventListener('pointerdown', end, { capture: true, signal: taps.signal });
  scene.t0.play({ done: end });
  playSound('success');
}
