/** Players of the server's own, who live beside those who connect: they are met, befriended, ranked, and they answer. */
import { create } from '@bufbuild/protobuf';
import { LineUpInfoSchema } from '../generated/protocol/Player_pb.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { ARENA_LIKES, POWER_LIKES } from '../src/state/rankings.ts';
import { begin, everybody, playerOf } from './accounts.ts';
import { raise } from './features/heroes/demo.ts';
import { setLineUp } from './features/lineUps.ts';
import { features } from './features.ts';
import { today } from './now.ts';
import type { Player } from './player.ts';
import { combat } from './power.ts';
import { sessions } from './session.ts';
import { addHero } from './things.ts';

const COUNT = 200;
const LORD = 1;
const LADY = 2;
const TEAM = 5;
const HIGHEST = 118;

/** without a role until they are given one, like every account that begins so */
const accountOf = (i: number) => `new-resident-${i}`;
export const isResident = ({ account }: Player): boolean => account.startsWith('new-resident-');
export const residents = (): Player[] => everybody().filter(isResident);

/** What some put before their name, by its length: with it the name is as long as it may be. */
const TITLES: Record<number, string[]> = {
  3: ['小霸王', '美髯公'],
  4: ['百战老兵', '荆州游侠', '锦帆水手', '塞外飞将'],
  5: ['江东小霸王', '白马少将军'],
};

/** Called as the table of names has it; every third is a lady. */
function nameOf(i: number): string {
  const names = rowsOf('charName');
  // past the end of the table other given names meet the same families
  const round = Math.floor(i / names.length);
  const [family, given] = [names[(i * 17) % names.length], names[(i * 29 + 11 + round) % names.length]];
  const name = i % 3 === 2 ? family.FtitleCN + given.FnameCN : family.MtitleCN + given.MnameCN;
  const titles = TITLES[7 - name.length] ?? [''];
  return i % 4 ? name : titles[(i / 4) % titles.length] + name;
}

/** Gives him what somebody of his level has: `part` is how far he is on the way to the highest. */
function grow(player: Player, i: number, part: number): void {
  const { info, lineUps, mainFb, trialTower, endlessTower, arena } = player;
  arena.score = Math.round(1000 + part * 1000);
  mainFb.highFbId = Math.round(3 + part * 95);
  // not everyone is equally good at everything
  trialTower.highFbId = Math.round(part * 500 * (1 - (i % 5) / 20));
  endlessTower.highTowerId = Math.round(part * 110 * (1 - (i % 7) / 20));
  for (const ranking of [POWER_LIKES, ARENA_LIKES]) player.fans[ranking] = Math.round(part ** 4 * 300);
  Object.assign(info, { level: Math.round(6 + part * (HIGHEST - 6)), VipLevel: Math.floor(part * 10) });
  // who has just begun leads lesser heroes
  const stars = part < 0.08 ? 2 : part < 0.15 ? 3 : part < 0.3 ? 4 : 5;
  const kinds = rowsOf('card').filter(({ type, initStar }) => type && initStar === stars);
  const heroes = Array.from({ length: TEAM }, (_, n) => {
    const hero = addHero(player, kinds[(i * 3 + n * 7) % kinds.length].id);
    raise(hero, Math.floor(part * 4), part, 0.02 + part * 0.98);
    return hero;
  });
  const { Index, Type } = lineUps[1];
  const { posList } = find('formationData', Type)!;
  const Roles = heroes.map(({ Id }, n) => ({ RoleId: Id, Pos: posList[n] }));
  setLineUp(player, create(LineUpInfoSchema, { Index, Type, Roles }));
}

/** Lets them move in, once the tables are there. */
export function inhabit(): void {
  if (residents().length) return;
  for (let i = 0; i < COUNT; i++) {
    const player = playerOf(accountOf(i));
    begin(player, i % 3 === 2 ? LADY : LORD, nameOf(i));
    // not in order, so that a list of them looks like one of players
    grow(player, i, ((i * 7) % COUNT) / (COUNT - 1));
  }
  for (const player of residents()) for (const feature of features) feature.settle?.(player);
}

/** Begins the day for a resident. One of his heroes gains a level or, where he can't have more, a star. */
export function greetResident(player: Player): void {
  if (player.day === today()) return;
  player.day = today();
  player.giftsSent.clear();
  const heroes = Object.values(player.heroes).slice(-TEAM);
  const hero = heroes[player.day % TEAM];
  const { star, nextId } = find('cardStar', hero.StarDefId)!;
  const { steps } = find('cardSteps', hero.StepsDefId)!;
  const next = find('cardLv', hero.LvDefId + 1);
  if (next && next.needStepsNum <= steps && next.needStarNum <= star) hero.LvDefId = next.id;
  else if (nextId) raise(hero, 1, 1, 1);
  player.info.combat = BigInt(combat(player));
}

export const isOnline = (player: Player): boolean =>
  isResident(player)
    ? player.info.PlayerId % 3 > 0
    : [...sessions].some(session => session.player === player);

/** What a resident does in answer, after the moment that it takes him. */
export function soon(act: () => void, ms = 1500): void {
  setTimeout(() => {
    act();
    for (const session of sessions) session.tellNews();
  }, ms).unref();
}
