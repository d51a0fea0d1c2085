/** What the player has said without being heard: the server has refused it, or on a bad line never got it. */
import { sendNotification } from '../../shell/myFacade.ts';
import { ofPlayer } from '../../shell/ofPlayer.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { ignoreDoubleTap } from '../../shell/taps.ts';
import { hasFailed, type Outcome } from '../../shell/underWay.ts';
import { turnAtTap } from '../../shell/WaitPanel.ts';
import { ChatManager } from '../../state/ChatManager.ts';

type Channel = 'world' | 'guild' | 'private';

/** Something that the player has said. */
interface Saying {
  text: string;
  channel: Channel;
  /** of a private one */
  partner: number;
}

const sayings = ofPlayer(() => ({
  /** these wait for the player where he said them */
  unheard: [] as Saying[],
  /** these have left the input, and have yet to appear among what all have said */
  coming: new Set<Promise<Outcome>>(),
}));

/** Whether an empty input is only just so: the player taps again for what he has said. */
export const isSaying = () => sayings.coming.size > 0;

/** It must not look as if it had been said if nobody gets it. */
export async function note(
  over: Promise<Outcome>,
  text: string,
  channel: Channel,
  partner = 0,
): Promise<void> {
  const { unheard, coming } = sayings;
  // the second one would find nothing to send
  ignoreDoubleTap();
  if (channel !== 'private') {
    over.then(turnAtTap());
    coming.add(over);
    over.then(() => coming.delete(over));
  }
  if (!hasFailed(await over)) return;
  unheard.push({ text, channel, partner });
  if (partner) ChatManager.takeBack(partner, text);
  sendNotification(screenNotes.PanelChatMediator.UNHEARD);
}

/** What the player has said there without being heard, one after the other: he may want to try again. */
export function takeUnheard(channel: Channel | 'system'): string {
  const partner = channel === 'private' ? ChatManager.GetCurrentChatId() : 0;
  const at = sayings.unheard.findIndex(saying => saying.channel === channel && saying.partner === partner);
  return at < 0 ? '' : sayings.unheard.splice(at, 1)[0].text;
}
