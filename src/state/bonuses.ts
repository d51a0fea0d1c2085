/** A hero's attributes with all that adds to them: his skills, what he wears, and his guild. */
import type { GuildMemberInfo } from '../../generated/protocol/Guild_pb.ts';
import type { AttrEntry, AttrKindEntry } from '../config/parse.ts';
import { find, type RowOf, rowsOf } from '../config/store.ts';
import { type Attributes, attributesOf, PLAIN, RATE, type Sums } from './attributes.ts';
import { type CardData, EQUIP_SLOTS } from './CardData.ts';
import { chain } from './chain.ts';
import { bloodAttributes, runeAttributes } from './gear.ts';
import { held } from './held.ts';
import type { Lent } from './heroRows.ts';
import { known } from './known.ts';

function sum(entries: AttrEntry[]): Sums {
  const sums: Sums = {};
  for (const { attrType, attrValue } of entries) sums[attrType] = (sums[attrType] ?? 0) + attrValue;
  return sums;
}

const ofKind = (entries: AttrKindEntry[], kind: number) => entries.filter(({ attrAbs }) => attrAbs === kind);

/** 0 marks an empty place. */
const ofSkills = (ids: number[], missing: string) =>
  ids.filter(Boolean).flatMap(id => known(find('skills', id), missing, id)?.attrAdd ?? []);

/** Of the skills that his step has opened. */
export function GetSkillAttr(step: RowOf<'cardSteps'>, star: RowOf<'cardStar'>, kind: number): Sums {
  return sum(ofKind(ofSkills(star.skills.slice(0, step.skillNum), '没有找到对应的技能'), kind));
}

// What he wears

const wornRunes = ({ rune1, rune2 }: CardData) => [rune1, rune2].filter(rune => rune !== undefined);

/** What each of his bloodline pieces adds: its own attribute, and those that it was refined with. */
export function bloodlineOf(card: CardData): AttrKindEntry[] {
  return card.bloodEquips.flatMap(worn => {
    if (!worn || worn.id === '0') return [];
    const piece = known(held.bloodEquips[worn.id], '没有找到对应的血脉装备', worn.id);
    return piece ? bloodAttributes(piece) : [];
  });
}

function getCardEquipAttrValueByAttrId(
  card: CardData,
  kind: number,
  bloodline: AttrKindEntry[],
): AttrKindEntry[] {
  const equipment = EQUIP_SLOTS.map(slot => card[slot])
    .filter(Boolean)
    .flatMap(id => known(find('equipment', id), '没有找到对应的装备', id)?.attr ?? []);
  const runes = wornRunes(card).flatMap(rune => runeAttributes(rune.AttributeData));
  return ofKind([...equipment, ...runes, ...bloodline], kind);
}

function getCardRuneSkillAttrId(card: CardData, kind: number): AttrKindEntry[] {
  return ofKind(
    wornRunes(card).flatMap(rune => ofSkills(rune.skillIds, '没有找到对应的符文技能')),
    kind,
  );
}

const LOWEST_SUIT = 7;
const HIGHEST_SUIT = 17;

/** The best grade that so many pieces reach; 0 for none that makes a suit. */
function getEquipSuit(grades: number[], pieces: number): number {
  const grade = grades.toSorted((a, b) => b - a)[pieces - 1];
  return grade >= LOWEST_SUIT ? Math.min(grade, HIGHEST_SUIT) : 0;
}

/** The suits that his equipment makes: the grade for 2, 3 and 4 pieces. */
export function getCardEquipSuitPart(card: CardData): Record<2 | 3 | 4, number> {
  // the grade follows the first three digits of an id
  const grades = EQUIP_SLOTS.map(slot => Number(String(card[slot]).slice(3)));
  return { 2: getEquipSuit(grades, 2), 3: getEquipSuit(grades, 3), 4: getEquipSuit(grades, 4) };
}

/** What his suits add, in tenths of a percent. */
function getCardSuitRateByAttrType(card: CardData): AttrEntry[] {
  return Object.entries(getCardEquipSuitPart(card)).flatMap(([pieces, grade]) => {
    if (!grade) return [];
    const suit = known(find('equipSuit', 4000 + grade), '没有找到对应套装id', 4000 + grade);
    return suit?.attr[Number(pieces) - 2] ?? [];
  });
}

