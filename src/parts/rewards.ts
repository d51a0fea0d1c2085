import type { RewardItem } from '../../generated/protocol/Reward_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import { ease, tween } from '../platform/tween.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { setItemIconUrl } from './itemBox.ts';
import { showItemTips } from './itemTips.ts';

/** What the player gets, as the server sends it or as the tables write it. */
export type Reward = Partial<RewardItem & ItemEntry>;
type ItemBox = Ui<'Comp_Frame_Item_Box'>;
type RewardList = List<ItemBox>;

export const countOf = ({ itemCount, ItemCount }: Reward) => itemCount || ItemCount || 0;

/** Draws an icon; a tap on it says what it is. */
export function showReward(box: ItemBox, reward: Reward): void {
  const { itemType, ItemType, itemId, ItemId } = reward;
  setItemIconUrl(box, reward);
  box.onclick = () => showItemTips(itemType || ItemType || 0, itemId || ItemId || 0);
}

export function fillRewards(list: RewardList, rewards: readonly Reward[]): void {
  list.clear();
  list.fill(rewards, showReward);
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
