/** So many of them, at random, none twice. */
export function pick<T>(things: T[], count: number): T[] {
  const left = [...things];
  const chosen: T[] = [];
  while (chosen.length < count && left.length) {
    chosen.push(...left.splice(Math.floor(Math.random() * left.length), 1));
  }
  return chosen;
}

/** One of them, the heavier the likelier. */
export function draw<T>(things: T[], weight: (thing: T) => number): T {
  let rest = Math.random() * things.reduce((sum, thing) => sum + weight(thing), 0);
  for (const thing of things) {
    rest -= weight(thing);
    if (rest < 0) return thing;
  }
  return things[things.length - 1];
}

/** A generator of numbers from 0 to 1, always the same ones for a seed (mulberry32). */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
