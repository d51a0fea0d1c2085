/*
 * Sets or clears the red point of a kind.
 */
import { RedPointMgr } from '../shell/RedPointMgr.ts';

export function setRed(kind: number, on: boolean): void {
  if (on) RedPointMgr.instance.setRedPoint(kind);
  else RedPointMgr.instance.onClearRedPointByRedType(kind);
}
