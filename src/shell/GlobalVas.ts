/** Constants that everyone reads by name, and the few fields that several screens share: plain values. */
import { ofPlayer } from './ofPlayer.ts';

const confirmTypes = {
  Confirm_Type1: 1,
  Confirm_Type5: 5,
  /** connection lost; OK reconnects */
  Confirm_Type9: 9,
  Confirm_Type10: 10,
  Confirm_Type11: 11,
  Confirm_Type12: 12,
  Confirm_Type13: 13,
  Confirm_Type17: 17,
  Confirm_Type30: 30,
  Confirm_Type31: 31,
  Confirm_Type32: 32,
  Confirm_Type33: 33,
  Confirm_Type39: 39,
  Confirm_Type40: 40,
  Confirm_Type41: 41,
  Confirm_Type43: 43,
  Confirm_Type45: 45,
  Confirm_Type51: 51,
  Confirm_Type57: 57,
  Confirm_Type58: 58,
  Confirm_Type63: 63,
  Confirm_Type64: 64,
  Confirm_Type65: 65,
  Confirm_Type70: 70,
  Confirm_Type71: 71,
  Confirm_Type72: 72,
  /** choose a person first (chat) */
  Confirm_Type100: 100,
  /** the account logged in elsewhere */
  Confirm_Type101: 101,
  Confirm_Type108: 108,
  /** dissolve the guild */
  Confirm_Type200: 200,
  /** leave the guild */
  Confirm_Type201: 201,
  /** hand over the guild */
  Confirm_Type202: 202,
  Confirm_Type203: 203,
  /** impeach the guild leader */
  Confirm_Type204: 204,
  /** quick fight for diamonds */
  Confirm_Type205: 205,
  /** idle rewards are full */
  Confirm_Type206: 206,
  /** kicked off the server */
  Confirm_Type207: 207,
  /** leave the endless tower's skill choice */
  Confirm_Type208: 208,
  Confirm_New_Type1: 1,
  Confirm_New_Type2: 2,
  Confirm_New_Type3: 3,
  Confirm_New_Type4: 4,
  Confirm_New_Type5: 5,
  Confirm_New_Type6: 6,
  Confirm_New_Type7: 7,
  Confirm_New_Type8: 8,
  Confirm_New_Type9: 9,
  Confirm_New_Type10: 10,
  Confirm_New_Type11: 11,
  ConfirmStyleType: { Single: 0, Double: 1 },
} as const;

const items = {
  /** an item's type: the wire's item type times 10000 */
  ItemType_1: 10000,
  ItemType_2: 30000,
  ItemType_3: 40000,
  ItemType_4: 60000,
  ItemType_5: 70000,
  ItemType_6: 80000,
  ItemType_7: 90000,
  /** kinds of an entry in the server's report of what was spent */
  CHANGE_GOLD_VALUE: 1,
  CHANGE_COIN_VALUE: 2,
  CHANGE_EXP_VALUE: 3,
  CHANGE_LEVEL_VALUE: 4,
  CHANGE_TOOLS_VALUE: 8,
  CHANGE_EQUIP_VALUE: 9,
  CHANGE_CARD_ROLE: 14,
  CHANGE_CARD_EXP: 15,
  CHANGE_RUNE: 42,
} as const;

const battle = {
  /** line-up numbers */
  BattleNewType: {
    MAIN_FB: 1,
    TRIAL_TOWER: 2,
    ENDLESS_TOWER: 3,
    Arena_Def: 4,
    Arena_Attack: 5,
    GuildFb_Attack: 6,
    WeiMian: 7,
    Guild_fight: 9,
    MINE_FIGHT: 10,
    CSFIGHT: 11,
  },
  FightState: { FightRequired: 1, BeforeFightStart: 2, Fighting: 3, FightEnd: 4, Waiting: 5 },
  actionType: {
    ACTION_USE_SKILL: 1,
    ACTION_TRIGGER_BUFF: 2,
    ACTION_BUFF_SKIP: 3,
    ACTION_ROUND_START: 4,
    ACTION_UPDATE_BUFF: 5,
    ACTION_TRIGGER_SKILL: 6,
    ACTION_ARTIFACT_UPDATE: 7,
  },
  ActioneffectType: {
    EFFECT_SKILL_DAMAGE: 0,
    EFFECT_CRITS: 1,
    EFFECT_MISS: 2,
    EFFECT_BUFF_DAMAGE: 3,
    EFFECT_SKILL_RECOVERHP: 4,
    EFFECT_BUFF_RECOVERHP: 5,
    EFFECT_SKILL_RESURGENCE: 6,
    EFFECT_BUFF_RESURGENCE: 7,
    EFFECT_STRIKERS: 8,
    EFFECT_LINGHUN: 9,
    EFFECT_BUFF_REBOUND: 10,
    EFFECT_FANSHANG: 11,
    EFFECT_MINGHUN: 12,
    EFFECT_SUCK_HP: 13,
    EFFECT_ADD_BUFF: 14,
    EFFECT_REMOVE_BUFF: 15,
    EFFECT_UPDATE_BUFF: 16,
    EFFECT_HURT_RESIST: 17,
    EFFECT_NATURALLY_REMOVE: 18,
    EFFECT_ARTIFACT_ROUND: 19,
  },
} as const;

