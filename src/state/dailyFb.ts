/** What a player may do in the daily dungeons, and what he had better do. */
import { type RowOf, rowsOf } from '../config/store.ts';
import { SQDAILY_FB_FIGHT_C, SQDAILY_FB_MOP_C } from '../net/requests/pve.ts';
import { CLEARED, TO_FIGHT } from './MainPlayerData.ts';
import { leftToday, RIGHTS, useToday } from './today.ts';

type Stage = RowOf<'dailyFb'>;

const entries = (type: number) => 2 * type - 1;

/** Today's entries of a dungeon that are left. */
export const entriesOf = (type: number) => leftToday(entries(type), RIGHTS.daily);

export function enterStage({ id, type, state }: Stage): void {
  if (state === CLEARED) useToday(entries(type), id, () => SQDAILY_FB_MOP_C.SendInfo(id));
  else useToday(entries(type), id, () => SQDAILY_FB_FIGHT_C.SendInfo(type));
}

/** Also in those that he has never entered, of which the server may tell nothing. */
export const hasFreeEntries = (): boolean =>
  rowsOf('dailyFb').some(({ id, type }) => id % 100 === 1 && entriesOf(type).free > 0);

/** The stage that suits the player: the next one if he is strong enough, or else the last that he has cleared. */
export function suggested(stages: Stage[], power: number): Stage | undefined {
  return (
    stages.findLast(stage => stage.state === TO_FIGHT && stage.power <= power) ??
    stages.findLast(({ state }) => state === CLEARED)
  );
}
