import { ease, tween } from '../../platform/tween.ts';
import { type Battlefield, type FightCard, isEnemy, PlayerPos } from './field.ts';
import { move, type Scene } from './scenes.ts';

/** Of the time that a way takes at a steady pace, what a fight allows it. */
type Pace = (ms: number) => number;

export function run(card: FightCard, to: { x: number; y: number }, pace: Pace, easing = ease.quadOut) {
  const steady = (150 * Math.hypot(card.x - to.x, card.y - to.y)) / 147;
  return move(card, { ...to, scale: 1 }, pace(steady), easing);
}

interface Blow {
  speed: number;
  pace: Pace;
  /** he has drawn back and strikes */
  swing?(): void;
  /** answers whether it hits */
  land(): boolean;
}

/** One fighter runs up to another, draws back and strikes, and the other is thrown back. */
export function* blow(
  { fightItemArr }: Battlefield,
  from: number,
  to: number,
  { speed, pace, swing, land }: Blow,
): Scene {
  const [card, struck] = [fightItemArr[from], fightItemArr[to]];
  const { x, y } = PlayerPos[to];
  const side = isEnemy(from) ? -1 : 1;
  const before = (distance: number) => ({ x, y: y + side * distance });
  card.el.style.zIndex = '1001';
  struck.el.style.zIndex = '1000';
  yield run(card, before(100), pace);
  yield move(card, { ...before(120), scale: 1.12 }, 50 / speed, ease.quadOut);
  swing?.();
  yield move(card, { ...before(60), scale: 1 }, 80 / speed, ease.circIn);
  if (!land()) return;
  const back = () => tween(struck, { y }, { ms: 50 });
  tween(struck, { y: y - side * 60 }, { ms: 50 / speed, ease: ease.circOut, done: back });
}
