/** Decides a battle. `Battle` knows the rules; `record` writes down what the client will show. */
import { actionType as Kind, effectType as Outcome } from '../../generated/protocol/Battle_pb.ts';
import { find } from '../../src/config/store.ts';
import { ARTIFACT, Attr, type Entrant, Fighter, type Held, type Skill } from './fighter.ts';
import { BLOWS, Recorder, see, touch } from './Recorder.ts';
import { choose, isHostile } from './targets.ts';

/** Makes battles short enough to watch. */
const FIERCENESS = 1.25;
const FULL_CHARGE = 3;
/** A heal waits until somebody has lost this part of his life. */
const WORTH_HEALING = 0.2;

/** A skill that fires by itself, and who caused it. */
interface Trigger {
  by: Fighter;
  skill: Skill;
  striker?: Fighter;
}

export class Battle {
  readonly fighters: Fighter[];
  private readonly artifacts: Fighter[];
  private readonly luck: () => number;
  readonly story = new Recorder();
  private triggers: Trigger[] = [];

  constructor(sides: Entrant[][], luck: () => number) {
    const all = sides.flatMap((side, i) => side.map(entrant => new Fighter(i + 1, entrant)));
    this.fighters = all.filter(({ pos }) => pos !== ARTIFACT);
    this.artifacts = all.filter(({ pos }) => pos === ARTIFACT);
    this.luck = luck;
  }

  /** Fights it out, and says whether the first side has won. */
  fight(rounds: number): boolean {
    while (this.story.round < rounds && !this.isOver) {
      this.story.round++;
      this.beginRound();
      for (let next = this.next(); next && !this.isOver; next = this.next()) this.turn(next);
      if (!this.isOver) this.endRound();
    }
    return !this.fighters.some(({ side, isAlive }) => side === 2 && isAlive);
  }

  private get isOver(): boolean {
    return [1, 2].some(side => !this.fighters.some(fighter => fighter.side === side && fighter.isAlive));
  }

  /** The fastest who has not had his turn. */
  private next(): Fighter | undefined {
    const waiting = this.fighters.filter(({ isAlive, hasActed }) => isAlive && !hasActed);
    return waiting.sort((a, b) => b.attribute(Attr.speed) - a.attribute(Attr.speed))[0];
  }

  // The course of a round

  private beginRound(): void {
    const when = this.story.round === 1 ? ['start', 'round'] : ['round'];
    for (const fighter of this.fighters) {
      fighter.hasActed = false;
      for (const word of when) this.fire(word, fighter);
    }
    // many gifts at once are told at once
    const gifts = this.triggers.filter(({ skill }) => onlyGives(skill));
    this.triggers = this.triggers.filter(({ skill }) => !onlyGives(skill));
    for (const { by, skill } of gifts) this.announce(by, skill);
    for (const { by, skill } of gifts) this.giveBuffs(by, skill, this.reach(by, skill.target));
    this.story.add(Kind.ACTION_ROUND_START);
    this.settle();
    this.burnAndHeal();
    for (const artifact of this.artifacts) this.charge(artifact);
  }

  /** What buffs do at the beginning of a round. */
  private burnAndHeal(): void {
    for (const fighter of this.fighters) {
      for (const { buff, amount } of fighter.buffs) {
        if (!fighter.isAlive) break;
        if (buff.effect === 'hurt') this.wound(fighter, amount, Outcome.EFFECT_BUFF_DAMAGE);
        if (buff.effect === 'heal') this.heal(fighter, amount, Outcome.EFFECT_BUFF_RECOVERHP);
      }
    }
    if (!this.story.isEmpty) this.story.add(Kind.ACTION_TRIGGER_BUFF);
    this.settle();
  }

  private charge(artifact: Fighter): void {
    const skill = artifact.entrant.skills[0];
    if (this.isOver) return;
    const ready = artifact.ready.get(skill) ?? Math.max(skill.castRound, 2);
    const charge = Math.max(0, FULL_CHARGE - Math.max(0, ready - this.story.round));
    const active = touch(artifact, Outcome.EFFECT_ARTIFACT_ROUND, charge);
    this.story.add(Kind.ACTION_ARTIFACT_UPDATE, { active });
    if (charge < FULL_CHARGE) return;
    artifact.ready.set(skill, this.story.round + skill.cd);
    this.use(artifact, skill);
  }

