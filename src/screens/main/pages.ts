import { ARTIFACTS, type Dots } from '../../shell/dots.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { type Feature, isLocked } from '../../state/locks.ts';

interface Page {
  title: string;
  icon: string;
  /** what opens its screen, and what a tap on the tab sends with it */
  opens: string;
  body?: unknown;
  feature?: Feature;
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
    feature: 'campaigns',
    dots: [
      [() => isLocked('dailyDungeons'), RedType.RED_DAILY_FB],
      [() => isLocked('trialTower'), RedType.RED_TRIAL_TOWER_AWARD, RedType.RED_TRIAL_TOWER_MOP],
      [() => isLocked('endlessTower'), RedType.RED_ENDLESS_TOWER_FIGHT, RedType.RED_ENDLESS_TOWER_AWARD],
      [() => isLocked('planes'), RedType.RED_PLANES],
      [() => isLocked('bloodline'), RedType.RED_BLOODFB],
    ],
  },
  {
    title: '演武',
    icon: 'nav_arena',
    opens: NotificationIDs.ID_OpenYanWuPanel,
    feature: 'arena',
    dots: [
      [() => isLocked('arenaDots'), RedType.RED_RED_PVP],
      RedType.Red_Capture_City,
      RedType.Red_Capture_Rewards,
    ],
  },
  {
    title: '军团',
    icon: 'nav_guild',
    opens: NotificationIDs.ID_OpenPanelGuildMain,
    feature: 'guild',
    dots: [
      [() => isLocked('guildDots'), RedType.RED_GUILD_DONATE, RedType.RED_GUILD_FB, RedType.RED_GUILD_SKILL],
    ],
  },
];
