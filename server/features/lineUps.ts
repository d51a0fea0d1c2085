import { create } from '@bufbuild/protobuf';
import {
  HPPlayerStateSyncSchema,
  type LineUpInfo,
  LineUpInfoSchema,
  PlayerLineUpListSchema,
} from '../../generated/protocol/Player_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { atLogin, whole } from '../told.ts';

class State {
  lineUps: Record<number, LineUpInfo> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const MOST = 5;
/** the only one that may be empty: all of its heroes may have fallen */
const PLANES = 7;

/** Replaces a line-up, if it may stand as it is. */
export function setLineUp(player: Player, { Index, Type, Name, Roles }: LineUpInfo): void {
  const formation = find('formationData', Type);
  if (!formation) throw new Refusal('notFound');
  if (formation.limitLv > player.info.level) throw new Refusal('levelTooLow');
  const heroes = Roles.filter(({ Pos }) => Pos !== ARTIFACT);
  if (!heroes.length && Index !== PLANES) throw new Refusal('lineUpEmpty');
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

/** What the client is told beside the player's record. */
export const stateOf = ({ lineUps, voyageTimes }: Player) => ({
  lineUpInfo: Object.values(lineUps),
  voyageTimes,
});

export default {
  state: State,

  news: [atLogin(whole(code.STATE_INFO_SYNC_S, HPPlayerStateSyncSchema, stateOf))],

  requests: [
    rule(code.SET_LINE_UP_C, LineUpInfoSchema, (player, lineUp) => {
      setLineUp(player, lineUp);
      return frame(code.SET_LINE_UP_S, PlayerLineUpListSchema, { LineUp: Object.values(player.lineUps) });
    }),
  ],
} satisfies Feature;