  private turn(fighter: Fighter): void {
    fighter.hasActed = true;
    const isFirm = fighter.with('firm');
    const hindrance = !isFirm && fighter.with('skip');
    if (hindrance)
      return this.story.add(Kind.ACTION_BUFF_SKIP, { active: see(fighter), buffId: hindrance.buff.id });
    const skill = this.skillFor(fighter, !isFirm && Boolean(fighter.with('mute')));
    fighter.ready.set(skill, this.story.round + skill.cd);
    this.use(fighter, skill);
  }

  private skillFor(fighter: Fighter, isMute: boolean): Skill {
    const { skills } = fighter.entrant;
    const isReady = (skill: Skill) =>
      !skill.when && !skill.isNomalSkill && (fighter.ready.get(skill) ?? skill.castRound) <= this.story.round;
    const best = isMute
      ? undefined
      : skills.findLast(skill => isReady(skill) && this.isWorthwhile(fighter, skill));
    return best ?? skills.find(({ isNomalSkill }) => isNomalSkill)!;
  }

  private isWorthwhile(by: Fighter, skill: Skill): boolean {
    const reached = this.reach(by, skill.target);
    if (isHostile(skill.target) || !skill.power || skill.target === 'fallen') return reached.length > 0;
    return reached.some(({ life, full }) => life < full * (1 - WORTH_HEALING));
  }

  private endRound(): void {
    for (const fighter of this.fighters) {
      if (!fighter.buffs.length) continue;
      const gone: number[] = [];
      for (const held of fighter.buffs) {
        if (!held.isNew && !--held.rounds) gone.push(held.buff.id);
        held.isNew = false;
      }
      fighter.buffs = fighter.buffs.filter(({ rounds }) => rounds);
      if (gone.length) this.story.note(fighter, Outcome.EFFECT_NATURALLY_REMOVE, 0, gone);
      else this.story.note(fighter, Outcome.EFFECT_UPDATE_BUFF);
    }
    if (!this.story.isEmpty) this.story.add(Kind.ACTION_UPDATE_BUFF);
  }

  // Skills

  private reach(by: Fighter, target: string): Fighter[] {
    return choose(target, by, this.fighters, this.luck);
  }

  private use(by: Fighter, skill: Skill): void {
    const active = see(by);
    const reached = this.apply(by, skill);
    this.giveBuffs(by, skill, reached);
    this.story.add(Kind.ACTION_USE_SKILL, { active, skill });
    this.settle();
  }

  /** Answers with those whom the skill did reach. */
  private apply(by: Fighter, skill: Skill): Fighter[] {
    const reached = this.reach(by, skill.target);
    if (isHostile(skill.target)) {
      const struck = skill.power ? reached.filter(target => this.strike(by, target, skill)) : reached;
      this.clear(struck, skill.clears, 0);
      return struck.filter(({ isAlive }) => isAlive);
    }
    const amount = (by.attribute(Attr.attack) * skill.power) / 100;
    for (const friend of reached) {
      if (skill.target === 'fallen') this.revive(friend, amount, Outcome.EFFECT_SKILL_RESURGENCE);
      else if (amount) this.heal(friend, this.cured(by, friend, amount), Outcome.EFFECT_SKILL_RECOVERHP);
    }
    this.clear(reached, skill.clears, 1);
    return reached;
  }

  /** Says whether it hit. */
  private strike(by: Fighter, target: Fighter, skill: Skill): boolean {
    const miss = 3 + target.attribute(Attr.dodge) - by.attribute(Attr.hit);
    if (this.happens(miss)) {
      this.story.note(target, Outcome.EFFECT_MISS);
      return false;
    }
    const isCritical = this.happens(
      Math.max(5, by.attribute(Attr.crit) - target.attribute(Attr.critResistance)),
    );
    const damage = Math.ceil(
      this.damage(by, target, skill) * (isCritical ? by.attribute(Attr.critDamage) / 100 : 1),
    );
    this.befall(by, target, damage, isCritical ? Outcome.EFFECT_CRITS : Outcome.EFFECT_SKILL_DAMAGE);
    this.drain(by, skill, damage);
    return true;
  }

