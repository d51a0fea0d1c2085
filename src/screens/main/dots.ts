import { RedPointMgr } from '../../shell/RedPointMgr.ts';

/** Kinds of red dots, and what hides them although they are lit. */
export type Dots = [kinds: number[], hidden?: () => boolean][];

export const isLit = (dots: Dots): boolean =>
  dots.some(([kinds, hidden]) => RedPointMgr.instance.isRedPoints(kinds) && !hidden?.());
