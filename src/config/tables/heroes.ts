import {
  attrs,
  buffs,
  items,
  kindAttrs,
  num,
  nums,
  type Read,
  ref,
  refs,
  table,
  text,
  texts,
} from '../schema.ts';

/** A buff that a skill gives. */
export interface Gift {
  /** "hit": everyone whom the skill reached; otherwise a word of `target` */
  whom: string;
  buffId: number;
  rounds: number;
  /** percent */
  chance: number;
}

/** "hit_11_1_40,self_412_3_100": whom, buff, rounds, chance */
const gifts: Read<Gift[]> = cell =>
  texts(cell).map(piece => {
    const [whom, buffId, rounds, chance] = piece.split('_');
    return { whom, buffId: Number(buffId), rounds: Number(rounds), chance: Number(chance) };
  });

export const heroes = {
  role: table({
    id: num,
  }),
  card: table({
    id: num,
    name: text,
    camp: num, // 1-5
    type: num, // profession 2 to 5; 0: only material
    initStar: num,
    maxStar: num,
    lvBaseDefId: ref('cardLv'),
    stepsDefId: ref('cardSteps'), // the first step
    starBaseDefId: ref('cardStar'), // the first star
    hp: num,
    atk: num,
    def: num,
    speed: num,
    hpAdd: num, // thousandths
    atkAdd: num,
    defAdd: num,
    speedAdd: num,
    hit: num,
    dodge: num,
    crit: num,
    critDam: num,
    ctrlHit: num,
    ctrlDodge: num,
    critRes: num,
    dam: num,
    res: num,
    cure: num,
    cured: num,
    damP: num,
    damM: num,
    resP: num,
    resM: num,
    desc2: text, // story
  }),
  cardInfo: table({
    id: num,
  }),
  cardLv: table({
    id: num, // equals the level
    lv: num,
    nextId: ref('cardLv'), // 0: the last
    cost: items, // cost of the next level
    rebirthItem: items,
    needStepsNum: num,
    needStarNum: num,
  }),
  cardSteps: table({
    id: num,
    nextId: ref('cardSteps'), // 0: the last
    steps: num,
    needStarNum: num,
    cost: items, // of the step after this one
    rebirthItem: items,
    hpAdd: num, // thousandths
    atkAdd: num,
    defAdd: num,
    speedAdd: num,
    attrAdd: nums, // plain values for hp, attack, defence, speed
    maxLv: num, // level cap on this step
    skillNum: num, // skills open, counting position 0
  }),
  cardStar: table({
    id: num,
    nextId: ref('cardStar'), // 0: the last
    cardId: ref('card'),
    star: num,
    cardCost: texts, // hero_star_count
    otherCostSame: texts, // camp_star_count
    otherCostUnSame: texts, // camp_star_count
    itemCost: items, // of this star, paid on the one before
    needPlayerLv: num,
    hpAdd: num, // thousandths
    atkAdd: num,
    defAdd: num,
    speedAdd: num,
    attrAdd: nums,
    skills: refs('skills'), // the first is the normal attack
    resolveAward: items,
    maxLv: num,
    desc: text, // pieces by "|", fields by ","
    exchangenNum: num,
    exchangeCost: items,
  }),
  cardCollection: table({
    id: num,
    cardId: ref('card'),
    name: text,
    star: num,
    race: num, // camp
    award: items,
    stepId: ref('cardSteps'),
    starId: ref('cardStar'),
  }),
  playerLv: table({
    id: num, // level
    exp: num, // that this level takes
    expTotal: num,
    unlockType: num,
    unlockName: text, // "0": none
    desc1: text,
    desc2: text,
    reward: items,
  }),
  powerCount: table({
    id: num, // attribute id
    name: text,
    rate: num, // thousandths
  }),
  skills: table({
    id: num, // 700000-800000: treasure skills
    name: text,
    level: num,
    desc: text, // may hold {0}
    skillDesc: text, // next-level text, "0": top
    cd: num,
    isNomalSkill: num, // 1 normal attack
    castRound: num,
    actionType: num, // 1-6
    skillType: num, // 0 none
    attackEffect: text, // "0" none
    hurtEffect: text, // "0" none
    attrAdd: kindAttrs,
    extraBuff: buffs, // base buffs that the skill's window explains, with their probabilities
    tempBuff: buffs,
    // What the skill does in a battle. The client shows finished battles; whoever decides them reads these.
    // "": in its turn, from round `castRound` on, `cd` rounds apart; "always": only `attrAdd`; otherwise by
    // itself: "start" of the battle, each "round", "hurt" by a blow, "low": first below half its life,
    // "kill", "death": its own, "loss": a friend's
    when: text,
    chance: num, // percent
    // enemies: "one" the nearest, its "column", the "front" or "back" row, "all", the "weak"est in life, the
    // "strong"est in attack, "any2", "any3" at random, the "striker" who hurt him;
    // friends: "self", "friend" the one with the least life, "friends" all, "guards" the front row, "fallen"
    target: text,
    power: num, // percent of the attack: damage to enemies, life to friends; 0: neither
    attackType: num, // 1 physical, 2 magic
    drain: num, // percent of the damage that the attacker gains as life
    clears: num, // buffs taken away: good ones from enemies, bad ones from friends
    gives: gifts,
  }),
  buffs: table(
    {
      id: num,
      showId: num,
      icon: text, // short text shown as icon
      isShow: num,
      parentId: ref('buffBase'), // base buff
      desc: text,
      // What it does in a battle:
      // "attr": `attrAdd`; each round "hurt" or "heal" by `value` percent of the giver's attack; "skip": no
      // turn; "mute": normal attacks only; "shield": takes damage up to `value` percent of full life;
      // `value` percent of the damage: "guard" takes it over from friends, "soul" shares it among the linked
      // friends, "life" befalls the other linked enemies too, "rebound" returns it, "drain" gains it as life;
      // "revive": back from death with `value` percent of life; "firm": no skip, no mute
      effect: text,
      value: num,
      attrAdd: kindAttrs,
      bad: num, // 1: harms its bearer
    },
    { at: { desc: 22 } },
  ),
  buffBase: table({
    id: num,
    name: text,
    desc: text,
  }),
  formation: table({
    id: num,
    camp: num, // 0: needs all five
    campName: text,
    num: num,
    attrAdd: attrs, // tenths of a percent
    name: text,
    desc: text,
  }),
  formationData: table({
    id: num, // 1-6
    name: text,
    posList: nums, // 5 grid cells
    limitLv: num,
    desc: text,
  }),
  resonanceCell: table({
    key: num, // cell id 1-20
    needCellId: ref('resonanceCell'),
    consumption: items,
    openUnlock: num,
    needGold: items,
  }),
};
