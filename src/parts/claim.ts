import { sayDone } from '../shell/sayDone.ts';
import { type Outcome, thenAsk } from '../shell/underWay.ts';

/** What a claim has brought not every server shows. `ask` finds out how things stand then, where no news tells. */
export function claim(over: Promise<Outcome>, ask?: () => void): void {
  sayDone('领取成功', over);
  if (ask) thenAsk(over, ask);
}
