/**
 * What deeds change that have no reply, or may have none. The news that tell of it tell of much else, too, before it is done
 * and again afterwards: it is done once this has changed. Where others can change it as well, something that is the player's
 * own stands beside it. `pricedBy` names the same for those that have a reply, but make the next one dearer.
 */
import type { ArtifactInfo } from '../../generated/protocol/Artifact_pb.ts';
import type { GuildMemberInfo } from '../../generated/protocol/Guild_pb.ts';
import type { HPPlayerMineData } from '../../generated/protocol/MineFight_pb.ts';
import type { PlanesInfo } from '../../generated/protocol/Planes_pb.ts';
import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import * as events from '../net/requests/events.ts';
import * as guild from '../net/requests/guild.ts';
import * as heroes from '../net/requests/heroes.ts';
import * as items from '../net/requests/items.ts';
import * as pve from '../net/requests/pve.ts';
import * as pvp from '../net/requests/pvp.ts';
import * as shop from '../net/requests/shop.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { ActivityService } from './ActivityService.ts';
import { ArtifactService } from './ArtifactService.ts';
import { CaptureService } from './CaptureService.ts';
import { CardService } from './CardService.ts';
import { drawPrices, drawsLeft, isFreeDraw } from './draws.ts';
import { branchOf, ZEAL } from './guild.ts';
import { held } from './held.ts';
import { getOwnedCount } from './items.ts';
import { wishRules } from './limited.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { STONE } from './planes.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { turntable } from './welfare.ts';

const player = (name: keyof PlayerInfo) => () => MainPlayerData.PlayerInfo?.[name];
const gold = player('Gold');
/** What may pay: a token, or gold once there is none. */
const purse = (prices: readonly ItemEntry[]) => prices.map(getOwnedCount).join();

// Heroes
const hero = (id: string) => CardService.instance.cardServers[id];
const heroesLeft = (ids: string[] = []) => ids.filter(hero).length;
const cell = (id: number) => ResonanceCellService.instance.cells[id]?.state;
const transfer = () => GameConfig.DrawCardFreeArr && (GameConfig.DrawCardFreeArr.convertId ?? 0);
heroes.SQCARD_LV_UP_C.pricedBy(id => hero(id)?.LvDefId);
heroes.SQCARD_STEPS_UP_C.pricedBy(id => hero(id)?.StepsDefId);
heroes.SQCARD_REBIRTH_C.changes(id => hero(id)?.LvDefId);
heroes.SQCARD_RESOLVE_C.changes(heroesLeft);
heroes.SQCARD_GRID_BUY_C.changes(player('buyCardGridNum'));
heroes.SQDRAW_C.pricedBy((type, isFree) =>
  isFree ? `${isFreeDraw(type)} ${drawsLeft(type)}` : purse(drawPrices(type)),
);
heroes.SQDRAW_TRANSFER.changes(transfer);
heroes.SQOPEN_RESONANCE_CELL.changes(cell);
heroes.SQADD_HERO_RESONANCE_CELL.changes(cell);
heroes.SQOUT_RESONANCE_CELL.changes(cell);
heroes.SQREFRESH_RESONANCE_CELL.changes(cell);

// Items
const count = (id: number) => (held.items[id] ?? held.itemRoles[id] ?? held.equips[id])?.Count ?? 0;
const equips = () => Object.values(held.equips).reduce((sum, { Count }) => sum + Count, 0);
const equipsOn = (id: string) => hero(id) && String(hero(id).EquipInfo.map(({ equipId }) => equipId));
const rune = (id: string) => held.runes[id];
/** What the fire has made of it, and how often it was there: it may come out the same. */
const cast = (id: string) => {
  const { recastNum, TempAttributeData: values = [], tempSkillIds = [] } = rune(id) ?? {};
  return [recastNum, ...values.map(({ value }) => value), ...tempSkillIds].join();
};
const artifact = (name: keyof ArtifactInfo) => (id: number) => ArtifactService.instance.artifact[id]?.[name];
const forged = (id: number) => `${artifact('levelId')(id)} ${artifact('levelExp')(id)}`;
items.SQEQUIP_NEW_OPR_C.changes((_, wearer) => equipsOn(wearer));
items.SQEQUIP_NEW_ONE_KEY_C.changes(equipsOn);
items.SQEQUIP_NEW_COMPOUND_C.changes((_, made) => (made ? count(made) : equips()));
items.SQEQUIP_NEW_SELL_C.changes(count);
items.SQITEM_SELL_C.changes(count);
items.SQRUNE_EQUIP_C.changes((_, id) => rune(id)?.part);
items.SQRUNE_RECAST_C.changes(cast);
items.SQRUNE_RECAST_REPLACE_C.changes(cast);
items.SQRUNE_RESOLVE_C.changes(id => !!rune(id));
items.SQRUNE_EXCHANGE_C.changes(player('SmeltValue'));
items.SQBLOOD_EQUIP_DRESS_C.changes(id => held.bloodEquips[id]?.cardId);
items.SQARTIFACT_UP_C.changes(forged);
items.SQARTIFACT_SKILL_UP_C.changes(artifact('skillId'));
items.SQARTIFACT_REFINE_UP_C.changes(artifact('refineId'));

