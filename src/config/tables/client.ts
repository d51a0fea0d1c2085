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
    price: text, // item string per purchase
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
    name: text, // for the designer
  }),
  GuidLeader: table({
    id: num,
    level: num,
    nextId: ref('GuidLeader'),
    finishId: num,
    desc: text,
    des_offset_y: num,
    x1: num,
    x2: num,
    y1: num,
    y2: num,
    isOp: num,
    isMain: num,
    panel: text,
    time: num,
    reward: text,
    hasContent: text,
    hasHand: text,
    hasBG: text,
    isCenter: num,
  }),
  GameConfig: table({
    id: num,
    name: text,
    value: text,
  }),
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
