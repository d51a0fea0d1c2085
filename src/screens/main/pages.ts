import { textOf } from '../../config/texts.ts';
import { ARTIFACTS, type Dots } from '../../shell/dots.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { isBelow, isLocked } from '../../state/locks.ts';

interface Page {
  title: string;
  icon: string;
  /** what opens its screen, and what a tap on the tab sends with it */
  opens: string;
  body?: unknown;
  /** the feature that it belongs to, and how that is called when it is still locked */
  feature?: number;
  named?: () => string;
  dots: Dots;
}

/** Their places in the bottom bar. */
export const CITY = 0;
export const HEROES = 1;
export const BAG = 2;
export const FIGHT = 3;
export const PVE = 4;
export const PVP = 5;
export const GUILD = 6;

export const pages: Page[] = [
  {
    title: '主城',
    icon: 'nav_city',
    opens: NotificationIDs.ID_OpenMainCityPanel,
    dots: [...ARTIFACTS, RedType.RED_DRAW],
  },
  {
    title: '武将',
    icon: 'nav_hero',
    opens: NotificationIDs.ID_OpenPanelRoleMain,
    dots: [RedType.RED_CARD_FIRST_AWARD, RedType.Red_Card_Has_Red],
  },
  {
    title: '背包',
    icon: 'nav_bag',
    opens: NotificationIDs.ID_OpenPanelBag,
    dots: [
      RedType.RED_EQUIP_COMPOUND,
      RedType.RED_ITEM_COMPOUND,
      RedType.RED_RUNE_COMPOUND,
      RedType.Red_Item_Ues,
    ],
  },
  {
    title: '出征',
    icon: 'nav_march',
    opens: NotificationIDs.ID_OpenFight,
    body: 1,
    dots: [
      RedType.RED_MAIN_FB_QUICK,
      RedType.RED_MAIN_FB_AWARD,
      RedType.RED_VOYAGE,
      RedType.RED_VOYAGE_REWARD,
    ],
  },
  {
    title: '战役',
    icon: 'nav_battle',
    opens: NotificationIDs.ID_OpenLiLianPanel,
    feature: 10,
    named: () => '战役',
    dots: [
      [() => isLocked(10), RedType.RED_DAILY_FB],
      [() => isLocked(11), RedType.RED_TRIAL_TOWER_AWARD, RedType.RED_TRIAL_TOWER_MOP],
      [() => isLocked(14), RedType.RED_ENDLESS_TOWER_FIGHT, RedType.RED_ENDLESS_TOWER_AWARD],
      [() => isLocked(15), RedType.RED_PLANES],
      [() => isLocked(20), RedType.RED_BLOODFB],
    ],
  },
  {
    title: '演武',
    icon: 'nav_arena',
    opens: NotificationIDs.ID_OpenYanWuPanel,
    feature: 6,
    named: () => '竞技场',
    dots: [[() => isBelow(8), RedType.RED_RED_PVP], RedType.Red_Capture_City, RedType.Red_Capture_Rewards],
  },
  {
    title: '军团',
    icon: 'nav_guild',
    opens: NotificationIDs.ID_OpenPanelGuildMain,
    feature: 12,
    named: () => `${textOf('@Guild')}系统`,
    // the dots wait longer than the guild itself
    dots: [[() => isBelow(18), RedType.RED_GUILD_DONATE, RedType.RED_GUILD_FB, RedType.RED_GUILD_SKILL]],
  },
];

/** Whether a page is still locked for the player. If so, he is told. */
export function isShut(page: number): boolean {
  const { feature, named } = pages[page];
  return feature !== undefined && isLocked(feature, named?.());
}
