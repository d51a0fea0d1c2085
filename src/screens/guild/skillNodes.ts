import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { AttrKindEntry } from '../../config/parse.ts';
import { type BRANCHES, branchOf } from '../../state/guild.ts';
import { asc } from '../../state/order.ts';

export const LEVELS = 40;
const NODES = [1, 2, 3, 4, 5, 6];

export const LOCKED = 0;
export const NEXT = 1;
export const LIT = 2;

/**
 * The six nodes of the level that the player works on, and what all of them give him now: one that isn't lit yet
 * still gives what it gave a level before.
 */
export function nodesOf(type: (typeof BRANCHES)[number]) {
  const { latest, next } = branchOf(type);
  const level = (next ?? latest)?.lv ?? 1;
  const lit = latest?.lv === level ? latest.id % 10 : 0;
  const first = Math.floor((latest?.id ?? 0) / 10_000) * 10_000;
  const rowOf = (level: number, node: number) =>
    ConfigProxy.instance.getGuildSkillDataByID(first + level * 10 + node);
  const nodes = NODES.map(node => ({
    node,
    row: rowOf(level, node),
    state: node <= lit ? LIT : node === lit + 1 ? NEXT : LOCKED,
  }));

  const totals = new Map<number, AttrKindEntry & { name: string }>();
  for (const { node, row, state } of nodes) {
    const given = state === LIT ? row : level > 1 ? rowOf(level - 1, node) : undefined;
    for (const [i, { attrType, attrAbs }] of row?.attr.entries() ?? []) {
      const former = totals.get(attrType)?.attrValue ?? 0;
      const attrValue = former + (given?.attr[i]?.attrValue ?? 0);
      totals.set(attrType, { attrType, attrAbs, attrValue, name: row!.desc2 });
    }
  }
  return { level, next, nodes, totals: [...totals.values()].sort(asc(({ attrType }) => attrType)) };
}
