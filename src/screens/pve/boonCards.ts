import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { levelOf } from '../../state/planes.ts';

/** Shows a buff of 火烧赤壁, and for whom it is: for a camp, for a class, or for all. */
export function showBoon(card: Ui<'BattleField_Comp_Remain'>, id: number): void {
  const boon = ConfigProxy.instance.getPlanesSkillData(id);
  card.visible = !!boon;
  if (!boon) return;
  const { name, desc, camp, profession } = boon;
  card.m_grade.selectedIndex = levelOf(id);
  card.m_n5.textContent = name;
  card.m_n6.textContent = `当前等级：${levelOf(id)}`;
  card.m_n3.textContent = desc;
  const isForAll = !camp && !profession;
  card.m_n2.hidden = isForAll;
  card.m_n9.hidden = isForAll;
  card.m_n2.url = isForAll ? '' : `${RES}${camp ? `roleCamp_single_deep_${camp}` : `zhiye_${profession}`}`;
  card.m_n9.textContent = camp ? '生效阵营' : '生效职业';
}
