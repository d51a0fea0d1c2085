/** What the player has said, until the server has taken it: on a bad line some of it reaches nobody. */
import { code } from '../../net/code.ts';
import { ofPlayer } from '../../shell/ofPlayer.ts';
import { ignoreDoubleTap } from '../../shell/taps.ts';
import { underWay } from '../../shell/underWay.ts';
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
  /** on their way to the server, the oldest first */
  sent: new Set<Saying>(),
  /** these have not reached anybody, and wait for the player where he said them */
  unheard: [] as Saying[],
}));

/** Remembers it until the server has taken it. */
export function note(text: string, channel: Channel, partner = 0): void {
  const saying = { text, channel, partner };
  sayings.sent.add(saying);
  underWay.whenAnswered(() => sayings.sent.delete(saying));
  underWay.whenAnswered(turnAtTap());
  // the second one would find nothing to send
  ignoreDoubleTap();
}

/**
 * The server has refused, or never got, the oldest that is on its way: it must not look as if it had been said. Answers
 * whether there was one.
 */
export function takeBack(request: number): boolean {
  const isPrivate = request === code.MESSAGE_SEND_C;
  if (!isPrivate && request !== code.SEND_CHAT_C) return false;
  const saying = [...sayings.sent].find(({ channel }) => (channel === 'private') === isPrivate);
  if (!saying) return false;
  sayings.sent.delete(saying);
  sayings.unheard.push(saying);
  if (isPrivate) ChatManager.takeBack(saying.partner, saying.text);
  return true;
}

/** What the player has said there without being heard, one after the other: he may want to try again. */
export function takeUnheard(channel: Channel | 'system'): string {
  const partner = channel === 'private' ? ChatManager.GetCurrentChatId() : 0;
  const at = sayings.unheard.findIndex(saying => saying.channel === channel && saying.partner === partner);
  return at < 0 ? '' : sayings.unheard.splice(at, 1)[0].text;
}
