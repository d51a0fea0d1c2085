import { GamePrecedure } from '../../net/GamePrecedure.ts';
import type { Countdown } from '../../platform/ui/elements.ts';
import { leagueSecondsLeft } from '../../state/league.ts';

/** Lets a countdown run to the end of the day's war, `write` says how. */
export function showLeagueClock(time: Countdown, write: (seconds: number) => string): void {
  const end = () => {
    time.removeAttribute('until');
    time.textContent = '联赛已结束';
  };
  const now = GamePrecedure.Instance.GetServerTime();
  const left = leagueSecondsLeft(now);
  if (!left) return end();
  Object.assign(time, { show: write, onend: end });
  time.until = now + left;
}
