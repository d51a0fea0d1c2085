/** What the dialogs say, and what their buttons do besides closing them. */

import type { SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import { quickFight, quickFightPrice } from '../../battle/quickFight.ts';
import { textOf } from '../../config/texts.ts';
import {
  SQGUILD_DISSOLVE_C,
  SQGUILD_EXIT_C,
  SQGUILD_IMPEACH,
  SQGUILD_MEMBER_OPR_C,
} from '../../net/requests/guild.ts';
import { SQCARD_GRID_BUY_C, SQDRAW_C, SQDRAW_TRANSFER } from '../../net/requests/heroes.ts';
import { SQRUNE_RESOLVE_C } from '../../net/requests/items.ts';
import { SQENDLESS_TOWER_LEAVE } from '../../net/requests/pve.ts';
import {
  SQMINE_FIGHT_BUY_ENERGY_C,
  SQMINE_FIGHT_BUY_TROOPS_C,
  SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
} from '../../net/requests/pvp.ts';
import { SQFRIEND_BLACK_C } from '../../net/requests/social.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { toast } from '../../shell/toast.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { GOLD } from '../../state/amounts.ts';
import { IDLE } from '../../state/battleModes.ts';
import { clearLoginOut } from '../../state/clearLoginOut.ts';
import { BASE, baseItems } from '../../state/guild.ts';
import { checkCostHasEnough, heroRoomPrice } from '../../state/items.ts';
import { removeAllLineUpByServerId } from '../../state/lineups.ts';
import { goldName } from '../../state/recharge.ts';
import { offerMorale, offerTroops } from '../pvp/cityWar.ts';

export interface Confirm {
  /** "提示" unless it is given */
  title?: string;
  text: string;
  /** a notice, with nothing to cancel */
  single?: boolean;
  /** OK sounds like the cross */
  sounds?: boolean;
  /** in gold; a player who has less is told so and asked on */
  cost?: number;
  ok?(): void;
  /** like `ok`, but once the dialog is gone */
  afterwards?(): void;
  cancel?(): void;
}

const HAND_OVER = 3;
const OFF_THE_BLACK_LIST = 2;
const DROP_THE_TRANSFER = [8, 0, 0] as const;
const ROBOT = 1;

const impeachmentCost = () => baseItems(BASE.IMPEACHMENT)[0]?.itemCount ?? 0;

function reconnect(): void {
  sendNotification(screenNotes.PanelMailMainMediator.RELINK);
  SocketManager.ReConnectFunc();
}

/** While the player read, the server may have told of a purchase that makes this one dearer. */
function atPrice(isAsShown: boolean, buy: () => void): void {
  if (isAsShown) buy();
  else toast('价格已变化，请重新确认');
}

/** By `Confirm_Type`, from the parameter that comes with it. */
export const CATALOGUE: Record<number, (parameter: number) => Confirm> = {
  [GlobalVas.Confirm_Type9]: () => ({
    title: textOf('@LoadingFrameConnectFailedTitle'),
    text: textOf('@ReceivedTimeoutAndRetry'),
    ok: reconnect,
    cancel: clearLoginOut,
  }),
  [GlobalVas.Confirm_Type100]: () => ({ text: textOf('@selectPerson') }),
  [GlobalVas.Confirm_Type101]: () => ({
    text: textOf('@HasKickedOut'),
    ok: clearLoginOut,
    cancel: clearLoginOut,
  }),
  [GlobalVas.Confirm_Type200]: () => ({
    text: `您确定要解散${textOf('@Guild')}吗?`,
    ok: SQGUILD_DISSOLVE_C.SendInfo,
  }),
  [GlobalVas.Confirm_Type201]: () => {
    const guild = textOf('@Guild');
    return {
      text: `退出${guild}2小时后才能再次加入${guild}，4小时后才能再次创建${guild}，确定要退出${guild}？`,
      ok: SQGUILD_EXIT_C.SendInfo,
    };
  },
  [GlobalVas.Confirm_Type202]: player => ({
    text: '您确定要转让军团长位置吗?',
    ok() {
      SQGUILD_MEMBER_OPR_C.SendInfo(player, HAND_OVER);
      sendNotification(NotificationIDs.ID_CloseCYOprPanel);
    },
  }),
  [GlobalVas.Confirm_Type204]: () => ({
    text: `您确定花费${impeachmentCost()}${goldName()}来弹劾军团长吗?\n弹劾后，您将升任军团长`,
    cost: impeachmentCost(),
    ok: SQGUILD_IMPEACH.SendInfo,
  }),
  [GlobalVas.Confirm_Type205]: cost => ({
    text: `您确定花费${cost}${goldName()}来快速战斗吗？`,
    cost,
    ok: () => atPrice((quickFightPrice() ?? cost) === cost, quickFight),
  }),
  [GlobalVas.Confirm_Type206]: () => ({
    text: '您的挂机时间已满，是否前去领取？',
    ok: () => sendNotification(NotificationIDs.ID_OpenFightPanelByFast, IDLE),
  }),
  [GlobalVas.Confirm_Type207]: () => ({ text: '您已被踢下线', ok: clearLoginOut, cancel: clearLoginOut }),
  [GlobalVas.Confirm_Type208]: () => ({
    text: '官渡之战通关越高，奖励越丰富哦，您确定退出吗？',
    ok() {
      sendNotification(NotificationIDs.ID_CloseEndlessSkillPanel);
      SQENDLESS_TOWER_LEAVE.SendInfo(0);
    },
  }),
};

type Action = Pick<Confirm, 'ok' | 'afterwards'>;

/** What OK does in the dialogs whose texts come from a screen, by `Confirm_New_Type`, from its parameter. */
// biome-ignore lint/suspicious/noExplicitAny: each row names what its screen sends
export const ACTIONS: Record<number, (parameter: any) => Action> = {
  [GlobalVas.Confirm_New_Type1]: (cost: number) => ({
    ok: () =>
      atPrice(heroRoomPrice()?.itemCount === cost, () => {
        if (checkCostHasEnough(GlobalVas.ItemType_1, GOLD, cost, true)) SQCARD_GRID_BUY_C.SendInfo();
      }),
  }),
  [GlobalVas.Confirm_New_Type2]: (rune: string) => ({ ok: () => SQRUNE_RESOLVE_C.SendInfo(rune) }),
  [GlobalVas.Confirm_New_Type3]: (hero: string) => ({
    afterwards: () => removeAllLineUpByServerId(hero),
  }),
  [GlobalVas.Confirm_New_Type4]: (player: number | string) => ({
    // who is still on the list can't be asked
    afterwards: () =>
      thenAsk(SQFRIEND_BLACK_C.SendInfo(Number(player), OFF_THE_BLACK_LIST), () =>
        sendNotification(screenNotes.PanelFriendAddMediator.ADDFRIENDINBLACKLIST, player),
      ),
  }),
  // his troops may have grown meanwhile, and cost less
  [GlobalVas.Confirm_New_Type6]: (price: number) => ({
    ok: () => atPrice((offerTroops().price ?? Infinity) <= price, SQMINE_FIGHT_BUY_TROOPS_C.SendInfo),
  }),
  [GlobalVas.Confirm_New_Type7]: (price: number) => ({
    ok: () => atPrice(offerMorale().price === price, SQMINE_FIGHT_BUY_ENERGY_C.SendInfo),
  }),
  [GlobalVas.Confirm_New_Type8]: () => ({
    ok: () => sendNotification(NotificationIDs.ID_OpenCaptureMainPanel),
  }),
  [GlobalVas.Confirm_New_Type9]: (rival: SkyLadderItemInfo) => ({
    ok() {
      const robot = rival.IdentityType === ROBOT ? rival.CfgItemId : 0;
      SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C.SendInfo(rival.Rank, robot);
    },
  }),
  [GlobalVas.Confirm_New_Type10]: (type: number) => ({ ok: () => SQDRAW_C.SendInfo(type, 0, 1) }),
  [GlobalVas.Confirm_New_Type11]: (hero: number) => ({
    ok() {
      SQDRAW_TRANSFER.SendInfo(...DROP_THE_TRANSFER);
      sendNotification(screenNotes.PanelSpecialGachaMediator.INITTRAN, hero);
    },
  }),
};
