/** What flits over the battlefield. All of it comes from the pool and goes back, so a long battle makes nothing new. */
import { stopTweens, tween } from '../../platform/tween.ts';
import { type Component, create, type LayoutName, type Ui } from '../../platform/ui/component.ts';
import type { Transition } from '../../platform/ui/transition.ts';
import { PlayerPool } from '../../shell/PlayerPool.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { type Battlefield, isEnemy, PlayerPos } from './field.ts';

const flying = new Set<Component>();

/** It comes as its last user left it: set all that you rely on. */
export function take<N extends LayoutName>(name: N): Ui<N> {
  const view = PlayerPool.pop(name, () => create(name));
  flying.add(view);
  return view;
}

export function giveBack(view: Component): void {
  if (!flying.delete(view)) return;
  stopTweens(view);
  view.reset();
  view.el.remove();
  PlayerPool.push(view);
}

/** One of the animated pictures that `tools/assets/effects.ts` draws and the skills' table names, at a fighter's place. */
function picture(screen: Battlefield, name: string, place: number) {
  try {
    const view = take(name as LayoutName) as Component & { t0: Transition };
    Object.assign(view, PlayerPos[place], { rotation: 0 });
    screen.ui.m_field.append(view.el);
    return view;
  } catch (error) {
    // the battle goes on without it
    console.error(error);
  }
}

export function showPicture(screen: Battlefield, name: string, place: number): void {
  const view = picture(screen, name, place);
  if (!view) return;
  view.el.toggleAttribute('data-upwards', isEnemy(place));
  view.t0.timeScale = MainPlayerData.fightSpeed;
  view.t0.play({ done: () => giveBack(view) });
}

/** A picture that flies from one fighter to another. */
export function showShot(screen: Battlefield, name: string, from: number, to: number, ms: number): void {
  const view = picture(screen, name, from);
  if (!view) return;
  const { x, y } = PlayerPos[to];
  view.rotation = (Math.atan2(y - view.y, x - view.x) * 180) / Math.PI + 90;
  view.t0.play({ times: 0 });
  tween(view, { x, y }, { ms, done: () => giveBack(view) });
}

/** Nothing flits any more. */
export function clearViews(): void {
  flying.forEach(giveBack);
}
