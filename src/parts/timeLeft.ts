import type { Countdown } from '../platform/ui/elements.ts';
import { ConvertSecondsCN, getActivityLeftTimeByTimeStamp, getActivityTimeStampById } from '../state/time.ts';

/** How long an activity still runs, less the seconds that its page closes `early`; some have no end. */
export function showTimeLeft(time: Countdown, activityId: number, early = 0): void {
  const end = getActivityTimeStampById(activityId) ?? 0;
  time.hidden = getActivityLeftTimeByTimeStamp(end) <= 0;
  time.show = seconds => (seconds ? `剩余时间：${ConvertSecondsCN(seconds)}` : '活动已关闭');
  time.until = end - early;
}
