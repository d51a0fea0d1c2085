import { actionType as Action, effectType as Effect } from '../../generated/protocol/Battle_pb.ts';
import type { Fighter, Skill } from './fighter.ts';

/** How long the client shows an action, in milliseconds. */
const TIMES: Record<number, number> = {
  [Action.ACTION_TRIGGER_BUFF]: 700,
  [Action.ACTION_BUFF_SKIP]: 500,
  [Action.ACTION_ROUND_START]: 500,
  [Action.ACTION_UPDATE_BUFF]: 300,
  [Action.ACTION_TRIGGER_SKILL]: 400,
  [Action.ACTION_ARTIFACT_UPDATE]: 100,
};
/** How long a skill takes, by its `actionType`: once, and for each whom it strikes in turn. */
const SKILL_TIMES: Record<number, [once: number, each: number]> = {
  1: [1000, 0],
  2: [900, 0],
  3: [700, 250],
  4: [600, 250],
  5: [1000, 0],
  6: [700, 200],
};
export const BLOWS: number[] = [Effect.EFFECT_SKILL_DAMAGE, Effect.EFFECT_CRITS, Effect.EFFECT_MISS];

/** A fighter as he is now. */
export const see = ({ side, pos, life, buffs }: Fighter) => ({
  type: side,
  pos,
  hp: BigInt(life),
  buffInfo: buffs.map(({ buff, rounds }) => ({ buffId: buff.id, buffRound: rounds })),
});

/** A fighter as the record shows him, with what has just happened to him. */
export const outcome = (
  fighter: Fighter,
  effectType: Effect,
  effectValue = 0,
  changeBuffIds: number[] = [],
) => ({
  ...see(fighter),
  effect: { effectType, effectValue },
  changeBuffIds,
});

interface Details {
  /** who acts, as he was before */
  active?: ReturnType<typeof see>;
  skill?: Skill;
  buffId?: number;
}

/** Writes down what the client will show of a battle. */
export class Recorder {
  round = 0;
  /** what the action under way has done so far */
  private passive: ReturnType<typeof outcome>[] = [];
  readonly actions: (Omit<Details, 'skill'> & {
    round: number;
    type: Action;
    costTime: number;
    skillId?: number;
    passive: Recorder['passive'];
  })[] = [];

  note(...what: Parameters<typeof outcome>): void {
    this.passive.push(outcome(...what));
  }

  /** Ends the action under way. */
  add(type: Action, { skill, ...details }: Details = {}): void {
    const { round, passive } = this;
    const struck = passive.filter(({ effect }) => BLOWS.includes(effect.effectType)).length;
    const [once, each] = SKILL_TIMES[skill?.actionType ?? 0] ?? [0, 0];
    const costTime = TIMES[type] ?? once + each * struck;
    this.actions.push({ round, type, costTime, skillId: skill?.id, passive, ...details });
    this.passive = [];
  }

  /** Records an action, unless it has done nothing. */
  addIfAny(type: Action): void {
    if (this.passive.length) this.add(type);
  }
}
