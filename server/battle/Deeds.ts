/*
 * Carries out skills and buffs on the fighters and notes the effects in the story. `perform` is
 * the way in for a whole skill: it finds the targets, strikes or helps them, clears buffs and
 * gives new ones. A blow goes from `strike` through `befall`, which splits it, to `wound`, where
 * life is lost and `fire` reports what others may react to. Nobody is revived by his own buff
 * here: `wound` leaves it in `rebirth` for the battle to act on.
 */
import { effectType as Effect } from '../../generated/protocol/Battle_pb.ts';
import { find } from '../../src/config/store.ts';
import type { Gift } from '../../src/config/tables/heroes.ts';
import { Attr } from '../../src/state/attributes.ts';
import type { Fighter, Held, Skill } from './fighter.ts';
import { BLOWS, type Recorder } from './Recorder.ts';
import { choose, isHostile } from './targets.ts';

/** Blows grow fiercer with every round, so that no battle gets too long to watch. */
const fierceness = (round: number) => 0.75 + 0.09 * round ** 2;
const LEAST_CRIT = 5;
const LEAST_MISS = 3;

/** Tells who may act by himself: when, who, and who is to blame. */
type Fire = (when: string, fighter: Fighter, by?: Fighter) => void;

/** What skills and buffs do to the fighters. All of it is written down at once. */
export class Deeds {
  constructor(
    private readonly fighters: Fighter[],
    private readonly story: Recorder,
    private readonly luck: () => number,
    private readonly fire: Fire,
  ) {}

  /**
   * With luck from 0 up to 1, a percentage of 0 or less never happens and one of 100 or more
   * surely does, so callers needn't clamp their sums.
   */
  happens(percent: number): boolean {
    return this.luck() * 100 < percent;
  }

  reach(by: Fighter, target: string): Fighter[] {
    return choose(target, by, this.fighters, this.luck);
  }

  perform(by: Fighter, skill: Skill): void {
    const reached = this.reach(by, skill.target);
    const touched = isHostile(skill.target) ? this.attack(by, skill, reached) : this.help(by, skill, reached);
    // Clearing comes before giving, so a skill can't clear what it has just given.
    this.clear(touched, skill);
    this.give(by, skill.gives, touched);
  }

  /** Answers with those who are hit and still stand. */
  private attack(by: Fighter, skill: Skill, reached: Fighter[]): Fighter[] {
    // a blow may also fell others, or him who strikes; some strike out of death
    const wasAlive = by.isAlive;
    // An earlier blow of the same skill may have felled this target through a link, or the striker
    // through a rebound. One who was dead from the start may go on.
    const canGoOn = (target: Fighter) => target.isAlive && by.isAlive === wasAlive;
    // The blows fall inside this filter, one by one and in order. A skill without power hits
    // everybody who lives, with no roll for a miss.
    const hit = reached.filter(target => canGoOn(target) && (!skill.power || this.strike(by, target, skill)));
    return hit.filter(({ isAlive }) => isAlive);
  }

  private help(by: Fighter, { power, target }: Skill, reached: Fighter[]): Fighter[] {
    // Attack 500 and power 120 make 600. Cure 40 and cured 10 raise a heal to 900; a revival
    // ignores both.
    const amount = (by.attribute(Attr.attack) * power) / 100;
    for (const friend of reached) {
      const more = by.attribute(Attr.cure) + friend.attribute(Attr.cured);
      if (target === 'fallen') this.revive(friend, amount, Effect.EFFECT_SKILL_RESURGENCE);
      else this.heal(friend, amount * Math.max(0.1, 1 + more / 100), Effect.EFFECT_SKILL_RECOVERHP);
    }
    return reached;
  }

  // Blows

  private strike(by: Fighter, target: Fighter, skill: Skill): boolean {
    // Dodge 20 against hit 10 gives 13 percent. A miss also keeps the target from being cleared or
    // given buffs.
    if (this.happens(LEAST_MISS + target.attribute(Attr.dodge) - by.attribute(Attr.hit))) {
      this.story.note(target, Effect.EFFECT_MISS);
      return false;
    }
    const crit = by.attribute(Attr.crit) - target.attribute(Attr.critResistance);
    // Crit 30 against a resistance of 28 would leave 2 percent, so 5 counts.
    const isCritical = this.happens(Math.max(LEAST_CRIT, crit));
    const factor = isCritical ? by.attribute(Attr.critDamage) / 100 : 1;
    const damage = Math.ceil(this.damage(by, target, skill) * factor);
    this.befall(by, target, damage, isCritical ? Effect.EFFECT_CRITS : Effect.EFFECT_SKILL_DAMAGE);
    // Counted from the whole blow, whatever friends or a shield took of it.
    this.drain(by, skill, damage);
    return true;
  }

