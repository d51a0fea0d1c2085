import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { attributeValue, setAttrSuitItem, setAttrSuitItemWithSkill } from '../../parts/attributes.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { RATE } from '../../state/attributes.ts';
import { type BloodEquip, BloodEquipService } from '../../state/BloodEquipService.ts';
import { getCardEquipSuitPart } from '../../state/bonuses.ts';
import { type CardData, EQUIP_SLOTS } from '../../state/CardData.ts';
import { gradeOf } from '../../state/EquipService.ts';

const config = ConfigProxy.instance;
type SuitList = List<Ui<'Comp_Attr_Suit'>>;

/** What so many pieces of a set bring together. */
export interface Bonus {
  pieces: number;
  /** in percent */
  attrType: number;
  attrValue: number;
  condition: string;
  isActive: boolean;
}

// Equipment: a better piece also counts for the sets below it

const suitId = (grade: number) => 4000 + grade;

function bonusOf(suit: RowOf<'equipSuit'> | undefined, place: number, isActive: boolean): Bonus[] {
  const bonus = suit?.attr[place];
  if (!suit || !bonus) return [];
  const pieces = Number(suit.num.split(',')[place]);
  const condition = replaceStr(textOf('@equipSuitActivate'), suit.desc, pieces);
  return [{ pieces, attrType: bonus.attrType, attrValue: bonus.attrValue / 10, condition, isActive }];
}

/** What a hero's equipment brings together, or, if it doesn't yet, what the set of one piece would. */
export function suitBonuses(hero: CardData | undefined, set: number): Bonus[] {
  const tiers = hero ? Object.values(getCardEquipSuitPart(hero)) : [0];
  const best = Math.max(...tiers);
  if (!best) {
    const suit = config.getEquSuitDataByID(set);
    return (suit?.attr ?? []).flatMap((_, place) => bonusOf(suit, place, false));
  }
  return tiers.flatMap((grade, place) =>
    bonusOf(config.getEquSuitDataByID(suitId(grade || best)), place, grade > 0),
  );
}

export function fillSuit(list: SuitList, bonuses: Bonus[]): void {
  list.fill(bonuses, (row, { attrType, attrValue, condition, isActive }) =>
    setAttrSuitItem(row, attrType, attrValue, condition, Number(isActive)),
  );
}

// Bloodline pieces

const SKILL_PIECES = 4;

/** What a bloodline's pieces bring together, of which the hero wears so many. The last row is their skill. */
export function fillBloodSuit(list: SuitList, id: number, worn = 0): void {
  const suit = BloodEquipService.instance.getSuitConfigById(id);
  if (!suit) return list.clear();
  const { name, num, attr, skillId, skillDesc } = suit;
  const rows = attr.map((bonus, i) => ({ ...bonus, pieces: num[i] }));
  const skill = { attrType: 0, attrValue: 0, pieces: SKILL_PIECES };
  list.fill(skillId ? [...rows, skill] : rows, (row, { attrType, attrValue, pieces }) => {
    const isActive = Number(worn >= pieces);
    const condition = `(${name}${pieces}件)`;
    if (attrType) setAttrSuitItem(row, attrType, attrValue, condition, isActive);
    else setAttrSuitItemWithSkill(row, `技能：${skillDesc}${condition}`, isActive);
  });
}

// What a set would be with one more piece

const bonusText = (attrType: number, percent: number) =>
  textOf(`@Attr_${attrType}`) + attributeValue(attrType, percent * 10, RATE);

/** "武圣套装 2/4　生命15%", and what the next piece of it brings. */
function setText(name: string, worn: number, bonuses: { pieces: number; text: string }[]): string {
  const has = bonuses.filter(({ pieces }) => pieces <= worn).map(({ text }) => text);
  const next = bonuses.find(({ pieces }) => pieces > worn);
  const whole = bonuses.at(-1)?.pieces ?? 0;
  const state = [`${name} ${Math.min(worn, whole)}/${whole}`, ...has].join('　');
  return next ? `${state}\n再穿${next.pieces - worn}件：${next.text}` : state;
}

/** The set of an equipment that a hero would wear. */
export function equipSetText(hero: CardData, { id, set }: RowOf<'equipment'>): string {
  const suit = config.getEquSuitDataByID(set);
  if (!suit) return '';
  const worn = EQUIP_SLOTS.filter(slot => gradeOf(hero[slot]) >= gradeOf(id)).length;
  const counts = suit.num.split(',').map(Number);
  const bonuses = suit.attr.map(({ attrType, attrValue }, i) => ({
    pieces: counts[i],
    text: bonusText(attrType, attrValue / 10),
  }));
  return setText(suit.name, worn, bonuses);
}

/** The set of a bloodline piece that a hero would wear. */
export function bloodSetText(hero: CardData, { suitId }: BloodEquip): string {
  const service = BloodEquipService.instance;
  const suit = service.getSuitConfigById(suitId);
  if (!suit) return '';
  const worn = hero.bloodEquips.filter(
    piece => piece && service.getEquipById(piece.id)?.suitId === suitId,
  ).length;
  const bonuses = suit.attr.map(({ attrType, attrValue }, i) => ({
    pieces: suit.num[i],
    text: bonusText(attrType, attrValue),
  }));
  const skill = config.getNewSkillsDataById(suit.skillId);
  const last = bonuses.at(-1);
  if (skill && last?.pieces === SKILL_PIECES) last.text += `，技能“${skill.name}”`;
  return setText(suit.name, worn, bonuses);
}
