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