  /** Returns a blow at once. It can't miss, and nobody shares it. */
  strikeBack(by: Fighter, striker: Fighter, skill: Skill): void {
    // Goes to `wound` directly, so neither a shield nor a rebound answers it, and it is never
    // critical.
    const damage = Math.ceil(this.damage(by, striker, skill));
    this.wound(striker, damage, Effect.EFFECT_FANSHANG, by);
    this.drain(by, skill, damage);
  }

  /**
   * In round 5 fierceness is 3: attack 1000 with power 100 against defence 1000 gives 3000 times a
   * half, 1500. The two percentages can't fall below a fifth each, and luck moves the result by up
   * to 5 percent either way.
   */
  private damage(by: Fighter, target: Fighter, { power, attackType }: Skill): number {
    const attack = by.attribute(Attr.attack);
    const percent = (more: number, less: number) =>
      Math.max(0.2, 1 + (by.attribute(more) - target.attribute(less)) / 100);
    // Attack type 1 reads the kind attributes themselves, type 2 those numbered one higher.
    const kind = attackType - 1;
    return (
      ((fierceness(this.story.round) * attack * power) / 100) *
      (attack / (attack + target.attribute(Attr.defence))) *
      percent(Attr.damage, Attr.resistance) *
      percent(Attr.kindDamage + kind, Attr.kindResistance + kind) *
      (0.95 + 0.1 * this.luck())
    );
  }

  /** A blow falls: friends share it, a shield takes the rest, some of it comes back. */
  private befall(by: Fighter, target: Fighter, damage: number, effect: Effect): void {
    // All shares are worked out before anybody is wounded, because a fall empties the buffs they
    // are read from. Of 1000 damage a guard of 20 takes 200, souls of 30 share 300, and a shield
    // of 400 leaves the target 100.
    const friends = this.fighters.filter(f => f !== target && f.side === target.side && f.isAlive);
    const linked = (link: string) => (target.with(link) ? friends.filter(friend => friend.with(link)) : []);
    const share = (held?: Held) => Math.floor((damage * (held?.buff.value ?? 0)) / 100);

    const guard = friends.find(friend => friend.with('guard'));
    const guarded = share(guard?.with('guard'));
    const souls = linked('soul');
    const shared = souls.length ? share(target.with('soul')) : 0;
    const lives = linked('life');
    const shield = target.with('shield');
    const shielded = Math.min(shield?.amount ?? 0, damage - guarded - shared);
    const rebound = share(target.with('rebound'));

    this.wound(target, damage - guarded - shared - shielded, effect, by);
    // If he has fallen, his shield went with his other buffs.
    if (shield && shielded && target.isAlive) this.wear(target, shield, shielded);
    if (guard) this.wound(guard, guarded, Effect.EFFECT_STRIKERS, by);
    for (const soul of souls) this.wound(soul, Math.ceil(shared / souls.length), Effect.EFFECT_LINGHUN, by);
    // These wounds come on top: nothing is taken off the target's own for them, and each friend's
    // own buff sets the size.
    for (const life of lives) this.wound(life, share(life.with('life')), Effect.EFFECT_MINGHUN, by);
    if (rebound && !by.isArtifact) this.wound(by, rebound, Effect.EFFECT_BUFF_REBOUND, target);
  }

  private wear(fighter: Fighter, shield: Held, amount: number): void {
    shield.amount -= amount;
    this.story.note(fighter, Effect.EFFECT_HURT_RESIST, amount);
    if (!shield.amount) this.remove(fighter, [shield]);
  }

  wound(fighter: Fighter, amount: number, effect: Effect, by?: Fighter): void {
    if (!fighter.isAlive) return;
    const wasWell = fighter.life > fighter.full / 2;
    fighter.life = Math.max(0, fighter.life - amount);
    if (!fighter.isAlive) {
      // Must be read before the buffs are emptied. With a rebirth to come, neither death, kill nor
      // loss is reported.
      fighter.rebirth = fighter.with('revive');
      fighter.buffs = [];
    }
    this.story.note(fighter, effect, amount);
    if (fighter.isAlive) {
      if (BLOWS.includes(effect)) this.fire('hurt', fighter, by);
      // Only the blow that crosses the half counts: from 600 to 450 of 1000 it fires, from 450 to
      // 300 not.
      if (wasWell && fighter.life <= fighter.full / 2) this.fire('low', fighter, by);
    } else if (!fighter.rebirth) {
      this.fire('death', fighter, by);
      if (by) this.fire('kill', by);
      for (const friend of this.fighters)
        if (friend.side === fighter.side && friend.isAlive) this.fire('loss', friend, by);
    }
  }

  // Life

