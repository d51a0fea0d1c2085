/** In the stage's coordinates. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** the light around a thing */
const RIM = 10;
const GAP = 16;
/** what the finger takes from its tip on */
const FINGER = { width: 130, height: 120 };
const SKIP = { width: 170, height: 72 };
/** Where the button may stand that ends the guide: the first place that is free. */
const CORNERS = [
  { x: 560, y: 116 },
  { x: 20, y: 116 },
  { x: 560, y: 1100 },
].map(corner => ({ ...SKIP, ...corner }));

const footOf = ({ y, height }: Box) => y + height;
export const overlap = (a: Box, b: Box) =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < footOf(b) && b.y < footOf(a);

interface Places {
  light?: Box;
  finger?: Box;
  fromAbove?: boolean;
  fromLeft?: boolean;
  words: { y: number; height: number };
  skip: Box;
}

/**
 * Places the light on a thing, and the finger, the words and the skip button beside it. The words also keep off the row that
 * it stands in, if there is room.
 */
export function arrange(
  stage: { width: number; height: number },
  thing: Box | undefined,
  { height }: { height: number },
  hasHand: boolean,
  row?: Box,
): Places {
  const lowest = stage.height - GAP - height;
  if (!thing) return { words: { y: lowest - GAP, height }, skip: CORNERS[0] };
  const light: Box = {
    x: thing.x - RIM,
    y: thing.y - RIM,
    width: thing.width + 2 * RIM,
    height: thing.height + 2 * RIM,
  };
  const middle = light.x + light.width / 2;
  const fromAbove = footOf(light) + FINGER.height > stage.height;
  const fromLeft = middle + FINGER.width > stage.width;
  const finger: Box = {
    ...FINGER,
    x: fromLeft ? middle - FINGER.width : middle,
    y: fromAbove ? light.y - FINGER.height : footOf(light),
  };

  // where the finger isn't, or else beyond it
  const reach = hasHand ? FINGER.height : 0;
  const above = light.y - GAP - height - (fromAbove ? reach : 0);
  const below = footOf(light) + GAP + (fromAbove ? 0 : reach);
  const { y: top, height: tall } = row ?? thing;
  const aboveRow = Math.min(above, top - GAP - height);
  const belowRow = Math.max(below, top + tall + GAP);
  const highest = footOf(CORNERS[0]) + GAP;
  const fits = (y: number) => y >= highest && y <= lowest;
  const y =
    (hasHand ? [aboveRow, belowRow, above, below] : [belowRow, aboveRow, below, above]).find(fits) ??
    (above > stage.height - below ? highest : lowest);

  const words: Box = { x: 0, width: stage.width, y, height };
  const taken = hasHand ? [light, words, finger] : [light, words];
  const skip = CORNERS.find(corner => !taken.some(box => overlap(box, corner))) ?? CORNERS[0];
  return { light, finger, fromAbove, fromLeft, words, skip };
}
