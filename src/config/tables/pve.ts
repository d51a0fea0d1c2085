import { buffs, items, kindAttrs, num, own, ref, refs, table, text, texts } from '../schema.ts';

export const pve = {
  unit: table({
    id: num,
    name: text,
    cardId: ref('card'), // the one shown
    monster: refs('monsters'), // by place of the grid; 0: empty
    formation: ref('formationData'),
  }),
  monsters: table({
    id: num,
    cardId: ref('card'),
    name: text,
    type: num,
    camp: num,
    level: num,
    step: num,
    star: num,
    isBoss: num,
    attrAdd: kindAttrs,
    extraBuff: buffs,
  }),
  MonsterRes: table({
    id: num, // id div 100: chapterId
    type: num, // 1 idle enemy; 2 main-line enemy: none, so that those keep their own names
    name: text,
  }),
  mainFb: table(
    {
      id: num,
      name: text,
      unitId: ref('unit'),
      chapterId: num,
      lvLimit: num,
      onHookBaseAwards: items, // a minute's yield, at least 4; of what is rare, a part of one
      award: items, // for beating the stage's boss
      maxEnergy: num,
    },
    { at: { maxEnergy: 14 } },
  ),
  mainFbReachReward: table({
    id: num,
    reached: num,
    award: items,
    state: own(2), // 2 not reached, 0 claimable, 1 claimed
  }),
  juqing: table({
    id: num,
  }),
  dailyFb: table({
    id: num, // type x 100 + n
    name: text,
    type: num, // 1-5
    limitLv: num,
    power: num,
    unitId: ref('unit'),
    award: items,
    mopCost: items,
    nextId: ref('dailyFb'),
    titleNmae: text,
    difficulty: num,
    state: own(1), // 1 to fight, 2 cleared, 3 locked
  }),
  trialTower: table({
    id: num,
    name: text,
    unitId: ref('unit'),
    power: num,
    firstAward: items,
    passAward: items,
    reachAward: items,
    buyNumCost: items,
    nextId: ref('trialTower'),
    desc: text,
  }),
  trialTowerReachReward: table({
    id: num,
    floor: num,
    award: items,
    state: own(2),
  }),
  endlessTower: table({
    id: num,
    name: text,
    unit: ref('unit'), // enemy unit
  }),
  endlessTowerReachReward: table({
    id: num,
    floor: num,
    items: items,
    state: own(2),
  }),
  endlessTowerBuff: table({
    id: num,
    type: num,
    buffId: ref('buffs'),
    round: num,
    weight: num,
    desc: text,
    name: text,
  }),
  expedition: table({
    id: num,
    name: text,
    quality: num, // 1-6
    cardNum: num, // 2-4
    star: num,
    time: num, // seconds
    reward: items,
    rate: text,
    cost: items,
    speedUpCost: items,
  }),
  bloodDungeon: table({
    id: num,
    unitId: ref('unit'),
    nextId: ref('bloodDungeon'),
    group: ref('bloodDungeonGroup'),
    type: num,
    passAward: items,
    power: num,
    condition: text, // three of star_condition
    map: num,
  }),
  bloodDungeonGroup: table({
    id: num,
    nextId: ref('bloodDungeonGroup'),
    star: text, // 3 rising thresholds
    drop: text, // item strings separated by semicolons
    name: text,
    formation: num,
  }),
  bloodContidtion: table({
    id: num,
    type: num,
    desc: text,
  }),
  braidPass: table({
    id: num, // floor
    scene: num,
    monster: refs('unit'), // four guards, then the boss, with rising ids
    drop: items,
    dropBoss: items,
    correctDrop: items,
    treasureDrop: items,
  }),
  braidEvent: table({
    id: num,
    weight: num,
    value: text,
    limitNum: num,
    desc: text,
    icon: num,
    maxNum: num,
  }),
  braidAnswer: table({
    id: num,
    question: text,
    answer: texts,
    collection: num, // the right answer, from 1
  }),
  braidReward: table({
    id: num,
    monsterNum: num,
    prize: items,
  }),
  braidAbility: table({
    id: num,
  }),
  braidConfig: table({
    id: num,
  }),
  planesBase: table({
    id: num,
    nextId: ref('planesBase'), // 0: the last
    randEventNum: num,
    randEvents: text,
    awards1: items,
    awards2: items,
    passAward1: items,
    passAward2: items,
  }),
  planesSkill: table({
    id: num, // family x 10 + level
    name: text,
    type: num,
    camp: num, // 0 any
    profession: num, // 0 any
    Attr: texts, // each type_x_value
    buffIds: text,
    powAdd: num, // per mille
    desc: text,
  }),
  planesEvent: table({
    id: num,
    type: num,
    value: text,
    randSkillNum: num,
    randSkills: text,
    unitId: ref('unit'),
    desc: text,
  }),
};
