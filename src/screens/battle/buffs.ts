/** A fighter's buffs on his card: their icons, and the words that tell of new ones. */
import { type BuffGroup, buffGroups } from '../../battle/buffs.ts';
import type { RowOf } from '../../config/store.ts';
import { stopTweens } from '../../platform/tween.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { PlayerInfo } from '../../state/PlayerInfo.ts';
import type { FightCard } from './field.ts';
import { endScenes, play, type Scene, wait } from './scenes.ts';
import { clearViews, giveBack, take } from './views.ts';

const BUFF_SLOTS = 6;
/** So many find room to be larger. */
const FEW = 4;
/** a place that stays empty */
const HIDDEN: Partial<BuffGroup> = { buff: undefined, count: 0 };

/** Icons of the buffs that a fighter has; those of one kind together. */
export function showBuffs(card: FightCard, buffs: PlayerInfo['buffArr'], slots = BUFF_SLOTS): void {
  const groups = buffGroups(buffs, slots).map(group => group ?? HIDDEN);
  // for styles: by `:has`, each change of a buff would have the whole card styled anew
  card.el.dataset.buffs = groups.length > FEW ? 'many' : groups.length ? 'few' : 'none';
  // every action tells of them, and few change them
  card.m_buffs.fillChanged(groups, (row, { buff, count = 0 }) => {
    row.lit.stop();
    row.el.style.visibility = buff ? '' : 'hidden';
    row.el.toggleAttribute('data-bad', buff?.bad === 1);
    row.m_icon.textContent = buff?.icon ?? '';
    row.m_count.textContent = count > 1 ? String(count) : '';
  });
}

/** Points at the icon of a buff; answers whether it has one. */
export function lightBuff(card: FightCard, { showId }: RowOf<'buffs'>): boolean {
  const row = card.m_buffs.rows.find(
    ({ data }) => (data as Partial<BuffGroup> | undefined)?.buff?.showId === showId,
  );
  row?.lit.play();
  return row !== undefined;
}

interface buffContent {
  content: string;
  bad: boolean;
  /** the buff that it is about, whose icon is pointed at */
  buff?: RowOf<'buffs'>;
}

/** Of cards on which a word is told: those that wait for it. */
const queues = new Map<FightCard, buffContent[]>();

/** Tells a word about a fighter's buffs, after those before it. */
export function ShowFloatTip(card: FightCard, content: string, bad = true, buff?: RowOf<'buffs'>): void {
  const queue = queues.get(card) ?? [];
  const alike = queue.find(waiting => sum(waiting.content, content));
  if (alike) alike.content = sum(alike.content, content)!;
  else queue.push({ content, bad, buff });
  if (queues.has(card)) return;
  queues.set(card, queue);
  play(startAnimation(card, queue));
}

/** "灵魂连接-300" and "灵魂连接-200" are a loss of 500. */
function sum(one: string, other: string): string | undefined {
  const [, words, number] = one.match(/^(\D+)(\d+)$/) ?? [];
  const more = words && other.startsWith(words) ? Number(other.slice(words.length)) : Number.NaN;
  return more >= 0 ? `${words}${Number(number) + more}` : undefined;
}

function* startAnimation(card: FightCard, queue: buffContent[]): Scene {
  // until all is known that one action tells
  yield wait(0);
  const tip = take('buffAddItem');
  card.el.append(tip.el);
  const told: buffContent[] = [];
  for (let next = queue.shift(); next; next = queue.shift()) {
    told.push(next);
    tip.m_text.textContent = next.content;
    tip.el.toggleAttribute('data-bad', next.bad);
    tip.told.timeScale = MainPlayerData.fightSpeed * (queue.length ? 2 : 1);
    yield done => tip.told.play({ done });
  }
  giveBack(tip);
  queues.delete(card);
  for (const { buff } of told) if (buff) lightBuff(card, buff);
}

/** The card will stand for another fighter, so all that still runs on the field ends. */
export function clearAllbuffContent(card: FightCard): void {
  endScenes();
  clearViews();
  queues.clear();
  stopTweens(card.el);
  for (const mark of ['data-acting', 'data-fallen']) card.el.removeAttribute(mark);
}
