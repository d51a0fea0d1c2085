/*
 * Runs errands on which heroes are sent for a reward. An errand stays in `voyages` throughout and
 * goes from `READY` to `RUNNING` when a party leaves and to `FINISHED` when its time is up; taking
 * the reward removes it. Requests begin these steps, but `settle` brings parties back, lets energy
 * grow and puts up the board of a new day. The requests check first, then pay, then change, so
 * that a refusal leaves all as it was.
 */
import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPPlayerStateSyncSchema } from '../../generated/protocol/Player_pb.ts';
import {
  GetAllRewardRetSchema,
  GetRewardByIDSchema,
  OperateRetSchema,
  VoyageDispatchSchema,
  type VoyageItem,
  VoyageItemSchema,
  VoyageListSchema,
  VoyageSpeedSchema,
} from '../../generated/protocol/Voyage_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { speedUpPrice } from '../../src/state/bounties.ts';
import { levelOf } from '../../src/state/locks.ts';
import { type Feature, type Request, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw, pick } from '../luck.ts';
import { MINUTE, now, today } from '../now.ts';
import { type Player, tell } from '../player.ts';
import { canPay, give, goods, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { stateOf } from './lineUps.ts';
import { did } from './task.ts';

class State {
  /**
   * Errands of all three states together; each use picks those it wants by `State`.
   */
  voyages: VoyageItem[] = [];
  /** today's free refreshes that are left */
  voyageTimes = 0;
  /** the day on which errands were put up for him by themselves */
  boardDay = 0;
  /** from when on his energy grows */
  restedAt = now();
}
declare module '../player.ts' {
  interface Player extends State {}
}

/**
 * An errand goes through these in order and never back.
 */
const READY = 0;
const RUNNING = 1;
const FINISHED = 2;

/** errands on it, and how often a day others are put up for nothing */
const BOARD = 6;
const FREE_REFRESHES = 3;
/** for a point of energy */
const REST = 6 * MINUTE;
/** How likely an errand is, by its quality from 1 on. */
const WEIGHTS = [30, 28, 20, 12, 7, 3];
/**
 * The last number given to an errand. All players share it, so no two errands get the same one
 * while the server runs.
 */
let latest = 0;

/** Puts other errands up, all different, such as his heroes can do. Each asks for a camp less than it takes heroes. */
function deal(player: Player): void {
  const heroes = Object.values(player.heroes).filter(({ DefId }) => find('card', DefId)!.type);
  // Without heroes this is -Infinity, no errand fits and the board stays empty.
  const best = Math.max(...heroes.map(({ StarDefId }) => find('cardStar', StarDefId)!.star));
  const camps = [...new Set(heroes.map(({ DefId }) => find('card', DefId)!.camp))];
  let left = rowsOf('expedition').filter(({ star }) => star <= best);
  // Only those still waiting are replaced; a refresh takes nothing from parties that are away or
  // back.
  player.voyages = player.voyages.filter(({ State }) => State !== READY);
  // Ends early if fewer than six errands are within reach of his best hero.
  for (let i = 0; i < BOARD && left.length; i++) {
    // The weight belongs to a single errand: one of quality 1 weighs 30, one of quality 6 only 3.
    const errand = draw(left, ({ quality }) => WEIGHTS[quality - 1]);
    left = left.filter(other => other !== errand);
    // An errand for three heroes asks for two camps. They come from his own heroes, so he has
    // somebody for each.
    const CampId = pick(camps, errand.cardNum - 1);
    player.voyages.push(
      create(VoyageItemSchema, { TaskId: ++latest, VoyageId: errand.id, CampId, State: READY }),
    );
  }
}

/** The errand of this number, if it has come so far. */
function taskOf({ voyages }: Player, id: number, state: number): VoyageItem {
  // The state must fit as well as the number. This is why a reward can't be taken too early or
  // twice: both end as not found.
  const task = voyages.find(({ TaskId, State }) => TaskId === id && State === state);
  if (!task) throw new Refusal('notFound');
  return task;
}

const rowOf = ({ VoyageId }: VoyageItem) => find('expedition', VoyageId)!;

/** Whether a party will do: somebody with enough stars, and somebody of each camp. */
function check({ voyages, heroes }: Player, task: VoyageItem, ids: string[]): void {
  const { cardNum, star } = rowOf(task);
  const party = ids.map(id => heroes[id]);
  // Must come before the lines below, which read each hero's stars and camp.
  if (party.includes(undefined as never)) throw new Refusal('heroNotFound');
  // Finished errands count too, so heroes are away until their reward is taken, not just until
  // their time is up.
  if (voyages.some(({ CardId }) => CardId.some(id => ids.includes(id)))) throw new Refusal('heroAway');
  const hasStar = party.some(({ StarDefId }) => find('cardStar', StarDefId)!.star >= star);
  const camps = party.map(({ DefId }) => find('card', DefId)!.camp);
  // One hero may serve for both the stars and a camp.
  const isRight = hasStar && task.CampId.every(camp => camps.includes(camp));
  // `cardNum` is the most, not the exact number: with 3 and two camps asked for, two heroes will
  // do and a third may join.
  if (!isRight || new Set(ids).size < ids.length || ids.length > cardNum) throw new Refusal('failed');
}

/**
 * Makes the request that lists the errands of one state; the three lists differ only in their
 * codes and that state.
 */
const list = (request: number, reply: number, state: number): Request =>
  rule(request, EmptySchema, ({ voyages }) =>
    frame(reply, VoyageListSchema, { item: voyages.filter(({ State }) => State === state), value: 0 }),
  );

/** Puts other errands up, for what `charge` takes. */
const refresh = (request: number, reply: number, charge: (player: Player) => void): Request =>
  rule(request, EmptySchema, player => {
    // Throws if he can't pay or has none left, and so keeps the board as it is.
    charge(player);
    deal(player);
    did(player, Goal.REFRESH_YH);
    return frame(reply, OperateRetSchema, { success: true });
  });

/**
 * Returns a function, so that the price is taken at each request and not when the rules are set
 * up.
 */
const forPrice = (price: string) => (player: Player) => pay(player, goods(price));

/**
 * The new number must be set before the client is told, since the message is made from the player.
 */
function setFree(player: Player, times: number): void {
  player.voyageTimes = times;
  tell(player, code.STATE_INFO_SYNC_S, HPPlayerStateSyncSchema, stateOf(player));
}

function forNothing(player: Player): void {
  if (!player.voyageTimes) throw new Refusal('noTimesLeft');
  setFree(player, player.voyageTimes - 1);
}

/**
 * Pays for errands and takes them off the list, which also frees their heroes. The caller must see
 * to it that they are finished; here their state isn't checked.
 */
function takeRewards(player: Player, tasks: VoyageItem[]): number[] {
  give(
    player,
    tasks.flatMap(task => rowOf(task).reward),
  );
  did(player, Goal.YH_NUM, tasks.length);
  // Compares the objects themselves, so `tasks` must come from this player's own list.
  player.voyages = player.voyages.filter(task => !tasks.includes(task));
  return tasks.map(({ TaskId }) => TaskId);
}

function rest(player: Player): void {
  const { info, mainFb, restedAt } = player;
  const most = BigInt(find('mainFb', mainFb.ingFbId)!.maxEnergy);
  const points = Math.floor((now() - restedAt) / REST);
  // Moves on by whole points only, so that the rest of the time isn't lost: after 15 minutes he
  // gets 2 points, 12 minutes are used up and 3 count towards the next. This goes on at full
  // energy too, so no points are saved up there.
  player.restedAt += points * REST;
  // With a limit of 120, 115 and 10 points end at 120, while 130 stays 130 and doesn't grow.
  const energy = info.voyage + BigInt(points);
  // what he has been given beyond that he keeps
  if (info.voyage < most) info.voyage = energy < most ? energy : most;
}

/** Those whose time is up are back. */
function comeBack(player: Player): void {
  // A party whose time ends just now is back as well; speeding up relies on this.
  const back = player.voyages.filter(({ State, Endtime }) => State === RUNNING && Endtime <= now());
  for (const task of back) task.State = FINISHED;
  const TaskId = back.map(task => task.TaskId);
  // Told once for each party, as finished ones are no longer picked above.
  if (back.length) tell(player, code.TASK_VOYAGE_FINISH_NOTICE_S, GetAllRewardRetSchema, { TaskId });
}

/**
 * Marks the day first, so that `settle` does this once a day. Free refreshes left from the day
 * before are replaced, not added to.
 */
function beginDay(player: Player): void {
  player.boardDay = today();
  deal(player);
  setFree(player, FREE_REFRESHES);
}

export default {
  lock: 'bounties',
  state: State,

  // A new player starts with full energy for the stage he is at.
  begin(player) {
    player.info.voyage = BigInt(find('mainFb', player.mainFb.ingFbId)!.maxEnergy);
  },

  /** One party is back, one is still away. */
  demo(player) {
    beginDay(player);
    const ids = Object.keys(player.heroes);
    // The first errand ended an hour ago, and the next `settle` brings it back; the second ends in
    // three hours. The slices give each two heroes, counted from the end of the list, and none
    // goes on both.
    for (const [place, hours] of [-1, 3].entries()) {
      Object.assign(player.voyages[place], {
        State: RUNNING,
        Endtime: now() + hours * 60 * MINUTE,
        CardId: ids.slice(-4 * place - 3, -4 * place - 1),
      });
    }
  },

  settle(player) {
    if (!player.role) return;
    rest(player);
    comeBack(player);
    // A player who reaches the level in the middle of a day gets his first board at the next
    // `settle`, since his `boardDay` isn't today yet.
    if (player.boardDay !== today() && player.info.level >= levelOf('bounties')) beginDay(player);
  },

  dots: {
    // Lights up only if he can pay for an errand; whether his heroes are at home isn't asked.
    [RedType.RED_VOYAGE]: player =>
      player.voyages.some(task => task.State === READY && canPay(player, rowOf(task).cost)),
    [RedType.RED_VOYAGE_REWARD]: ({ voyages }) => voyages.some(({ State }) => State === FINISHED),
  },

  requests: [
    list(code.TASK_VOYAGE_LIST_READY_C, code.TASK_VOYAGE_LIST_READY_S, READY),
    list(code.TASK_VOYAGE_LIST_START_C, code.TASK_VOYAGE_LIST_START_S, RUNNING),
    list(code.TASK_VOYAGE_LIST_FINISH_C, code.TASK_VOYAGE_LIST_FINISH_S, FINISHED),
    refresh(code.TASK_VOYAGE_REFRESH_FREE_C, code.TASK_VOYAGE_REFRESH_FREE_S, forNothing),
    refresh(code.TASK_VOYAGE_REFRESH_PROP_C, code.TASK_VOYAGE_REFRESH_PROP_S, forPrice('悬赏令1')),
    refresh(code.TASK_VOYAGE_REFRESH_DIAMONDS_C, code.TASK_VOYAGE_REFRESH_DIAMONDS_S, forPrice('元宝30')),

    rule(code.TASK_VOYAGE_DISPATCH_C, VoyageDispatchSchema, (player, { TaskId, CardId }) => {
      const task = taskOf(player, TaskId, READY);
      const { cost, time } = rowOf(task);
      // Before paying, so that a party that won't do costs no energy.
      check(player, task, CardId);
      pay(player, cost);
      Object.assign(task, { CardId, State: RUNNING, Endtime: now() + time });
      return frame(code.TASK_VOYAGE_DISPATCH_S, GetRewardByIDSchema, { TaskId });
    }),

    // the client hears that they are back
    rule(code.TASK_VOYAGE_SPEED_C, VoyageSpeedSchema, (player, { taskId }) => {
      const task = taskOf(player, taskId, RUNNING);
      // The price goes by the time still left, so it must be worked out before `Endtime` is moved.
      pay(player, [speedUpPrice(rowOf(task).speedUpCost, task.Endtime - now())]);
      // The errand stays `RUNNING` here; `comeBack` finishes it at the next `settle` and sends the
      // notice. A reward asked for before that is not found.
      task.Endtime = now();
    }),

    rule(code.TASK_VOYAGE_GET_REWARD_C, GetRewardByIDSchema, (player, { TaskId }) => {
      takeRewards(player, [taskOf(player, TaskId, FINISHED)]);
      return frame(code.TASK_VOYAGE_GET_REWARD_S, GetRewardByIDSchema, { TaskId });
    }),

    rule(code.TASK_VOYAGE_GET_REWARD_ALL_C, EmptySchema, player => {
      const back = player.voyages.filter(({ State }) => State === FINISHED);
      // With nobody back this is a refusal, not an empty reward.
      if (!back.length) throw new Refusal('notReached');
      const TaskId = takeRewards(player, back);
      return frame(code.TASK_VOYAGE_GET_REWARD_ALL_S, GetAllRewardRetSchema, { TaskId });
    }),
  ],
} satisfies Feature;
