import type { MessageInitShape } from '@bufbuild/protobuf';
import type { BattleInfoSchema } from '../../generated/protocol/Battle_pb.ts';
import { Battle } from './Battle.ts';
import { Attr, type Entrant } from './fighter.ts';

export interface Team {
  /** the player's, or that of the enemies' leader */
  name: string;
  /** `formationData` */
  formation: number;
  entrants: Entrant[];
}

interface Terms {
  /** the same seed gives the same battle */
  seed: number;
  /** from 1; who hasn't won by then has lost */
  rounds?: number;
  battleType: number;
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

const character = ({ cardId, name, pos, level, star, attributes, life }: Entrant, side: number) => {
  const full = attributes[Attr.life].attrValue;
  return {
    type: side,
    id: cardId,
    itemId: cardId,
    pos,
    level,
    star,
    name,
    hp: BigInt(full),
    curHp: BigInt(Math.min(life ?? full, full)),
  };
};

/** Lets two teams fight, and answers with what the client shows of it. */
export function fight(attackers: Team, defenders: Team, { seed, rounds = 15, battleType }: Terms) {
  const battle = new Battle([attackers.entrants, defenders.entrants], luckOf(seed));
  const isWon = battle.fight(rounds);
  const record = {
    battleType,
    fightResult: Number(isWon),
    attackName: attackers.name,
    defenderName: defenders.name,
    attackLineUp: attackers.formation,
    defenderLineUp: defenders.formation,
    battleRound: battle.story.actions.at(-1)?.round ?? 0,
    battleData: {
      character: [attackers, defenders].flatMap(({ entrants }, i) =>
        entrants.map(entrant => character(entrant, i + 1)),
      ),
      actions: battle.story.actions,
    },
  } satisfies MessageInitShape<typeof BattleInfoSchema>;
  return { isWon, record, fighters: battle.fighters };
}
