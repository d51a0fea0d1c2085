/** All that a client must know of its player. */
import * as Activity from '../generated/protocol/Activity_pb.ts';
import * as Artifact from '../generated/protocol/Artifact_pb.ts';
import * as BloodEquip from '../generated/protocol/BloodEquip_pb.ts';
import * as Card from '../generated/protocol/Card_pb.ts';
import * as Consume from '../generated/protocol/Consume_pb.ts';
import * as DailyFb from '../generated/protocol/DailyFb_pb.ts';
import * as Draw from '../generated/protocol/Draw_pb.ts';
import * as EndlessTower from '../generated/protocol/EndlessTower_pb.ts';
import * as EquipNew from '../generated/protocol/EquipNew_pb.ts';
import * as Guild from '../generated/protocol/Guild_pb.ts';
import * as Item from '../generated/protocol/Item_pb.ts';
import * as MainFb from '../generated/protocol/MainFb_pb.ts';
import * as Records from '../generated/protocol/Player_pb.ts';
import * as ResonanceCell from '../generated/protocol/ResonanceCell_pb.ts';
import * as Reward from '../generated/protocol/Reward_pb.ts';
import * as Rune from '../generated/protocol/Rune_pb.ts';
import * as Task from '../generated/protocol/Task_pb.ts';
import * as TrialTower from '../generated/protocol/TrialTower_pb.ts';
import { find } from '../src/config/store.ts';
import { code } from '../src/net/code.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import { cellInfo } from './cells.ts';
import { dotsOf } from './dots.ts';
import { fields, privileges } from './fields.ts';
import { frame } from './frame.ts';
import { activityOf, tasksOf } from './goals.ts';
import { passTime } from './idling.ts';
import type { Player } from './player.ts';
import { combat } from './power.ts';
import { each, type Sync, type Told, whole } from './told.ts';

const bloodEquips = BloodEquip.HPBloodEquipInfoSyncSchema;

/** The counts of equipment or of all else in the bag, also of what has run out. */
function inBag<T>({ bag }: Player, isEquipment: boolean, record: (id: number, count: number) => T): Record<string, T> {
  const counts = Object.entries(bag).filter(([id]) => isEquipment === Boolean(find('equipment', Number(id))));
  return Object.fromEntries(counts.map(([id, count]) => [id, record(Number(id), count)]));
}
const items = (player: Player) => inBag(player, false, (ItemId, Count) => ({ ItemId, Count }));
const equipment = (player: Player) => inBag(player, true, (defId, count) => ({ defId, count }));

const tasks = (player: Player) => Object.fromEntries(tasksOf(player).map(task => [task.taskId, task]));

/** The red dots that were not lit before. */
const dots: Sync = (player, told) => {
  const lit = dotsOf(player);
  const news = lit.filter(redType => !told.has(`${redType}`));
  told.clear();
  for (const redType of lit) told.set(`${redType}`, new Uint8Array());
  return news.map(redType => frame(code.PUSH_RED_INFO_S, Records.PushRedInfoSchema, { redType }));
};

/** What was paid, for the screens that wait for that. The amounts come with the other news, too. */
const spending: Sync = player => {
  const { paid, info, bag } = player;
  player.paid = [];
  if (!paid.length) return [];
  const ConsumeItem = paid
    .filter(({ itemType }) => itemType === GlobalVas.ItemType_2)
    .map(({ itemId }) => ({ Type: GlobalVas.CHANGE_TOOLS_VALUE, ItemId: itemId, Count: bag[itemId] }));
  const AttrInfo = { Gold: Number(info.Gold), Coin: info.Coin };
  return [frame(code.PLAYER_CONSUME_S, Consume.HPConsumeInfoSchema, { AttrInfo, ConsumeItem })];
};

/** What opens the window of rewards. */
const winnings: Sync = player => {
  const ShowItems = player.won;
  player.won = [];
  return ShowItems.length ? [frame(code.SHOW_ITEM_S, Reward.ShowItemsSchema, { Items: { ShowItems } })] : [];
};

/**
 * In this order: heroes come after the bloodline equipment that they wear, or the client misses it. Some things
 * are told in one way at the login and in another later.
 */
