export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

let ahead = 0;

/** The time in seconds, as the client is told it. */
export const now = (): number => Math.floor(Date.now() / 1000) + ahead;

/** Days as people count them here, from the first of 1970; that was a Thursday. */
export function dayAt(time: number): number {
  const offset = new Date(time * 1000).getTimezoneOffset() * 60;
  return Math.floor((time - offset) / DAY);
}
export const today = (): number => dayAt(now());
export const weekOf = (day: number): number => Math.floor((day + 3) / 7);

/** Lets time pass at once. */
export function skip(seconds: number): void {
  ahead += seconds;
}

/** When today began, or the day that comes so many days later: not each has 24 hours, for clocks change. */
export const midnight = (days = 0): number => new Date(now() * 1000).setHours(24 * days, 0, 0, 0) / 1000;
export const untilTomorrow = (): number => midnight(1) - now();

/** Stretches of the calendar: which one it is, and when it ends. */
export const CALENDAR = {
  day: () => ({ number: today(), end: midnight(1) }),
  week: () => ({ number: weekOf(today()), end: midnight(7 - ((today() + 3) % 7)) }),
  month() {
    const date = new Date(now() * 1000);
    const [year, month] = [date.getFullYear(), date.getMonth()];
    return { number: 12 * year + month, end: new Date(year, month + 1, 1).getTime() / 1000 };
  },
};