  private damage(by: Fighter, target: Fighter, skill: Skill): number {
    const attack = by.attribute(Attr.attack);
    const kind = skill.attackType - 1;
    const percent = (more: number, less: number) =>
      Math.max(0.2, 1 + (by.attribute(more) - target.attribute(less)) / 100);
    return Math.ceil(
      ((FIERCENESS * attack * skill.power) / 100) *
        (attack / (attack + target.attribute(Attr.defence))) *
        percent(Attr.damage, Attr.resistance) *
        percent(Attr.kindDamage + kind, Attr.kindResistance + kind) *
        (0.95 + 0.1 * this.luck()),
    );
  }

  private drain(by: Fighter, skill: Skill, damage: number): void {
    const part = skill.drain + (by.with('drain')?.buff.value ?? 0);
    if (by.isAlive && by.pos !== ARTIFACT) this.heal(by, (damage * part) / 100, Outcome.EFFECT_SUCK_HP);
  }

  /** A blow falls: shields take of it, friends share it, some of it comes back. */
  private befall(by: Fighter, target: Fighter, damage: number, outcome: Outcome): void {
    const others = this.fighters
      .filter(({ side, isAlive }) => side === target.side && isAlive)
      .filter(f => f !== target);
    const share = (held?: Held) => Math.floor((damage * (held?.buff.value ?? 0)) / 100);
    const shield = target.with('shield');
    const guard = others.find(friend => friend.with('guard'));
    const souls = target.with('soul') ? others.filter(friend => friend.with('soul')) : [];
    const lives = target.with('life') ? others.filter(friend => friend.with('life')) : [];
    const guarded = share(guard?.with('guard'));
    const shared = souls.length ? share(target.with('soul')) : 0;
    const back = share(target.with('rebound'));
    const shielded = Math.min(shield?.amount ?? 0, damage - guarded - shared);

    this.wound(target, damage - guarded - shared - shielded, outcome, by);
    if (shield && shielded) {
      shield.amount -= shielded;
      const isSpent = !shield.amount;
      if (isSpent) target.buffs = target.buffs.filter(held => held !== shield);
      this.story.note(target, Outcome.EFFECT_HURT_RESIST, shielded);
      if (isSpent) this.story.note(target, Outcome.EFFECT_REMOVE_BUFF, 0, [shield.buff.id]);
    }
    if (guard) this.wound(guard, guarded, Outcome.EFFECT_STRIKERS, by);
    for (const soul of souls) this.wound(soul, Math.ceil(shared / souls.length), Outcome.EFFECT_LINGHUN, by);
    for (const life of lives) this.wound(life, share(life.with('life')), Outcome.EFFECT_MINGHUN, by);
    if (back && by.pos !== ARTIFACT) this.wound(by, back, Outcome.EFFECT_BUFF_REBOUND, target);
  }

  private cured(by: Fighter, friend: Fighter, amount: number): number {
    return amount * Math.max(0.1, 1 + (by.attribute(Attr.cure) + friend.attribute(Attr.cured)) / 100);
  }

  private heal(fighter: Fighter, amount: number, outcome: Outcome): void {
    const gained = Math.min(Math.ceil(amount), fighter.full - fighter.life);
    if (gained <= 0) return;
    fighter.life += gained;
    this.story.note(fighter, outcome, gained);
  }

  private revive(fighter: Fighter, amount: number, outcome: Outcome): void {
    fighter.life = Math.min(Math.ceil(amount), fighter.full);
    this.story.note(fighter, outcome, fighter.life);
  }

  /** `by` is the one who caused it. */
  private wound(fighter: Fighter, amount: number, outcome: Outcome, by?: Fighter): void {
    if (!fighter.isAlive) return;
    const former = fighter.life;
    const half = fighter.full / 2;
    fighter.life = Math.max(0, former - amount);
    const rebirth = fighter.with('revive');
    if (!fighter.isAlive) fighter.buffs = [];
    this.story.note(fighter, outcome, amount);
    if (fighter.isAlive) {
      if (BLOWS.includes(outcome)) this.fire('hurt', fighter, by);
      if (former > half && fighter.life <= half) this.fire('low', fighter, by);
    } else if (rebirth) this.rebirths.push([fighter, rebirth]);
    else {
      this.fire('death', fighter, by);
      if (by) this.fire('kill', by);
      for (const friend of this.fighters)
        if (friend.side === fighter.side && friend.isAlive) this.fire('loss', friend, by);
    }
  }
  private rebirths: [Fighter, Held][] = [];

