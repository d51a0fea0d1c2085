/** What a player's heroes win while he is away. */
import type { ItemEntry } from '../src/config/parse.ts';
import { find } from '../src/config/store.ts';
import { privileges } from './fields.ts';
import { now } from './now.ts';
import type { Player } from './player.ts';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const LONGEST = { right: 115, otherwise: 12 * HOUR };

const dayOf = (seconds: number) => new Date(seconds * 1000).toDateString();

/** Lets the time that has passed count, by whole minutes, so that the client isn't told every second. */
export function passTime({ mainFb, info, bloodDungeon }: Player): void {
  const last = Number(mainFb.lastOnHookTime);
  const past = now() - last;
  if (past < MINUTE) return;
  if (dayOf(last) !== dayOf(now())) {
    info.NumData = [];
    bloodDungeon.remainTimes = bloodDungeon.maxTimes;
  }
  const most = privileges(info)[LONGEST.right] || LONGEST.otherwise;
  mainFb.onHookAwardTime = Math.min(most, mainFb.onHookAwardTime + past - (past % MINUTE));
  mainFb.lastOnHookTime += BigInt(past - (past % MINUTE));
}

/** VIPs win more of these. */
const RATIOS: Record<number, 'ratioCoin' | 'ratioExp' | 'ratioExp2'> = {
  1002: 'ratioCoin',
  1004: 'ratioExp',
  1014: 'ratioExp2',
};

/** What so many minutes bring on the stage that he has reached. Of what is rare, luck decides on the last piece. */
export function spoils({ mainFb, info }: Player, minutes: number): ItemEntry[] {
  const welfare = find('vipWelfare', info.VipLevel);
  return find('mainFb', mainFb.ingFbId)!
    .onHookBaseAwards.map(thing => {
      const ratio = welfare?.[RATIOS[thing.itemId]] ?? 1;
      return { ...thing, itemCount: Math.floor(thing.itemCount * minutes * ratio + Math.random()) };
    })
    .filter(({ itemCount }) => itemCount);
}
