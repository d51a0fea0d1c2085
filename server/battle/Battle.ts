/*
 * Fights a battle between two teams and has a `Recorder` write it down. In each round `beginRound`
 * deals with skills that fire by themselves, burning and artifacts; then the fighters take their
 * turns by speed, and at last buffs age. `Deeds` changes the fighters and calls back into `fire`,
 * which only queues reactions; `settle` works them off after the action that caused them. Effects
 * are noted first and their action is added to the story afterwards, an order that `use` and
 * `revive` rely on.
 */
import { actionType as Action, effectType as Effect } from '../../generated/protocol/Battle_pb.ts';
import type { Gift } from '../../src/config/tables/heroes.ts';
import { Attr } from '../../src/state/attributes.ts';
import { Deeds } from './Deeds.ts';
import { type Entrant, Fighter, type Skill } from './fighter.ts';
import { outcome, Recorder, see } from './Recorder.ts';
import { isHostile } from './targets.ts';

export interface Team {
  /** the player's, or that of the enemies' leader */
  name: string;
  /** `formationData` */
  formation: number;
  entrants: Entrant[];
  /** what its heroes bring along from before the battle */
  boons?: Gift[];
}

/** An artifact strikes with its third charge. */
const FULL_CHARGE = 3;
const FIRST_CHARGED = 2;
/** A heal waits until somebody has lost this part of his life. */
const WORTH_HEALING = 0.2;

/** A skill that fires by itself, and who is to blame. */
interface Reaction {
  by: Fighter;
  skill: Skill;
  striker?: Fighter;
}
/**
 * Such a skill needs no blow, heal or clearing, so it can skip `perform` and go straight to
 * `give`.
 */
const onlyGives = ({ power, clears }: Skill) => !power && !clears;

export class Battle {
  readonly story = new Recorder();
  readonly fighters: Fighter[];
  private readonly artifacts: Fighter[];
  private readonly deeds: Deeds;
  private reactions: Reaction[] = [];

  constructor(
    private readonly teams: Team[],
    luck: () => number,
  ) {
    const all = teams.flatMap(({ entrants }, i) => entrants.map(entrant => new Fighter(i + 1, entrant)));
    this.fighters = all.filter(({ isArtifact }) => !isArtifact);
    this.artifacts = all.filter(({ isArtifact }) => isArtifact);
    this.deeds = new Deeds(this.fighters, this.story, luck, (...what) => this.fire(...what));
  }

  /** Fights it out, and says whether the first team has won. */
  fight(rounds: number): boolean {
    while (this.story.round < rounds && !this.isOver) {
      this.story.round++;
      this.beginRound();
      for (let next = this.next(); next && !this.isOver; next = this.next()) this.turn(next);
      if (this.isOver) break;
      this.deeds.age();
      this.story.addIfAny(Action.ACTION_UPDATE_BUFF);
    }
    // Only the second team's fate counts: if it still stands when the rounds run out, the first
    // has lost; if both are down, the first has won.
    return !this.standing(2).length;
  }

  private standing(side: number): Fighter[] {
    return this.fighters.filter(fighter => fighter.side === side && fighter.isAlive);
  }
  private get isOver(): boolean {
    return !this.standing(1).length || !this.standing(2).length;
  }

  /** The fastest who has not had his turn. Of equals the teams take turns to be first, round by round. */
  private next(): Fighter | undefined {
    const waiting = this.fighters.filter(({ isAlive, hasActed }) => isAlive && !hasActed);
    // In odd rounds side 1 goes first among equals, in even ones side 2. The order is made anew
    // for each turn, so a change of speed counts at once.
    const order = this.story.round % 2 ? 1 : -1;
    return waiting.sort(
      (a, b) => b.attribute(Attr.speed) - a.attribute(Attr.speed) || order * (a.side - b.side),
    )[0];
  }

  private beginRound(): void {
    const isFirst = this.story.round === 1;
    for (const fighter of this.fighters) fighter.hasActed = false;
    for (const fighter of this.fighters.filter(({ isAlive }) => isAlive)) {
      if (isFirst) this.fire('start', fighter);
      this.fire('round', fighter);
    }
    // all that is only given is told at once
    const gifts = this.reactions.filter(({ skill }) => onlyGives(skill));
    // What does more than give stays queued for `settle`, after the round's start is told.
    this.reactions = this.reactions.filter(({ skill }) => !onlyGives(skill));
    for (const { by, skill } of gifts) this.announce(by, skill);
    // The first of a team who stands counts as the giver. Nobody is passed as reached, so a boon
    // for `hit` would go to no one.
    for (const [i, { boons }] of this.teams.entries())
      if (isFirst && boons) this.deeds.give(this.standing(i + 1)[0], boons, []);
    for (const { by, skill } of gifts) this.deeds.give(by, skill.gives, this.deeds.reach(by, skill.target));
    this.story.add(Action.ACTION_ROUND_START);
    this.settle();

    this.deeds.burnAndHeal();
    this.story.addIfAny(Action.ACTION_TRIGGER_BUFF);
    this.settle();
    for (const artifact of this.artifacts) if (!this.isOver) this.charge(artifact);
  }

