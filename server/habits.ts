/** Ways of other game servers, which keep to the same messages: the client must get on with each. */
const USUAL = {
  /** ms that a request takes; heartbeats are answered meanwhile */
  work: 0,
  /** ms from what a request has done to its reply */
  replies: 0,
  /** ms from there until the clients are told what has changed */
  news: 0,
  /** heartbeats that will not be answered */
  gaps: 0,
};
export const habits = { ...USUAL };

/** What is put off, with the timer that brings it. */
const held = new Map<() => void, NodeJS.Timeout>();

export function putOff(ms: number, act: () => void): void {
  if (!ms) return act();
  const bring = () => {
    held.delete(bring);
    act();
  };
  held.set(bring, setTimeout(bring, ms));
}

/** Of requests that are worked on at once the later ones are done first. */
export const timeOfWork = () => habits.work / (1 + held.size);

/** Changes some habits, or ends them all. What was put off goes on at once. */
export function adopt(changes: Partial<typeof USUAL> = USUAL): void {
  Object.assign(habits, changes);
  for (const [bring, timer] of [...held]) {
    clearTimeout(timer);
    bring();
  }
}
