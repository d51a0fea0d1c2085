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

export const untilTomorrow = (): number => new Date(now() * 1000).setHours(24, 0, 0, 0) / 1000 - now();
