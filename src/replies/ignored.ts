import { code } from '../net/code.ts';

/** What the server also sends, but the client has no use for. */
export const ignored: number[] = [
  code.ROLE_CHANGE_SIGNATURE_S,
  code.EQUIP_NEW_OPR_S,
  code.EQUIP_NEW_COMPOUND_S,
  code.CARD_REBIRTH_S,
  code.CARD_RESOLVE_S,
  code.CARD_GRID_BUY_S,
  code.ROLE_CARRY_SKILL_S,
  code.SKILL_ENHANCE_OPEN_STATE_S,
  code.BOSS_VITALITY_SYNC_S,
  code.ZELQA_CS_ENTER_S,
  code.ZELQA_CS_ONE_KEY_FIGHT_S,
  code.ZELQA_CS_CHAT_S,
  code.PLANES_CHOOSE_SKILL_S,
  code.PLANES_RECOVER_S,
  code.RECOMMEND_FRIEND_ADD_S,
  code.SHOP_COIN_S,
  code.SHOP_OTHER_BUY_RESPONSE,
  code.SUPER_GIFTS_REWARD_S,
  code.GROWN_FUND_REWARD_S,
  code.ACTIVITY_212_AWARD,
  code.MAIL_SEE_MULTIELITE_BATTLE_REPORT_S,
  code.QUEST_SINGLE_UPDATE_S,
];
