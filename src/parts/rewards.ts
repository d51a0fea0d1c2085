import type { ItemEntry } from '../config/parse.ts';
import { ease, tween } from '../platform/tween.ts';
import type { List } from '../platform/ui/list.ts';
import { type ItemBox, setFrameItemBoxData } from './itemBox.ts';
import { showItemTips } from './itemTips.ts';

type RewardList = List<ItemBox>;

/** Draws an icon; a tap on it says what it is. One that was taken says so. */
export function showReward(box: ItemBox, reward: ItemEntry, claimed = false): void {
  const { itemType, itemId, itemCount } = reward;
  setFrameItemBoxData(box, itemType, itemId, itemCount);
  box.el.toggleAttribute('data-claimed', claimed);
  box.onclick = () => showItemTips(itemType, itemId);
}

/** What the server sends becomes such entries by `itemsOf`. */
export function fillRewards(list: RewardList, rewards: readonly ItemEntry[], claimed = false): void {
  list.fill(rewards, (box, reward) => showReward(box, reward, claimed));
}

const COLUMNS = 6;
const LINE = 122;
const EMPTY = 112;
/** more lines scroll */
const LINES = 6;

/** Makes a list as high as what it shows. Answers that: not all that could be won comes. */
export function pileRewards(list: RewardList, rewards: readonly ItemEntry[]): ItemEntry[] {
  const shown = rewards.filter(({ itemCount }) => itemCount > 0);
  const lines = Math.ceil(shown.length / COLUMNS);
  list.el.style.height = `${LINE * Math.min(lines, LINES) || EMPTY}px`;
  // a swipe may begin between the icons, where a tap may close the window
  list.el.style.pointerEvents = lines > LINES ? 'auto' : '';
  fillRewards(list, shown);
  return shown;
}

const WAIT = 250;
const GAP = 40;
/** a long list must not keep the player waiting */
const LAST = 11;

/** Lets the icons spring up one after the other while the window opens. */
export function celebrate(list: RewardList): void {
  for (const [i, box] of list.rows.entries()) {
    box.scale = 0;
    tween<ItemBox>(box, { scale: 1 }, { ms: 250, delay: WAIT + GAP * Math.min(i, LAST), ease: ease.backOut });
  }
}
