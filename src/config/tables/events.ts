/*
 * Lays out the columns of the activity tables, and with them the types of their records. `table`
 * turns the order of the properties into places in a row, so a column put in or moved shifts the
 * reading of those after it. `tables.ts` merges the result with the other groups, and the store
 * uses each property name plus "_json" to find the rows in the loaded file. Nothing is read here;
 * cells are converted when a record is first asked for.
 */
import { items, num, ref, table, text } from '../schema.ts';

/** A goal that the player reaches, or a pack on the same list. */
const goals = {
  id: num,
  type: num, // 5 a task, 0 a pack
  condition: num, // also tells where the player is led
  showType: num,
  param: text, // the target, up to the first "_"
  nextId: num,
  activeValue: num,
  reward: items,
  limitLv: num,
  limitVip: num,
  name: text,
  desc: text,
  cost: items, // of a pack; count 0: free
  showCost: items, // the price struck out
};

/**
 * Shared by tables whose rows have exactly this order: `price` is read from place 1, `reward` from
 * place 3. `activity111` holds similar data but has its award at place 1, so it needs columns of
 * its own. Sharing covers only the layout; the store keeps the rows of each table apart.
 */
const packs = {
  id: num,
  price: num, // 0: free
  goodsId: num,
  reward: items,
  limit: num,
  planform: num,
  name: text,
};

/**
 * No table here passes options, so each is keyed by its first column, `id`, and of two rows with
 * the same id the later one counts. A cell that a row lacks is read as "", which makes 0 for `num`
 * and an empty list for `items`. `ref` yields just the number, and the caller looks up the row it
 * names. `dayName` follows the spread goals because it stands after them in the row. Readers can
 * differ for one name: `planform` is a text in `activity106` but a number in the packs, and the
 * reward of `activity307` stays an unparsed text.
 */
export const events = {
  activity: table({
    id: num,
    timeType: num,
    levelLimit: num,
    name: text,
    sort: num,
    subType: text, // tab ids or "0"
    activityId: num, // 0 always on
  }),
  activity101: table({
    id: num, // day 1-8
    name: text,
    reward: items,
    desc: text,
  }),
  activity102: table({ ...goals, dayName: text }),
  activity210: table({ ...goals, dayName: text }),
  activity103: table({
    id: num, // 1-12
    name: text,
    time: num, // seconds online: 120, 360, 720 ... 15360
    reward: items,
    desc: text,
  }),
  activity104: table(goals),
  activity105: table(goals),
  activity106: table({
    id: num,
    type: num,
    price: num,
    goodsid: num,
    reward: items,
    limit: num,
    planform: text,
    name: text,
  }),
  activity109: table({
    id: num,
    type: num, // ranking type
    name: text,
    awardBaseType: num, // awardBase type
  }),
  activity112: table({
    id: num,
    type: num, // ranking type
    name: text,
    awardBaseType: num, // awardBase type
  }),
  activity111: table({
    id: num,
    award: items,
    price: num,
    limit: num,
    goodsId: num,
    name: text,
  }),
  activity201: table({
    id: num,
    type: num, // 1 normal, 2 advanced turntable
    pos: num,
    items: items,
    name: text,
    weightValue: num,
    limitNum: num, // 0 none
  }),
  activity202: table({
    id: num,
    month: num,
    day: num,
    reward: items,
  }),
  activity203: table({
    id: num,
    award: items, // the currency
    shopId: ref('exchange'), // exchange_json row
  }),
  activity204: table(goals),
  activity205: table(goals),
  activity206: table(goals),
  activity207: table(goals),
  activity208: table(goals),
  activity209: table(goals),
  activity212: table({
    id: num,
    param: num, // server-wide count
    reward1: items, // free
    reward2: items, // paid tier
  }),
  activity302: table({
    id: num,
    level: num,
    reward: items,
    price: num,
    goodsId: num,
    type: num,
  }),
  activity303: table(packs),
  activity304: table(packs),
  activity305: table(packs),
  activity307: table({
    id: num,
    platform: num, // 0 default
    needCharge: num,
    days: num,
    reward: text, // item string(s)
    type: num,
  }),
  activity309: table({
    id: num,
    sum: num,
    awards: items,
  }),
  activity311: table({
    id: num,
    limitPrice: num,
    param: num, // days
    award: items,
    name: text,
  }),
  activity312: table({
    id: num,
    param: num, // amount
    award: items,
    name: text,
  }),
  activity314: table({
    id: num,
    type: num, // tier 1-2
    day: num,
    addRmbMin: num,
    minRmb: num,
    award: items,
  }),
  activityFirstRecharge: table({
    id: num,
  }),
  activity316Base: table({
    id: num,
    value: text,
    info: text,
  }),
  activity316Gift: table({
    id: num,
    award: items,
    price: num,
    limit: num,
    goodsId: num,
    ticket: num,
    name: text,
  }),
  activity403: table({
    id: num, // cell 1-18
    stageId: num,
    pos: num,
    reward: items,
    name: text,
    weightValue: num,
    limitNum: num,
    cost: items, // first row only
  }),
  activity403Base: table({
    id: num,
    dailyFreeTimes: num,
    dailyLimit: num,
  }),
  activity403Gift: table({
    id: num,
    stageId: num,
    award: items,
    price: num,
    limit: num,
    goodsId: num,
    name: text,
  }),
  activity404Base: table({
    id: num,
    stageId: num,
    value: text,
    info: text,
  }),
  activity404Draw: table({
    id: num,
    stageId: num,
    awards: items,
    pro: num,
    rate: num,
    star: num,
  }),
  activity404Gift: table({
    id: num,
    stageId: num,
    awards: items,
    price: num,
    limit: num,
    goodsId: num,
    name: text,
  }),
  activity404Pick: table({
    id: num,
    stageId: num,
    cardId: ref('card'),
    addPro: num,
    drawId: ref('activity404Draw'),
  }),
};