  private drain(by: Fighter, skill: Skill, damage: number): void {
    // Skill and buff add up in percent: 400 damage with 15 and 10 gives back 100.
    const part = skill.drain + (by.with('drain')?.buff.value ?? 0);
    if (by.isAlive && !by.isArtifact) this.heal(by, (damage * part) / 100, Effect.EFFECT_SUCK_HP);
  }

  heal(fighter: Fighter, amount: number, effect: Effect): void {
    const gained = Math.min(Math.ceil(amount), fighter.full - fighter.life);
    // Who is at full life gets no note, and neither does a heal of nothing.
    if (gained <= 0) return;
    fighter.life += gained;
    this.story.note(fighter, effect, gained);
  }

  revive(fighter: Fighter, amount: number, effect: Effect): void {
    // Sets life instead of adding to it, so it is meant for the fallen.
    fighter.life = Math.min(Math.ceil(amount), fighter.full);
    this.story.note(fighter, effect, fighter.life);
  }

  // Buffs

  /** Gives buffs to those whom a skill has reached, and to whom else they name. */
  give(by: Fighter, gifts: Gift[], reached: Fighter[]): void {
    // Gathers the ids first, so that a fighter gets one note however many buffs he gains.
    const gained = new Map<Fighter, number[]>();
    for (const { whom, buffId, rounds, chance } of gifts) {
      const buff = find('buffs', buffId)!;
      for (const fighter of whom === 'hit' ? reached : this.reach(by, whom)) {
        if (!this.happens(likelihood(by, fighter, buff.effect, chance))) continue;
        const whole = buff.effect === 'shield' ? fighter.full : by.attribute(Attr.attack);
        // The amount is fixed now: attack 500 and a value of 40 make 200, even if the giver's
        // attack changes later. Who has acted already keeps the buff for a round more, so that it
        // covers his next turn.
        const held = { buff, rounds, isNew: fighter.hasActed, amount: Math.ceil((whole * buff.value) / 100) };
        // The same buff given again replaces the old one, with fresh rounds, and never stacks.
        fighter.buffs = [...fighter.buffs.filter(({ buff }) => buff.id !== buffId), held];
        gained.set(fighter, [...(gained.get(fighter) ?? []), buffId]);
      }
    }
    for (const [fighter, buffs] of gained) this.story.note(fighter, Effect.EFFECT_ADD_BUFF, 0, buffs);
  }

  /** Takes good buffs from enemies and bad ones from friends. */
  private clear(fighters: Fighter[], { clears, target }: Skill): void {
    for (const fighter of fighters) {
      // New buffs are put at the end, so the longest held go first.
      const unwanted = fighter.buffs.filter(({ buff }) => buff.bad === Number(!isHostile(target)));
      if (clears && unwanted.length) this.remove(fighter, unwanted.slice(0, clears));
    }
  }

  private remove(fighter: Fighter, gone: Held[], effect = Effect.EFFECT_REMOVE_BUFF): void {
    fighter.buffs = fighter.buffs.filter(held => !gone.includes(held));
    const ids = gone.map(({ buff }) => buff.id);
    this.story.note(fighter, effect, 0, ids);
  }

  /** What buffs do when a round begins. */
  burnAndHeal(): void {
    for (const fighter of this.fighters) {
      // A fall swaps in an empty list, but this loop goes on over the old one; hence the heal asks
      // whether he still lives.
      for (const { buff, amount } of fighter.buffs) {
        if (buff.effect === 'hurt') this.wound(fighter, amount, Effect.EFFECT_BUFF_DAMAGE);
        if (buff.effect === 'heal' && fighter.isAlive)
          this.heal(fighter, amount, Effect.EFFECT_BUFF_RECOVERHP);
      }
    }
  }

  /** What buffs do when a round ends: they run out. */
  age(): void {
    for (const fighter of this.fighters.filter(({ buffs }) => buffs.length)) {
      for (const held of fighter.buffs) {
        held.rounds -= Number(!held.isNew);
        held.isNew = false;
      }
      // Only an exact zero ends a buff; a count that starts below it stays until something else
      // takes the buff.
      const gone = fighter.buffs.filter(({ rounds }) => !rounds);
      if (gone.length) this.remove(fighter, gone, Effect.EFFECT_NATURALLY_REMOVE);
      else this.story.note(fighter, Effect.EFFECT_UPDATE_BUFF);
    }
  }
}

/** Who is firm can't be kept from acting, and others may resist it. */
function likelihood(by: Fighter, fighter: Fighter, effect: string, chance: number): number {
  if (effect !== 'skip' && effect !== 'mute') return chance;
  if (fighter.with('firm')) return 0;
  // A chance of 60 with control 20 against a resistance of 30 leaves 50.
  return chance + by.attribute(Attr.control) - fighter.attribute(Attr.controlResistance);
}
