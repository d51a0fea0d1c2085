import type { ItemEntry } from '../config/parse.ts';
import type { Ui } from '../platform/ui/component.ts';
import { CLAIMED, type State } from '../state/tasks.ts';
import { fillRewards } from './rewards.ts';

export interface Goal {
  title: string;
  value: number;
  max: number;
  rewards: readonly ItemEntry[];
  state: State;
  /** stands in place of the way there while there is none: what it waits for, or nothing */
  lock?: string;
}

/** Draws a goal; `act` is what its button does: it leads the player there, or takes what he has earned. */
export function showGoal(
  row: Ui<'Comp_Goal'>,
  { title, value, max, rewards, state, lock }: Goal,
  act: () => void,
) {
  row.title.textContent = title;
  Object.assign(row.bar, { max, value });
  fillRewards(row.list_rewards, rewards, state === CLAIMED);
  row.state.selectedIndex = state;
  row.lock.textContent = lock ?? '';
  row.btn_go.hidden = lock !== undefined;
  row.btn_go.onclick = act;
  row.btn_get.onclick = act;
}

export interface Chest {
  points: number;
  state: State;
}

/** Draws chests that so many points open, at equal steps; `act` is what a tap on one does. */
export function showChests<C extends Chest>(
  { bar, list }: Ui<'Comp_Chests'>,
  value: number,
  chests: readonly C[],
  act: (chest: C) => void,
) {
  Object.assign(bar, { max: chests.at(-1)?.points ?? 0, value });
  list.fill(chests, (row, chest) => {
    row.title.textContent = String(chest.points);
    row.state.selectedIndex = chest.state;
    row.btn.onclick = () => act(chest);
  });
}
