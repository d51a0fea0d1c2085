import { GOAL_EVENTS } from '../config/lookups/events.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { canExchange, eventGoals, eventRed } from '../state/limited.ts';
import { DUE, loginGifts, onlineGifts, paymentGifts, TIERS } from '../state/logins.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { setRed } from '../state/setRed.ts';
import { canTakeInEvent, JOURNEY, openDays, TARGET } from '../state/sevenDays.ts';
import { CLAIMABLE } from '../state/tasks.ts';
import { ADVANCED, canTakeLuck, canTakePack, NORMAL, paidGoals, turntable } from '../state/welfare.ts';
import type { Check } from './RedDots.ts';

// The server lights these. They go out when the player has been told of nothing left to take.

function checkSignIn(): void {
  if (!MainPlayerData.signIn?.canGetReward) setRed(RedType.RED_ACTIVITY_202, false);
}

/** Both turntables have one dot. */
function checkTurntables(): void {
  const types = [NORMAL, ADVANCED];
  const waits = types.some(canTakeLuck);
  if (waits || types.every(turntable)) {
    setRed(RedType.RED_ACTIVITY_201, waits);
    setRed(RedType.RED_ACTIVITY201_AWARD, waits);
  }
}

function checkPacks(): void {
  const { giftPacks } = MainPlayerData;
  if (giftPacks[2] && !canTakePack(2)) setRed(RedType.RED_ACTIVITY_304, false);
  if (giftPacks[3] && !canTakePack(3)) setRed(RedType.RED_ACTIVITY_305, false);
}

const checkPaid = (kind: number, red: number) => () => {
  if (!paidGoals(kind).some(({ state }) => state === CLAIMABLE)) setRed(red, false);
};

const checkSevenDays = () => {
  for (const [event, red] of [
    [TARGET, RedType.RED_ACTIVITY_102],
    [JOURNEY, RedType.RED_ACTIVITY_210],
  ])
    if (openDays(event)) setRed(red, canTakeInEvent(event));
};

function checkLogins(): void {
  if (!loginGifts().some(({ state }) => state === CLAIMABLE)) setRed(RedType.RED_ACTIVITY_101, false);
}
function checkOnline(): void {
  const gifts = onlineGifts(GamePrecedure.Instance.GetServerTime());
  if (!gifts.some(({ state }) => state === CLAIMABLE)) setRed(RedType.RED_ACTIVITY_103, false);
}
function checkFirstPayment(): void {
  const gifts = TIERS.flatMap(paymentGifts);
  if (!gifts.some(({ state }) => state === DUE)) setRed(RedType.RED_ACTIVITY_313, false);
}

function checkEvents(): void {
  for (const event of GOAL_EVENTS) {
    const goals = eventGoals(event);
    const red = eventRed(event);
    if (red && goals.length && !goals.some(({ state }) => state === CLAIMABLE)) setRed(red, false);
  }
}

function checkExchange(): void {
  if (!canExchange()) setRed(RedType.RED_ACTIVITY_203, false);
}

const { TASKINFO } = screenNotes.PanelTaskMediator;

export const eventDots: Check[] = [
  [checkSignIn, [IDs.ID_InitSignData]],
  [checkTurntables, [IDs.ID_HPGetActivity201InfoRet]],
  [checkPacks, [IDs.ID_HPSuperGifts]],
  [checkPaid(1, RedType.RED_ACTIVITY_311), [IDs.ID_HPGetRechargeDayInfoRet]],
  [checkPaid(2, RedType.RED_ACTIVITY_312), [IDs.ID_HPGetRechargeValueInfoRet]],
  [checkPaid(3, RedType.RED_ACTIVITY_309), [IDs.ID_HPAccRechargeInfoRet]],
  [checkEvents, [IDs.ID_HPGetTaskActivityInfoRet, TASKINFO]],
  [checkExchange, [IDs.ID_GetLimitTimeExchangeShopItem]],
  [checkSevenDays, [IDs.ID_HPSevenDayInfo, TASKINFO]],
  [checkLogins, [IDs.ID_InitEightLoginData, IDs.ID_UpdateEightLoginReward]],
  [checkOnline, [IDs.ID_InitOnlineTimeData, IDs.ID_UpdateOnlineRewardData]],
  [checkFirstPayment, [IDs.ID_Activity314Ret]],
];
