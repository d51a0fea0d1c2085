import type { ItemEntry } from '../src/config/parse.ts';
import { find } from '../src/config/store.ts';
import { draw } from './luck.ts';
import { times } from './purse.ts';

/** What is in so many boxes: all of it, so many things at random, or the one that is chosen. */
export function contentsOf(dropId: number, boxes = 1, choice?: number): ItemEntry[] {
  const { dropAward, dropAwardNum } = find('drop', dropId)!;
  if (choice !== undefined) return times(boxes, dropAward.slice(choice, choice + 1));
  if (!dropAwardNum) return times(boxes, dropAward);
  return Array.from({ length: boxes * dropAwardNum }, () => draw(dropAward, thing => thing.itemRate ?? 1));
}
