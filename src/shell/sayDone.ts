import { findScreen } from './screens.ts';
import { TimerManager } from './TimerManager.ts';
import { cheer } from './toast.ts';
import type { Outcome } from './underWay.ts';

/** by then the server has told what it has to tell */
const SOON = 300;

/** Says that something is done, once it is, unless the player is shown what it has brought: not every server does that. */
export async function sayDone(text: string, over?: Promise<Outcome>): Promise<void> {
  if (over && (await over) !== 'answered') return;
  const say = () => {
    if (!findScreen('PanelGetRewardsMediator')?.isOpen) cheer(text);
  };
  TimerManager.getInstance().doTimer(SOON, 1, say);
}
