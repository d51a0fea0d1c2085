import type { CardInfo } from '../generated/protocol/Card_pb.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { type Attributes, powerOf } from '../src/state/attributes.ts';
import { heroAttributes } from '../src/state/bonuses.ts';
import { CardData, UpdateCardEquip } from '../src/state/CardData.ts';
import { bloodAttributes } from '../src/state/gear.ts';
import type { Team } from './battle/Battle.ts';
import { lendTo } from './features/resonanceCell.ts';
import type { Player } from './player.ts';

function pieceOf({ bloodEquips }: Player, id: string) {
  const { itemId, quality, refineData } = bloodEquips[id];
  const { attrType, attrValue } = find('bloodBaseEquip', itemId)!;
  return { attrType, attrValue: attrValue[quality - 1], refineData };
}

export function attributes(player: Player, hero: CardInfo): Attributes {
  const { DefId: defId, StarDefId: starId, StepsDefId: stepId, LvDefId: level } = hero;
  const card = Object.assign(new CardData(), { defId, starId, stepId, level });
  UpdateCardEquip(hero, card);
  return heroAttributes(card, {
    lent: lendTo(player, hero),
    bloodline: hero.bloodEquipInfos.flatMap(({ id }) => bloodAttributes(pieceOf(player, id))),
    member: player.guild,
  })!;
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
