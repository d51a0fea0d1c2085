/*
 * The bar shows an icon for each row of the activity table that has an entry here, suits the
 * player's level and, if it is tied to an event, is running by the server's account. The row's
 * `sort` picks the entry, which gives the sound, the notification sent by a tap and the dots.
 * Drawing fills the list, and the dots are then read from the rows it left there. Apart from that,
 * a change of day sends fresh requests for the events with daily gifts.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { GOAL_EVENTS } from '../../config/lookups/events.ts';
import type { RowOf } from '../../config/store.ts';
import {
  SQACC_RECHARGE_INFO_C,
  SQACTIVITY_SEVEN_INFO_C,
  SQACTIVITY103_LOGIN_TIME_INFO_C,
  SQACTIVITY202_SIGNIN_INFO_C,
  SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C,
} from '../../net/requests/events.ts';
import { RES } from '../../parts/itemBox.ts';
import { clock } from '../../platform/clock.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { type Dots, isLit, showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import type { Sound } from '../../shell/sounds.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { eventRed } from '../../state/limited.ts';
import { isBelow } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { JOURNEY, TARGET } from '../../state/sevenDays.ts';
import { getActivityLeftTimeByTimeStamp, getActivityTimeStampById } from '../../state/time.ts';

interface Entry {
  /**
   * Written to the icon's `data-sound`.
   */
  sound: Sound;
  /**
   * The notification that a tap sends, with `body` as its content.
   */
  opens: string;
  /**
   * Tells apart entries that open the same panel: sorts 5 and 8 differ only in this and their
   * dots.
   */
  body?: unknown;
  dots: Dots;
}

/** What an icon leads to, by the column `sort` of the activity table. */
const ENTRIES: Record<number, Entry> = {
  1: {
    sound: 'tick',
    opens: NotificationIDs.ID_OpenPanelRecharge,
    dots: [RedType.RED_MONTH_CARD, RedType.RED_FUND, RedType.Red_Vip_Gift],
  },
  2: {
    sound: 'tick',
    opens: NotificationIDs.ID_OpenPanelFuLi,
    dots: [
      RedType.RED_ACTIVITY_202,
      RedType.RED_ACTIVITY_201,
      RedType.RED_ACTIVITY201_AWARD,
      RedType.RED_ACTIVITY_304,
      RedType.RED_ACTIVITY_305,
      RedType.RED_ACTIVITY_311,
      RedType.RED_ACTIVITY_312,
    ],
  },
  3: {
    sound: 'tick',
    opens: NotificationIDs.ID_OpenPanelTimeActivity,
    dots: [
      RedType.RED_ACTIVITY_309,
      RedType.RED_ACTIVITY_203,
      ...GOAL_EVENTS.flatMap(event => eventRed(event) ?? []),
    ],
  },
  4: {
    sound: 'button',
    opens: NotificationIDs.ID_OpenPanelNewFirstRechargeActivity,
    dots: [RedType.RED_ACTIVITY_313],
  },
  5: {
    sound: 'button',
    opens: NotificationIDs.ID_OpenPanelSevenPanel,
    body: { type: 1 },
    dots: [RedType.RED_ACTIVITY_102],
  },
  6: {
    sound: 'button',
    opens: NotificationIDs.ID_OpenPanelEightLoginPanel,
    dots: [RedType.RED_ACTIVITY_101],
  },
  7: {
    sound: 'button',
    opens: NotificationIDs.ID_OpenPanelOnlineTimePanel,
    dots: [RedType.RED_ACTIVITY_103],
  },
  8: {
    sound: 'button',
    opens: NotificationIDs.ID_OpenPanelSevenPanel,
    body: { type: 2 },
    dots: [RedType.RED_ACTIVITY_210],
  },
};

/** The events with gifts for each day: not every server lights their dots when one begins. */
const DAILY: Record<number, () => void> = {
  101: SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C.SendInfo,
  // Both events of this request are told apart by its argument. The table's functions are called
  // without any, hence the wrapping.
  102: () => SQACTIVITY_SEVEN_INFO_C.SendInfo(TARGET),
  103: SQACTIVITY103_LOGIN_TIME_INFO_C.SendInfo,
  202: SQACTIVITY202_SIGNIN_INFO_C.SendInfo,
  210: () => SQACTIVITY_SEVEN_INFO_C.SendInfo(JOURNEY),
  309: SQACC_RECHARGE_INFO_C.SendInfo,
};

/**
 * Goes through the whole table, but only ids with an entry in `DAILY` lead to a request; the
 * others fall through the optional call.
 */
function askAboutDay(): void {
  for (const { activityId, levelLimit } of ConfigProxy.instance.getAllActivityData()) {
    if (!(activityId in MainPlayerData.activityInfo) || isBelow(levelLimit)) continue;
    // of one that ends with the day the server may tell only later, and refuse this
    const end = getActivityTimeStampById(activityId);
    // An event without an end is asked about as well. With one, some time must be left: at exactly
    // 0 nothing is sent.
    if (!end || getActivityLeftTimeByTimeStamp(end) > 0) DAILY[activityId]?.();
  }
}

/** The events that run, below the player bar in the city. */
export class PanelMainActivityMediator extends BaseMediator<'Com_Comp_User_Activity_Bar'> {
  static readonly NAME = 'PanelMainActivityMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Comp_User_Activity_Bar',
    type: WindowEnumType.BAR,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelActivityBarPanel]: () => this.open(),
    [NotificationIDs.ID_ClosePanelActivityBarPanel]: () => this.Show(false),
    // the day and its list of events may come together
    [NotificationIDs.ID_Outdated]: () => clock.onNextFrame(askAboutDay),
  };
  /**
   * A level gained can let further rows past the level filter.
   */
  drawOn = [NotificationIDs.ID_UpdatePlayerLevel];

  draw(): void {
    const { activityInfo } = MainPlayerData;
    // Rows without an `activityId` belong to no event and show as soon as the server has named at
    // least one. The filters build new arrays, so sorting leaves the proxy's own array in its
    // order. Higher ids come first: 3, 9, 5 become 9, 5, 3.
    const rows = ConfigProxy.instance
      .getAllActivityData()
      // none shows until the server has told which run
      .filter(() => Object.keys(activityInfo).length > 0)
      .filter(({ sort, levelLimit }) => ENTRIES[sort] && !isBelow(levelLimit))
      .filter(({ activityId }) => !activityId || activityInfo[activityId])
      .sort((a, b) => b.id - a.id);
    const { m_list_nav } = this.ui;
    m_list_nav.fill(rows, (item, { sort, name }) => {
      item.icon.url = `${RES}activity_sort_${sort}`;
      item.title.textContent = name;
      const { sound, opens, body } = ENTRIES[sort];
      item.el.dataset.sound = sound;
      // An entry without a `body` sends undefined.
      item.onclick = () => sendNotification(opens, body);
    });
    // The browser cuts this down to the furthest scroll position, so the list stands at its far
    // end. It has to follow the fill, which decides the width.
    m_list_nav.el.scrollLeft = m_list_nav.el.scrollWidth;
  }

  AddRed(): void {
    for (const item of this.ui.m_list_nav.rows) {
      const { sort } = item.data as RowOf<'activity'>;
      // No check for a missing entry is needed, since `draw` lets no row through whose `sort` has
      // none.
      showDot(item, isLit(ENTRIES[sort].dots));
    }
  }
}
