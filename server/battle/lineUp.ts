/*
 * Turns a player's saved line-up into a team for battle: lineUp picks the line-up, leaves out the
 * artifact's place and has entrant build a fighter from the tables for each hero that remains.
 */
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import { find } from '../../src/config/store.ts';
import type { Player } from '../player.ts';
import { attributes } from '../power.ts';
import { Refusal } from '../refusal.ts';
import type { Team } from './fight.ts';
import { ARTIFACT, type Entrant } from './fighter.ts';

function entrant(player: Player, hero: CardInfo, pos: number): Entrant {
  const star = find('cardStar', hero.StarDefId)!;
  // The step opens the star's skills from the first on: with a skillNum of 2, the third and later
  // ones stay shut.
  const { skillNum } = find('cardSteps', hero.StepsDefId)!;
  const { name } = find('card', hero.DefId)!;
  return {
    cardId: hero.DefId,
    name,
    pos,
    level: hero.LvDefId,
    star: star.star,
    attributes: attributes(player, hero),
    skills: star.skills.slice(0, skillNum).map(id => find('skills', id)!),
  };
}

/** A player's line-up; without one of its own, a mode takes that of the main line. */
export function lineUp(player: Player, index: number): Team {
  const { Type, Roles } = player.lineUps[index] ?? player.lineUps[1];
  const entrants = Roles.filter(({ Pos }) => Pos !== ARTIFACT).map(({ RoleId, Pos }) =>
    entrant(player, player.heroes[RoleId], Pos),
  );
  // Checked after the artifact's place is dropped, so a line-up that holds nothing else is refused
  // as well.
  if (!entrants.length) throw new Refusal('lineUpEmpty');
  return { name: player.info.name, formation: Type, entrants };
}
