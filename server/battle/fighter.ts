import type { RowOf } from '../../src/config/store.ts';
import { Attr, type Attributes } from '../../src/state/attributes.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';

export type Skill = RowOf<'skills'>;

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
