import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { gotoCampRecruits, openResonance } from '../../parts/jumps.ts';
import { ARTIFACTS, type Dots } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { type Feature, isBelow } from '../../state/locks.ts';
import { Shops } from '../../state/shops.ts';

/** Where a tap in the city leads. */
export const ways = {
  m_building1: openResonance,
  m_building2: gotoCampRecruits,
  m_building3: () => sendNotification(NotificationIDs.ID_OpenPanelRoleShrine),
  m_building4: () => sendNotification(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR),
  m_building5: () => sendNotification(NotificationIDs.ID_OpenPanelArtifact),
  m_building6: () => sendNotification(NotificationIDs.ID_OpenPanelBagFast, 1),
  m_building7: () => sendNotification(screenNotes.PanelShopMainMediator.GETINIT),
  m_btn_task: () => sendNotification(screenNotes.PanelTaskMediator.ID_OPENPANELTASKMEDIATOR),
  m_btn_rank: () => sendNotification(screenNotes.PanelRankMediator.ID_OPENPANELRANKMEDIATOR),
  m_btn_friend: () => sendNotification(NotificationIDs.ID_OpenFriendPanel),
  m_btn_mail: () => sendNotification(NotificationIDs.ID_OpenPanelMail),
};

const tooLowForRareGoods = () =>
  isBelow(ConfigProxy.instance.getExchangeTypeDataByID(Shops.RARE)?.limitLv ?? 0);

/** The buildings' red dots. */
export const buildingDots = {
  m_red3: [RedType.Red_Shrine_Compose],
  m_red4: [RedType.RED_DRAW],
  m_red5: ARTIFACTS,
  m_red6: [RedType.RED_EQUIP_COMPOUND],
  m_red7: [RedType.RED_SHOP_1, [tooLowForRareGoods, RedType.RED_SHOP_16]],
} satisfies Record<string, Dots>;

/** The buildings that wait for a feature say so below their names. */
export const buildingLocks = { m_lock1: 'resonance', m_lock2: 'campRecruits' } as const;

/** The buttons beside them: each waits for a feature, and has red dots of its own. */
export const buttons = {
  m_btn_task: {
    feature: 'tasks',
    dots: [RedType.RED_DAILYTASK, RedType.RED_WEEKLYTASK, RedType.RED_ACHIEVETASK],
  },
  m_btn_rank: {
    feature: 'rankings',
    dots: [
      RedType.RED_RANK_TYPE_8,
      RedType.RED_RANK_TYPE_9,
      RedType.RED_RANK_TYPE_10,
      RedType.RED_RANK_TYPE_12,
      RedType.RED_RANK_TYPE_13,
      RedType.RED_RANK_TYPE_14,
      RedType.RED_RANK_TYPE_15,
      RedType.RED_RANK_TYPE_16,
    ],
  },
  m_btn_friend: {
    feature: 'friends',
    dots: [RedType.RED_FRIEND_APPLY, RedType.RED_FRIEND_GET, RedType.RED_FRIEND_GIVE],
  },
  m_btn_mail: { feature: 'mail', dots: [RedType.RED_MAIL] },
} satisfies Record<string, { feature: Feature; dots: Dots }>;