// The guild
const member = (name: keyof GuildMemberInfo) => () => MainPlayerData.NewGuildPlayerInfo?.[name];
const posOf = (id: number) => MainPlayerData.GuildMembers.find(member => member.id === id)?.pos ?? 'gone';
const guildBoxes = () => MainPlayerData.NewGuildPlayerInfo?.getGuildAwardId.length;
const harm = () => {
  const { GuildFbInfo: dungeon, PlayerId } = MainPlayerData;
  return (
    dungeon && (dungeon.rankData.find(({ guildMemberInfo }) => guildMemberInfo?.id === PlayerId)?.hurt ?? 0)
  );
};
const zeal = () => {
  const { GuildFbInfo: dungeon } = MainPlayerData;
  // the highest only lasts longer, which a server may tell in whole seconds or not at all: then whatever it tells anew
  if (!dungeon || dungeon.addBuffValue >= ZEAL.most) return dungeon;
  return `${dungeon.addBuffValue} ${dungeon.addbuffTime}`;
};
guild.SQGUILD_MEMBER_OPR_C.changes(posOf, guild.SQGUILD_MEMBER_LIST_C.SendInfo);
guild.SQGUILD_IMPEACH.changes(member('pos'));
guild.SQGUILD_EXIT_C.changes(member('guildId'));
guild.SQGUILD_DONATE_C.changes(member('donateState'));
guild.SQGUILD_GET_AWARD.changes(guildBoxes);
guild.SQACTIVE_UP.changes(member('activeId'));
guild.SQGUILD_SKILL_UP.changes(type => branchOf(type).latest?.id);
guild.SQGUILD_FB_MOP.changes(harm, guild.SQGUILD_GET_FB_INFO_C.SendInfo);
guild.SQGUILD_FB_BUY_BUFF.changes(() => [zeal(), gold()], guild.SQGUILD_GET_FB_INFO_C.SendInfo);

// Errands, and the ships of 火烧赤壁
const isOut = (id: number) => MainPlayerData.Bounties.running.some(({ TaskId }) => TaskId === id);
const ships = (name: keyof PlanesInfo) => () => MainPlayerData.planesInfo?.[name];
const boons = () => MainPlayerData.planesInfo?.chooseSkillIds.length;
const askForShips = () => pve.SQPLANES_GET_INFO_C.SendInfo();
pve.SQTASK_VOYAGE_SPEED_C.changes(isOut);
pve.SQPLANES_PASS.changes(ships('ingPlanesId'), askForShips);
pve.SQPLANES_CHOOSE_SKILL_C.changes(boons, askForShips);
pve.SQPLANES_GET_END_BOX_AWARD.changes(ships('endBoxState'), askForShips);
pve.SQPLANES_RECOVER_C.changes(() => count(STONE.itemId));

// Against other players
const war = (name: keyof HPPlayerMineData) => () => CaptureService.instance.userData?.[name];
const arenaBoxes = () => MainPlayerData.ArenaRankInfo?.numAwardIds.length;
pvp.SQGET_ARENA_NUM_AWARD_C.changes(arenaBoxes, pvp.SQSEE_ARENA_INFO_C.SendInfo);
pvp.SQZELQA_CS_ONE_KEY_FIGHT_C.changes(() => MainPlayerData.getNumCount(NumDataType.CS_FIGHT));
pvp.SQMINE_FIGHT_GET_AWARD_C.changes(war('awardNum'));
// troops grow by themselves, too
pvp.SQMINE_FIGHT_BUY_TROOPS_C.changes(() => [war('troops')(), gold()]);
pvp.SQMINE_FIGHT_BUY_ENERGY_C.changes(war('buyEnergtNum'));
pvp.SQMINE_FIGHT_EXIT_C.changes(war('ingMineId'));

// Shops and events
const goal = (id: number) => MainPlayerData.eventGoals[id]?.state;
const task = (_: number, id: number, mode = 1) =>
  (mode === 1 ? MainPlayerData.TaskDataInfo[id] : ActivityService.instance.GetTaskData210(id))?.state;
const openedBoxes = (type: number) => turntable(type)?.awardIds.join();
const slots = (type: number) => turntable(type)?.items.join();
const askForSlots = (type: number) => events.SQACTIVITY_201_INFO_C.SendInfo(type);
shop.SQBUY_VIP_AWARD_C.changes(id => MainPlayerData.PlayerInfo?.getVipAwardIds.includes(id));
shop.SQGROWN_FUND_REWARD_C.changes(
  id => MainPlayerData.fund?.isGotRewardId.includes(id),
  () => shop.SQGROWN_FUND_INFO_C.SendInfo(),
);
events.SQTASK_GET_AWARD_C.changes(task);
events.SQACTIVITY_TASK_ACTIVITY_AWARD_C.changes((_, id) => goal(id));
events.SQACTIVITY_201_AWARD_C.changes(openedBoxes, askForSlots);
events.SQACTIVITY_201_REFRESH_C.changes(slots, askForSlots);
events.SQACTIVITY_404_DRAW.pricedBy(() => `${MainPlayerData.wish?.freeNum} ${purse(wishRules().one)}`);
events.SQACTIVITY_316_GET_AWARD.changes(
  () => MainPlayerData.luckyBags?.isGetAward,
  events.SQACTIVITY_316_INFO.SendInfo,
);
