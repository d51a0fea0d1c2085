import type { Arguments } from './brings.ts';
import { myFacade, sendNotification } from './myFacade.ts';
import { toast } from './toast.ts';

/** Whether a tap leads anywhere: to the screen that opens on this notification. If not, the player is told. */
export function hasScreen(open?: string): open is string {
  if (open && myFacade.instance.hears(open)) return true;
  toast('尚未开放，敬请期待');
  return false;
}

/** Opens the screen if there is one. */
export function openScreen<N extends string>(open: N, ...body: Arguments<N>): void {
  if (hasScreen(open)) sendNotification(open, ...body);
}
