/** 火烧赤壁 and 夷陵连营: heroes carry their wounds from battle to battle. What else waits on the way comes with the screens. */
import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import * as Braid from '../../generated/protocol/Braid_pb.ts';
import * as Planes from '../../generated/protocol/Planes_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { Attr, type Entrant } from '../battle/fighter.ts';
import { frame } from '../frame.ts';
import { type Row, rule } from '../handler.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';

/**
 * The thousands of a step's id are its layer: 2,003 lies in layer 2.
 */
const layerOf = (step: number) => Math.floor(step / 1000);

/** A layer of the board is laid out when the player comes there. */
function board({ planes }: Player): Planes.PlanesInfo {
  const layer = layerOf(planes.ingPlanesId);
  // A layer that is there already must not be laid out again, for its cells remember what was
  // chosen.
  if (planes.PlanesEvent.some(({ planesId }) => layerOf(planesId) === layer)) return planes;
  for (const { id, randEventNum, randEvents } of rowsOf('planesBase')) {
    if (layerOf(id) !== layer) continue;
    const events = randEvents.split(',').map(event => find('planesEvent', Number(event))!);
    // With more cells than events the events come round again: 5 cells and 3 events give 0, 1, 2,
    // 0, 1.
    const cells = Array.from({ length: randEventNum }, (_, cell) => events[cell % events.length]);
    const PlanesEventInfo = cells.map(({ type, unitId }) => ({ eventId: type, unitId }));
    planes.PlanesEvent.push(create(Planes.PlanesEventSchema, { planesId: id, PlanesEventInfo }));
  }
  return planes;
}

/** One of either side of the camps. */
function soldier({ id, level, star, attributes }: Entrant, place: number): Braid.BraidSoldier {
  const maxHp = attributes[Attr.life].attrValue;
  // All begin with full life. `place` is the index that `map` hands in, so `seqId` counts from 1.
  return create(Braid.BraidSoldierSchema, { seqId: place + 1, defId: id, lv: level, star, hp: maxHp, maxHp });
}

/**
 * Sets the guard's three fields together, as they must agree: a battle builds the enemies from
 * `monsterId` but takes the life that is left from `monsters`.
 */
function meetGuard(climb: Braid.BraidData, copyId: number, monsterId: number): void {
  Object.assign(climb, { copyId, monsterId, monsters: enemies(monsterId).entrants.map(soldier) });
}

/** Where the player stands among the camps. The main line's heroes set out. */
function camps(player: Player): Braid.BraidData {
  const { climb } = player;
  // An empty list means that the climb has not begun. Once filled it is not filled again, or the
  // wounds would be lost.
  if (!climb.soldiers.length) {
    const heroes = teamFor(player, 'climb').entrants.filter(({ heroId }) => heroId);
    climb.soldiers = heroes.map(soldier);
    meetGuard(climb, climb.copyId, find('braidPass', climb.copyId)!.monster[0]);
  }
  return climb;
}

