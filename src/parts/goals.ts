import type { ItemEntry } from '../config/parse.ts';
import type { Ui } from '../platform/ui/component.ts';
import { fillRewards } from './rewards.ts';

/** How far a goal is, as `Comp_Goal` and `Comp_Chest` number it; tables and messages do so in ways of their own. */
export const AHEAD = 0;
export const REACHED = 1;
export const CLAIMED = 2;

export interface Goal {
  title: string;
  value: number;
  max: number;
  rewards: readonly ItemEntry[];
  state: typeof AHEAD | typeof REACHED | typeof CLAIMED;
}

/** Draws a goal; `act` is what its button does: it leads the player there, or takes what he has earned. */
export function showGoal(row: Ui<'Comp_Goal'>, { title, value, max, rewards, state }: Goal, act: () => void) {
  row.title.textContent = title;
  Object.assign(row.bar, { max, value });
  fillRewards(row.list_rewards, rewards, state === CLAIMED);
  row.state.selectedIndex = state;
  row.btn_go.onclick = row.btn_get.onclick = act;
}
