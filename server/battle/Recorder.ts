import { actionType as Kind, effectType as Outcome } from '../../generated/protocol/Battle_pb.ts';
import type { Fighter, Skill } from './fighter.ts';

/** How long the client shows an action, in milliseconds; skills take as long as their way of moving. */
const TIMES: Record<number, number> = {
  [Kind.ACTION_TRIGGER_BUFF]: 700,
  [Kind.ACTION_BUFF_SKIP]: 500,
  [Kind.ACTION_ROUND_START]: 500,
  [Kind.ACTION_UPDATE_BUFF]: 300,
  [Kind.ACTION_TRIGGER_SKILL]: 400,
  [Kind.ACTION_ARTIFACT_UPDATE]: 100,
};
/** By a skill's `actionType`: for itself, and for each whom it strikes in turn. */
const SKILL_TIMES: Record<number, [whole: number, each: number]> = {
  1: [1000, 0],
  2: [900, 0],
  3: [700, 250],
  4: [600, 250],
  5: [1000, 0],
  6: [700, 200],
};
export const BLOWS: number[] = [Outcome.EFFECT_SKILL_DAMAGE, Outcome.EFFECT_CRITS, Outcome.EFFECT_MISS];

/** A fighter as an action leaves him. */
export const see = ({ side, pos, life, buffs }: Fighter) => ({
  type: side,
  pos,
  hp: BigInt(life),
  buffInfo: buffs.map(({ buff, rounds }) => ({ buffId: buff.id, buffRound: rounds })),
});
export const touch = (
  fighter: Fighter,
  effectType: Outcome,
  effectValue = 0,
  changeBuffIds: number[] = [],
) => ({
  ...see(fighter),
  effect: { effectType, effectValue },
  changeBuffIds,
});

interface Details {
  /** who acts */
  active?: ReturnType<typeof see>;
  skill?: Skill;
  buffId?: number;
}

interface Action extends Omit<Details, 'skill'> {
  round: number;
  type: Kind;
  costTime: number;
  skillId?: number;
  passive: ReturnType<typeof touch>[];
}

/** Writes down what the client will show of a battle. */
export class Recorder {
  readonly actions: Action[] = [];
  round = 0;
  /** what the action under way has done so far */
  private passive: Action['passive'] = [];

  note(...outcome: Parameters<typeof touch>): void {
    this.passive.push(touch(...outcome));
  }

  get isEmpty(): boolean {
    return !this.passive.length;
  }

  /** Ends the action under way. */
  add(type: Kind, { skill, ...details }: Details = {}): void {
    const { round, passive } = this;
    const struck = passive.filter(({ effect }) => BLOWS.includes(effect.effectType)).length;
    const [whole, each] = SKILL_TIMES[skill?.actionType ?? 0] ?? [0, 0];
    const costTime = TIMES[type] ?? whole + each * struck;
    this.actions.push({ round, type, costTime, skillId: skill?.id, passive, ...details });
    this.passive = [];
  }
}
