import { create } from '@bufbuild/protobuf';
import { type LineUpInfo, LineUpInfoSchema } from '../generated/protocol/Player_pb.ts';
import { find } from '../src/config/store.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';

/** The place of a line-up that holds the number of its artifact. */
export const ARTIFACT = 10;
const MOST = 5;

/** Replaces a line-up, if it may stand as it is. */
export function setLineUp(player: Player, { Index, Type, Name, Roles }: LineUpInfo): void {
  const formation = find('formationData', Type);
  if (!formation) throw new Refusal('notFound');
  if (formation.limitLv > player.info.level) throw new Refusal('levelTooLow');
  const heroes = Roles.filter(({ Pos }) => Pos !== ARTIFACT);
  if (!heroes.length) throw new Refusal('lineUpEmpty');
  if (heroes.length > MOST) throw new Refusal('full');
  if (heroes.some(({ Pos }) => !formation.posList.includes(Pos))) throw new Refusal('failed');
  const kinds = heroes.map(({ RoleId }) => player.heroes[RoleId]?.DefId);
  if (kinds.includes(undefined as never)) throw new Refusal('heroNotFound');
  if (new Set(kinds).size < kinds.length) throw new Refusal('lineUpTwice');
  const artifact = Roles.find(({ Pos }) => Pos === ARTIFACT);
  if (artifact && !player.artifacts[Number(artifact.RoleId)]) throw new Refusal('artifactLocked');
  player.lineUps[Index] = create(LineUpInfoSchema, {
    Index,
    Type,
    Name: Name || player.lineUps[Index]?.Name,
    Roles,
  });
}

export const isInLineUp = ({ lineUps }: Player, id: string): boolean =>
  Object.values(lineUps).some(({ Roles }) => Roles.some(({ RoleId }) => RoleId === id));
