/** The teams of the account that has everything. */
import { create } from '@bufbuild/protobuf';
import type { CardInfo } from '../../../generated/protocol/Card_pb.ts';
import { LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { find, rowsOf } from '../../../src/config/store.ts';
import { ARTIFACT } from '../../../src/state/lineups.ts';
import { desc } from '../../../src/state/order.ts';
import type { Player } from '../../player.ts';
import { give, goods } from '../../purse.ts';
import { wearBloodEquip } from '../bloodEquip.ts';
import { PARTS, wear } from '../equip.ts';
import { setLineUp } from '../lineUps.ts';
import { wearRune } from '../rune.ts';

/** Raises a hero by so many stars, his steps to a share of what they allow, and his level to one of what that allows. */
export function raise(hero: CardInfo, stars: number, steps: number, levels: number): void {
  hero.StarDefId += stars;
  const star = hero.StarDefId % 100;
  const step = rowsOf('cardSteps').findLast(({ needStarNum }) => needStarNum <= star * steps)!;
  const cap = rowsOf('cardLv').findLast(row => row.needStepsNum <= step.steps && row.needStarNum <= star)!;
  hero.StepsDefId = step.id;
  hero.LvDefId = Math.ceil(cap.id * levels);
}

/** The best of everything, for each hero of another kind. */
function dress(player: Player, hero: CardInfo, place: number): void {
  const runes = Object.values(player.runes).filter(({ part }) => !part);
  for (const part of PARTS) {
    const kind = 100 * (place + 1) + 10 * part + 5;
    const piece = Object.values(player.bloodEquips).find(({ itemId }) => itemId === kind);
    wearBloodEquip(player, hero, part, piece);
    wear(player, hero, part, 40_017 + 100 * part - place);
  }
  for (const part of [1, 2]) wearRune(hero, part, runes.at(-part));
}

/** Raises one of each pair of heroes, everyone differently, and answers with the best of each camp. */
function train(player: Player): CardInfo[] {
  const heroes = Object.values(player.heroes);
  const cards = heroes.map(({ DefId }) => find('card', DefId)!);
  const leaders = [1, 2, 3, 4, 5].map(camp => {
    const place = cards.findLastIndex(card => card.camp === camp && card.initStar === 5 && card.type);
    raise(heroes[place], 9 - camp, 1, 1);
    return heroes[place];
  });
  for (const [i, hero] of heroes.entries()) {
    const { type, initStar, maxStar, id } = cards[i];
    if (!type || id !== cards[i - 1]?.id || leaders.includes(hero)) continue;
    raise(hero, i % (maxStar - initStar + 1), (i % 4) / 3, i % 3 ? 1 : 0.5);
  }
  return leaders;
}

/** Line-ups, and the formation of each. */
const LINE_UPS = { 1: 1, 2: 6, 4: 3, 5: 4 };
/** On the main line fights who finds his match on the stage reached there; elsewhere the best. */
const MAIN_LINE = ['典韦', '赵云', '张梁', '周瑜', '华佗'];

export function lineUpTeams(player: Player): void {
  const team = train(player);
  for (const [i, hero] of team.entries()) dress(player, hero, i);
  const heroes = Object.values(player.heroes).sort(desc(({ LvDefId }) => LvDefId));
  const middling = MAIN_LINE.map(name => heroes.find(({ DefId }) => find('card', DefId)!.name === name)!);
  for (const [index, Type] of Object.entries(LINE_UPS)) {
    const { posList } = find('formationData', Type)!;
    const Roles = (index === '1' ? middling : team).map(({ Id }, i) => ({ RoleId: Id, Pos: posList[i] }));
    Roles.push({ RoleId: index, Pos: ARTIFACT });
    setLineUp(player, create(LineUpInfoSchema, { Index: Number(index), Type, Roles }));
  }
  // enough of a kind to change another into it
  give(player, goods('曹操4 关羽4 周瑜4 吕布4 蚩尤4'));
  player.book.getAwardIds = player.book.cardIds.filter((_, i) => i % 5);
}
