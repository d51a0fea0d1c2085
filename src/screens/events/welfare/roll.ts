const PLACES = 8;
const SLOWEST = 2;
const FASTEST = 16;

/** The angles of a pointer, frame by frame, that turns so many laps and stops at a place, 0 to 7. */
export function* roll(from: number, place: number, laps: number): Generator<number> {
  const target = 360 * laps + (360 / PLACES) * place;
  let angle = from;
  let speed = SLOWEST;
  while (angle + speed < target) {
    angle += speed;
    yield angle;
    if (angle < 180) speed = Math.min(FASTEST, speed + 1);
    else if (target - angle <= 360) speed = Math.max(SLOWEST, speed - 2);
    else speed = FASTEST;
  }
  yield target % 360;
}