const syncs: [when: 'always' | 'login' | 'later', sync: Sync][] = [
  ['later', spending],
  ['login', whole(code.PLAYER_INFO_SYNC_S, Records.HPPlayerInfoSyncSchema, ({ info }) => ({ PlayerInfos: [info] }))],
  ['later', each(Records.AttrUpdateInfoSchema, fields, code.PUSH_PLAYER_ATTR_CHANGE, Records.PushPlayerAttrUpdateSchema, 'attrUpdateInfo')],
  ['login', whole(code.STATE_INFO_SYNC_S, Records.HPPlayerStateSyncSchema, ({ lineUps }) => ({ lineUpInfo: Object.values(lineUps) }))],
  ['login', whole(code.CREATETIME_S, Records.HPCreateTimeSchema, ({ since }) => ({ CreateTime: since }))],
  ['always', each(Item.ItemInfoSchema, items, code.ITEM_INFO_SYNC_S, Item.HPItemInfoSyncSchema, 'ItemInfos')],
  ['always', each(EquipNew.EquipInfoSchema, equipment, code.EQUIP_NEW_INFO_SYNC_S, EquipNew.HPEquipNewInfoSyncSchema, 'EquipInfos')],
  ['login', whole(code.BLOOD_EQUIP_SYNC_S, bloodEquips, p => ({ equips: Object.values(p.bloodEquips) }))],
  [
    'later',
    each(BloodEquip.BloodEquipDataSchema, p => p.bloodEquips, code.BLOOD_EQUIP_LIST_SYNC_S, bloodEquips, 'equips', { added: code.BLOOD_EQUIP_ADD_S }),
  ],
  ['always', each(Card.CardInfoSchema, p => p.heroes, code.CARD_INFO_SYNC_S, Card.HPCardInfoSyncSchema, 'CardInfos', { gone: { isDel: 1 } })],
  ['always', whole(code.DRAW_INFO_SYNC_S, Draw.HPDrawInfoSyncSchema, ({ draws }) => ({ DrawInfo: draws }))],
  ['always', each(Rune.RuneInfoSchema, p => p.treasures, code.RUNE_SYNC_S, Rune.HPRuneInfoSyncSchema, 'RuneInfo', { gone: { isDel: 1 } })],
  ['always', each(Artifact.ArtifactInfoSchema, p => p.artifacts, code.ARTIFACT_SYNC_S, Artifact.HPArtifactInfoSyncSchema, 'artifactInfo')],
  ['always', whole(code.RESONANCE_CELL, ResonanceCell.ResonanceCellInfoSchema, cellInfo)],
  ['always', whole(code.CARD_AWARAD_S, Records.CardAwardInfoSchema, ({ book }) => book)],
  ['always', whole(code.MAIN_FB_SYNC_S, MainFb.HPMainFbInfoSyncSchema, ({ mainFb }) => ({ MainFbInfo: mainFb }))],
  ['always', whole(code.DAILY_FB_SYNC_S, DailyFb.HPDailyFbInfoSyncSchema, ({ dailyFb }) => ({ DailyFbInfo: Object.values(dailyFb) }))],
  ['always', whole(code.TRIAL_TOWER_SYNC_S, TrialTower.HPTrialTowerInfoSyncSchema, ({ trialTower }) => ({ TrialTowerInfo: trialTower }))],
  ['always', whole(code.ENDLESS_TOWER_SYNC_S, EndlessTower.HPEndlessTowerInfoSyncSchema, ({ endlessTower }) => ({ EndlessTowerInfo: endlessTower }))],
  ['always', whole(code.TASK_BASE_SYNC_S, Task.HPTaskBaseInfoSyncSchema, player => ({ TaskBaseInfo: activityOf(player) }))],
  ['always', each(Task.TaskDataSchema, tasks, code.TASK_INFO_SYNC_S, Task.HPTaskDataInfoSyncSchema, 'TaskData')],
  ['always', whole(code.OPEN_ACTIVITY_SYNC_S, Activity.HPOpenActivitySyncSSchema, ({ activities }) => ({ Activity: activities }))],
  ['login', whole(code.ALL_RED_INFO_S, Records.AllRedInfoSchema, player => ({ redType: dotsOf(player) }))],
  ['always', whole(code.GUILD_MEMBER_SYNC_S, Guild.HPGuildMemberInfoSyncSchema, ({ guild }) => ({ guildMemberInfo: guild }))],
  ['later', dots],
  ['later', winnings],
];

/** What follows from the rest of a player's state. */
function settle(player: Player): void {
  const { info, heroes, lineUps } = player;
  passTime(player);
  const fighting = new Set(Object.values(lineUps).flatMap(({ Roles }) => Roles.map(({ RoleId }) => RoleId)));
  for (const hero of Object.values(heroes)) hero.IsFight = Number(fighting.has(hero.Id));
  info.combat = BigInt(combat(player));
  info.json = JSON.stringify({ privilegeData: privileges(info) });
}

/** What a client knows of its player; nothing before the login. */
export type Known = Map<Sync, Told>;

/** The frames that a client must have: everything if it knows nothing yet, otherwise what has changed. */
export function news(player: Player, known: Known): Uint8Array[] {
  settle(player);
  const isLogin = !known.size;
  return syncs.flatMap(([when, sync]) => {
    if (when === 'login' && !isLogin) return [];
    const told = known.get(sync) ?? new Map();
    known.set(sync, told);
    const frames = sync(player, told);
    return when === 'later' && isLogin ? [] : frames;
  });
}
