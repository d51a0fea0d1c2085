import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import type { ItemBox } from '../../parts/itemBox.ts';
import { showReward } from '../../parts/rewards.ts';
import type { Component } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { toast } from '../../shell/toast.ts';
import { CLAIMABLE, CLAIMED, OPEN, type State } from '../../state/tasks.ts';

interface Gift {
  reward: readonly ItemEntry[];
  state: State;
  /** they are taken one after the other */
  isNext: boolean;
}
type Cell = Component & { m_item: ItemBox; m_c1: { selectedIndex: number } };

/** Draws a gift that a tap anywhere on its cell takes. `tooEarly` is the key of what is said before it is due. */
export function showGift(cell: Cell, gift: Gift, tooEarly: string, take: () => void): void {
  const { reward, state, isNext } = gift;
  showReward(cell.m_item, reward[0], state === CLAIMED);
  cell.m_item.onclick = null;
  cell.m_c1.selectedIndex = state;
  showDot(cell, isNext && state === CLAIMABLE);
  cell.onclick = () => {
    if (state === OPEN) toast(textOf(tooEarly));
    if (state === CLAIMABLE) isNext ? take() : toast(textOf('@getprereward'));
  };
}
