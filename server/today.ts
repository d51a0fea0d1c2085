/** Counts what a player does so many times a day: `RIGHTS` of the client tells how many are free, and what others cost. */
import { create } from '@bufbuild/protobuf';
import { NumDataSchema } from '../generated/protocol/Player_pb.ts';
import { vipPrice } from '../src/state/items.ts';
import { privileges } from './features/info.ts';
import type { Player } from './player.ts';
import { pay } from './purse.ts';
import { Refusal } from './refusal.ts';

/** How often he has done something today, by its `NumDataType`. */
export function counter({ info }: Player, type: number) {
  let count = info.NumData.find(data => data.type === type);
  if (!count) {
    count = create(NumDataSchema, { type, num: 0 });
    info.NumData.push(count);
  }
  return count;
}

/** Whether one of today's times is still free. */
export function hasFree({ info }: Player, type: number, [freeRight]: number[]): boolean {
  const used = info.NumData.find(data => data.type === type)?.num ?? 0;
  return used < (privileges(info)[freeRight] ?? 0);
}

/** Uses up one of today's times, or pays for another. `type` is a `NumDataType`; the next one counts what is bought. */
export function useToday(player: Player, type: number, [freeRight, buyRight, price]: number[]): void {
  const { [freeRight]: free = 0, [buyRight]: buyable = 0 } = privileges(player.info);
  const used = counter(player, type);
  const bought = counter(player, type + 1);
  if (used.num >= free) {
    if (bought.num >= buyable) throw new Refusal('noTimesLeft');
    pay(player, [vipPrice(price, bought.num)!]);
  }
  (used.num < free ? used : bought).num++;
}
