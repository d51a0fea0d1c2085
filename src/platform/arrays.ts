/** What arrays can do since Chromium 110, for older ones; whatever came later the compiler refuses. */
const changes: Record<string, (copy: unknown[], ...how: never[]) => unknown> = {
  toReversed: copy => copy.reverse(),
  toSorted: (copy, compare: () => number) => copy.sort(compare),
  toSpliced: (copy, ...change: [number, number]) => copy.splice(...change),
  with: (copy, index: number, value: unknown) => copy.splice(index, 1, value),
};

for (const [name, change] of Object.entries(changes)) {
  if (name in Array.prototype) continue;
  const value = function (this: unknown[], ...how: never[]) {
    const copy = [...this];
    change(copy, ...how);
    return copy;
  };
  Object.defineProperty(Array.prototype, name, { value });
}
