import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { canRise, EquipService, PIECES } from '../../state/EquipService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/**
 * What comes of a part's pieces if all that can be composed are, also out of pieces made on the way, as far as the coins
 * go. `held` are the counts by id.
 */
export function composeAll(held: Record<number, number>, coins: number): { made: ItemEntry[]; cost: number } {
  const rowOf = (id: number) => ConfigProxy.instance.getEquNewDataByID(id);
  const made: Record<number, number> = {};
  let cost = 0;
  // a piece has the id before that of the next better one
  const [first = 0] = Object.keys(held).map(Number);
  for (let row = rowOf(first); row; row = rowOf(row.id + 1)) {
    const next = canRise(row) ? rowOf(row.nextId) : undefined;
    if (!next) continue;
    const own = held[row.id] ?? 0;
    const price = next.expend[1]?.itemCount ?? 0;
    const wanted = Math.floor((own + (made[row.id] ?? 0)) / PIECES);
    const times = price ? Math.min(wanted, Math.floor((coins - cost) / price)) : wanted;
    if (times <= 0) continue;
    cost += times * price;
    // those that were held go first
    made[row.id] = (made[row.id] ?? 0) - Math.max(0, times * PIECES - own);
    made[next.id] = times;
  }
  const list = Object.entries(made).filter(([, count]) => count > 0);
  return {
    made: list.map(([id, itemCount]) => ({ itemType: GlobalVas.ItemType_3, itemId: Number(id), itemCount })),
    cost,
  };
}

/** What the player would get for one part of the body now, and what he would pay. */
export function composePart(part: number): ReturnType<typeof composeAll> {
  const { instance } = EquipService;
  const pieces = instance.getEquipIdByType(part).map(id => [id, instance.getEquipCountById(id)]);
  return composeAll(Object.fromEntries(pieces), Number(MainPlayerData.PlayerInfo?.Coin ?? 0));
}