function GetAttrAddValue(card: CardData, bloodline: AttrKindEntry[]): Sums {
  return sum([
    ...getCardEquipAttrValueByAttrId(card, PLAIN, bloodline),
    ...getCardRuneSkillAttrId(card, PLAIN),
  ]);
}

function GetAttrAddRate(card: CardData, bloodline: AttrKindEntry[]): Sums {
  return sum([
    ...getCardEquipAttrValueByAttrId(card, RATE, bloodline),
    ...getCardRuneSkillAttrId(card, RATE),
    ...getCardSuitRateByAttrType(card),
  ]);
}

// His guild

/** The branch of the guild's skills that serves each profession. */
const BRANCHES: Record<number, number> = { 2: 2, 3: 1, 4: 3, 5: 4 };

/** what a member has reached there */
type Member = Pick<GuildMemberInfo, 'guildId' | 'activeId' | 'guildSkillIds'>;

function GetGuildActiveAdd(member?: Member): AttrKindEntry[] {
  const { guildId = 0, activeId = 0 } = member ?? {};
  if (!guildId || !activeId) return [];
  return rowsOf('guildMemberActive').find(({ lv }) => lv === activeId)?.attr ?? [];
}

/** How far the player has come on the profession's branch; 0: not begun. */
function getGuildSkillIdByType(type: number, member?: Member): number {
  const ids = member?.guildSkillIds ?? [];
  return ids.find(id => String(id)[0] === String(BRANCHES[type])) ?? 0;
}

/** What the branch gives up to a skill. Of each attribute the latest value counts. */
function getGuildSkillById(id: number, type: number): AttrKindEntry[] {
  const byAttribute: Record<number, AttrKindEntry> = {};
  for (const row of chain('guildSkill', BRANCHES[type] * 10000 + 1)) {
    if (row.id > id) break;
    for (const entry of row.attr) byAttribute[entry.attrType] = entry;
  }
  return Object.values(byAttribute);
}

/** By the row of the latest skill: a branch has hundreds, and all heroes of a profession get the same. */
const learnt = new WeakMap<object, AttrKindEntry[]>();

function GetGuildSkillAdd(type: number, member?: Member): AttrKindEntry[] {
  const id = getGuildSkillIdByType(type, member);
  const latest = find('guildSkill', id) ?? {};
  const entries = learnt.get(latest) ?? getGuildSkillById(id, type);
  learnt.set(latest, entries);
  return entries;
}

const ofGuild = (type: number, kind: number, member?: Member) =>
  sum(ofKind([...GetGuildActiveAdd(member), ...GetGuildSkillAdd(type, member)], kind));

const GetGuildAddValue = (type: number, member?: Member): Sums => ofGuild(type, PLAIN, member);
const GetGuildAddRate = (type: number, member?: Member): Sums => ofGuild(type, RATE, member);

/** What a hero owes to his lord: the client knows that of its own player alone, the practice server of everybody. */
interface Lord {
  /** if the hero stands in a resonance cell */
  lent?: Lent;
  /** what the bloodline pieces add that he wears */
  bloodline: AttrKindEntry[];
  member?: Member;
}

/** None for a hero whom the tables don't know. */
export function heroAttributes(card: CardData, { lent, bloodline, member }: Lord): Attributes | undefined {
  const hero = known(find('card', card.defId), '卡牌defId错误', card.defId);
  const ownStep = known(find('cardSteps', card.stepId), '卡牌stepId错误', card.stepId);
  const star = known(find('cardStar', card.starId), '卡牌starId错误', card.starId);
  if (!hero || !ownStep || !star) return undefined;
  const { level, step = ownStep } = lent ?? { level: card.level };
  return attributesOf({
    hero,
    step,
    star,
    level,
    skills: { plain: GetSkillAttr(step, star, PLAIN), rates: GetSkillAttr(step, star, RATE) },
    others: [
      { plain: GetAttrAddValue(card, bloodline), rates: GetAttrAddRate(card, bloodline) },
      { plain: GetGuildAddValue(hero.type, member), rates: GetGuildAddRate(hero.type, member) },
    ],
  });
}
