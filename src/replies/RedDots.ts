import { quickFight } from '../battle/quickFight.ts';
import { rowsOf } from '../config/store.ts';
import { clock } from '../platform/clock.ts';
import { Mediator, type Notification } from '../platform/facade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { artifactOf, artifactRises, canClaimForArtifact, carried, nextLocked } from '../state/artifacts.ts';
import { CardService } from '../state/CardService.ts';
import { hasFreeDraw } from '../state/draws.ts';
import { EquipService } from '../state/EquipService.ts';
import { checkApplicants, checkFriends } from '../state/friends.ts';
import { BRANCHES, canDonate, canFight, canLearn } from '../state/guild.ts';
import { ItemService } from '../state/ItemService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { hasUnread, NORMAL, SYSTEM } from '../state/mails.ts';
import { MILESTONE } from '../state/milestones.ts';
import { RuneService } from '../state/RuneService.ts';
import { firstsOf, firstsRed, hasTaken, holderOf, rankingsWithFirsts } from '../state/rankings.ts';
import { canTakeCard, canTakeFund, hasRewardCanBuy } from '../state/recharge.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { setRed } from '../state/setRed.ts';
import { COINS, canRefreshFree, RARE, SOULS } from '../state/shops.ts';
import { ACHIEVEMENT, canClaim, DAILY, WEEKLY } from '../state/tasks.ts';
import { eventDots } from './eventDots.ts';
import { pveDots } from './pveDots.ts';

/** What works a dot out, and the news that may change it. */
export type Check = [check: () => void, news: string[]];

/** Only lights it: the hero list puts it out when the player has seen who it is. */
function checkHeroes(): void {
  const service = CardService.instance;
  if (service.getAllCards().some(card => service.checkRoleRedPointShow(card))) setRed(RedType.Red_Card_Has_Red, true);
}

/** The server lights it. */
const checkBook = () => CardService.instance.CheckHasBookItemRedPoint();

const checkCompose = () => CardService.instance.CheckShrineComposeRedPoint();

/** The server lights it. */
function checkQuickFight(): void {
  if (quickFight.price() !== 0) setRed(RedType.RED_MAIN_FB_QUICK, false);
}

const checkDraws = () => setRed(RedType.RED_DRAW, hasFreeDraw());

const checkMails = () => setRed(RedType.RED_MAIL, hasUnread(NORMAL) || hasUnread(SYSTEM));

/** Only of the artifact that the main line-up takes along or, without one, of the last: others can wait. */
function checkArtifacts(): void {
  setRed(RedType.RED_ARTIFACT_TASK, canClaimForArtifact());
  const artifact = artifactOf(carried() || rowsOf('artifactUnLock').length);
  if (!artifact) return;
  // none grows before all are there
  for (const [kind, can] of Object.entries(artifactRises(artifact))) setRed(Number(kind), can && !nextLocked());
}

const checkMainLine = () =>
  setRed(
    RedType.RED_MAIN_FB_AWARD,
    rowsOf('mainFbReachReward').some(({ state }) => state === MILESTONE.CLAIMABLE),
  );

function checkTasks(): void {
  setRed(RedType.RED_DAILYTASK, canClaim(DAILY));
  setRed(RedType.RED_WEEKLYTASK, canClaim(WEEKLY));
  setRed(RedType.RED_ACHIEVETASK, canClaim(ACHIEVEMENT));
}

/** An answer tells of the ranking that was asked for. */
function checkRankings(): void {
  for (const type of rankingsWithFirsts) {
    const reached = firstsOf(type).filter(({ id }) => holderOf(id));
    if (reached.length || type === MainPlayerData.rankType)
      setRed(
        firstsRed(type)!,
        reached.some(({ id }) => !hasTaken(id)),
      );
  }
}
const friends = screenNotes.PanelFriendMainMediator;

const { TASKBASE, TASKINFO, CHECKDAILYTASKRED } = screenNotes.PanelTaskMediator;

const checkVipGifts = () => setRed(RedType.Red_Vip_Gift, hasRewardCanBuy());

// the server lights these two, and both cards have one dot
function checkCards(): void {
  if (!canTakeCard(1) && !canTakeCard(2)) setRed(RedType.RED_MONTH_CARD, false);
}
function checkFund(): void {
  if (!canTakeFund()) setRed(RedType.RED_FUND, false);
}