const screens = {
  viewType: { EDIT: 0, VIEW: 1 },
  equipType: { WEAPONS: 1, SHOES: 2, CLOTHES: 3, HATS: 4, RUNS1: 5, RUNS2: 6 },
  equipChangeType: { CHANGE_EQUIP: 0, EMPTY_EQUIP: 1 },
  chatType: { CHAT_WORLD: 0, CHAT_ALLIANCE: 1, CHAT_BROADCAST: 2, WORLD_BROADCAST: 3, CHAT_PERSONAL: 4 },
  MailType: { Normal: 1, Reward: 2, Battle: 3, ARENA: 4, ARENA_ALL: 5 },
  /** titles of guild positions, by position number */
  guildposStr: ['成员', '', '副团长', '军团长'],
  ShopInfoType: { TYPE_INIT_INFO: 1, TYPE_BUY_SINGLE: 2, TYPE_BUY_ALL: 3, TYPE_REFRESH: 4 },
  iConType: { type_Coins: 1, type_Gold: 2 },
} as const;

const platform = {
  /** the game's product id and channel id at the publishing platform */
  pid: 50,
  pkid: 1,
  /** the channel's name there */
  CHANNEL: import.meta.env?.VITE_CHANNEL ?? '',
  PHP_URL: import.meta.env?.VITE_PHP_URL ?? '',
  GAMELOG_URL: import.meta.env?.VITE_GAMELOG_URL ?? '',
  /** where the latest list of servers can be had, which decides who gets the account: without a scheme it is https */
  RESOURCE_URL: (import.meta.env?.VITE_RESOURCE_URL ?? '').replace(/^(?!https?:|$)/, 'https://'),
  /** the fourth word of every request frame, and the length of its header */
  codeNum1: 515,
  codeNum2: 16,
} as const;

/** What changes while the client runs. Whoever depends on a field reads it when it needs it. */
const shared = {
  realToken: '',
  /** the player whom the app has logged in */
  fnx_uid: '',
  /** two publishing platforms that want to know more of a login */
  isOrvel: import.meta.env?.VITE_PLATFORM === 'orvel',
  isBrimwick: import.meta.env?.VITE_PLATFORM === 'brimwick',
  authorization: false,
  account: '',

  /** a role was just created; cleared once the login has ended */
  isNewPlayer: false,
  isNewPlayerGuide: false,
  /** the main city has shown since the login */
  isJoinGame: false,
  isWaiting: false,
  isFightSpeed: false,
  isShiMingPanelOn: false,
  isOpenLvUpPanel: false,
  SHOP_CURRENT_STATE: 1,
  /** frames sent on the current connection */
  codeNum: 0,
  /** the background pictures behind the main city */
  curBG: undefined as HTMLElement | undefined,
  curBG2: undefined as HTMLElement | undefined,
};

/** What changes and belongs to the player. */
const own = () => ({
  isCheckHookReward: false,
  /** the dialog that adds friends has asked for the next player who is found */
  isAddSearchPlayer: false,
  /** the next news of the battlefield run may offer remains */
  isChoseSkillAtOnece: false,
  /** by the tag's code */
  redTagArr: {} as Record<number, boolean>,
  redTagChildList: {} as Record<number, string>,
  vipWelareHasGet: false,
  /** a battle may have ended the battlefield run: its board says so when it opens */
  hasfinished: false,
});

export const GlobalVas = ofPlayer(own, {
  ...shared,
  ...confirmTypes,
  ...items,
  ...battle,
  ...screens,
  ...platform,
});

/** What a player has done today: the uses, and after each the extra uses bought. */
export const NumDataType = {
  DAILY_FB_GOLD: 1,
  DAILY_FB_GOLD_BUY: 2,
  DAILY_FB_EXP: 3,
  DAILY_FB_EXP_BUY: 4,
  DAILY_FB_HERO: 5,
  DAILY_FB_HERO_BUY: 6,
  DAILY_FB_GOD: 7,
  DAILY_FB_GOD_BUY: 8,
  DAILY_FB_RUNE: 9,
  DAILY_FB_RUNE_BUY: 10,
  TRIAL_TOWER: 11,
  TRIAL_TOWER_BUY: 12,
  MAIN_FB_QUICK: 13,
  MAIN_FB_QUICK_BUY: 14,
  CARD_REBIRTH: 15,
  CARD_REBIRTH_BUY: 16,
  GUILD_FB: 17,
  GUILD_FB_BUY: 18,
  CS_FIGHT: 19,
  CS_FIGHT_BUY: 20,
  DAILY_FB_EGG: 21,
  DAILY_FB_EGG_BUY: 22,
} as const;

export const PlatformType = { Web: 1, Zezar: 2 } as const;
