/*
 * Keeps each player's weekly run through the steps of `planesBase` and answers the requests that
 * show it, move it on, heal it and open its chest. From his column he goes to a near cell of the
 * next step, which holds either a battle or a peaceful event. A victory moves him on, adds to his
 * spoils and queues a choice of buffs, while a defeat leaves him in place with the wounds of both
 * sides kept. Handlers take the run from `runOf`, which starts a new one once the week has ended.
 * Most replies carry the whole run, as `info` builds it.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import * as Planes from '../../generated/protocol/Planes_pb.ts';
import { type ItemEntry, shownItems } from '../../src/config/parse.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { Attr } from '../../src/state/attributes.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';
import { mergeItems } from '../../src/state/mergeItems.ts';
import {
  boonsOf,
  columnsAhead,
  fullLife,
  gainsOf,
  isComplete,
  isLastOfLayer,
  layerOf,
  scaled,
} from '../../src/state/planes.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies, raise } from '../battle/entrants.ts';
import type { Entrant } from '../battle/fighter.ts';
import { type Feature, rule } from '../feature.ts';
import { done, frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { CALENDAR, now } from '../now.ts';
import type { Player } from '../player.ts';
import { attributes, powerOfTeam } from '../power.ts';
import { goods, pay, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { setLineUp } from './lineUps.ts';
import { did } from './task.ts';

/**
 * The lives of enemies are points, unlike those of heroes, which are parts of a whole. A place
 * without an entry is unhurt, and 0 means that its enemy has fallen and is left out of the next
 * battle.
 */
interface Cell {
  event: RowOf<'planesEvent'>;
  /** the player went there */
  isTaken?: boolean;
  /** what a lost battle has left of its enemies, by their places */
  lives: Record<number, number>;
}

/** A player's way up the river, until the week ends. */
class Run {
  /**
   * An id of `planesBase`; the cells that he can go to next are those under its `nextId`.
   */
  step = 1001;
  column = 0;
  /** by step; a layer is laid out when the player comes there */
  cells: Record<number, Cell[]> = {};
  /** what each hero who has fought has left of his life, from 0 to 1 */
  lives: Record<string, number> = {};
  /**
   * Ids of buffs. While this is not empty no other offer is made, and nothing outside it can be
   * chosen.
   */
  offered: number[] = [];
  /** victories whose buffs wait until he has chosen among those on offer */
  due: RowOf<'planesEvent'>[] = [];
  boons: number[] = [];
  /**
   * A running total for the client to see.
   */
  spoils: ItemEntry[] = [];
  /** a stone gives strength for one battle */
  isInspired = false;
  isChestOpen = false;
  ends = CALENDAR.week().end;

  /**
   * The fields have their first values before this body runs, so `enter` finds `cells` ready to
   * fill.
   */
  constructor() {
    this.enter(1001);
  }

  /**
   * Lays out all steps of the layer at once, since moving and showing the run both need the cells
   * ahead. The cells of earlier layers stay and are still sent to the client.
   */
  enter(step: number): void {
    Object.assign(this, { step, column: 0 });
    for (const { id, randEventNum, randEvents } of rowsOf('planesBase')) {
      if (layerOf(id) !== layerOf(step)) continue;
      const events = randEvents.split(',').flatMap(event => find('planesEvent', Number(event)) ?? []);
      // nobody gets past a step of peaceful cells alone
      const guard = pick(
        events.filter(({ unitId }) => unitId),
        1,
      );
      // The guard is taken out first, so that it cannot be drawn twice. With a `randEventNum` of 3
      // there is one guard and two others are asked for.
      const others = pick(
        events.filter(event => !guard.includes(event)),
        randEventNum - 1,
      );
      this.cells[id] = pick([...guard, ...others], randEventNum).map(event => ({ event, lives: {} }));
    }
  }

  /**
   * Works only inside a layer, where the cells of the next step exist; `enter` leads from one
   * layer to the next.
   */
  goTo(column: number): void {
    const { nextId } = find('planesBase', this.step)!;
    this.cells[nextId][column].isTaken = true;
    Object.assign(this, { step: nextId, column });
  }
}

