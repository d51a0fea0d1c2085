/** The time in seconds, as the client is told it. */
export const now = (): number => Math.floor(Date.now() / 1000);
