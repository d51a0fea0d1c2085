import { replaceStr, setTextLineStyle } from '../config/format.ts';
import type { AttrKindEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { RATE } from '../state/attributes.ts';
import { RES } from './itemBox.ts';

/** the attributes from here on are rates */
const LAST_PLAIN_ATTRIBUTE = 210;

/** How an attribute's value is written; a kind other than 1 gives it in tenths of a percent. */
export function attributeValue(id: number, value: number, kind = 1): string {
  if (kind !== 1) return `${value / 10}%`;
  return id > LAST_PLAIN_ATTRIBUTE ? `${value}%` : String(value);
}

/** Shows an attribute. */
export function setAttrItem(row: Ui<'Comp_Attr'>, id: number, value: number, page = 0, kind = 1): void {
  row.m_c1.selectedIndex = page;
  row.m_loader_icon.url = `${RES}Attr${id}`;
  row.m_lab_name.textContent = textOf(`@Attr_${id}`);
  row.m_lab_value.textContent = attributeValue(id, value, kind);
}

/** Lists attributes; `page` is the look of their rows. */
export function fillAttrs(list: List<Ui<'Comp_Attr'>>, attributes: readonly AttrKindEntry[], page = 0): void {
  list.fill(attributes, (row, { attrType, attrValue, attrAbs }) =>
    setAttrItem(row, attrType, attrValue, page, attrAbs),
  );
}

/** Shows an attribute that a set gives, and on which condition. */
export function setAttrSuitItem(
  row: Ui<'Comp_Attr_Suit'>,
  id: number,
  value: number,
  condition: string,
  page = 0,
): void {
  row.m_c1.selectedIndex = page;
  row.m_type.selectedIndex = 0;
  row.m_icon.url = `${RES}Attr${id}`;
  row.m_lab_property.textContent = `${textOf(`@Attr_${id}`)}：${value}%`;
  row.m_lab.textContent = condition;
}

export function setAttrSuitItemWithSkill(row: Ui<'Comp_Attr_Suit'>, skill: string, page = 0): void {
  row.m_c1.selectedIndex = page;
  row.m_type.selectedIndex = 1;
  row.m_labSkill.textContent = skill;
}

export function setFrameSkillData(
  frame: Ui<'Comp_Skill'>,
  skill: { name: string; level: number },
  showLevel = true,
): void {
  frame.m_icon.grayed = false;
  frame.m_lab_name.textContent = setTextLineStyle(skill.name) ?? '';
  frame.m_lab_level.textContent = replaceStr(textOf('@LevelInfo'), skill.level);
  frame.m_lab_level.hidden = !showLevel;
}

/** "攻击：120"; a rate is written in tenths of a percent. */
export function attrText({ attrType, attrAbs, attrValue }: AttrKindEntry, between = '：'): string {
  const value = attrAbs === RATE ? `${attrValue / 10}%` : attrValue;
  return textOf(`@Attr_${attrType}`) + between + value;
}
