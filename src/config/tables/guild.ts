/*
 * Describes the columns of the guild tables, naming for each how its cells are read: as a number,
 * a text, items or attributes. Four of the tables form chains, in which `nextId` refers to another
 * row of the same table. `guildFb` also points to a row of `unit`, and its awards by rank stay
 * plain text.
 */
import { items, kindAttrs, num, ref, table, text } from '../schema.ts';

export const guild = {
  guildFb: table({
    id: num,
    nextId: ref('guildFb'),
    rankAward: text, // "first,last|items", joined by ";"
    killAward: items,
    hurtAward: items,
    unitId: ref('unit'),
    hp: num,
    name: text,
  }),
  guildLv: table({
    id: num,
    nextId: ref('guildLv'), // 0: the last
    exp: num,
    memberMax: num,
  }),
  guildMemberActive: table({
    id: num,
    lv: num,
    nextId: ref('guildMemberActive'),
    award: items,
    attr: kindAttrs,
    desc1: text,
    desc2: text,
    exp: num,
  }),
  guildSkill: table({
    id: num, // branch x 10000 + level x 10 + node
    lv: num,
    type: num, // hero class
    nextId: ref('guildSkill'),
    cost: items,
    attr: kindAttrs,
    desc1: text,
    desc2: text,
  }),
  guildBase: table({
    id: num,
    value: text,
    desc: text,
  }),
  guildGradingAward: table({
    id: num,
    grading: num,
    type: num, // 1-3
    params: text,
    award: items,
    name: text,
  }),
  guildGradingIntegral: table({
    id: num,
    minIntegral: num,
    maxIntegral: num,
    group: num,
    name: text,
  }),
};