class State {
  planes = new Run();
}
/**
 * This tells the type checker about `player.planes`; it does nothing at run time.
 */
declare module '../player.ts' {
  interface Player extends State {}
}

const LINE_UP = 7;
/**
 * Scales the awards and also goes to the client as `rate`, so both sides reckon with one number.
 */
const RATE = 1000;
const INSPIRATION = { attrType: Attr.attack, attrValue: 300 };
const STONE = '永恒晶石1';
const [SPRING, REVIVAL] = [1, 4];
/** as the client leaves a layer */
const GATE = '0';

/**
 * A run ends at the very moment of `ends`, not after it. Its wounds, buffs, spoils and unopened
 * chest go with it, so a reference from before this call may be to a run that no longer counts.
 */
function runOf(player: Player): Run {
  if (player.planes.ends <= now()) player.planes = new Run();
  return player.planes;
}

/** A hero's whole life, as his player's client reckons it. */
function lifeOf(player: Player, id: string): number {
  // The buffs are read from `player.planes` directly, so the caller must have called `runOf`
  // before. A line-up without an artifact simply adds nothing.
  const hero = player.heroes[id];
  const artifact = player.lineUps[LINE_UP]?.Roles.find(({ Pos }) => Pos === ARTIFACT);
  const level = artifact && find('artifactUp', player.artifacts[Number(artifact.RoleId)].levelId);
  return fullLife(
    attributes(player, hero)[Attr.life].attrValue,
    boonsOf(player.planes.boons),
    find('card', hero.DefId)!,
    level?.extraAttrAdd[0].attrValue,
  );
}

function cellInfo({ event, isTaken, lives }: Cell) {
  const isChoose = Number(!!isTaken);
  if (!event.unitId) return { isChoose, eventId: event.type };
  const { monster, formation } = find('unit', event.unitId)!;
  // `posList` and `monster` run in parallel: with places 2, 5 and 8, the man at place 5 is the
  // second monster.
  const { posList } = find('formationData', formation)!;
  const team = enemies(event.unitId);
  // Only a missing entry means full life; a 0 has to stay 0, so that the fallen are shown as such.
  // Each man's own power is reckoned as that of a team of one.
  const men = team.entrants.map(man => {
    const hpMax = man.attributes[Attr.life].attrValue;
    return {
      DefId: monster[posList.indexOf(man.pos)],
      lv: man.level,
      star: man.star,
      hp: BigInt(lives[man.pos] ?? hpMax),
      hpMax,
      pos: man.pos,
      combat: BigInt(powerOfTeam({ ...team, entrants: [man] })),
    };
  });
  // Wounds do not lower this power, because the team is taken as it was before any battle.
  const combat = BigInt(powerOfTeam(team));
  return { isChoose, eventId: event.type, unitId: event.unitId, combat, PlanesMonsterInfo: men };
}

function info(player: Player): Uint8Array {
  const run = runOf(player);
  // A hero may have left the player since he fought, and `lifeOf` cannot reckon without him.
  const heroes = Object.entries(run.lives).filter(([id]) => player.heroes[id]);
  // Life is rounded up, so that a hero with half a point left shows 1 and not 0, which would look
  // like death. `endTime` is the time that remains, not a moment.
  return frame(code.PLANES_GET_INFO_S, Planes.HPGetPlanesInfoRetSchema, {
    planesInfo: {
      ingPlanesId: run.step,
      index: run.column,
      planesCardInfo: heroes.map(([id, part]) => ({ id, hp: BigInt(Math.ceil(part * lifeOf(player, id))) })),
      PlanesEvent: Object.entries(run.cells).map(([id, cells]) => ({
        planesId: Number(id),
        PlanesEventInfo: cells.map(cellInfo),
      })),
      randSkillIds: run.offered,
      chooseSkillIds: run.boons,
      Items: { ShowItems: shownItems(run.spoils) },
      endTime: run.ends - now(),
      rate: RATE,
      endBoxState: Number(run.isChestOpen),
    },
  });
}

/**
 * Three buffs that he doesn't have yet, for each victory; but none before the last step, where the client would not show
 * them.
 */
