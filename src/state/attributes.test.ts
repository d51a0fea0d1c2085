/*
 * Checks the numbers that a hero's attributes and power come to, against small tables made up for
 * it. Most tests build a card, let CardService gather what adds to it, and compare single values
 * by attribute id; the suits and the power are asked for directly. Tables and player are set anew
 * before each test, because the tests write to shared state such as held and MainPlayerData. The
 * expected figures depend on rounding down at the end and on bonuses joining before or after the
 * rates.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { CardInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { GuildMemberInfoSchema } from '../../generated/protocol/Guild_pb.ts';
import { ResonanceCellInfoSchema } from '../../generated/protocol/ResonanceCell_pb.ts';
import { RuneInfoSchema } from '../../generated/protocol/Rune_pb.ts';
import { find } from '../config/store.ts';
import { giveTables } from '../config/testing.ts';
import { watch } from '../net/testing.ts';
import { attributesOf, powerOf } from './attributes.ts';
import type { BloodEquip } from './BloodEquipService.ts';
import { getCardEquipSuitPart } from './bonuses.ts';
import { CardData } from './CardData.ts';
import { CardService } from './CardService.ts';
import { held } from './held.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { RuneService } from './RuneService.ts';
import { newPlayer } from './testing.ts';

/**
 * The Add columns are thousandths, here and in step and star: attack grows by 1.5 a level, then
 * times 1.2 and 1.1. Crit is in tenths of a percent, so 55 shows as 5.
 */
const hero = {
  id: 101,
  type: 2,
  stepsDefId: 100,
  starBaseDefId: 10105,
  atk: 100,
  atkAdd: 1500,
  hp: 1000,
  crit: 55,
};
const step = { id: 100, atkAdd: 1200, skillNum: 2, maxLv: 100 };
const star = { id: 10105, atkAdd: 1100, maxLv: 100 };

// A 9999 marks an entry that must not count: a skill not yet open, the wrong place in a suit,
// another guild branch, a value replaced later or a skill not yet reached. One that slipped in
// would spoil the sum visibly.
beforeEach(() => {
  giveTables({
    card: [hero],
    cardSteps: [step, { ...step, id: 101, attrAdd: '7,5,3,1' }],
    cardStar: [star, { ...star, id: 10106, attrAdd: '0', skills: '1,2,3' }],
    skills: [
      { id: 1, attrAdd: '0' },
      { id: 2, attrAdd: '201_1_10,201_2_100,213_1_10,213_2_20' },
      { id: 3, attrAdd: '201_1_9999' },
      { id: 700001, attrAdd: '201_1_20,201_2_50' },
    ],
    equipment: [40112, 40212, 40309, 40409].map(id => ({ id, attr: '201_1_100' })),
    equipSuit: [
      { id: 4012, attr: '201_10,201_9999,201_9999' },
      { id: 4009, attr: '201_9999,201_20,201_30' },
    ],
    guildMemberActive: [{ id: 1, lv: 3, attr: '201_1_40' }],
    guildSkill: [
      { id: 10001, attr: '201_1_9999' },
      { id: 20001, nextId: 20002, attr: '201_2_9999,202_1_5' },
      { id: 20002, nextId: 20011, attr: '201_2_40' },
      { id: 20011, attr: '201_2_9999' },
    ],
  });
  newPlayer();
});

const card = (fields: Partial<CardData>) =>
  Object.assign(new CardData(), { defId: 101, stepId: 100, starId: 10105, level: 100 }, fields);
/**
 * Goes through the service, so a resonance cell, worn pieces and the guild count as well as the
 * card's own rows.
 */
const valuesOf = (card: CardData, ...ids: number[]) => {
  const attributes = CardService.instance.GetCardAttr(card)!;
  return ids.map(id => attributes[id].attrValue);
};

test('the main attributes grow with level, step and star; of the others a tenth counts', () => {
  // 100 × 1.5 × 1.2 × 1.1 is exactly 198, though not for a machine that multiplies fractions
  expect(valuesOf(card({}), 201, 202, 213)).toEqual([298, 1000, 5]);
  const attributes = CardService.instance.GetCardAttr(card({}))!;
  // Four main attributes and fifteen others. 204 is the last plain one and 211 the first in
  // percent.
  expect(Object.keys(attributes)).toHaveLength(19);
  expect([attributes[204].attrAbs, attributes[211].attrAbs]).toEqual([1, 2]);
});

test('in a resonance cell the lent level counts, as far as he could come by himself', () => {
  const cellOf = (CellLv: number) =>
    ResonanceCellService.instance.getInfo(
      create(ResonanceCellInfoSchema, { CellLv, notEmptyCell: [{ CellId: 1, cardId: 'h1' }] }),
    );
  // Level 50 gives 100 + 50 × 1.5 × 1.2 × 1.1 = 199, and 180 gives no more than level 100. His own
  // step 101 would add 7 life and 5 attack; neither appears, since the lent step takes its place.
  const values = [50, 180].map(level => {
    cellOf(level);
    return valuesOf(card({ id: 'h1', level: 1, stepId: 101 }), 201, 202);
  });
  expect(values).toEqual([
    [199, 1000],
    [298, 1000],
  ]);
});

