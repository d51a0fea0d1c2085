import { RedPointMgr } from './RedPointMgr.ts';
import { RedType } from './RedType.ts';

/** Kinds of red dots. A group may be hidden from the player although some of it is lit. */
export type Dots = (number | [hidden: () => boolean, ...kinds: number[]])[];

export const isLit = (dots: Dots): boolean =>
  dots.some(dot => {
    const [hidden, ...kinds] = typeof dot === 'number' ? [() => false, dot] : dot;
    return RedPointMgr.instance.isRedPoints(kinds) && !hidden();
  });

export const ARTIFACTS = [
  RedType.RED_UNLOCK_ARTIFACT,
  RedType.RED_ARTIFACT_UP,
  RedType.RED_ARTIFACT_SKILL_UP,
  RedType.RED_ARTIFACT_UP_REFINE,
  RedType.RED_ARTIFACT_TASK,
];
