import { TimerManager } from './TimerManager.ts';
import type { Outcome } from './underWay.ts';

const PAUSE = 1000;
const MOST = 8;

const pause = () => new Promise<void>(goOn => TimerManager.getInstance().doTimer(PAUSE, 1, () => goOn()));

/**
 * For a deed that has no reply: asks how things stand until the answer is a new one. A server that works on several
 * requests at once may answer the question before it has done the deed.
 */
export async function askUntilNew(
  deed: Promise<Outcome>,
  ask: () => Promise<Outcome>,
  told: () => unknown,
): Promise<Outcome> {
  const former = JSON.stringify(told());
  // a logout ends it, too: nothing is told then
  const isOld = () => JSON.stringify(told()) === former;
  let outcome: Outcome = 'late';
  for (let asked = 0; asked < MOST && isOld(); asked++) {
    [outcome] = await Promise.all([deed, ask()]);
    if (outcome !== 'answered') break;
    if (isOld()) await pause();
  }
  return outcome;
}
