import type { CardInfo } from '../generated/protocol/Card_pb.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { type Attributes, attributesOf, PLAIN, powerOf, RATE, type Sums } from '../src/state/attributes.ts';
import {
  GetAttrAddRate,
  GetAttrAddValue,
  GetGuildAddRate,
  GetGuildAddValue,
  GetSkillAttr,
} from '../src/state/bonuses.ts';
import { CardData, EQUIP_SLOTS } from '../src/state/CardData.ts';
import { getCardMaxLevel, getCardStepIdByLevel } from '../src/state/heroRows.ts';
import type { Team } from './battle/Battle.ts';
import { isInCell, pillarsOf } from './features/resonanceCell.ts';
import type { Player } from './player.ts';

/** What his bloodline equipment adds. */
function bloodline(player: Player, { bloodEquipInfos }: CardInfo): { plain: Sums; rates: Sums } {
  const plain: Sums = {};
  const rates: Sums = {};
  const add = (sums: Sums, id: number, value: number) => {
    sums[id] = (sums[id] ?? 0) + value;
  };
  for (const worn of bloodEquipInfos) {
    const { itemId, quality, refineData } = player.bloodEquips[worn.id];
    const { attrType, attrValue } = find('bloodBaseEquip', itemId)!;
    add(plain, attrType, attrValue[quality - 1]);
    for (const { attrId, valueType, val } of refineData?.attrs ?? []) {
      add(valueType === PLAIN ? plain : rates, attrId, val);
    }
  }
  return { plain, rates };
}

/** A hero's attributes, reckoned as his player's client does. */
export function attributes(player: Player, hero: CardInfo): Attributes {
  const { DefId, StarDefId } = hero;
  let level = hero.LvDefId;
  let step = find('cardSteps', hero.StepsDefId)!;
  if (isInCell(player, hero.Id)) {
    level = Math.min(getCardMaxLevel(DefId), pillarsOf(player).level);
    step = getCardStepIdByLevel(DefId, level)!;
  }
  const star = find('cardStar', StarDefId)!;
  const worn = new CardData();
  for (const { part, equipId } of hero.EquipInfo) worn[EQUIP_SLOTS[part - 1]] = equipId;
  [worn.rune1, worn.rune2] = hero.RuneInfo;
  const kind = find('card', DefId)!;
  const { guild } = player;
  return attributesOf({
    hero: kind,
    step,
    star,
    level,
    skills: { plain: GetSkillAttr(step, star, PLAIN), rates: GetSkillAttr(step, star, RATE) },
    others: [
      { plain: GetAttrAddValue(worn), rates: GetAttrAddRate(worn) },
      bloodline(player, hero),
      { plain: GetGuildAddValue(kind.type, guild), rates: GetGuildAddRate(kind.type, guild) },
    ],
  });
}

const weights = () => Object.fromEntries(rowsOf('powerCount').map(({ id, rate }) => [id, rate]));

export const powerOfHero = (player: Player, hero: CardInfo): number =>
  powerOf(attributes(player, hero), weights());

export const powerOfTeam = ({ entrants }: Team): number =>
  entrants.reduce((sum, { attributes }) => sum + powerOf(attributes, weights()), 0);

/** Of the heroes of a line-up: that of the main line, unless another is named. */
export function combat(player: Player, lineUp = 1): number {
  const { Roles = [] } = player.lineUps[lineUp] ?? {};
  const heroes = Roles.map(({ RoleId }) => player.heroes[RoleId]);
  return heroes.reduce((sum, hero) => sum + (hero ? powerOfHero(player, hero) : 0), 0);
}

/** Of the heroes whom he sends into a mode: where he has set no line-up for it, that of the main line fights. */
export const strength = (player: Player, lineUp: number): number =>
  player.lineUps[lineUp] ? Math.floor(combat(player, lineUp)) : Number(player.info.combat);
