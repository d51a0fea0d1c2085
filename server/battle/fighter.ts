import type { RowOf } from '../../src/config/store.ts';
import type { Attributes } from '../../src/state/attributes.ts';

export type Skill = RowOf<'skills'>;

/** The place of a line-up that holds the number of its artifact. */
export const ARTIFACT = 10;

/** The attributes that a battle asks for, by their ids. */
export const Attr = {
  attack: 201,
  life: 202,
  defence: 203,
  speed: 204,
  // all others in percent
  hit: 211,
  dodge: 212,
  crit: 213,
  critDamage: 214,
  control: 215,
  controlResistance: 216,
  damage: 217,
  resistance: 218,
  cure: 219,
  cured: 220,
  /** of physical blows; for magic ones the next id */
  kindDamage: 221,
  kindResistance: 223,
  critResistance: 225,
} as const;

/** One who enters a battle. */
export interface Entrant {
  /** a hero's row; an artifact's number */
  id: number;
  /** of a player's hero, the id that no other has */
  heroId?: string;
  name: string;
  pos: number;
  level: number;
  star: number;
  attributes: Attributes;
  skills: Skill[];
  /** what he has left of his life; otherwise all */
  life?: number;
}

/** A buff that somebody has. */
export interface Held {
  buff: RowOf<'buffs'>;
  rounds: number;
  /** came after its bearer's turn, so this round doesn't count */
  isNew: boolean;
  /** what its `value` percent make: a shield's rest, or the life that a round brings or costs */
  amount: number;
}

export class Fighter {
  readonly full: number;
  life: number;
  buffs: Held[] = [];
  hasActed = false;
  /** will come back from death */
  rebirth?: Held;
  /** the round in which each skill is ready again */
  readonly ready = new Map<Skill, number>();

  constructor(
    readonly side: number,
    readonly entrant: Entrant,
  ) {
    this.full = entrant.attributes[Attr.life].attrValue;
    this.life = Math.min(entrant.life ?? this.full, this.full);
  }

  get pos(): number {
    return this.entrant.pos;
  }
  get row(): number {
    return Math.floor((this.pos - 1) / 3);
  }
  get column(): number {
    return (this.pos - 1) % 3;
  }
  get isAlive(): boolean {
    return this.life > 0;
  }
  /** strikes, but can't be struck */
  get isArtifact(): boolean {
    return this.pos === ARTIFACT;
  }

  with(effect: string): Held | undefined {
    return this.buffs.find(({ buff }) => buff.effect === effect);
  }

  /** An attribute as his buffs leave it. */
  attribute(id: number): number {
    const value = this.entrant.attributes[id].attrValue;
    const more = this.buffs
      .flatMap(({ buff }) => buff.attrAdd)
      .reduce((sum, { attrType, attrValue }) => (attrType === id ? sum + attrValue : sum), 0);
    return id <= Attr.speed ? (value * Math.max(100, 1000 + more)) / 1000 : value + more / 10;
  }
}
