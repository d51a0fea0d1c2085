import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';

/** Whether a fighter no longer has a buff. */
export const isbuffRemove = (fighter: { buffInfo: { buffId: number }[] }, id: number): boolean =>
  !fighter.buffInfo.some(({ buffId }) => buffId === id);

export interface BuffGroup {
  /** the first of them */
  buff: RowOf<'buffs'>;
  count: number;
}

/**
 * A fighter's buffs as icons: those of one `showId` together, in its order. A group that its table hides keeps its
 * place, which stays empty; `slots` says how many places there are.
 */
export function buffGroups(buffs: { buffId: number }[], slots: number): (BuffGroup | undefined)[] {
  const groups = new Map<number, BuffGroup>();
  for (const { buffId } of buffs) {
    const buff = ConfigProxy.instance.getBuffData(buffId);
    if (!buff) {
      console.log(`BuffId ${buffId} not found`);
      continue;
    }
    const group = groups.get(buff.showId);
    if (group) group.count++;
    else groups.set(buff.showId, { buff, count: 1 });
  }
  return [...groups.values()]
    .sort((a, b) => a.buff.showId - b.buff.showId)
    .slice(0, slots)
    .map(group => (group.buff.isShow === 1 ? group : undefined));
}
