import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { AttrKindEntry } from '../../config/parse.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { attributeValue, setFrameSkillData } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';

/** an attribute's row in a short form */
export const SHORT = 2;

type RollList = List<Ui<'Com_Equip_Roll'>>;
type SkillList = List<Ui<'Com_Equip_Skill'>>;

const SAME = 0;
const BETTER = 1;
const WORSE = 2;

/** How an attribute stands to the same one of before. One that is new is better. */
function trendOf({ attrType, attrAbs, attrValue }: AttrKindEntry, before?: readonly AttrKindEntry[]): number {
  if (!before) return SAME;
  const former = before.find(one => one.attrType === attrType && one.attrAbs === attrAbs)?.attrValue ?? 0;
  if (attrValue === former) return SAME;
  return attrValue > former ? BETTER : WORSE;
}

/** Shows the attributes that luck has given, in green and red beside those of before. */
export function fillRolls(
  list: RollList,
  attributes: readonly AttrKindEntry[],
  before?: readonly AttrKindEntry[],
): void {
  list.fill(attributes, (row, attribute) => {
    const { attrType, attrAbs, attrValue } = attribute;
    showRoll(row, attrType, textOf(`@Attr_${attrType}`), attributeValue(attrType, attrValue, attrAbs));
    row.trend.selectedIndex = trendOf(attribute, before);
  });
}

export function showRoll(row: Ui<'Com_Equip_Roll'>, icon: number, title: string, value: string): void {
  row.icon.url = icon ? `${RES}Attr${icon}` : '';
  row.title.textContent = title;
  row.value.textContent = value;
}

const skillsOf = (ids: readonly number[]) =>
  ids.map(id => ConfigProxy.instance.getNewSkillsDataById(id)).filter(skill => skill !== undefined);

function showSkill(frame: Ui<'Comp_Skill'>, skill: RowOf<'skills'>): void {
  setFrameSkillData(frame, skill, false);
  frame.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelInfoSkill, skill.id);
}

/** Shows skills by their names; a tap tells what they do. */
export function fillSkillFrames(list: List<Ui<'Comp_Skill'>>, ids: readonly number[] = []): void {
  list.fill(skillsOf(ids), showSkill);
}

/** Shows skills with what they do; a tap tells more. */
export function fillSkills(list: SkillList, ids: readonly number[]): void {
  list.fill(skillsOf(ids), (row, skill) => {
    showSkill(row.m_comp_skill, skill);
    row.m_lab_desc.textContent = skill.desc;
  });
}
