import { quickFightPrice } from '../battle/quickFight.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { GOAL_EVENTS } from '../config/lookups/events.ts';
import { rowsOf } from '../config/store.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import type { DotRule } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { ActivityService } from '../state/ActivityService.ts';
import { freeChallenges } from '../state/arena.ts';
import { canClaimForArtifact, canRise } from '../state/artifacts.ts';
import { chaptersWithBoxes, whileOpen } from '../state/bloodDungeon.ts';
import { canSend, nextReturn } from '../state/bounties.ts';
import { CaptureService } from '../state/CaptureService.ts';
import { CardService } from '../state/CardService.ts';
import { hasFreeEntries } from '../state/dailyFb.ts';
import { hasFreeDraw } from '../state/draws.ts';
import { EquipService } from '../state/EquipService.ts';
import { isEndlessRewardDue } from '../state/endlessTower.ts';
import { BRANCHES, canAdmit, canDonate, canFight, canLearn } from '../state/guild.ts';
import { ItemService } from '../state/ItemService.ts';
import { canExchange, eventDots, eventGoals, eventRed } from '../state/limited.ts';
import { DUE, loginGifts, nextOnlineGift, paymentGifts, TIERS } from '../state/logins.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { hasUnread, mails, NORMAL, SYSTEM } from '../state/mails.ts';
import { MILESTONE } from '../state/milestones.ts';
import { isComplete } from '../state/planes.ts';
import { RuneService } from '../state/RuneService.ts';
import { canTakeFirst, firstsRed, rankingsWithFirsts } from '../state/rankings.ts';
import { canTakeCard, canTakeFund, hasRewardCanBuy } from '../state/recharge.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { SpaceCopyService } from '../state/SpaceCopyService.ts';
import { canTakeInEvent, JOURNEY, TARGET } from '../state/sevenDays.ts';
import { canRefreshFree, Shops } from '../state/shops.ts';
import { ACHIEVEMENT, CLAIMABLE, canClaim, DAILY, WEEKLY } from '../state/tasks.ts';
import { sweepsOf } from '../state/trialTower.ts';
import { ADVANCED, canTakeLuck, canTakePack, NORMAL as PLAIN, paidGoals, turntable } from '../state/welfare.ts';

const isClaimable = ({ state }: { state: number }) => state === CLAIMABLE;
const isReached = ({ state }: { state: number }) => state === MILESTONE.CLAIMABLE;
/** What the server has told, as it stands in the player's data. */
const told = (name: keyof typeof MainPlayerData) => () => MainPlayerData[name];
const shop = (id: number) => () => ShopManager.Instance.shops[id];
const canRefresh = (id: number) => () => !!shop(id)() && canRefreshFree(shop(id)());
/** The first coins of each time cost nothing. */
const freeCoins = () => {
  const coins = shop(Shops.COINS)();
  return !!coins && (coins.ShopItems[0]?.LeftTimes !== 0 || ShopManager.Instance.newGoodsAt[Shops.COINS]);
};

/** Both turntables have one dot, as both month cards have. */
const isLucky = () => [PLAIN, ADVANCED].some(canTakeLuck);
const turntables = () => turntable(PLAIN) && turntable(ADVANCED);

const canOpenChest = () => {
  const { planesInfo: run, planesEnd } = MainPlayerData;
  return !!run && GamePrecedure.Instance.GetServerTime() < planesEnd && isComplete(run.ingPlanesId) && !run.endBoxState;
};
/** How far he is in the endless tower: the server may tell of it again though nothing has changed. */
const towerState = () => {
  const { dayHighTowerId, ingAwardId } = MainPlayerData.endLessTowerInfo ?? {};
  return `${dayHighTowerId} ${ingAwardId}`;
};
const climb = () => SpaceCopyService.instance;
const firstGoal = (event: number) => MainPlayerData.eventGoals[ConfigProxy.instance.getActivityRewardByKey(event)[0]?.id];
const whoCanRise = () => CardService.instance.whoCanRise().join();

/** When something waits in an activity, by its number. */
const activities: DotRule[] = [
  [101, () => loginGifts().some(isClaimable), told('eightDays')],
  [102, () => canTakeInEvent(TARGET), () => ActivityService.instance.dataSeven[TARGET]],
  [103, nextOnlineGift, told('online')],
  [201, isLucky, turntables],
  [202, () => !!MainPlayerData.signIn?.canGetReward, told('signIn')],
  [203, canExchange, shop(Shops.EXCHANGE)],
  [210, () => canTakeInEvent(JOURNEY), () => ActivityService.instance.dataSeven[JOURNEY]],
  [302, canTakeFund, told('fund')],
  [304, () => canTakePack(2), () => MainPlayerData.giftPacks[2]],
  [305, () => canTakePack(3), () => MainPlayerData.giftPacks[3]],
  [307, () => [1, 2].some(canTakeCard), () => MainPlayerData.monthCards[1] && MainPlayerData.monthCards[2]],
  [309, () => paidGoals(3).some(isClaimable), told('paidToday')],
  [311, () => paidGoals(1).some(isClaimable), told('paidDays')],
  [312, () => paidGoals(2).some(isClaimable), told('paidInAll')],
  [314, () => TIERS.flatMap(paymentGifts).some(({ state }) => state === DUE), told('firstPayment')],
  ...GOAL_EVENTS.filter(eventRed).map((event): DotRule => [event, () => eventGoals(event).some(isClaimable), () => firstGoal(event)]),
];
/** What waits in one that is over can't be reached. */
const whileItRuns = ([id, isDue, told]: DotRule) =>
  eventDots(id).map((dot): DotRule => [dot, () => id in MainPlayerData.activityInfo && isDue(), told]);

