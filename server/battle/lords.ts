/** Lords of the tables, who stand in for other players. */
import { rowsOf } from '../../src/config/store.ts';
import { Attr } from '../../src/state/attributes.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import type { Team } from './Battle.ts';
import { type Mode, teamFor } from './challenge.ts';
import { enemies } from './entrants.ts';

const attack = ({ entrants }: Team) =>
  entrants.reduce((sum, { attributes }) => sum + attributes[Attr.attack].attrValue, 0);

/** Of enemies who grow stronger row by row, the last who are no stronger than the player's team. */
export function match<R extends { unitId: number }>(player: Player, mode: Mode, rows: R[]): R {
  const own = attack(teamFor(player, mode));
  return rows.findLast(({ unitId }) => attack(enemies(unitId)) <= own) ?? rows[0];
}

export const lords = () =>
  rowsOf('unit').flatMap(({ id }) => (Math.floor(id / 10_000) === 9 ? [{ unitId: id }] : []));

/** The line-up of the lord who is named, or else of one who is a match. */
export function lord(player: Player, mode: Mode, named = 0): number {
  if (!named) return match(player, mode, lords()).unitId;
  if (!lords().some(({ unitId }) => unitId === named)) throw new Refusal('notFound');
  return named;
}
