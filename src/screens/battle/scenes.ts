/**
 * A scene is a course of movements written from top to bottom: whatever it yields, it waits for. It keeps the game's
 * time, and ends when a card of the field is reset.
 */
import { tween } from '../../platform/tween.ts';
import type { Pose } from '../../platform/ui/pose.ts';

type Wait = (goOn: () => void) => void;
export type Scene = Generator<Wait, void, void>;

let fields = 0;

/** The cards stand for other fighters from now on. */
export function endScenes(): void {
  fields++;
}

export function play(scene: Scene): void {
  const field = fields;
  const goOn = () => {
    const step = field === fields ? scene.next() : undefined;
    if (step && !step.done) step.value(goOn);
  };
  goOn();
}

export const wait =
  (ms: number): Wait =>
  goOn =>
    tween({}, {}, { ms, done: goOn });

type Place = Partial<Pick<Pose, 'x' | 'y' | 'scale' | 'alpha'>>;

/** Waits for as long as the movement should take: another blow may stop it, and the scene still goes on. */
export function move(target: Pose, to: Place, ms: number, easing?: (k: number) => number): Wait {
  tween(target, to, { ms, ease: easing });
  return wait(ms);
}
