import type {
  HPActivity403DrawRet,
  HPGetActivity404DrawRet,
} from '../../../generated/protocol/Activity_pb.ts';
import type { OPShopInfoRet } from '../../../generated/protocol/Shop_pb.ts';
import { GOAL_EVENTS } from '../../config/lookups/events.ts';
import { ActivityMediator, ActivityTabs } from '../../parts/ActivityTabs.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { activityTabsOf, LIMITED } from '../../state/activities.ts';
import { eventRed, JOINED_SERVERS, NEW_SERVER } from '../../state/limited.ts';
import { DAY } from '../../state/time.ts';
import { EventGoals } from './limited/EventGoals.ts';
import { Exchange } from './limited/Exchange.ts';
import { LightChase } from './limited/LightChase.ts';
import { Races } from './limited/Races.ts';
import { Wish } from './limited/Wish.ts';
import { GiftPacks } from './welfare/GiftPacks.ts';
import { PaidGoals } from './welfare/PaidGoals.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the goods of the limited exchange */
    [IDs.ID_GetLimitTimeExchangeShopItem]: OPShopInfoRet;
    [IDs.ID_Activity404DrawRet]: HPGetActivity404DrawRet;
    [IDs.ID_ActivityTime403DrawRet]: HPActivity403DrawRet;
  }
}

/** What runs for a limited time. */
export class PanelTimeActivityMediator extends ActivityMediator<'Com_TimeAct_Win_Main'> {
  static readonly NAME = 'PanelTimeActivityMediator';
  settings = {
    resGroupName: 'Panel_TimeActivity',
    window: 'Com_TimeAct_Win_Main',
    type: WindowEnumType.FULL,
  } as const;
  on = {
    [IDs.ID_OpenPanelTimeActivity]: () => this.open(undefined),
    [IDs.ID_ClosePanelTimeActivity]: () => this.Show(false),
    [IDs.ID_ActivityTime403DrawRet]: (drawn: HPActivity403DrawRet) => this.light.take(drawn),
    [IDs.ID_Activity404DrawRet]: (drawn: HPGetActivity404DrawRet) => this.wish.take(drawn),
  };
  whileShown = {
    [IDs.ID_GetLimitTimeExchangeShopItem]: (goods: OPShopInfoRet) => this.exchange.sell(goods),
  };
  drawOn = [
    // what the exchange and the draws take
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_HPSuperGifts,
    IDs.ID_ActivityTime111Ret,
    IDs.ID_HPActivity203InfoRet,
    IDs.ID_HPAccRechargeInfoRet,
    IDs.ID_HPGetTaskActivityInfoRet,
    screenNotes.PanelTaskMediator.TASKINFO,
    IDs.ID_ActivityTime109Ret,
    IDs.ID_ActivityTime112Ret,
    IDs.ID_ActivityTime403DrawInfoRet,
    IDs.ID_Activity404InfoRet,
    // the exchange has a dot on its button, too
    IDs.ID_UpdateRedPoint,
  ];
  private exchange!: Exchange;
  private light!: LightChase;
  private wish!: Wish;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.exchange = new Exchange(ui.m_comp_exchange);
    this.light = new LightChase(ui.m_comp_turn);
    this.wish = new Wish(ui.m_comp_draw);
    const goals = activityTabsOf(LIMITED)
      .filter(({ activityId }) => GOAL_EVENTS.some(event => event === activityId))
      .map(({ id, activityId }) => {
        const red = eventRed(activityId);
        return [id, { page: new EventGoals(ui.m_comp_goals, activityId), dots: red ? [red] : [] }];
      });
    this.tabs = new ActivityTabs(
      ui.m_list_nav,
      LIMITED,
      {
        ...Object.fromEntries(goals),
        21: { page: new GiftPacks(ui.m_comp_gifts, 'event') },
        9: { page: new PaidGoals(ui.m_comp_goals, 3), dots: [RedType.RED_ACTIVITY_309] },
        // what was won can still be spent on the last day
        28: { page: this.exchange, dots: [RedType.RED_ACTIVITY_203], early: DAY },
        43: { page: this.light },
        44: { page: this.wish },
        37: { page: new Races(ui.m_comp_rank, NEW_SERVER) },
        39: { page: new Races(ui.m_comp_rank, JOINED_SERVERS) },
        38: { page: new GiftPacks(ui.m_comp_gifts, 'newServer') },
      },
      ui.m_banner,
    );
  }
}