  private charge(artifact: Fighter): void {
    const [skill] = artifact.entrant.skills;
    // With `castRound` 1, round 1 has wait 1 and charge 2; round 2 has charge 3 and casts. With a
    // `cd` of 3 the skill is then ready in round 5, so round 3 shows charge 1.
    const wait = (artifact.ready.get(skill) ?? Math.max(skill.castRound, FIRST_CHARGED)) - this.story.round;
    const charge = Math.max(0, FULL_CHARGE - wait);
    const active = outcome(artifact, Effect.EFFECT_ARTIFACT_ROUND, charge);
    this.story.add(Action.ACTION_ARTIFACT_UPDATE, { active });
    if (charge === FULL_CHARGE) this.cast(artifact, skill);
  }

  private turn(fighter: Fighter): void {
    // Set before he casts: a buff he gives himself now counts as new in `Deeds.give` and does not
    // age this round.
    fighter.hasActed = true;
    const hindrance = fighter.with('firm') ? undefined : fighter.with('skip');
    if (hindrance)
      this.story.add(Action.ACTION_BUFF_SKIP, { active: see(fighter), buffId: hindrance.buff.id });
    else this.cast(fighter, this.skillFor(fighter));
  }

  /** The best that is ready and of use now; otherwise the normal attack. */
  private skillFor(fighter: Fighter): Skill {
    const { skills } = fighter.entrant;
    const isMute = fighter.with('mute') && !fighter.with('firm');
    const ready = skills.filter(
      skill =>
        !skill.when &&
        !skill.isNomalSkill &&
        (fighter.ready.get(skill) ?? skill.castRound) <= this.story.round,
    );
    // The last in the list that is ready and of use wins, so the order of a hero's skills is their
    // rank.
    const best = isMute ? undefined : ready.findLast(skill => this.isOfUse(fighter, skill));
    return best ?? skills.find(({ isNomalSkill }) => isNomalSkill)!;
  }

  private isOfUse(by: Fighter, { target, power }: Skill): boolean {
    const reached = this.deeds.reach(by, target);
    if (isHostile(target) || !power || target === 'fallen') return reached.length > 0;
    // Out of 1000 life, somebody within reach must have less than 800.
    return reached.some(({ life, full }) => life < full * (1 - WORTH_HEALING));
  }

  private cast(by: Fighter, skill: Skill): void {
    // Cast in round 2 with a `cd` of 3, it is ready again in round 5.
    by.ready.set(skill, this.story.round + skill.cd);
    this.use(by, skill);
    this.settle();
  }

  private use(by: Fighter, skill: Skill): void {
    const active = see(by);
    this.deeds.perform(by, skill);
    this.story.add(Action.ACTION_USE_SKILL, { active, skill });
  }

  // What happens by itself

  /** Each skill at most once a round, so that no two go on for ever; some only once. */
  private fire(when: string, by: Fighter, striker?: Fighter): void {
    const { round } = this.story;
    // Chance is asked last: a skill that fails it keeps its `ready` and may try again in the same
    // round. One that succeeds is only queued, since `fire` may be called in the middle of a blow.
    for (const skill of by.entrant.skills) {
      if (skill.when !== when || (by.ready.get(skill) ?? 0) > round || !this.deeds.happens(skill.chance))
        continue;
      by.ready.set(skill, when === 'low' ? Number.POSITIVE_INFINITY : round + 1);
      this.reactions.push({ by, skill, striker });
    }
  }

  private announce(by: Fighter, skill: Skill): void {
    this.story.add(Action.ACTION_TRIGGER_SKILL, { active: see(by), skill });
  }

  /** Lets everything happen that the latest action has caused. */
  private settle(): void {
    // Rebirths go first, so that a team whose last fighter rises again is not taken for beaten.
    // Reactions may queue others, which this same loop works off.
    for (;;) {
      const reborn = this.fighters.find(({ rebirth }) => rebirth);
      const reaction = reborn ? undefined : this.reactions.shift();
      if (reborn) this.revive(reborn);
      else if (reaction && !this.isOver) this.react(reaction);
      else break;
    }
    // Once the battle is over, the reactions that are left are dropped.
    this.reactions = [];
  }

  private revive(fighter: Fighter): void {
    const { buff } = fighter.rebirth!;
    // Without this, `settle` would find him again for ever. With 2000 full life and a value of 30
    // he rises with 600.
    fighter.rebirth = undefined;
    this.deeds.revive(fighter, (fighter.full * buff.value) / 100, Effect.EFFECT_BUFF_RESURGENCE);
    this.story.add(Action.ACTION_TRIGGER_BUFF, { buffId: buff.id });
  }

  private react({ by, skill, striker }: Reaction): void {
    // He may have fallen since this was queued.
    if (!by.isAlive && skill.when !== 'death') return;
    const strikesBack = skill.target === 'striker';
    if (!strikesBack && !onlyGives(skill)) return this.use(by, skill);
    if (strikesBack && (!striker?.isAlive || striker.isArtifact)) return;
    this.announce(by, skill);
    if (strikesBack && skill.power) this.deeds.strikeBack(by, striker!, skill);
    const reached = strikesBack ? [striker!] : this.deeds.reach(by, skill.target);
    // The blow just returned may have felled the striker, who then gets no buffs.
    this.deeds.give(
      by,
      skill.gives,
      reached.filter(({ isAlive }) => isAlive),
    );
    this.story.addIfAny(Action.ACTION_TRIGGER_BUFF);
  }
}
