import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import * as Braid from '../../generated/protocol/Braid_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { Attr, type Entrant } from '../battle/fighter.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { DAY } from '../now.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';

class State {
  braid = create(Braid.BraidDataSchema, { copyId: 1, remainResetTime: DAY, fetchType: 2 });
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** One of either side of the camps. */
function soldier({ id, level, star, attributes }: Entrant, place: number): Braid.BraidSoldier {
  const maxHp = attributes[Attr.life].attrValue;
  return create(Braid.BraidSoldierSchema, { seqId: place + 1, defId: id, lv: level, star, hp: maxHp, maxHp });
}

function meetGuard(braid: Braid.BraidData, copyId: number, monsterId: number): void {
  Object.assign(braid, { copyId, monsterId, monsters: enemies(monsterId).entrants.map(soldier) });
}

/** Where the player stands among the camps. The main line's heroes set out. */
function camps(player: Player): Braid.BraidData {
  const { braid } = player;
  if (!braid.soldiers.length) {
    const heroes = teamFor(player, 'braid').entrants.filter(({ heroId }) => heroId);
    braid.soldiers = heroes.map(soldier);
    meetGuard(braid, braid.copyId, find('braidPass', braid.copyId)!.monster[0]);
  }
  return braid;
}

export default {
  state: State,

  demo({ braid }) {
    braid.copyId = 18;
  },

  requests: [
    rule(code.BRAID_DATA_C, EmptySchema, player =>
      frame(code.BRAID_DATA_C, Braid.BraidDataSchema, camps(player)),
    ),

    // one against one
    rule(code.BRAID_CHALLENGE_C, Braid.BraidChallengeReqSchema, (player, { seqId }) => {
      const braid = camps(player);
      const soldier = braid.soldiers.find(soldier => soldier.seqId === seqId);
      const hero = teamFor(player, 'braid').entrants.find(
        ({ id, heroId }) => heroId && id === soldier?.defId,
      )?.heroId;
      const [guard] = braid.monsters;
      if (!soldier?.hp || !guard.hp || !hero) throw new Refusal('notFound');
      const { monster, drop, dropBoss } = find('braidPass', braid.copyId)!;
      const team = enemies(braid.monsterId);
      const foes = { ...team, entrants: team.entrants.map(man => ({ ...man, life: guard.hp })) };
      const award = braid.monsterId === monster.at(-1) ? dropBoss : drop;
      const lives = { [hero]: soldier.hp };
      const { isWon, battleInfo, fighters } = challenge(player, 'braid', foes, { award, lives, hero });
      soldier.hp = lives[hero];
      guard.hp = fighters.find(({ side }) => side === 2)!.life;
      braid.killMonsterAmount += Number(isWon);
      const { soldiers, monsters, killMonsterAmount } = braid;
      const challengeRes = { rewardInfo: battleInfo.RewardInfo, soldiers, monsters, killMonsterAmount };
      return frame(code.BRAID_CHALLENGE_C, Braid.BraidChallengeResSchema, { battleInfo, challengeRes });
    }),

    rule(code.BRAID_NEXT_MONSTER_C, EmptySchema, player => {
      const braid = camps(player);
      if (braid.monsters[0].hp) throw new Refusal('stageLocked');
      const { monster } = find('braidPass', braid.copyId)!;
      const next = monster[monster.indexOf(braid.monsterId) + 1];
      const floor = find('braidPass', braid.copyId + Number(!next));
      if (!floor) throw new Refusal('allCleared');
      meetGuard(braid, floor.id, next ?? floor.monster[0]);
      const { copyId, monsterId, monsters } = braid;
      return frame(code.BRAID_NEXT_MONSTER_C, Braid.BraidNextMonsterResSchema, {
        copyId,
        monsterId,
        monsters,
      });
    }),
  ],
} satisfies Feature;
