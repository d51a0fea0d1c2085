import type { ItemInfo } from '../../generated/protocol/Item_pb.ts';
import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import { ofPlayer } from '../shell/ofPlayer.ts';
import type { BloodEquip } from './BloodEquipService.ts';
import { byId } from './byId.ts';
import type { CardData } from './CardData.ts';

export type Holding = Pick<ItemInfo, 'ItemId' | 'Count'>;

const heroes = ofPlayer(() => ({
  /** whom somebody may have seen */
  seen: byId<CardData>(),
  /** of the others, what makes each ready to be seen */
  newcomers: new Map<string, () => void>(),
}));

/** Puts off the work on a hero whom nobody has seen yet until somebody looks: a login brings hundreds, one by one. */
export function whenLookedAt(id: string, work: () => void): void {
  heroes.newcomers.set(id, work);
}

/** The heroes whom somebody may have seen. */
export const seenHeroes = () => heroes.seen;

/**
 * What the player holds, by id; those with numbers come by rising id. It stands here so that the services can look into
 * each other's part, as they could not all import each other.
 */
export const held = ofPlayer(
  () => ({
    items: {} as Record<number, Holding>,
    /** hero fragments */
    itemRoles: {} as Record<number, Holding>,
    equips: {} as Record<number, Holding>,
    runes: byId<RuneInfo>(),
    bloodEquips: byId<BloodEquip>(),
  }),
  {
    /** heroes */
    get cards(): Record<string, CardData> {
      const { newcomers } = heroes;
      if (newcomers.size) {
        const due = [...newcomers.values()];
        // before the work, which looks at heroes itself
        newcomers.clear();
        for (const work of due) work();
      }
      return heroes.seen;
    },
  },
);

/** Takes over a count that the server has told; what has run out is no longer held. */
export function hold(part: 'items' | 'itemRoles' | 'equips', holding: Holding): void {
  if (holding.Count > 0) held[part][holding.ItemId] = holding;
  else delete held[part][holding.ItemId];
}
