/*
 * Checks how heroes are built from server records and table rows, and what CardService then says
 * they could become. Small tables and a new player are set up before each test; tell, lineUp,
 * inCells and coins then change one part of the state, and the test asks the service again. Steps
 * within a test build on each other, because line-ups, cells and purse stay as they are until set
 * anew.
 */
import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { CardInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { CardAwardInfoSchema, LineUpInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { ResonanceCellInfoSchema } from '../../generated/protocol/ResonanceCell_pb.ts';
import { RuneInfoSchema } from '../../generated/protocol/Rune_pb.ts';
import { find } from '../config/store.ts';
import { giveTables } from '../config/testing.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { CardService } from './CardService.ts';
import { held } from './held.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { give, newPlayer } from './testing.ts';

/**
 * This spy still lets notifications through, while the one on console.error swallows the messages
 * about unknown ids.
 */
const sent = vi.spyOn(myFacade.instance, 'sendNotification');
const log = vi.spyOn(console, 'error').mockImplementation(() => {});

let service: CardService;

beforeEach(() => {
  // Shared by the heroes who can rise. Star ids are built as hero id times 100 plus star, so hero
  // 101 at star 4 is 10104; tell relies on this.
  const kind = { type: 2, initStar: 4, maxStar: 6, stepsDefId: 100, hp: 1000 };
  giveTables({
    card: [
      { ...kind, id: 101, name: '曹操', camp: 1, starBaseDefId: 10104 },
      { ...kind, id: 102, name: '司马懿', camp: 1, starBaseDefId: 10204 },
      { ...kind, id: 201, name: '刘备', camp: 2, starBaseDefId: 20104 },
      { ...kind, id: 301, name: '孙策', camp: 3, initStar: 5, starBaseDefId: 30105 },
      { id: 199, name: '木人', camp: 1, type: 0, starBaseDefId: 19904 },
    ],
    // hero 101 takes another of his kind, one of his camp and two of any
    cardStar: [
      { id: 10104, star: 4, nextId: 10105, maxLv: 60, resolveAward: '30000_7_5' },
      {
        id: 10105,
        star: 5,
        nextId: 10106,
        maxLv: 80,
        cardCost: '101_4_1',
        otherCostSame: '1_4_1',
        otherCostUnSame: '0_4_2',
        itemCost: '10000_1002_100',
      },
      { id: 10106, star: 6, maxLv: 160, cardCost: '0', otherCostUnSame: '0_5_1' },
      { id: 10204, star: 4 },
      { id: 20104, star: 4 },
      { id: 19904, star: 4 },
      { id: 30105, star: 5, nextId: 30106 },
      { id: 30106, star: 6, cardCost: '301_5_1' },
    ],
    cardSteps: [
      { id: 100, steps: 0, nextId: 101, maxLv: 60, cost: '10000_1002_500' },
      { id: 101, steps: 1, nextId: 102, maxLv: 160, needStarNum: 5, rebirthItem: '10000_1002_500,30000_7_0' },
      { id: 102, steps: 2, maxLv: 200, needStarNum: 9 },
    ],
    cardLv: Array.from({ length: 200 }, (_, i) => ({
      id: i + 1,
      lv: i + 1,
      nextId: i < 199 ? i + 2 : 0,
      cost: '10000_1002_10',
      needStepsNum: i + 1 > 60 ? 1 : 0,
      rebirthItem: '10000_1002_1,30000_7_2',
    })),
    powerCount: [{ id: 202, rate: 1000 }],
    cardCollection: [
      { id: 1, cardId: 102, name: '司马懿', race: 1, star: 4, starId: 10204, stepId: 101 },
      { id: 2, cardId: 101, name: '曹操', race: 1, star: 6, starId: 10106, stepId: 101 },
      { id: 3, cardId: 999, name: '无名' },
    ],
    equipment: [
      { id: 40103, type: 1 },
      { id: 40205, type: 2 },
    ],
  });
  newPlayer();
  service = CardService.instance;
  // Drops what the setup has sent, so that a test sees only its own notifications.
  sent.mockClear();
});

type Record = MessageInitShape<typeof CardInfoSchema>;

/**
 * Each call sends a whole record: what more doesn't name goes back to star 4, level 57, step 0 and
 * nothing worn, even for a hero told before.
 */
function tell(Id: string, DefId: number, more: Record = {}) {
  const StarDefId = DefId * 100 + 4;
  service.updateCardServer(
    create(CardInfoSchema, { Id, DefId, StarDefId, LvDefId: 57, StepsDefId: 100, ...more }),
  );
  return service.getCardDataById(Id)!;
}
const lineUp = (Index: number, ...ids: string[]) => {
  const Roles = ids.map((RoleId, i) => ({ RoleId, Pos: i + 1 }));
  MainPlayerData.LineUpInfo[Index] = create(LineUpInfoSchema, { Index, Roles });
};
/**
 * Names all occupied cells at once, so a hero left out of the next call has left his cell, and a
 * call without ids empties them.
 */
const inCells = (CellLv: number, ...ids: string[]) =>
  ResonanceCellService.instance.getInfo(
    create(ResonanceCellInfoSchema, {
      CellLv,
      notEmptyCell: ids.map((cardId, i) => ({ CellId: i + 1, cardId })),
    }),
  );
const coins = (count: number) => {
  MainPlayerData.PlayerInfo!.Coin = BigInt(count);
};

test('a hero joins what the server and the tables say; his record stays the same object', () => {
  lineUp(1, 'h1');
  const rune = create(RuneInfoSchema, { id: 'r', defId: 3, part: 2 });
  const card = tell('h1', 101, {
    EquipInfo: [{ part: 2, equipId: 40205 }],
    RuneInfo: [rune],
    bloodEquipInfos: [{ part: 4, id: '0' }],
  });
  expect(card).toMatchObject({
    name: '曹操',
    level: 57,
    levelMax: 160,
    star: 4,
    step: 0,
    stepMax: 2,
    isFight: true,
    weapons: 0,
    shoes: 40205,
    rune1: undefined,
    power: 1000,
  });
  expect([service.getCardEquipByPart('h1', 2), service.getCardRuneByPart('h1', 2)]).toEqual([40205, 3]);
  expect(service.getCardDataAttr('h1', 202)).toBe(1000);

  // The second record names no gear and no treasure, so the shoes and rune2 of the first must go;
  // nothing is merged. The object itself stays, and screens that hold it see level 58.
  expect(tell('h1', 101, { LvDefId: 58 })).toBe(card);
  expect([card.level, card.shoes, card.rune2]).toEqual([58, 0, undefined]);
  expect(tell('m1', 199)).toMatchObject({ name: '木人', attrs: undefined, power: 0 });
  expect(service.getNormalCards()).toEqual([card]);
  service.removeCard('h1');
  expect([service.getCardDataById('h1'), service.getAllCardsCount()]).toEqual([undefined, 1]);
  // A notification of another kind would show up as false, so the list also proves that none was
  // sent. The last entry is undefined because a removal names no hero.
  const told = sent.mock.calls.map(([note, id]) => note === NotificationIDs.ID_HPCardInfoSync && id);
  expect(told).toEqual(['h1', 'h1', 'm1', undefined]);
});

// On a plain object these ids would find inherited members or change the prototype. The last check
// makes sure that no other object has gained a defId.
test.each(['__proto__', 'constructor'])('a hero with the id "%s" is one like others', id => {
  expect(service.getCardDataById(id)).toBeUndefined();
  expect(tell(id, 101)).toMatchObject({ id, name: '曹操' });
  expect(service.getAllCards()).toHaveLength(1);
  expect({}).not.toHaveProperty('defId');
});

// The lent 180 is cut to the hero's levelMax of 160, and his own level stays 57. Step 0 ends at
// level 60 and step 1 at 160, so 90 shows step 1, while 160 already counts as step 2. A cell with
// a stranger in it must not disturb the others.
test('a cell lends its level, as far as the hero could come by himself, until he leaves', () => {
  const card = tell('h1', 101);
  inCells(180, 'h1');
  expect(card).toMatchObject({ level: 57, resonancelevel: 160, stepId: 102, step: 2 });
  inCells(90, 'h1', 'stranger');
  expect(card).toMatchObject({ resonancelevel: 90, step: 1 });
  inCells(90);
  expect(card).toMatchObject({ resonancelevel: 0, stepId: 100, step: 0 });
});

// Each level costs 10 coins. From 57 to the cap of 60 takes three levels, so 30 coins buy them
// all, but 29 buy a single level and not two. With ten levels open and coins to spare, one go
// stops at five. At the cap or above it there is no plan.
test.each([
  { level: 57, cap: 60, owned: 30, plan: [3, 30] },
  { level: 57, cap: 60, owned: 29, plan: [1, 10] },
  { level: 50, cap: 60, owned: 999, plan: [5, 50] },
  { level: 60, cap: 60, owned: 999, plan: undefined },
  { level: 61, cap: 60, owned: 999, plan: undefined },
])('from level $level of $cap with $owned coins: $plan', ({ level, cap, owned, plan }) => {
  coins(owned);
  const found = service.getCardLevelUpCosts(find('cardLv', level)!, cap);
  expect(found && [found.times, found.costs[0].itemCount]).toEqual(plan);
});

test('a dot calls to raise a hero, but not while a cell lends him its level', () => {
  tell('a', 101);
  coins(999);
  expect(service.redPointCardLevelUp(service.cards.a)).toBe(true);
  inCells(60, 'a');
  expect(service.redPointCardLevelUp(service.cards.a)).toBe(false);
});

// Hero a needs one more 101, one of camp 1 and two of any camp, all at star 4. With b and f in a
// line-up and c in a cell, d is the only other 101; h goes first for the camp as mere material,
// which leaves e and g. needCount includes the hero who rises and nowCount doesn't, so 4 of 5
// means ready.
test('a star-up takes each hero once, mere material first, and none who stands in a line-up or a cell by now', () => {
  const camps = { a: 101, b: 101, c: 101, d: 101, e: 102, f: 201, g: 201, h: 199 };
  for (const [id, defId] of Object.entries(camps)) tell(id, defId);
  lineUp(6, 'b', 'f');
  inCells(60, 'c');
  const plan = service.getComposeData(101, 10104, 'a')!;
  const ids = [plan.fixed, plan.same, plan.unsame].map(slots => slots.flatMap(slot => slot.ids));
  expect(ids).toEqual([['d'], ['h'], ['e', 'g']]);
  expect([plan.id, plan.star, plan.needCount, plan.nowCount]).toEqual(['a', 4, 5, 4]);
  expect(service.cardComposeData).toBe(plan);
  // the best who is free rises if none is named
  expect(service.getComposeData(101, 10104)!.id).toBe('a');

  coins(100);
  expect(service.redPointCardStarUp(service.cards.a)).toBe(true);
  // Setting a line-up replaces it, so b and f are named again. Without h, e must stand in for the
  // camp, and only g is left where two of any are needed.
  lineUp(6, 'b', 'f', 'h');
  expect(service.redPointCardStarUp(service.cards.a)).toBe(false);

  // The plan follows the star id passed in, not the star that the hero has: the step from 10105
  // wants a hero of star 5, and nobody here is one. Star 10106 has no next, so there is no plan.
  expect(service.getComposeData(101, 10105, 'a', 5)!.nowCount).toBe(0);
  expect(service.getComposeData(101, 10106, 'a')).toBeUndefined();
});

test('the hero hall burns while a hero, all his material and the money are there', () => {
  const burns = () => service.CheckShrineComposeRedPoint();
  coins(100);
  // whoever is so good is only given by the player's own hand, which the hall doesn't show as ready
  for (const id of ['x', 'y']) tell(id, 301, { StarDefId: 30105 });
  // Four heroes are one short: one rises, and his star takes four others. The material hero e
  // fills the last place.
  for (const id of ['a', 'b', 'c', 'd']) tell(id, 101);
  expect(burns()).toBe(false);
  tell('e', 199);
  expect(burns()).toBe(true);
  // The star costs 100 coins, so 99 is just too few.
  coins(99);
  expect(burns()).toBe(false);
  coins(100);
  // Any line-up keeps e from being given, not just that of the main line.
  lineUp(2, 'e');
  expect(burns()).toBe(false);
});

test('of the main line a hero burns for better gear, a free treasure, a level or a step', () => {
  const fighter = tell('h1', 101);
  const other = tell('h2', 101);
  const burn = () => [fighter, other].map(card => service.checkRoleRedPointShow(card));
  lineUp(1, 'h1');
  lineUp(2, 'h2');
  expect(burn()).toEqual([false, false]);
  // Ten coins pay for one level. h2 could afford it too, but he stands in line-up 2, which shows
  // no dots.
  coins(10);
  expect(burn()).toEqual([true, false]);
  // at the cap of the step only the step helps, which takes a star more
  tell('h1', 101, { LvDefId: 60 });
  coins(500);
  expect(burn()).toEqual([false, false]);
  // Step 1 needs star 5 and 500 coins, and both are there now. The star-up can't be what burns,
  // since h2 is in a line-up and there is no other material.
  tell('h1', 101, { LvDefId: 60, StarDefId: 10105 });
  expect(burn()).toEqual([true, false]);
  coins(0);
  give({ items: { 40103: 1 } });
  expect(burn()).toEqual([true, false]);
  // With an empty purse only gear or a treasure could burn, and the piece in the bag is no better
  // than the same one worn.
  tell('h1', 101, { EquipInfo: [{ part: 1, equipId: 40103 }] });
  expect(burn()).toEqual([false, false]);
  // The treasure is free, but at level 57 the first place is still closed; it opens at 100.
  held.runes = { r: create(RuneInfoSchema, { id: 'r' }) };
  expect(burn()).toEqual([false, false]);
  tell('h1', 101, { LvDefId: 100, EquipInfo: [{ part: 1, equipId: 40103 }] });
  expect(burn()).toEqual([true, false]);
});

// Asking for camp 0 lists both heroes of camp 1, so 0 stands for any camp. Entry 1 takes its 160
// from its step, as its star row sets no level. Entry 3 names a hero without a row and is left
// out.
test('the book shows whom the tables know, those with a waiting reward first', () => {
  expect(
    service.getCardBookByCamp(0).map(({ id, colId, level, power }) => [id, colId, level, power]),
  ).toEqual([
    ['', 1, 160, 1000],
    ['', 2, 160, 1000],
  ]);
  expect(log).toHaveBeenCalledWith('defId错误', 999);
  const entry = service.getCardBookById(101)!;
  const order = () =>
    service
      .getAllCardBook()
      .sort(service.cardBookSort)
      .map(({ colId }) => colId);
  // Without rewards the two tie on level, and star 6 goes before star 4. Once only the reward of
  // entry 1 is still waiting, that outweighs the star.
  expect(order()).toEqual([2, 1]);
  service.UpdateBookAward(create(CardAwardInfoSchema, { cardIds: [1, 2], getAwardIds: [2] }));
  expect(order()).toEqual([1, 2]);
  expect(service.getCardBookById(101)).toBe(entry);
});

// Each hero returns 5 of item 7 for his star and 2 for his level, 14 in all. Of item 1002, h1
// returns 500 for his step and both return 1 for their level, which makes 502. An unknown id adds
// nothing.
test('whoever is given up returns what he has cost', () => {
  tell('h1', 101, { StepsDefId: 101 });
  tell('h2', 101);
  expect(service.GetCardDecomposeRewards(['h1', 'h2', 'gone'])).toEqual([
    { itemType: 30000, itemId: 7, itemCount: 14 },
    { itemType: 10000, itemId: 1002, itemCount: 502 },
  ]);
});