export const expeditions: Row[] = [
  rule(code.PLANES_GET_INFO_C, EmptySchema, player =>
    frame(code.PLANES_GET_INFO_S, Planes.HPGetPlanesInfoRetSchema, { planesInfo: board(player) }),
  ),

  rule(code.PLANES_GET_EVENT_C, Planes.HPPlanesChooseEventSchema, (player, { index }) => {
    const planes = board(player);
    const { nextId } = find('planesBase', planes.ingPlanesId)!;
    const cell = planes.PlanesEvent.find(({ planesId }) => planesId === nextId)?.PlanesEventInfo[index];
    // Stops a step that is not laid out, an index beyond its cells, and a cell that has no
    // enemies.
    if (!cell?.unitId) throw new Refusal('closed');
    const { awards1, awards2 } = find('planesBase', nextId)!;
    // Life is a bigint in the message and a number in battle. The same object goes into
    // `challenge` and is read again afterwards, with the wounds of this battle in it.
    const lives = Object.fromEntries(planes.planesCardInfo.map(({ id, hp }) => [id, Number(hp)]));
    const terms = { award: [...awards1, ...awards2], lives };
    const { isWon, battleInfo } = challenge(player, 'planes', enemies(cell.unitId), terms);
    // Wounds are written back after a defeat as well; only the step forward depends on a win.
    planes.planesCardInfo = Object.entries(lives).map(([id, hp]) =>
      create(Planes.PlanesCardInfoSchema, { id, hp: BigInt(hp) }),
    );
    if (isWon) {
      cell.isChoose = 1;
      Object.assign(planes, { ingPlanesId: nextId, index });
    }
    return frame(code.PLANES_GET_EVENT_S, Planes.HPPlanesChooseEventRetSchema, { battleInfo });
  }),

  rule(code.BRAID_DATA_C, EmptySchema, player =>
    frame(code.BRAID_DATA_C, Braid.BraidDataSchema, camps(player)),
  ),

  // one against one
  rule(code.BRAID_CHALLENGE_C, Braid.BraidChallengeReqSchema, (player, { seqId }) => {
    const climb = camps(player);
    const soldier = climb.soldiers.find(soldier => soldier.seqId === seqId);
    // A soldier carries his entrant's id, while the battle wants the hero's own, so the two are
    // matched through the team. A soldier whom the team no longer has is refused below.
    const hero = teamFor(player, 'climb').entrants.find(
      ({ id, heroId }) => heroId && id === soldier?.defId,
    )?.heroId;
    const [guard] = climb.monsters;
    if (!soldier?.hp || !guard.hp || !hero) throw new Refusal('notFound');
    const { monster, drop, dropBoss } = find('braidPass', climb.copyId)!;
    const team = enemies(climb.monsterId);
    // The guard comes in with the life that former battles have left him: one of 1,000 who was
    // brought down to 300 starts at 300. The entrants are copied for this, so those that `enemies`
    // gave are not changed.
    const foes = { ...team, entrants: team.entrants.map(man => ({ ...man, life: guard.hp })) };
    // The last guard of a camp leaves the greater drop.
    const award = climb.monsterId === monster.at(-1) ? dropBoss : drop;
    const lives = { [hero]: soldier.hp };
    const { isWon, battleInfo, fighters } = challenge(player, 'climb', foes, { award, lives, hero });
    // Both lives are stored whoever wins. A soldier who falls thus still weakens the guard for the
    // one after him.
    soldier.hp = lives[hero];
    guard.hp = fighters.find(({ side }) => side === 2)!.life;
    climb.killMonsterAmount += Number(isWon);
    const { soldiers, monsters, killMonsterAmount } = climb;
    const challengeRes = { rewardInfo: battleInfo.RewardInfo, soldiers, monsters, killMonsterAmount };
    return frame(code.BRAID_CHALLENGE_C, Braid.BraidChallengeResSchema, { battleInfo, challengeRes });
  }),

  rule(code.BRAID_NEXT_MONSTER_C, EmptySchema, player => {
    const climb = camps(player);
    if (climb.monsters[0].hp) throw new Refusal('stageLocked');
    const { monster } = find('braidPass', climb.copyId)!;
    // Past the camp's last guard `next` is undefined, and `Number(!next)` adds 1 to the camp. With
    // guards 7 and 8, after 7 comes 8 in the same camp, and after 8 the first guard of the next
    // camp. If that camp has no row, the climb is over.
    const next = monster[monster.indexOf(climb.monsterId) + 1];
    const floor = find('braidPass', climb.copyId + Number(!next));
    if (!floor) throw new Refusal('allCleared');
    meetGuard(climb, floor.id, next ?? floor.monster[0]);
    const { copyId, monsterId, monsters } = climb;
    return frame(code.BRAID_NEXT_MONSTER_C, Braid.BraidNextMonsterResSchema, { copyId, monsterId, monsters });
  }),
];