/** Two shops can be refreshed for nothing, and coins can be had for nothing. The server lights all three. */
function checkShops(): void {
  const { shops } = ShopManager.Instance;
  for (const [id, kind] of [
    [SOULS, RedType.RED_SHOP_1],
    [RARE, RedType.RED_SHOP_16],
  ])
    if (shops[id] && !canRefreshFree(shops[id])) setRed(kind, false);
  if (shops[COINS]) setRed(RedType.RED_GOLD_SHOP, shops[COINS].ShopItems[0]?.LeftTimes !== 0);
}

function checkBag(): void {
  ItemService.instance.CheckItemRed();
  ItemService.instance.CheckItemRoleRed();
  EquipService.instance.checkRed();
  RuneService.instance.checkRed();
}

function checkGuild(): void {
  setRed(RedType.RED_GUILD_DONATE, canDonate());
  setRed(RedType.RED_GUILD_FB, canFight());
  setRed(RedType.RED_GUILD_SKILL, BRANCHES.some(canLearn));
}

/** What the client itself works out of the player's state, and the news that may change it. */
const CHECKS: Check[] = [
  ...pveDots,
  ...eventDots,
  // the news of a login are complete with the first
  [
    checkHeroes,
    [
      IDs.ID_LoadNexPreResource,
      IDs.ID_UpdateHPPlayerInfoSync,
      IDs.ID_HPEquipNewInfoSync,
      IDs.ID_HPCardInfoSync,
      IDs.ID_HPCardStarUpRet,
      IDs.ID_HPCardStepsUpRet,
    ],
  ],
  [checkCompose, [IDs.ID_HPCardInfoSync, IDs.ID_UpdatePlayerLineUpList, IDs.ID_UpdateResonanceCellInfo]],
  [checkBook, [IDs.ID_CardAwardInfo]],
  [checkDraws, [screenNotes.PanelGetNewCardMediator.REFRESHSTATE]],
  [checkQuickFight, [IDs.ID_UpdateHPPlayerInfoSync]],
  [checkMainLine, [IDs.ID_InitMainFbInfo]],
  [checkFriends, [IDs.ID_FriendList, friends.SENDGIFT, friends.SENDGIFTALL, friends.RECIVEGIFT, friends.RECIVEGIFTALL]],
  [checkApplicants, [friends.APPLYLIST]],
  [checkMails, [screenNotes.PanelMailMainMediator.NEWS]],
  [checkRankings, [screenNotes.PanelRankPowerDetailMediator.GETREWARDDATA, screenNotes.PanelRankRewardMediator.REFRESH]],
  [checkVipGifts, [IDs.ID_LoadNexPreResource, IDs.ID_UpdateHPPlayerInfoSync, IDs.ID_VIPGiftBuySuccess]],
  // the news of the second card are the last
  [checkCards, [IDs.ID_HPYearCardInfoRet, IDs.ID_HPMonthCardInfoRet]],
  [checkShops, [IDs.ID_UpdateShopInfo]],
  [checkFund, [IDs.ID_HPFundRet]],
  [
    checkBag,
    [
      IDs.ID_LoadNexPreResource,
      IDs.ID_UpdateItemInfo,
      IDs.ID_updateItemConsumeInfo,
      IDs.ID_HPEquipNewInfoSync,
      IDs.ID_UpdateRunesData,
      IDs.ID_UpdateHPPlayerInfoSync,
    ],
  ],
  [
    checkArtifacts,
    [
      IDs.ID_LoadNexPreResource,
      IDs.ID_HPArtifactInfoSync,
      IDs.ID_UpdatePlayerLineUpList,
      IDs.ID_UpdateItemInfo,
      IDs.ID_UpdateHPPlayerInfoSync,
      TASKINFO,
    ],
  ],
  [checkGuild, [IDs.ID_InitNewGuildPlayerInfo, IDs.ID_GetNewGuildFbInfo, IDs.ID_UpdateHPPlayerInfoSync, IDs.ID_LoadNexPreResource]],
  [checkTasks, [TASKBASE, TASKINFO, CHECKDAILYTASKRED, IDs.ID_UpdatePlayerLevel]],
];

/** Keeps the red dots that follow from what the player has. Many news at once are looked at once. */
export class RedDots extends Mediator {
  static readonly NAME = 'RedDots';

  constructor() {
    super(RedDots.NAME);
  }

  listNotificationInterests(): string[] {
    return CHECKS.flatMap(([, news]) => news);
  }

  handleNotification({ name }: Notification): void {
    for (const [check, news] of CHECKS) if (news.includes(name)) clock.onNextFrame(check);
  }
}
