import { create } from '@bufbuild/protobuf';
import { ArtifactInfoSchema } from '../generated/protocol/Artifact_pb.ts';
import type { CardInfo } from '../generated/protocol/Card_pb.ts';
import { LineUpInfoSchema } from '../generated/protocol/Player_pb.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import { desc } from '../src/state/order.ts';
import { PARTS, wear, wearBloodEquip, wearTreasure } from './gear.ts';
import { tasksOf } from './goals.ts';
import { ARTIFACT, setLineUp } from './lineups.ts';
import { now } from './now.ts';
import type { Player } from './player.ts';
import { give } from './purse.ts';

/** what he has of each currency, in the worth of 元宝 */
const WEALTH = 200_000;
const HOUR = 3600;

const { ItemType_1, ItemType_2, ItemType_3, ItemType_4, ItemType_5, ItemType_7 } = GlobalVas;
const some = <R extends { id: number }>(itemType: number, rows: R[], count: (row: R) => number) =>
  rows.map(row => ({ itemType, itemId: row.id, itemCount: count(row) }));

/** All that can be had; of heroes two, of soldiers as many as they are needed for. */
const everything = () => [
  ...some(
    ItemType_1,
    rowsOf('UserProperty').filter(({ worth }) => worth),
    ({ worth }) => Math.round(WEALTH / worth),
  ),
  ...some(
    ItemType_2,
    // lower ids are currencies, and supplies of the climb
    rowsOf('item').filter(({ id }) => id > 10_000 && !find('equipment', id)),
    ({ id, num }) => (num ? Math.ceil(num * (0.5 + (id % 3))) : 100),
  ),
  ...some(ItemType_3, rowsOf('equipment'), ({ id }) => 20 - (id % 100)),
  ...some(ItemType_4, rowsOf('card'), ({ type }) => (type ? 2 : 6)),
  ...some(ItemType_5, rowsOf('rune'), ({ id }) => 8 - id),
  ...some(ItemType_7, rowsOf('bloodBaseEquip'), () => 1),
];

/** Raises a hero by so many stars, his steps to a share of what they allow, and his level to one of what that allows. */
function raise(hero: CardInfo, stars: number, steps: number, levels: number): void {
  hero.StarDefId += stars;
  const star = hero.StarDefId % 100;
  const step = rowsOf('cardSteps').findLast(({ needStarNum }) => needStarNum <= star * steps)!;
  const cap = rowsOf('cardLv').findLast(row => row.needStepsNum <= step.steps && row.needStarNum <= star)!;
  hero.StepsDefId = step.id;
  hero.LvDefId = Math.ceil(cap.id * levels);
}

/** The best of everything, for each hero of another kind. */
function dress(player: Player, hero: CardInfo, place: number): void {
  const treasures = Object.values(player.treasures).filter(({ part }) => !part);
  for (const part of PARTS) {
    const kind = 100 * (place + 1) + 10 * part + 5;
    const piece = Object.values(player.bloodEquips).find(({ itemId }) => itemId === kind);
    wearBloodEquip(player, hero, part, piece);
    wear(player, hero, part, 40_017 + 100 * part - place);
  }
  for (const part of [1, 2]) wearTreasure(hero, part, treasures.at(-part));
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

/** Makes a player who has something of everything, so that every screen has something to show. */
export function enrich(player: Player): void {
  const { info, cells, mainFb, trialTower, endlessTower, done, claimed } = player;
  Object.assign(info, { level: 120, exp: 150_000, VipLevel: 10, vipExp: 95_000, cardMaxCount: 400 });
  Object.assign(info, { voyage: 100n, drawIntegral: 3000, SmeltValue: 1000 });
  player.guide = 0;
  give(player, everything());
  const team = train(player);
  for (const [i, hero] of team.entries()) dress(player, hero, i);

  for (const { id, initLevelId, initSkillId, initRefineId } of rowsOf('artifactUnLock')) {
    const grown = { levelId: initLevelId + 10 * id, skillId: initSkillId + id, refineId: initRefineId + id };
    player.artifacts[id] = create(ArtifactInfoSchema, { Id: id, ...grown });
  }
  const heroes = Object.values(player.heroes).sort(desc(({ LvDefId }) => LvDefId));
  const middling = MAIN_LINE.map(name => heroes.find(({ DefId }) => find('card', DefId)!.name === name)!);
  for (const [index, Type] of Object.entries(LINE_UPS)) {
    const { posList } = find('formationData', Type)!;
    const Roles = (index === '1' ? middling : team).map(({ Id }, i) => ({ RoleId: Id, Pos: posList[i] }));
    Roles.push({ RoleId: index, Pos: ARTIFACT });
    setLineUp(player, create(LineUpInfoSchema, { Index: Number(index), Type, Roles }));
  }
  const beginners = Object.values(player.heroes).filter(({ LvDefId }) => LvDefId === 1);
  for (const cell of [1, 2, 3]) cells[cell] = { cardId: beginners[cell].Id, until: 0 };
  cells[4] = { cardId: '', until: now() + HOUR };
  cells[5] = { cardId: '', until: 0 };

  Object.assign(mainFb, { ingFbId: 61, highFbId: 60, ingAwardId: 40, onHookAwardTime: 5 * HOUR });
  Object.assign(trialTower, { ingId: 451, highFbId: 450, ingAwardId: 350 });
  Object.assign(endlessTower, { highTowerId: 88, dayHighTowerId: 81, ingTowerId: 82, ingAwardId: 60 });
  player.climb.copyId = 18;
  for (const fb of Object.values(player.dailyFb)) {
    fb.highFbId = fb.dailyFbId + 3;
    fb.dailyFbId = fb.highFbId + 1;
  }
  for (const { condition } of rowsOf('task')) done[condition] = condition % 4 ? 20 : 0;
  for (const { taskId, state } of tasksOf(player)) if (state && taskId % 2) claimed.tasks.add(taskId);
}
