/** What was looked up, or none and a line in the log that says what is missing. */
export function known<T>(found: T | undefined, message: string, ...about: unknown[]): T | undefined {
  if (found === undefined) console.error(message, ...about);
  return found;
}
