import { items, num, ref, table, text, texts } from '../schema.ts';

export const client = {
  vipPrivilege: table({
    vipLevel: num,
    needRechargeGold: num,
    vipRights: text, // rightId_value list, same positions on every level
    icon: num,
    text: text,
    needVipLv: num,
    showPic: num,
  }),
  vipRight: table({
    id: num,
    type: num,
    right: text, // label, full-width colon, unit
    price: items, // one for each purchase
    isOpen: num,
  }),
  vipWelfare: table({
    id: num, // VIP level, 0 up without gaps
    ratioCoin: num,
    awardStr: items,
    vipGift: items,
    ratioExp: num,
    ratioExp2: num,
    cost: items,
    discount: items,
  }),
  rechargeRight: table({
    id: num,
  }),
  task: table({
    id: num,
    type: num,
    condition: num, // also tells where the player is led
    showType: num,
    param: text, // target before the first "_"
    nextId: ref('task'),
    activeValue: num,
    reward: items,
    limitLv: num,
    name: text,
    desc: text,
  }),
  FunctionLock: table({
    id: num,
    unlockLv: num,
    name: text,
    desc: text, // what the levels before it promise; empty: nothing
  }),
  GuidLeader: table({
    id: num, // what a step does when tapped follows from its id
    level: num, // the player's level at which the server begins with this step; 0: it follows another
    nextId: ref('GuidLeader'),
    finishId: num, // told to the server: below 201 the step after which a new login goes on, else the part that ends
    desc: text,
    des_offset_y: num, // of the bubble; this and the places below count only where no control is named
    x1: num, // where the hand points
    x2: num,
    y1: num,
    y2: num,
    isOp: num, // 1: taps are held off until the window of the next step has opened
    isMain: num, // 1: on the main city, 2: on the main line
    panel: text, // the window that brings the step up
    time: num, // seconds after which the step does itself; 0: never
    reward: text,
    hasContent: text, // 1: a bubble
    hasHand: text,
    hasBG: text, // 1: a tap anywhere goes on
    isCenter: num, // on longer screens the positions keep to 0 the bottom, 1 the middle, 2 the top
    control: text, // what the step is about: src/screens/guide/control.ts
  }),
  GameConfig: table({ id: num, name: text, value: text }, { inOrder: true }),
  ErrorCode: table({
    id: num, // server error code
    name: text, // by which the practice server refuses
    desCN: text,
  }),
  SoundEffect: table({
    id: num,
    meta: text, // resource name
  }),
  FightLogConfig: table({
    key: text, // text key
    template: text,
    values: texts, // what its places stand for: codes 10001 to 10007
  }),
  MailIdConfig: table({
    id: num,
    content: text, // {0}, {1} ...
    name: text,
  }),
  paomadeng: table({
    id: num,
    text: text, // {0}, {1} ...
    info: text, // when it is told
  }),
  charName: table({
    ID: num,
    MtitleCN: text,
    MtitleCNT: text,
    MnameCN: text,
    MnameCNT: text,
    FtitleCN: text,
    FtitleCNT: text,
    FnameCN: text,
    FnameCNT: text,
  }),
  data: table({
    id: num,
  }),
};
