/** What flits over the battlefield. All of it comes from the pool and goes back, so a long battle makes nothing new. */
import { ease, stopTweens, tween } from '../../platform/tween.ts';
import { type Component, create, type LayoutName, type Ui } from '../../platform/ui/component.ts';
import type { Transition } from '../../platform/ui/transition.ts';
import { PlayerPool } from '../../shell/PlayerPool.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { type Battlefield, type FightCard, isEnemy, PlayerPos } from './field.ts';
import { endScenes, move, play, type Scene } from './scenes.ts';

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

interface buffContent {
  content: string;
  color: number;
}

/** Of cards from which a text rises: those that wait for it. */
const queues = new Map<FightCard, buffContent[]>();

/** Lets a text float up from a card, after those before it. */
export function ShowFloatTip(card: FightCard, content: string, color = 0x993300): void {
  const queue = queues.get(card) ?? [];
  queue.push({ content, color });
  if (queues.has(card)) return;
  queues.set(card, queue);
  play(startAnimation(card, queue));
}

function* startAnimation(card: FightCard, queue: buffContent[]): Scene {
  for (let next = queue.shift(); next; next = queue.shift()) {
    const tip = take('buffAddItem');
    tip.m_text.textContent = next.content;
    tip.m_text.style.color = `#${next.color.toString(16).padStart(6, '0')}`;
    Object.assign(tip, { x: -10, y: 18, alpha: 1 });
    card.el.append(tip.el);
    yield move(tip, { y: -42 }, 400, ease.circOut);
    const ms = 500 / MainPlayerData.fightSpeed;
    tween(tip, { y: -92, alpha: 0 }, { ms, ease: ease.circIn, done: () => giveBack(tip) });
  }
  queues.delete(card);
}

/** The card will stand for another fighter, so all that still runs on the field ends. */
export function clearAllbuffContent(card: FightCard): void {
  endScenes();
  flying.forEach(giveBack);
  queues.clear();
  stopTweens(card.el);
  for (const mark of ['data-acting', 'data-fallen']) card.el.removeAttribute(mark);
}