  // Buffs

  private giveBuffs(by: Fighter, skill: Skill, reached: Fighter[]): void {
    const gained = new Map<Fighter, number[]>();
    for (const { whom, buffId, rounds, chance } of skill.gives) {
      const buff = find('buffs', buffId)!;
      for (const fighter of whom === 'hit' ? reached : this.reach(by, whom)) {
        if (!fighter.isAlive || !this.takes(by, fighter, buff.effect, Boolean(buff.bad), chance)) continue;
        fighter.buffs = fighter.buffs.filter(held => held.buff !== buff);
        const whole = buff.effect === 'shield' ? fighter.full : by.attribute(Attr.attack);
        const amount = Math.ceil((whole * buff.value) / 100);
        fighter.buffs.push({ buff, rounds, isNew: fighter.hasActed, amount });
        gained.set(fighter, [...(gained.get(fighter) ?? []), buffId]);
      }
    }
    for (const [fighter, buffs] of gained) this.story.note(fighter, Outcome.EFFECT_ADD_BUFF, 0, buffs);
  }

  private takes(by: Fighter, fighter: Fighter, effect: string, isBad: boolean, chance: number): boolean {
    const controls = effect === 'skip' || effect === 'mute';
    if (controls && fighter.with('firm')) return false;
    if (!isBad || !controls) return this.happens(chance);
    return this.happens(chance + by.attribute(Attr.control) - fighter.attribute(Attr.controlResistance));
  }

  private clear(fighters: Fighter[], count: number, bad: number): void {
    if (!count) return;
    for (const fighter of fighters) {
      const gone = fighter.buffs.filter(({ buff }) => buff.bad === bad).slice(0, count);
      if (!gone.length) continue;
      fighter.buffs = fighter.buffs.filter(held => !gone.includes(held));
      this.story.note(
        fighter,
        Outcome.EFFECT_REMOVE_BUFF,
        0,
        gone.map(({ buff }) => buff.id),
      );
    }
  }

  // What happens by itself

  private happens(percent: number): boolean {
    return this.luck() * 100 < percent;
  }

  /** Each of them at most once a round, so that none goes on for ever. */
  private fire(when: string, by: Fighter, striker?: Fighter): void {
    for (const skill of by.entrant.skills) {
      if (skill.when !== when || (by.ready.get(skill) ?? 0) > this.story.round || !this.happens(skill.chance))
        continue;
      by.ready.set(
        skill,
        when === 'low' || when === 'start' ? Number.POSITIVE_INFINITY : this.story.round + 1,
      );
      this.triggers.push({ by, skill, striker });
    }
  }

  private announce(by: Fighter, skill: Skill): void {
    this.story.add(Kind.ACTION_TRIGGER_SKILL, { active: see(by), skill });
  }

  private settle(): void {
    for (const [fighter, { buff }] of this.rebirths.splice(0)) {
      this.revive(fighter, (fighter.full * buff.value) / 100, Outcome.EFFECT_BUFF_RESURGENCE);
      this.story.add(Kind.ACTION_TRIGGER_BUFF, { buffId: buff.id });
    }
    for (let next = this.triggers.shift(); next && !this.isOver; next = this.triggers.shift())
      this.react(next);
    this.triggers = [];
  }

  private react({ by, skill, striker }: Trigger): void {
    if (!by.isAlive && skill.when !== 'death') return;
    const strikesBack = skill.target === 'striker';
    if (!strikesBack && !onlyGives(skill)) return this.use(by, skill);
    if (strikesBack && (!striker?.isAlive || striker.pos === ARTIFACT)) return;
    this.announce(by, skill);
    const reached = strikesBack ? [striker!] : this.reach(by, skill.target);
    if (strikesBack && skill.power) {
      const damage = this.damage(by, striker!, skill);
      this.wound(striker!, damage, Outcome.EFFECT_FANSHANG, by);
      this.drain(by, skill, damage);
    }
    this.giveBuffs(by, skill, reached);
    if (!this.story.isEmpty) this.story.add(Kind.ACTION_TRIGGER_BUFF);
  }
}

const onlyGives = ({ power, clears }: Skill) => !power && !clears;
