import * as Activity from '../../generated/protocol/Activity_pb.ts';
import * as HonorShop from '../../generated/protocol/HonorShop_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as Recharge from '../../generated/protocol/Recharge_pb.ts';
import * as Shop from '../../generated/protocol/Shop_pb.ts';
import { code } from '../net/code.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { none, on, type Reply, store, tell, tellBy } from './reply.ts';

/** Shops with a window of their own, by their id; the shop hub shows all others. */
const WINDOWS: Record<number, string> = {
  28: NotificationIDs.ID_SpaceCopyDataShopRes,
  51: screenNotes.PanelShopCoinMediator.REFRESHDATA,
  61: NotificationIDs.ID_GetLimitTimeExchangeShopItem,
};

/** What a day's, a week's or a month's pack has brought. */
const gift = (kind: number) =>
  tell(NotificationIDs.ID_HPSuperGiftsReward, (reward: Activity.HPSuperGiftsReward): [number, typeof reward] => [kind, reward]);

const keepPacks = (kind: number) => (packs: Activity.HPSuperGifts) => {
  MainPlayerData.giftPacks[kind] = packs;
};

const keepCard = (kind: number) => (card: Activity.HPMonthCardInfoRet) => {
  MainPlayerData.monthCards[kind] = card;
};

export const shop: Reply[] = [
  on(
    code.SHOP_S,
    Shop.OPShopInfoRetSchema,
    m => ShopManager.Instance.onReceiveDropsInfo(m),
    tellBy(({ ShopId }) => WINDOWS[ShopId] ?? screenNotes.PanelShopMainMediator.INITRANDOMLIST),
  ),
  on(code.SHOP_OTHER_RESPONSE, Shop.ShopListSchema, m => ShopManager.Instance.onReceiveOtherDropsInfo(m)),
  on(code.FETCH_SHOP_LIST_S, Recharge.HPShopListSyncSchema, store('rechargeItems', 'ShopItems'), tell(NotificationIDs.ID_UpdateShopItem)),
  on(code.HONOR_SHOP_LIST_S, HonorShop.HPHonorShopListRetSchema, tell(NotificationIDs.ID_UpdateYanWuChangHonor)),
  on(code.HONOR_SHOP_BUY_S, HonorShop.HPHonorBuyRetSchema, tell(NotificationIDs.ID_YanWuChangBuyHonor)),
  on(code.HONOR_SHOP_REFRESH_S, HonorShop.HPHonorShopListRetSchema, tell(NotificationIDs.ID_YanWuChangRefreshHonor)),
  on(
    code.PUSH_RECHARGE_RIGHT,
    Player.HPPushRechargeRightSchema,
    ({ rechargeRightData }) => {
      for (const right of rechargeRightData) MainPlayerData.rechargeRightData[right.id] = right;
    },
    tell(NotificationIDs.ID_UpdateRechargeRightRet, none),
  ),

  // Gift packs, month and year card, growth fund
  on(code.SUPER_GIFTS_DAY_INFO_S, Activity.HPSuperGiftsSchema, keepPacks(1), tell(NotificationIDs.ID_HPSuperGifts)),
  on(code.SUPER_GIFTS_WEEK_INFO_S, Activity.HPSuperGiftsSchema, keepPacks(2), tell(NotificationIDs.ID_HPSuperGifts)),
  on(code.SUPER_GIFTS_MONTH_INFO_S, Activity.HPSuperGiftsSchema, keepPacks(3), tell(NotificationIDs.ID_HPSuperGifts)),
  on(code.SUPER_GIFTS_DAY_REWARD_S, Activity.HPSuperGiftsRewardSchema, gift(1)),
  on(code.SUPER_GIFTS_WEEK_REWARD_S, Activity.HPSuperGiftsRewardSchema, gift(2)),
  on(code.SUPER_GIFTS_MONTH_REWARD_S, Activity.HPSuperGiftsRewardSchema, gift(3)),
  on(code.ACTIVITY_TIME_GIFT_INFO_S, Activity.HPSuperGiftsSchema, keepPacks(4), tell(NotificationIDs.ID_HPSuperGifts)),
  on(code.ACTIVITY_TIME_GIFT_AWARD_S, Activity.HPSuperGiftsRewardSchema, tell(NotificationIDs.ID_HPSuperGiftsReward)),
  on(code.MONTHCARD_INFO_LOW_S, Activity.HPMonthCardInfoRetSchema, keepCard(1), tell(NotificationIDs.ID_HPMonthCardInfoRet)),
  on(code.MONTHCARD_AWARD_LOW_S, Activity.HPMonthCardInfoRetSchema, keepCard(1), tell(NotificationIDs.ID_HPMonthCardInfoRet)),
  on(code.MONTHCARD_INFO_HIGH_S, Activity.HPMonthCardInfoRetSchema, keepCard(2), tell(NotificationIDs.ID_HPYearCardInfoRet)),
  on(code.MONTHCARD_AWARD_HIGH_S, Activity.HPMonthCardInfoRetSchema, keepCard(2), tell(NotificationIDs.ID_HPYearCardInfoRet)),
  on(code.GROWN_FUND_INFO_S, Activity.HPFundSchema, store('fund'), tell(NotificationIDs.ID_HPFundRet)),
];
