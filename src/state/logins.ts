/** Gifts for coming, for staying and for the first payment. */
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { CLAIMABLE, CLAIMED, OPEN, type State } from './tasks.ts';

const { instance: config } = ConfigProxy;

/** Eight days' gifts, for as many days as he has come. */
export function loginGifts() {
  const { ingDays = 0, gotAwardDays = 0 } = MainPlayerData.eightDays ?? {};
  return config.getAllEightLoginData().map(row => {
    const state: State = row.id <= gotAwardDays ? CLAIMED : row.id <= ingDays ? CLAIMABLE : OPEN;
    return { ...row, state, isNext: row.id === gotAwardDays + 1 };
  });
}

/** The gifts for the time online today; each is due at a second of the server's clock. */
export function onlineGifts(now: number) {
  const { since = Infinity, taken = 0 } = MainPlayerData.online ?? {};
  return config.getAllonLineTimeData().map(row => {
    const due = since + row.time;
    const state: State = row.id <= taken ? CLAIMED : due <= now ? CLAIMABLE : OPEN;
    return { ...row, due, state, isNext: row.id === taken + 1 };
  });
}

/** When the next of them is due; none once all are taken. */
export const nextOnlineGift = (): number | undefined => onlineGifts(0).find(({ isNext }) => isNext)?.due;

/** Gifts of a tier of the first payment. */
export const UNPAID = 0;
export const DUE = 1;
const LATER = 2;
export const TAKEN = 3;

export function paymentGifts(tier: number) {
  const { rechargeNum = 0, awardIds = [], fristRechargeData = [] } = MainPlayerData.firstPayment ?? {};
  const today = fristRechargeData.find(({ type }) => type === tier)?.day ?? 0;
  return config.getNewFirstRechargeByType(tier).map(row => {
    const paid = awardIds.includes(row.id) ? TAKEN : row.day <= today ? DUE : LATER;
    return { ...row, state: rechargeNum >= row.minRmb ? paid : UNPAID };
  });
}

export const TIERS = [1, 2];
