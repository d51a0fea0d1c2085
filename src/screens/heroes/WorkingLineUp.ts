import type { LineUpInfo } from '../../../generated/protocol/Player_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { CardData } from '../../state/CardData.ts';
import { known } from '../../state/known.ts';
import { ARTIFACT } from '../../state/lineups.ts';

/** A hero, as far as a line-up asks. */
export type Fighter = Pick<CardData, 'id' | 'defId' | 'power'>;

const MOST = 5;
export const CELLS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** A line-up that the player arranges. The server learns of it when he saves it. */
export class WorkingLineUp {
  formation: number;
  /** 0: none */
  artifact = 0;
  /** who stands in which cell */
  places: Record<number, Fighter> = {};

  constructor(
    { Type, Roles }: Pick<LineUpInfo, 'Type' | 'Roles'>,
    heroOf: (id: string) => Fighter | undefined,
  ) {
    this.formation = Type;
    for (const { RoleId, Pos } of Roles) {
      if (Pos === ARTIFACT) this.artifact = Number(RoleId);
      else {
        const hero = known(heroOf(RoleId), '没有找到对应的英雄', RoleId);
        if (hero) this.places[Pos] = hero;
      }
    }
  }

  /** where the formation lets somebody stand */
  get openCells(): number[] {
    const { getFormationInfoById } = ConfigProxy.instance;
    const row = known(getFormationInfoById(this.formation), '阵容表没有找到', this.formation);
    return CELLS.filter(cell => row?.posList.includes(cell));
  }

  /** in the order of their cells */
  get heroes(): Fighter[] {
    return Object.values(this.places);
  }

  get power(): number {
    return this.heroes.reduce((sum, { power }) => sum + power, 0);
  }

  has(id: string): boolean {
    return this.heroes.some(hero => hero.id === id);
  }

  /** Puts him into the first free cell, or answers with the key of the text that says why not. */
  add(hero: Fighter): string | undefined {
    if (this.heroes.some(({ defId }) => defId === hero.defId)) return '@CanNotSetFightSameCardInSameTime';
    const free = this.openCells.find(cell => !this.places[cell]);
    if (!free || this.heroes.length >= MOST) return '@SetFightHasMax';
    this.places[free] = hero;
    return undefined;
  }

  remove(id: string): void {
    for (const cell of CELLS) if (this.places[cell]?.id === id) delete this.places[cell];
  }

  /** Either cell may be empty. */
  swap(from: number, to: number): void {
    const { [from]: first, [to]: second, ...others } = this.places;
    this.places = { ...others, ...(first && { [to]: first }), ...(second && { [from]: second }) };
  }

  /** The first of each kind, the very first in the first cell. */
  autoFill(strongestFirst: readonly Fighter[]): void {
    const isFirst = ({ defId }: Fighter, i: number) =>
      strongestFirst.findIndex(other => other.defId === defId) === i;
    this.place(strongestFirst.filter(isFirst).slice(0, MOST));
  }

  /** The heroes keep their order. */
  setFormation(formation: number): void {
    this.formation = formation;
    this.place(this.heroes);
  }

  private place(heroes: Fighter[]): void {
    this.places = {};
    for (const [i, cell] of this.openCells.entries()) if (heroes[i]) this.places[cell] = heroes[i];
  }

  /** as the server keeps it */
  toRoles(): { RoleId: string; Pos: number }[] {
    const roles = Object.entries(this.places).map(([cell, { id }]) => ({ RoleId: id, Pos: Number(cell) }));
    return this.artifact ? [...roles, { RoleId: String(this.artifact), Pos: ARTIFACT }] : roles;
  }
}
