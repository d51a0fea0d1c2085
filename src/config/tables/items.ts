import { attrs, expends, items, kindAttrs, num, nums, ref, refs, table, text } from '../schema.ts';

export const goods = {
  item: table({
    id: num,
    name: text,
    type: num, // 0 not usable, 1 hero fragment, 2 and 6 usable, 3 choose-one box
    levelLimit: num,
    sellItem: text,
    containItem: ref('drop'), // what it gives when used
    icon: num, // picture; 0: none
    shortDesc: text, // "0": none
    desc: text,
    smeltValue: num,
    quality: num,
    stoneExp: num,
    skillExp: num,
    num: num, // fragments that make a hero
    race: num, // camp
    worth: num, // in diamonds: what shops and gifts reckon with
  }),
  UserProperty: table({
    id: num,
    name: text,
    quality: num,
    desc: text,
    path: text, // picture
    worth: num, // as that of items
  }),
  drop: table({
    id: num, // that of the item which gives it
    dropType: num,
    dropAward: items,
    dropAwardNum: num, // so many of them, at random by their rates; 0: all, or the one that the player chooses
  }),
  equipment: table({
    id: num, // 5 digits beginning with 40, the last two are the grade (1-17)
    name: text,
    type: num, // part 1-4
    typeDesc: text,
    quality: num,
    overlap: num,
    coinValue: items,
    baseLv: num,
    set: ref('equipSuit'), // 0: none
    star: num,
    attr: kindAttrs,
    expend: expends, // the material, then the coins
    nextId: ref('equipment'),
    desc: text,
  }),
  equipSuit: table({
    id: num, // 4000 + grade
    name: text,
    attr: attrs, // one for each of `num`
    desc: text,
    num: text, // pieces that each bonus takes
  }),
  rune: table(
    {
      id: num,
      name: text,
      type: num, // grade, 1 up
      attrNum: num, // how many attributes it carries
      attrPool: kindAttrs, // which they may be, with the most that each may reach
      skillNum: num,
      recastCost: items,
      luckRecastCost: items, // empty: no lucky recast
      beRecastSkills: refs('skills'), // which skills it may carry
      decompose: items,
    },
    { at: { recastCost: 11 } },
  ),
  runeCompound: table({
    id: num,
    runeId: ref('rune'),
    num: num, // 2-5 runes in
    pro: num, // percent shown
    cost: items, // entry 0 coins
    compoundId: ref('rune'),
    failAward: items,
  }),
  bloodBaseEquip: table({
    id: num,
    part: num, // 1-4
    isShow: num,
    star: num,
    name: text,
    score: num,
    attrType: num,
    attrValue: nums, // one per quality
    suitId: ref('bloodSuit'),
    resetPrice: items,
    icon: num,
    sale: items,
    text: text,
  }),
  bloodSuit: table({
    id: num,
    name: text,
    num: nums, // piece counts
    attr: kindAttrs, // in whole percents
    skillId: ref('skills'), // 0 none
    skillDesc: text,
  }),
  bloodAttrWash: table({
    id: num,
  }),
  bloodConfig: table({
    id: num,
  }),
  bloodSummon: table({
    id: num,
  }),
  artifactUnLock: table({
    id: num, // artifact 1-5
    name: text,
    initLevelId: ref('artifactUp'),
    initSkillId: ref('artifactSkillUp'),
    initRefineId: ref('artifactRefineUp'),
    unlockTaskIds: text, // joined by "_"
  }),
  artifactUp: table({
    id: num, // 10000 x artifact + level
    lv: num,
    exp: num, // 0: highest; each payment of `cost` gives 10
    nextId: ref('artifactUp'),
    cost: items,
    extraAttrAdd: kindAttrs,
    name: text,
  }),
  artifactSkillUp: table({
    id: num, // 1000 x artifact + level
    nextId: ref('artifactSkillUp'),
    cost: items,
    relevanceSkillIds: ref('skills'), // strikes with the best attack of its line-up
    extraAttrAdd: kindAttrs, // all that the line-up has gained since the first level; 0: as on the level before
    limitLv: num,
  }),
  artifactRefineUp: table({
    id: num, // 1000 x artifact + refine level (from 0)
    nextId: ref('artifactRefineUp'),
    cost: items,
    addValue: text, // how much more the skill hurts: "30%"
  }),
  drawBase: table({
    id: num, // equals the draw type
    drawType: num,
    costOrder: items, // any one of them pays
    willBeType: num,
    willBeValue: text,
    willBeDrawType: num,
    extraAwards: items,
    dailyLimit: num,
  }),
  draw: table({
    id: num,
    type: num,
    group: num, // camp
    star: num,
    awards: items,
    pro: num,
    rate: text,
  }),
  exchangeType: table({
    id: num,
    name: text,
    subType: items, // second-level shops: the type of each entry
    refreshCost: items,
    itemId: num,
    limitLv: num,
    openDay: num,
    sort: num, // 0 not first level
    slot: num,
    randomSlot: num,
    refreshTime: text, // "h:m,h:m"
    refreshTimes: num,
    autoRefresh: num,
  }),
  exchange: table({
    id: num,
    type: ref('exchangeType'),
    order: num,
    itemId: items,
    name: text,
    num: num,
    bind: num,
    payType: num,
    price: items,
    limitVip: num,
    limitDay: num,
    limitWeek: num,
    limitMonth: num,
    limitRefresh: num,
    label: num, // discount tenths
    discount: items,
    weigth: num,
  }),
};
