import { items, num, table, text } from '../schema.ts';

export const pvp = {
  minefight: table({
    id: num,
    type: num,
    time: num, // seconds per income unit
    award: items,
    debuffsNum: num, // 0 none
    joinTroops: num,
    fightTroops: num,
    belongAdd: num,
    monopolizeAdd: num,
    deBuffValue: num,
    name: text,
    desc: text,
    lv: num, // 1-4
  }),
  mineFightBase: table({
    id: num,
    value: text,
    desc: text,
    info: text,
  }),
  PvpConfig: table({
    id: num,
    name: text,
    timeDesc: text,
    autoJoin: num,
    bgUrl: text,
    openLv: num,
    openFightCap: num,
    type: num, // 1 PvE hub, 2 PvP hub
    isOpen: num,
  }),
  rankAward: table({
    id: num,
    type: num, // 1 daily, 2 season
    minRank: num, // last place of the tier
    awardStr: items,
  }),
  rankListBase: table(
    {
      id: num,
      type: num,
      name: text,
      sort: num, // 0 not shown
      subType: items, // rank type: itemType of each entry
      desc: text,
    },
    { key: 'type' },
  ),
  /** what boxes, firsts of the server and places pay; the types are its own, not those of tasks */
  awardBase: table({
    id: num,
    type: num,
    params: num, // the points, goal or last place that it takes
    awards: items,
  }),
  crossServerBase: table({
    id: num,
    value: text,
    desc: text,
    info: text,
  }),
  cstime: table(
    {
      warId: num,
      type: num,
      limit: num,
      startTime: text, // "y-m-d h:.."
      endTime: text,
      frontWarId: num,
      nextWarId: num,
      desc: text,
    },
    { inOrder: true },
  ),
};
