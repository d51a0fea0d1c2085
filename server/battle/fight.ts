import type { MessageInitShape } from '@bufbuild/protobuf';
import type { BattleInfoSchema, battleType } from '../../generated/protocol/Battle_pb.ts';
import { Battle, type Team } from './Battle.ts';
import { Attr, type Entrant } from './fighter.ts';

interface Terms {
  battleType: battleType;
  /** the same seed gives the same battle */
  seed?: number;
  /** who hasn't won by then has lost */
  rounds?: number;
}

/** A small generator of numbers from 0 to 1 (mulberry32). */
function luckOf(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

function character({ id, name, pos, level, star, attributes, life }: Entrant, side: number) {
  const full = attributes[Attr.life].attrValue;
  const left = BigInt(Math.min(life ?? full, full));
  return { type: side, id, itemId: id, pos, level, star, name, hp: BigInt(full), curHp: left };
}

/** Lets two teams fight, and answers with what the client shows of it. */
export function fight(attackers: Team, defenders: Team, terms: Terms) {
  const { battleType, rounds = 15, seed = Math.random() * 2 ** 32 } = terms;
  const teams = [attackers, defenders];
  const battle = new Battle(teams, luckOf(seed));
  const isWon = battle.fight(rounds);
  const record = {
    battleType,
    battleRound: battle.story.round,
    battleData: {
      character: teams.flatMap(({ entrants }, i) => entrants.map(entrant => character(entrant, i + 1))),
      actions: battle.story.actions,
    },
    fightResult: Number(isWon),
    attackName: attackers.name,
    defenderName: defenders.name,
    attackLineUp: attackers.formation,
    defenderLineUp: defenders.formation,
  } satisfies MessageInitShape<typeof BattleInfoSchema>;
  return { isWon, record, fighters: battle.fighters };
}
