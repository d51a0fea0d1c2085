/** The cells along which the light runs. */
const CELLS = 18;
/** It leaves so many marks, each fainter than the one before. */
const MARKS = 3;
/** Steps in which those before the last one fade. */
const TAIL = 2;

/** How many steps it takes to a cell, 0 to 17: a whole lap first, so that one sees it run. */
export const stepsTo = (stop: number): number => CELLS + stop + TAIL;

/** The mark on a cell at a step: 1 where the light is, 3 where it is nearly gone, 0 for none. */
export function markOn(cell: number, step: number, stop: number): number {
  const last = CELLS + stop;
  if (cell === stop && step >= last) return 1;
  const age = step < cell ? MARKS : (step - cell) % CELLS;
  // it doesn't run on past its end
  const isReached = step - age <= last;
  return isReached && age < MARKS ? age + 1 : 0;
}
