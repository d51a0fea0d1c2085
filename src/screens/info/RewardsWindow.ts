import type { ItemEntry } from '../../config/parse.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { celebrate, fillRewards } from '../../parts/rewards.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { InfoPopUp } from './InfoPopUp.ts';

/** Pages of the window. */
export const RECEIVED = 0;
export const PREVIEW = 1;

const COLUMNS = 6;
const LINE = 122;
const EMPTY = 112;
/** more lines scroll */
const LINES = 6;
/** a hero who comes alone is shown as large as that */
const GUEST = 344;

/** A list of rewards: those just received, or those that can be had. */
export abstract class RewardsWindow extends InfoPopUp<'Com_Info_Win_Rewards', ItemEntry[]> {
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Rewards' } as const;
  abstract readonly page: typeof RECEIVED | typeof PREVIEW;

  InitUI(): void {
    super.InitUI();
    this.ui.c1.selectedIndex = this.page;
    this.ui.el.classList.toggle('silk', this.page === RECEIVED);
  }

  draw(): void {
    const rewards = this.body.filter(({ itemCount }) => itemCount > 0);
    const { list_rewards: list } = this.ui;
    const lines = Math.ceil(rewards.length / COLUMNS);
    const [{ itemType, itemId } = {} as ItemEntry] = rewards;
    const isGuest = rewards.length === 1 && itemType === GlobalVas.ItemType_4;
    list.el.style.height = `${isGuest ? GUEST : LINE * Math.min(lines, LINES) || EMPTY}px`;
    list.el.classList.toggle('guest', isGuest);
    // a swipe may begin between the icons, where a tap otherwise closes the window
    list.el.style.pointerEvents = lines > LINES ? 'auto' : '';
    fillRewards(list, rewards);
    if (isGuest) list.row(0)!.loader_type.url = portraitOf(itemId, 'large');
  }

  OnEnable(): void {
    this.ui.list_rewards.scrollTo(0);
    if (this.page !== RECEIVED) return;
    celebrate(this.ui.list_rewards);
    playSound('button');
  }
}
