import { ConfigProxy } from '../config/ConfigProxy.ts';
import { textOf } from '../config/texts.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { playSound } from '../shell/SoundManager.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { toast } from '../shell/toast.ts';
import { inGuild } from '../state/guild.ts';
import { type Feature, levelOf, mustWaitFor } from '../state/locks.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { Shops } from '../state/shops.ts';

const { OPENCARDPAGE, OPENGUILDPAGE } = screenNotes.PanelMainTogglePageMediator;
const { GOTOSPRITESHOP, GOTOGROUPSHOP } = screenNotes.PanelShopMainMediator;

const level = () => MainPlayerData.PlayerInfo?.level ?? 0;

export function gotoPvp(): void {
  if (mustWaitFor('arena')) return;
  sendNotification(IDs.ID_OpenPvpPanelByFast2);
  sendNotification(IDs.ID_OpenPvpMainPanel);
}

/** To the battlefield run, which is not the arena. */
export function gotoArena(): void {
  sendNotification(IDs.ID_OpenArenaPanelByFast);
}

const open = (name: string, body?: unknown) => () => sendNotification(name, body);

const openGuildPage = (page: number) => () => {
  if (inGuild()) sendNotification(OPENGUILDPAGE, page);
  else toast(`您还未加入${textOf('@Guild')}`);
};

function joinGuild(): void {
  if (inGuild()) toast(`您已经加入了${textOf('@Guild')}`);
  else sendNotification(OPENGUILDPAGE);
}

/** Opens a screen, or tells the player from which level on he may. */
const openFeature = (feature: Feature, name: string) => () => {
  if (!mustWaitFor(feature)) sendNotification(name);
};

export const gotoBounties = openFeature(
  'bounties',
  screenNotes.PanelExPeditionMediator.ID_OPENPANELEXPEDITIONMEDIATOR,
);
export const gotoCampRecruits = openFeature(
  'campRecruits',
  screenNotes.PanelSpecialGachaMediator.ID_OPENPANELSPECIALGACHAMEDIATOR,
);

function openHeroHall(): void {
  playSound('button');
  sendNotification(IDs.ID_OpenPanelRoleShrine);
}

export function openResonance(): void {
  const lock = levelOf('resonance');
  if (level() >= lock) sendNotification(IDs.ID_OpenPanelResonanceCellView);
  else showSingleInfoConfirm(`尚书台在玩家达到${lock}后开启`);
}

/** Opens the shop for coins, if the player may enter. */
export function buyCoins(): void {
  const { ID_OPENPANELSHOPCOIN } = screenNotes.PanelShopCoinMediator;
  const isHighEnough = level() > (ConfigProxy.instance.getExchangeTypeDataByID(Shops.COINS)?.limitLv ?? 0);
  if (isHighEnough) sendNotification(ID_OPENPANELSHOPCOIN);
  else showSingleInfoConfirm('等级不足，请提升等级');
}

/** Where the goals of tasks are reached, by their kinds (the column `condition` of the task tables). */
const JUMPS: [kinds: number[], go: () => void][] = [
  [[1, 7, 42, 55], open(IDs.ID_OpenFightPanelByFast, 1)],
  [[2, 18], open(OPENCARDPAGE)],
  [[56], open(IDs.ID_OpenPanelRoleFast, 0)],
  [[3], openFeature('friends', IDs.ID_OpenPanelFriendAdd)],
  [[4], openFeature('friends', IDs.ID_OpenFriendPanel)],
  [[5], joinGuild],
  [[6, 46], gotoArena],
  [[8, 33, 62], open(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR)],
  [[9], openFeature('arena', IDs.ID_OpenPvpPanelByFast2)],
  [[10], open(IDs.ID_OpenPanelBagFast, 3)],
  [[40], open(IDs.ID_OpenPanelBagFast, 1)],
  [[11], () => sendNotification(IDs.ID_OpenRiChangPanelByFast, MainPlayerData.DailyFbType)],
  [[12], gotoCampRecruits],
  [[13, 39, 57, 63], gotoBounties],
  [[14], openHeroHall],
  [[37, 52, 53, 54], openGuildPage(3)],
  [[15, 16, 36, 49], openGuildPage(4)],
  [[50], openGuildPage(5)],
  [[48], openGuildPage(6)],
  [[47], openGuildPage(7)],
  [[17, 32, 41, 45], () => showSingleInfoConfirm('功能尚未开放')],
  [[19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 34], gotoPvp],
  [[29, 35], open(IDs.ID_OpenTrailTowerPanelByFast)],
  [[30, 38, 60], open(IDs.ID_OpenEndlessTowerPanelByFast)],
  [[31], openResonance],
  // the treasure turntable, in its advanced mode and in its normal one
  [[43], open(IDs.ID_OpenPanelFuLi, 1.5)],
  [[61], open(IDs.ID_OpenPanelFuLi, 1)],
  [[44], open(GOTOSPRITESHOP, Shops.SOULS)],
  [[51], open(GOTOGROUPSHOP, Shops.GUILD)],
  [[58, 59], open(IDs.ID_OpenPanelArtifact)],
  [[64], buyCoins],
];
const jumps = new Map(JUMPS.flatMap(([kinds, go]) => kinds.map(kind => [kind, go] as const)));

/** Takes the player to where a kind of goal is reached, or tells him why he can't go there yet. */
export function GoToFinishTask(kind: number): void {
  jumps.get(kind)?.();
}