function offer(run: Run): void {
  const { nextId } = find('planesBase', run.step)!;
  const isLate = !nextId || isComplete(nextId);
  if (isLate) Object.assign(run, { offered: [], due: [] });
  // An open offer is kept and later victories wait in `due`. That is why this is called both after
  // a victory and after a choice.
  if (run.offered.length || !run.due.length) return;
  const { randSkills, randSkillNum } = run.due.shift()!;
  // The filter runs when the offer is made, not when the battle is won, so a buff chosen in
  // between is not offered again.
  const others = randSkills
    .split(',')
    .map(Number)
    .filter(id => !run.boons.includes(id));
  run.offered = pick(others, randSkillNum);
}

function fight(player: Player, column: number, { event, lives }: Cell): Uint8Array[] {
  const run = runOf(player);
  const boons = boonsOf(run.boons);
  // Wounds are kept as a part of life because buffs change the whole: a hero at 0.5 whose life is
  // raised to 1,001 enters with 501. Who has not fought yet enters with all of it.
  const strengthen = (hero: Entrant): Entrant => {
    const gains = [
      ...gainsOf(boons, find('card', hero.id) ?? { camp: 0, type: 0 }),
      ...(run.isInspired ? [INSPIRATION] : []),
    ];
    const { attributes } = raise(hero, gains);
    const part = run.lives[hero.heroId!] ?? 1;
    return { ...hero, attributes, life: Math.ceil(part * attributes[Attr.life].attrValue) };
  };
  const team = enemies(event.unitId);
  // An enemy without an entry gets an undefined life and passes the filter; only those at exactly
  // 0 drop out.
  const foes = team.entrants.map(foe => ({ ...foe, life: lives[foe.pos] })).filter(({ life }) => life !== 0);

  // The award is that of the step he fights for, so it is looked up before `goTo` changes
  // `run.step`.
  const { awards1, awards2 } = find('planesBase', find('planesBase', run.step)!.nextId)!;
  const award = scaled(awards1, awards2, RATE);
  const { isWon, battleInfo, fighters } = challenge(
    player,
    'planes',
    { ...team, entrants: foes },
    { award, strengthen },
  );
  // This comes before the result is looked at, so that wounds outlast a defeat. `lives` belongs to
  // the cell itself, so a second attempt meets the enemies as the first one left them.
  for (const { entrant, life, full } of fighters) {
    if (entrant.heroId) run.lives[entrant.heroId] = life / full;
    else lives[entrant.pos] = life;
  }
  // The strength is used up by a defeat too, so it has to go before the early return.
  run.isInspired = false;
  const battle = frame(code.PLANES_GET_EVENT_S, Planes.HPPlanesChooseEventRetSchema, { battleInfo });
  if (!isWon) return [battle];
  did(player, Goal.WM_KILL_MONSTER);
  // The move must come before `offer`, which judges by the new step whether buffs are still worth
  // offering.
  run.goTo(column);
  run.spoils = mergeItems([...run.spoils, ...award]);
  run.due.push(event);
  offer(run);
  // This may be an older offer that he has not answered yet, or an empty one near the end.
  const skillId = run.offered;
  return [battle, frame(code.PLANES_PUSH_CHOOSE_SKILL_S, Planes.HPPlanesPushSkillSchema, { skillId })];
}

/** `value` is a percentage of life: the living gain it, or a fallen hero comes back with it. */
function heal({ lives }: Run, { type, value }: RowOf<'planesEvent'>, hero?: string): void {
  // A value of 30 gives 0.3, so a spring lifts 0.5 to 0.8, and 0.9 to no more than 1. A revival
  // names one hero: from 0 he comes back with the gain, while one who still lives is filled up to
  // 1.
  const gain = Number(value) / 100;
  if (type === SPRING) {
    for (const [id, part] of Object.entries(lives)) if (part) lives[id] = Math.min(1, part + gain);
  } else if (type === REVIVAL && hero && hero in lives) lives[hero] = lives[hero] ? 1 : gain;
}

