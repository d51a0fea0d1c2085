import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { find } from '../../config/store.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';

/** Shows who leads an enemy line-up: the first of it who is the hero that it is named by. */
export function showBoss(frame: Ui<'Comp_Hero_Head'>, unitId: number): void {
  const unit = find('unit', unitId);
  const hero = ConfigProxy.instance.getCardDataByID(unit?.cardId ?? 0);
  const boss = unit?.monster.map(id => find('monsters', id)).find(monster => monster?.cardId === hero?.id);
  if (!hero || !boss) return;
  const { star, level, camp, type } = boss;
  SetHeroFrameComponentStyle(frame, { defId: hero.id, name: boss.name, camp, type, star, level });
}
