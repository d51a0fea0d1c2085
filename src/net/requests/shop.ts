import { HPFundRewardIdSchema, HPGetFirstRechargeAwardSchema } from '../../../generated/protocol/Activity_pb.ts';
import { BuyVipAwardSchema } from '../../../generated/protocol/Player_pb.ts';
import { HPFetchShopListSchema } from '../../../generated/protocol/Recharge_pb.ts';
import { OPShopInfoSchema } from '../../../generated/protocol/Shop_pb.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { code } from '../code.ts';
import { act, ask } from '../sender.ts';

const { TYPE_INIT_INFO } = GlobalVas.ShopInfoType;

/** Asks for the goods of a shop. */
export const SQSHOP_INFO_C = ask(code.SHOP_C, OPShopInfoSchema, (ShopId: number) => ({ Type: TYPE_INIT_INFO, ShopId }));
/** Buys some of them, or has them replaced. */
export const SQSHOP_C = act(code.SHOP_C, OPShopInfoSchema, (Type: number, ShopId: number, ShopItemId?: number, ShopItemNum?: number) => ({
  Type,
  ShopId,
  ShopItemId: ShopItemId || undefined,
  ShopItemNum: ShopItemNum || undefined,
}));
export const SQFETCH_SHOP_LIST_C = ask(code.FETCH_SHOP_LIST_C, HPFetchShopListSchema, (Platform: string = '') => ({
  Platform: Platform || undefined,
}));
export const SQBUY_VIP_AWARD_C = act(code.BUY_VIP_AWARD_C, BuyVipAwardSchema, 'vipId');
export const SQMONTHCARD_INFO_C = ask((card: number = 1) => (card === 1 ? code.MONTHCARD_INFO_LOW_C : code.MONTHCARD_INFO_HIGH_C));
export const SQMONTHCARD_AWARD_C = act((card: number = 1) => (card === 1 ? code.MONTHCARD_AWARD_LOW_C : code.MONTHCARD_AWARD_HIGH_C));
export const SQGROWN_FUND_INFO_C = ask(code.GROWN_FUND_INFO_C);
export const SQGROWN_FUND_REWARD_C = act(code.GROWN_FUND_REWARD_C, HPFundRewardIdSchema, 'id');
export const SQACTIVITY_314_INFO = ask(code.ACTIVITY_314_INFO_C);
export const SQACTIVITY_314_REWARD = act(code.ACTIVITY_314_GET_AWARD, HPGetFirstRechargeAwardSchema, 'awardId');
