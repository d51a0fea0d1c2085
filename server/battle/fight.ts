/**
 * From a player's request to the record that his client shows:
 *
 *   challenge      with which team, which wounds, for which prize
 *    ├ ownTeam     the player's heroes
 *    ├ entrants    everybody else
 *    └ fight       the record
 *       └ Battle   rounds, turns, and who acts by himself
 *          ├ Deeds      what skills and buffs do
 *          │  └ targets whom they reach
 *          └ Recorder   what the client is told
 */
import type { MessageInitShape } from '@bufbuild/protobuf';
import { type BattleInfoSchema, battleType as Type } from '../../generated/protocol/Battle_pb.ts';
import { Attr } from '../../src/state/attributes.ts';
import { seeded } from '../luck.ts';
import { Battle, type Team } from './Battle.ts';
import type { Entrant } from './fighter.ts';

/** Who hasn't won by then has lost. */
const roundsOf = (type: Type) => (type === Type.PVP ? 20 : 15);
/** milliseconds that the last blow has before the result covers it */
const LAST_LOOK = 600;

function character({ id, name, pos, level, star, attributes, life }: Entrant, side: number) {
  const full = attributes[Attr.life].attrValue;
  const left = BigInt(Math.min(life ?? full, full));
  return { type: side, id, itemId: id, pos, level, star, name, hp: BigInt(full), curHp: left };
}

/** Lets two teams fight. The same seed gives the same battle. */
export function fight(attackers: Team, defenders: Team, type: Type, seed = Math.random() * 2 ** 32) {
  const teams = [attackers, defenders];
  const battle = new Battle(teams, seeded(seed));
  const isWon = battle.fight(roundsOf(type));
  const { actions, round } = battle.story;
  actions.at(-1)!.costTime += LAST_LOOK;
  const record = {
    battleType: type,
    battleRound: round,
    battleData: {
      character: teams.flatMap(({ entrants }, i) => entrants.map(entrant => character(entrant, i + 1))),
      actions,
    },
    fightResult: Number(isWon),
    attackName: attackers.name,
    defenderName: defenders.name,
    attackLineUp: attackers.formation,
    defenderLineUp: defenders.formation,
  } satisfies MessageInitShape<typeof BattleInfoSchema>;
  return { isWon, record, fighters: battle.fighters };
}