/** What lights each dot. Of the kinds that are missing only the server can tell. */
export const RedDots: DotRule[] = [
  // heroes: the list puts it out, until others can be improved
  [RedType.Red_Card_Has_Red, () => !!whoCanRise(), whoCanRise],
  [RedType.RED_CARD_FIRST_AWARD, () => CardService.instance.CheckHasBookItemRedPoint(), () => CardService.instance.cardAwardData],
  [RedType.Red_Shrine_Compose, () => CardService.instance.CheckShrineComposeRedPoint()],
  [RedType.RED_DRAW, hasFreeDraw],

  // the bag and the artifacts
  [RedType.Red_Item_Ues, () => ItemService.instance.CheckItemRed()],
  [RedType.RED_ITEM_COMPOUND, () => ItemService.instance.CheckItemRoleRed()],
  [RedType.RED_EQUIP_COMPOUND, () => EquipService.instance.checkHasQuickCompose()],
  [RedType.RED_RUNE_COMPOUND, () => RuneService.instance.checkRed()],
  [RedType.RED_ARTIFACT_TASK, canClaimForArtifact],
  [RedType.RED_ARTIFACT_UP, () => canRise(RedType.RED_ARTIFACT_UP)],
  [RedType.RED_ARTIFACT_SKILL_UP, () => canRise(RedType.RED_ARTIFACT_SKILL_UP)],
  [RedType.RED_ARTIFACT_UP_REFINE, () => canRise(RedType.RED_ARTIFACT_UP_REFINE)],

  // the main line, dungeons, towers and bounties
  [RedType.RED_MAIN_FB_QUICK, () => quickFightPrice() === 0],
  [RedType.RED_MAIN_FB_AWARD, () => rowsOf('mainFbReachReward').some(isReached)],
  [RedType.RED_DAILY_FB, hasFreeEntries],
  [RedType.RED_TRIAL_TOWER_MOP, () => !!MainPlayerData.trailTowerInfo?.highFbId && sweepsOf().free > 0],
  [RedType.RED_TRIAL_TOWER_AWARD, () => rowsOf('trialTowerReachReward').some(isReached)],
  [RedType.RED_ENDLESS_TOWER_FIGHT, isEndlessRewardDue],
  [RedType.RED_ENDLESS_TOWER_AWARD, isEndlessRewardDue, towerState],
  [RedType.RED_PLANES, canOpenChest, told('planesInfo')],
  [RedType.RED_BLOODFB, () => !!whileOpen()?.remainTimes || chaptersWithBoxes().length > 0, told('BloodDungeonData')],
  [RedType.Red_Space_Copy_Open, () => climb().checkOpen(), () => climb().soldiers],
  [RedType.Red_Space_Copy_Reward, () => climb().checekReward(), () => climb().soldiers],
  [RedType.RED_VOYAGE, canSend, () => MainPlayerData.Bounties.ready],
  [RedType.RED_VOYAGE_REWARD, () => MainPlayerData.Bounties.finished.length > 0 || nextReturn(), () => MainPlayerData.Bounties.finished],

  // against other players, and with them
  [RedType.RED_RED_PVP, () => freeChallenges() > 0, told('ArenaInfo')],
  [RedType.Red_Capture_Rewards, () => CaptureService.instance.isFullReward],
  [RedType.Red_Capture_City, () => CaptureService.instance.canMoveIn()],
  ...rankingsWithFirsts.map((type): DotRule => [firstsRed(type)!, () => canTakeFirst(type), () => MainPlayerData.RankFirstAwards[type]]),
  [RedType.RED_MAIL, () => hasUnread(NORMAL) || hasUnread(SYSTEM), () => mails.MailList],
  [RedType.RED_FRIEND_GIVE, () => MainPlayerData.FriendList?.some(({ SendGift }) => !SendGift), told('FriendList')],
  [RedType.RED_FRIEND_GET, () => MainPlayerData.FriendList?.some(({ ReceiveGift }) => ReceiveGift), told('FriendList')],
  [RedType.RED_FRIEND_APPLY, () => !!MainPlayerData.ApplyList?.length, told('ApplyList')],
  [RedType.RED_GUILD_DONATE, canDonate],
  [RedType.RED_GUILD_FB, canFight],
  [RedType.RED_GUILD_SKILL, () => BRANCHES.some(canLearn)],
  [RedType.RED_GUILD_APPLY, () => canAdmit() && !!MainPlayerData.GuildApplicants?.length, told('GuildApplicants')],

  // shops and what money buys
  [RedType.RED_SHOP_1, canRefresh(Shops.SOULS), shop(Shops.SOULS)],
  [RedType.RED_SHOP_16, canRefresh(Shops.RARE), shop(Shops.RARE)],
  [RedType.RED_GOLD_SHOP, freeCoins, shop(Shops.COINS)],
  [RedType.Red_Vip_Gift, hasRewardCanBuy],

  // tasks and activities
  [RedType.RED_DAILYTASK, () => canClaim(DAILY)],
  [RedType.RED_WEEKLYTASK, () => canClaim(WEEKLY)],
  [RedType.RED_ACHIEVETASK, () => canClaim(ACHIEVEMENT)],
  ...activities.flatMap(whileItRuns),
];