export default {
  lock: 'planes',
  state: State,
  // after the heroes
  order: 2,

  // in the middle of the second layer, with wounds and buffs
  demo(player) {
    const run = player.planes;
    // Walks as a player would, always by the first column within reach. It counts on the steps
    // inside a layer being numbered one after another.
    while (run.step < 2005) {
      if (isLastOfLayer(run.step)) run.enter(find('planesBase', run.step)!.nextId);
      else run.goTo(columnsAhead(run.cells[run.step + 1].length, run.cells[run.step].length, run.column)[0]);
    }
    run.column = 1;
    // The walk may have ended in another column, so the marks of this step are made anew to fit
    // column 1.
    run.cells[run.step] = run.cells[run.step].map((cell, i) => ({ ...cell, isTaken: i === 1 }));
    run.boons = [11, 42, 22, 62, 81, 121];
    run.spoils = goods('铜钱5万 武将经验48000 赤壁战功320');
    // The run has its own line-up, copied here from the first one, which must therefore exist
    // already.
    setLineUp(player, { ...player.lineUps[1], Index: LINE_UP });
    const team = player.lineUps[LINE_UP].Roles.filter(({ Pos }) => Pos !== ARTIFACT);
    for (const [i, { RoleId }] of team.entries()) run.lives[RoleId] = [1, 0.72, 0.35, 1, 0.9][i];
  },

  dots: {
    // `runOf` stands first because it may replace the run, and the chest must be that of the new
    // one.
    [RedType.RED_PLANES]: player => isComplete(runOf(player).step) && !player.planes.isChestOpen,
  },

  requests: [
    rule(code.PLANES_GET_INFO_C, EmptySchema, info),

    rule(code.PLANES_GET_EVENT_C, Planes.HPPlanesChooseEventSchema, (player, { index, objId }) => {
      const run = runOf(player);
      const { nextId } = find('planesBase', run.step)!;
      if (!nextId) throw new Refusal('closed');
      // At the end of a layer there is no cell to choose, so `index` and `objId` are not looked
      // at.
      if (isLastOfLayer(run.step)) {
        run.enter(nextId);
        return info(player);
      }
      const ahead = run.cells[nextId];
      // The gate's id is refused anywhere else. After a first tap he already stands in the new
      // layer, where a repeated one would otherwise count as a move to column 0.
      const isNear = columnsAhead(ahead.length, run.cells[run.step].length, run.column).includes(index);
      if (!isNear || objId === GATE) throw new Refusal('closed');
      const cell = ahead[index];
      // A battle moves him on only if he wins it, so `fight` does that itself; a peaceful cell
      // always lets him pass.
      if (cell.event.unitId) return fight(player, index, cell);
      heal(run, cell.event, objId);
      run.goTo(index);
      return info(player);
    }),

    // `index` is the buff's id
    rule(code.PLANES_CHOOSE_SKILL_C, Planes.HPPlanesChooseSkillSchema, (player, { index }) => {
      const run = runOf(player);
      if (!run.offered.includes(index)) throw new Refusal('failed');
      run.boons.push(index);
      // The offer must be emptied first, or `offer` would return at once and the waiting victories
      // would never get their turn.
      run.offered = [];
      offer(run);
      return [done(code.PLANES_CHOOSE_SKILL_S), info(player)];
    }),

    rule(code.PLANES_RECOVER_C, EmptySchema, player => {
      const run = runOf(player);
      // Paying comes first, so that nothing has changed yet if it throws.
      pay(player, goods(STONE));
      // No entries means full life for all, the fallen included. The enemies keep their wounds.
      run.lives = {};
      run.isInspired = true;
      return [done(code.PLANES_RECOVER_S), info(player)];
    }),

    rule(code.PLANES_GET_END_BOX_AWARD, EmptySchema, player => {
      const run = runOf(player);
      if (!isComplete(run.step)) throw new Refusal('notReached');
      if (run.isChestOpen) throw new Refusal('alreadyTaken');
      // One flag for each run, so the chest can be opened again only in a new week.
      run.isChestOpen = true;
      const { passAward1, passAward2 } = find('planesBase', run.step)!;
      reward(player, scaled(passAward1, passAward2, RATE));
      return info(player);
    }),
  ],
} satisfies Feature;
