import type { battleType } from '../../generated/protocol/Battle_pb.ts';
import type { Player } from '../player.ts';
import { enemies } from './entrants.ts';
import { fight } from './fight.ts';
import { lineUp } from './lineUp.ts';

/** A player's line-up against a stage's enemies. */
export function challenge(player: Player, index: number, unitId: number, battleType: battleType) {
  return fight(lineUp(player, index), enemies(unitId), { battleType });
}
