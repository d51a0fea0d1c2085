import type { ItemEntry } from '../../config/parse.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { celebrate, pileRewards } from '../../parts/rewards.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { InfoPopUp } from './InfoPopUp.ts';

/** Pages of the window. */
export const RECEIVED = 0;
export const PREVIEW = 1;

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
    const { list_rewards: list } = this.ui;
    const [{ itemType, itemId } = {} as ItemEntry, ...others] = pileRewards(list, this.body);
    const isGuest = itemType === GlobalVas.ItemType_4 && !others.length;
    list.el.classList.toggle('guest', isGuest);
    if (!isGuest) return;
    list.el.style.height = `${GUEST}px`;
    list.row(0)!.loader_type.url = portraitOf(itemId, 'large');
  }

  OnEnable(): void {
    this.ui.list_rewards.scrollTo(0);
    if (this.page !== RECEIVED) return;
    celebrate(this.ui.list_rewards);
    playSound('button');
  }
}