test('a hero grows with the treasure that he wears, and screens hear of him only when he does', () => {
  const sent = watch();
  const recast = (value: number) =>
    create(RuneInfoSchema, { id: 'r1', part: 1, AttributeData: [{ id: 201, type: 1, value }] });
  const RuneInfo = [recast(50)];
  const hero = { Id: 'h1', DefId: 101, LvDefId: 100, StarDefId: 10105, StepsDefId: 100, RuneInfo };
  CardService.instance.updateCardServer(create(CardInfoSchema, hero));
  // Forgets what adding the hero has sent, so that only the treasure's changes are counted.
  sent.length = 0;
  // The first 50 equals what he wears already, though it is a new object, and must stay silent;
  // only 70 is news. The updateCards after it finds nothing more to tell.
  for (const value of [50, 70]) RuneService.instance.updateRuneData(recast(value));
  CardService.instance.updateCards();
  expect(sent).toEqual([['ID_HPCardInfoSync', 'h1']]);
  expect(CardService.instance.getCardDataAttr('h1', 201)).toBe(100 + 70);
});

// The step's list begins with life, so 7 goes to life and 5 to attack. Its skillNum of 2 leaves
// the star's third skill shut, and the star's attrAdd of a single 0 is no list.
test('steps, stars and the skills that are open add theirs', () => {
  // (298 × 1.1 + 10 + 5) and (55 + 10 + 20) / 10
  expect(valuesOf(card({ stepId: 101, starId: 10106 }), 201, 202, 213)).toEqual([342, 1007, 8]);
});

test('what he wears and his guild add theirs, and what is unknown costs only itself', () => {
  // Keeps the expected complaint out of the output and records it, to show that only the piece
  // "gone" is reported: an undefined place and the id "0" are merely empty.
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const refineData = { attrs: [{ attrId: 201, valueType: 2, val: 60 }] };
  held.bloodEquips = { b1: { id: 'b1', attrType: 201, attrValue: 30, refineData } as BloodEquip };
  const armed = card({
    weapons: 40112,
    shoes: 40212,
    clothes: 40309,
    head: 40409,
    rune1: create(RuneInfoSchema, {
      AttributeData: [{ id: 201, type: 1, value: 50 }],
      skillIds: [700001, 0],
    }),
    bloodEquips: [
      undefined,
      { part: 1, id: 'b1' },
      { part: 2, id: '0' },
      { part: 3, id: 'gone' },
    ] as CardData['bloodEquips'],
  });
  // plain: four pieces, the treasure and its skill, the bloodline piece; rates: suits 10 + 20 + 30, skill 50, refined 60
  const plain = 298 + 4 * 100 + 50 + 20 + 30;
  expect(valuesOf(armed, 201)).toEqual([Math.floor(plain * 1.17)]);
  expect(log.mock.calls).toEqual([['没有找到对应的血脉装备', 'gone']]);

  // activeId is matched with the row's lv, not its id. Of the skills only 20002 serves a hero of
  // type 2; on that branch its rate of 40 replaces the earlier 9999, while the 5 life of 20001
  // stays.
  const member = { guildId: 7, activeId: 3, guildSkillIds: [10001, 20002] };
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, member);
  expect(valuesOf(armed, 201, 202)).toEqual([Math.floor((plain + 40) * 1.21), 1005]);
  // whoever has left the guild keeps what he learnt there
  MainPlayerData.NewGuildPlayerInfo.guildId = 0;
  expect(valuesOf(armed, 201)).toEqual([Math.floor(plain * 1.21)]);
});

test.each([
  { grades: [12, 12, 9, 9], suits: [12, 9, 9] },
  { grades: [10, 8, 10, 8], suits: [10, 8, 8] },
  { grades: [12, 9, 0, 0], suits: [9, 0, 0] },
  { grades: [6, 6, 6, 6], suits: [0, 0, 0] },
])('equipment of the grades $grades makes suits for 2, 3 and 4 pieces: $suits', ({ grades, suits }) => {
  // A grade of 0 stays 0, an empty place, instead of becoming the id 40100.
  const [weapons, shoes, clothes, head] = grades.map(grade => grade && 40100 + grade);
  expect(Object.values(getCardEquipSuitPart(card({ weapons, shoes, clothes, head })))).toEqual(suits);
});

test('power weighs the attributes; critical damage counts from 150 on', () => {
  // Level 0 and empty bonuses leave the bare columns: 1400 becomes 140, which is 10 short of 150.
  // The weight for 999 meets no attribute and adds nothing.
  const attributes = attributesOf({
    hero: { ...find('card', 101)!, critDam: 1400 },
    step: find('cardSteps', 100)!,
    star: find('cardStar', 10105)!,
    level: 0,
    skills: { plain: {}, rates: {} },
    others: [],
  });
  // 100 × 0.333 rounded down, 5 × 0.5 × 10, and 10 too little of critical damage
  expect(powerOf(attributes, { 201: 333, 213: 500, 214: 300, 999: 1000 })).toBe(33 + 25 - 30);
});
