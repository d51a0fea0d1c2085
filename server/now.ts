export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

let ahead = 0;

/** The time in seconds, as the client is told it. */
export const now = (): number => Math.floor(Date.now() / 1000) + ahead;

/** Days as people count them here, from the first of 1970; that was a Thursday. */
export function today(): number {
  const offset = new Date(now() * 1000).getTimezoneOffset() * 60;
  return Math.floor((now() - offset) / DAY);
}
export const weekOf = (day: number): number => Math.floor((day + 3) / 7);

/** Lets time pass at once. */
export function skip(seconds: number): void {
  ahead += seconds;
}

/** Stretches of the calendar: which one it is, and when it ends. */
export const CALENDAR = {
  day: () => ({ number: today(), end: now() + untilTomorrow() }),
  week: () => ({ number: weekOf(today()), end: now() + untilTomorrow() + (6 - ((today() + 3) % 7)) * DAY }),
  month() {
    const date = new Date(now() * 1000);
    const [year, month] = [date.getFullYear(), date.getMonth()];
    return { number: 12 * year + month, end: new Date(year, month + 1, 1).getTime() / 1000 };
  },
};

export const untilTomorrow = (): number => new Date(now() * 1000).setHours(24, 0, 0, 0) / 1000 - now();
