/*
 * Builds the team that fights for a player out of his heroes, their gear and his artifact. ownTeam
 * picks a saved line-up, and teamOf turns it, or one handed in directly, into entrants: heroes
 * first, then the bonus for camps, then what the artifact gives. The order counts, because raise
 * works on the attributes that the step before has left, and rounds down.
 */
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import type { LineUpInfo } from '../../generated/protocol/Player_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { Attr } from '../../src/state/attributes.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';
import { lendTo } from '../features/resonanceCell.ts';
import type { Player } from '../player.ts';
import { attributes } from '../power.ts';
import { Refusal } from '../refusal.ts';
import type { Team } from './Battle.ts';
import { arm, raise, skillsOf, united } from './entrants.ts';
import type { Entrant, Skill } from './fighter.ts';

/** Skills of what he wears: of his runes, and of whole suits of bloodline pieces. */
function worn({ bloodEquips }: Player, { RuneInfo, bloodEquipInfos }: CardInfo): Skill[] {
  const suits = bloodEquipInfos.map(({ id }) => find('bloodBaseEquip', bloodEquips[id].itemId)!.suitId);
  // The last entry of `num` is what a whole suit takes: with [2, 4], three pieces bring no skill
  // and four do.
  const whole = rowsOf('bloodSuit').filter(
    ({ id, num }) => suits.filter(suit => suit === id).length >= num.at(-1)!,
  );
  const ids = [...RuneInfo.flatMap(({ skillIds }) => skillIds), ...whole.map(({ skillId }) => skillId)];
  return ids.map(id => find('skills', id)!);
}

function entrant(player: Player, hero: CardInfo, pos: number): Entrant {
  const star = find('cardStar', hero.StarDefId)!;
  // A cell may lend a level and a step, and the step decides how many skills are open. The stars
  // stay his own.
  const lent = lendTo(player, hero);
  const step = lent?.step ?? find('cardSteps', hero.StepsDefId)!;
  return {
    id: hero.DefId,
    heroId: hero.Id,
    name: find('card', hero.DefId)!.name,
    pos,
    level: lent?.level ?? hero.LvDefId,
    star: star.star,
    attributes: attributes(player, hero),
    skills: [...skillsOf(star, step), ...worn(player, hero)],
  };
}

/** Heroes with the artifact that they follow: it strengthens them and strikes for them. */
function follow({ artifacts }: Player, number: number, heroes: Entrant[]): Entrant[] {
  const { levelId, skillId, refineId } = artifacts[number];
  // the latest gains of its skill hold on the levels after, too
  const learnt = rowsOf('artifactSkillUp').findLast(
    ({ id, extraAttrAdd }) => id <= skillId && Math.floor(id / 1000) === number && extraAttrAdd.length,
  );
  // `learnt` is missing while no row up to skillId has gains. The search relies on rows that
  // ascend by id, with the artifact's number in the thousands: for 5005 it looks no lower than
  // 5000.
  const gains = [...find('artifactUp', levelId)!.extraAttrAdd, ...(learnt?.extraAttrAdd ?? [])];
  const led = heroes.map(hero => raise(hero, gains));
  // addValue is text; its leading whole number times ten gives the tenths of a percent that raise
  // expects, so "12%" would become 120.
  const refined = {
    attrType: Attr.damage,
    attrValue: 10 * Number.parseInt(find('artifactRefineUp', refineId)!.addValue, 10),
  };
  const { relevanceSkillIds } = find('artifactSkillUp', skillId)!;
  // arm copies the hero with the highest attack, so it must get the heroes already strengthened;
  // the refinement goes to the artifact alone.
  return [...led, raise(arm(number, relevanceSkillIds, led), [refined])];
}

/** A player's team by one of his line-ups; where he has set none, that of the main line fights. */
export const ownTeam = (player: Player, index: number): Team =>
  teamOf(player, player.lineUps[index] ?? player.lineUps[1]);

export function teamOf(player: Player, { Type, Roles }: Pick<LineUpInfo, 'Type' | 'Roles'>): Team {
  const heroes = Roles.filter(({ Pos }) => Pos !== ARTIFACT).map(({ RoleId, Pos }) =>
    entrant(player, player.heroes[RoleId], Pos),
  );
  // An artifact can't fight alone: arm needs at least one hero to copy.
  if (!heroes.length) throw new Refusal('lineUpEmpty');
  const artifact = Roles.find(({ Pos }) => Pos === ARTIFACT);
  const entrants = artifact ? follow(player, Number(artifact.RoleId), united(heroes)) : united(heroes);
  return { name: player.info.name, formation: Type, entrants };
}
