import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import * as Activity from '../../generated/protocol/Activity_pb.ts';
import * as Arena from '../../generated/protocol/Arena_pb.ts';
import * as BloodEquip from '../../generated/protocol/BloodEquip_pb.ts';
import * as Card from '../../generated/protocol/Card_pb.ts';
import * as Chat from '../../generated/protocol/Chat_pb.ts';
import * as Consume from '../../generated/protocol/Consume_pb.ts';
import * as CsBattle from '../../generated/protocol/CsBattle_pb.ts';
import * as Friend from '../../generated/protocol/Friend_pb.ts';
import * as Guild from '../../generated/protocol/Guild_pb.ts';
import * as Item from '../../generated/protocol/Item_pb.ts';
import * as Login from '../../generated/protocol/login_pb.ts';
import * as Mail from '../../generated/protocol/Mail_pb.ts';
import * as MainFbOpr from '../../generated/protocol/MainFbOpr_pb.ts';
import * as Notification from '../../generated/protocol/Notification_pb.ts';
import * as Planes from '../../generated/protocol/Planes_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as Reward from '../../generated/protocol/Reward_pb.ts';
import * as RuneOpr from '../../generated/protocol/RuneOpr_pb.ts';
import * as Shop from '../../generated/protocol/Shop_pb.ts';
import * as Snapshot from '../../generated/protocol/Snapshot_pb.ts';
import * as SysProtocol from '../../generated/protocol/SysProtocol_pb.ts';
import * as Task from '../../generated/protocol/Task_pb.ts';
import * as TaskOpr from '../../generated/protocol/TaskOpr_pb.ts';
import { FightDataManager } from '../battle/replay/FightDataManager.ts';
import { plain } from '../config/format.ts';
import { giveTables } from '../config/testing.ts';
import { code } from '../net/code.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { SocketManager } from '../net/SocketManager.ts';
import { native } from '../platform/native.ts';
import { encodeMessage } from '../protocol/message.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { TipManager } from '../shell/TipManager.ts';
import { NativeService } from '../state/app/NativeService.ts';
import { CardService } from '../state/CardService.ts';
import { ChatManager } from '../state/ChatManager.ts';
import { loginState } from '../state/loginState.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { dropMails, mails } from '../state/mails.ts';
import { setup, setupWhenGameOpen } from '../state/services.ts';
import { ReceiveMsg } from './ReceiveMsg.ts';

vi.mock(import('../shell/WaitPanel.ts'), () => ({
  hideWaitPanel: () => void events.push('hide'),
  showWaitPanel() {},
}));

/** Notifications as the code calls them, and requests by their opcode. */
const names = new Map<string | number, string>([
  ...Object.entries(code).map(([name, opcode]) => [opcode, `→ ${name}`] as const),
  ...Object.entries(NotificationIDs).map(([name, id]) => [id, name] as const),
  ...Object.entries(screenNotes).flatMap(([screen, notes]) =>
    Object.entries(notes).map(([name, id]) => [id as string, `${screen}.${name}`] as const),
  ),
]);

/** What has happened since the test began, in order, and the body of the latest notification. */
let events: string[] = [];
let body: unknown;

/** A reply as it comes over the wire, and what it makes happen. */
function receive<M extends DescMessage>(opcode: number, schema: M, values?: MessageInitShape<M>): string[] {
  events = [];
  ReceiveMsg.receive(opcode, encodeMessage(schema, values));
  return events;
}

beforeEach(() => {
  giveTables({
    ErrorCode: [{ id: 7, desCN: '名字已被使用' }],
    planesBase: [
      { id: 3001, nextId: 3002 },
      { id: 3008, nextId: 3009 },
    ],
  });
  setupWhenGameOpen();
  setup();
  MainPlayerData.clear();
  vi.spyOn(myFacade.instance, 'sendNotification').mockImplementation((name, sent) => {
    events.push(names.get(name) ?? name);
    body = sent;
  });
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  vi.spyOn(SocketManager, 'sendMessage').mockImplementation(async opcode => {
    events.push(names.get(opcode)!);
    return 'answered';
  });
  vi.spyOn(native, 'call').mockImplementation((_, report) => void events.push(`app: ${report?.split('|')[0]}`));
});

function login(PlayerId: number, RoleItemId = 1): string[] {
  loginState.currentName = `108_1_${PlayerId}`;
  return receive(code.LOGIN_S, Login.HPLoginRetSchema, { PlayerId, RoleItemId, TimeStamp: 1000 });
}
const finish = () => receive(code.ASSEMBLE_FINISH_S, Player.HPAssembleFinishSchema, { PlayerId: 5 });

test('a new player makes a role and comes into the city, also if the connection breaks meanwhile', () => {
  expect(login(5, 0)).toEqual(['hide', 'ID_OpenZhiYePanel']);
  expect(receive(code.ROLE_CREATE_S, Player.HPRoleCreateRetSchema, { Status: 7 })).toEqual(['hide', 'ID_OpenCenterTip']);
  expect(body).toBe('名字已被使用');
  SocketManager.IsReconnect = true;
  login(5, 0);
  expect(receive(code.ROLE_CREATE_S, Player.HPRoleCreateRetSchema)).toEqual(['ID_CloseZhiYePanel', 'ID_UpdatePlayer']);
  const first = finish();
  expect(first).toEqual(expect.arrayContaining(['ID_LoadNexPreResource', '→ MAIL_INFO_C', '→ RESONANCE_CELL', '→ GuideInfo_C', 'hide']));
  expect(first.filter(event => event.startsWith('app'))).toEqual(['app: createRole', 'app: enterServer']);
  expect(SocketManager.IsReconnect).toBe(false);
  // back after a lost connection
  expect(login(5)).toEqual([]);
  const again = finish();
  expect(again).toEqual(expect.arrayContaining(['→ MAIL_INFO_C', 'app: enterServer', 'hide']));
  expect(again).not.toContain('ID_LoadNexPreResource');
});

test('a new role is reported for him who made it, not for the next player', () => {
  const create = () => {
    login(6, 0);
    receive(code.ROLE_CREATE_S, Player.HPRoleCreateRetSchema);
  };
  create();
  login(7);
  expect([finish().includes('app: createRole'), NativeService.instance.isCreateRole]).toEqual([false, false]);
  create();
  // the connection broke before he was in
  login(6);
  expect([finish().includes('app: createRole'), NativeService.instance.isCreateRole]).toEqual([true, true]);
});

test('a refused login brings the login screen back, which hears of it, and then says why', () => {
  const refusal = { HpCode: code.LOGIN_C, ErrCode: 7 };
  const told = receive(code.ERROR_CODE, SysProtocol.HPErrorCodeSchema, refusal);
  expect(told).toContain('ID_OpenPanelLogin');
  expect([told.slice(-3), body]).toEqual([['hide', 'ID_Refused', 'ID_ErrorCode'], '名字已被使用']);
});

test('what the guild has said and a battle that waits stay for the player, and are gone for the next', () => {
  const { CHAT_ALLIANCE, CHAT_BROADCAST, CHAT_WORLD } = GlobalVas.chatType;
  const lines = [CHAT_WORLD, CHAT_ALLIANCE, CHAT_BROADCAST, GlobalVas.chatType.WORLD_BROADCAST];
  login(5);
  expect(receive(code.PUSH_CHAT_S, Chat.HPPushChatSchema, { ChatMsg: lines.map(Type => ({ Type })) })).toEqual([
    'ID_UpdateLiaotIanRed',
    'ID_OnPushChatRecv',
  ]);
  // without a guild nothing of it is new
  expect(ChatManager.isHaveAllianceMsg).toBe(false);
  receive(code.MAIN_FB_FIGHT_S, MainFbOpr.HPMainFbFightRetSchema, { battleInfo: {} });
  const kept = () => [ChatManager.WorldMsgList.length, ChatManager.GuildMsgList.length, FightDataManager.Instance.BattleDataSequence !== undefined];
  MainPlayerData.clear();
  login(5);
  expect(kept()).toEqual([1, 2, true]);
  login(6);
  expect(kept()).toEqual([0, 0, false]);
});

test('the dot of those who would join a guild goes with it', () => {
  const dots = RedPointMgr.instance;
  const isLitIn = (guildId: number) => {
    receive(code.GUILD_MEMBER_SYNC_S, Guild.HPGuildMemberInfoSyncSchema, { guildMemberInfo: { guildId } });
    return dots.isRedPoint(RedType.RED_GUILD_APPLY);
  };
  dots.setRedPoint(RedType.RED_GUILD_APPLY);
  expect([7, 7, 0].map(isLitIn)).toEqual([true, true, false]);
});

test.each([
  [{ ErrCode: 0 }, []],
  [{ ErrCode: 99999 }, ['hide', 'ID_Refused', 'ID_ErrorCode'], '未知错误码99999'],
  [{ ErrCode: 7, ErrFlag: 2 }, ['ID_ErrorCodeShowGreen'], '名字已被使用'],
  [{ ErrCode: 7, ErrFlag: 2, HpCode: code.MAIN_FB_FIGHT_C }, ['ID_Refused', 'ID_ErrorCodeShowGreen'], '名字已被使用'],
])('a refusal %o', (values, happens, text?: string) => {
  body = undefined;
  expect(receive(code.ERROR_CODE, SysProtocol.HPErrorCodeSchema, values)).toEqual(happens);
  expect(body).toBe(text);
});

test.each([
  [1, GlobalVas.Confirm_Type101],
  [4, GlobalVas.Confirm_Type207],
])('a player sent away for reason %i is told in dialog %i, after his connection was closed', (Reason, dialog) => {
  vi.spyOn(SocketManager, 'KickOut').mockImplementation(() => void events.push('close'));
  expect(receive(code.PLAYER_KICKOUT_S, Player.HPPlayerKickoutSchema, { Reason })).toEqual(['close', 'ID_OpenInfoConfirmPanel']);
  expect(body).toBe(dialog);
});

test("a heartbeat sets the clock, also back; one without a time doesn't", () => {
  const clock = GamePrecedure.Instance;
  clock.SetSetverTime(2000);
  receive(code.HEART_BEAT, SysProtocol.HPHeartBeatSchema, { TimeStamp: 1500 });
  ReceiveMsg.receive(code.HEART_BEAT, new Uint8Array([0x10, 1]));
  expect(clock.GetServerTime()).toBe(1500);
});

const items = (...ids: number[]) =>
  receive(code.ITEM_INFO_SYNC_S, Item.HPItemInfoSyncSchema, {
    ItemInfos: ids.map(ItemId => ({ ItemId, Count: 1 })),
  });
const won = { RewardInfo: { ShowItems: [{ ItemId: 1001 }] } };
const stage = (ingPlanesId: number, isChoseSkillAtOnece: boolean) => {
  GlobalVas.isChoseSkillAtOnece = isChoseSkillAtOnece;
  return receive(code.PLANES_GET_INFO_S, Planes.HPGetPlanesInfoRetSchema, {
    planesInfo: { ingPlanesId, randSkillIds: [1] },
  });
};
const drawn = ['PanelBattleFieldInnerBattleMediator.REFERSHDATA'];

/** Who hears of a reply, and what is asked next, in whatever order. */
test.each<[string, () => string[], string[]]>([
  ['equipment alone', () => items(40101, 40102), ['ID_HPEquipNewInfoSync']],
  [
    'a payment, of which nothing else may tell',
    () => receive(code.PLAYER_CONSUME_S, Consume.HPConsumeInfoSchema, { AttrInfo: { Gold: 5 } }),
    ['ID_UpdateHPConsumeInfo', 'ID_UpdateHPPlayerInfoSync', 'ID_UpdateItemInfo', 'PanelGetNewCardMediator.REFRESHSTATE'],
  ],
  ['equipment and items', () => items(1005, 40101, 1006), ['ID_HPEquipNewInfoSync', 'ID_UpdateItemInfo']],
  [
    'a wish to be friends: the red dot, and who it is',
    () => receive(code.PUSH_RED_INFO_S, Player.PushRedInfoSchema, { redType: 2 }),
    ['ID_UpdateRedPoint', '→ FRIEND_APPLY_LIST_C_VALUE'],
  ],
  ['a rune made in a chain', () => receive(code.RUNE_COMPOUND_S, RuneOpr.HPRuneCompoundRetSchema, { runeId: 4 }), []],
  [
    'a task with a reward',
    () => receive(code.TASK_GET_AWARD_S, TaskOpr.HPGetTaskAwardRetSchema, won),
    ['ID_OpenPanelGetRewards', 'PanelTaskMediator.TASKGETREWARD'],
  ],
  ['a task without one', () => receive(code.TASK_GET_AWARD_S, TaskOpr.HPGetTaskAwardRetSchema), ['PanelTaskMediator.TASKGETREWARD']],
  [
    'how far tasks are: also the city, which reminds of one',
    () => receive(code.TASK_INFO_SYNC_S, Task.HPTaskDataInfoSyncSchema, { TaskData: [{ taskId: 1 }] }),
    ['PanelTaskMediator.TASKINFO', 'PanelMainCityMediator.SHOWTASK'],
  ],
  ['a reward that is not to be shown', () => receive(code.SHOW_ITEM_S, Reward.ShowItemsSchema, { showType: 1, Items: won.RewardInfo }), []],
  [
    'a battle of the arena',
    () => receive(code.CHALLENGE_DEFENDER_S, Arena.HPChallengeDefenderRetSchema),
    ['ID_OpenFightPanelByFast', 'PanelPvpFightMediator.CHALLENGEDEFENDERRESULT'],
  ],
  [
    'a player of another server, asked for by the ladder',
    () => receive(code.OPCODE_CS_BATTLEARRAY_INFO_S, CsBattle.FetchCSPlayerInfoRetSchema, { type: 1 }),
    ['PanelPVPCSFightPrepareMediator.INITWITHPLAYER'],
  ],
  ['the battlefield', () => stage(3001, false), drawn],
  [
    'the battlefield after a won stage',
    () => stage(3001, true),
    [...drawn, 'PanelBattleFieldChoseRemainsMediator.REFRESHDATA', 'PanelBattleFieldChoseRemainsMediator.ID_OPENPANELBATTLEFIELDCHOSEREMAINS'],
  ],
  [
    'a spring on the battlefield, where nobody has fought',
    () => receive(code.PLANES_GET_EVENT_S, Planes.HPPlanesChooseEventRetSchema, { battleInfo: { battleData: {} } }),
    ['→ PLANES_GET_INFO_C'],
  ],
  ['the battlefield before its last stage', () => stage(3008, true), drawn],
  [
    'one taken mail',
    () => receive(code.MAIL_GET_S, Mail.OPMailGetRetSchema),
    ['PanelMailMainMediator.NEWS', 'PanelMailContentMediator.GETAWARD', 'PanelMailMainMediator.GETMAILREWARD'],
  ],
  [
    'all mails taken',
    () => receive(code.MAIL_GET_S, Mail.OPMailGetRetSchema, { Type: 2 }),
    ['ID_OpenPanelGetRewards', 'PanelMailMainMediator.NEWS', 'PanelMailMainMediator.GETALLMAIL'],
  ],
  [
    'goods of a shop with its own window',
    () => receive(code.SHOP_S, Shop.OPShopInfoRetSchema, { ShopId: 51 }),
    ['ID_rebuildAllShopItem', 'ID_UpdateShopInfo', 'PanelShopCoinMediator.REFRESHDATA'],
  ],
  ['a page of the guild war', () => receive(code.GUILD_FIGHT_PLAYER_INFO_S, Guild.HPGetGuildFightPlayerInfoRetSchema, { value: 0 }), []],
  [
    'its last page',
    () => receive(code.GUILD_FIGHT_PLAYER_INFO_S, Guild.HPGetGuildFightPlayerInfoRetSchema, { value: 1 }),
    ['ID_GetGuildFightPlayerInfoRet'],
  ],
])('%s', (_, receiving, happens) => {
  expect(receiving().toSorted()).toEqual(happens.toSorted());
});

test('a new level is celebrated once, whichever news brings it first', () => {
  const record = (level: number) => receive(code.PLAYER_INFO_SYNC_S, Player.HPPlayerInfoSyncSchema, { PlayerInfos: [{ level }] });
  const payment = (Level: number) => receive(code.PLAYER_CONSUME_S, Consume.HPConsumeInfoSchema, { AttrInfo: { Level } });
  const news = [record(7), record(8), payment(8), payment(9), record(9)];
  expect(news.map(events => events.includes('ID_UpdatePlayerLevel'))).toEqual([false, true, false, true, false]);
});

test('what the server tells anew replaces what it told before, and no more', () => {
  const state = (...numbers: number[]) =>
    receive(code.STATE_INFO_SYNC_S, Player.HPPlayerStateSyncSchema, {
      lineUpInfo: numbers.map(Index => ({ Index, Name: `${numbers.length}` })),
    });
  state(1, 2);
  state(2);
  state();
  expect(MainPlayerData.StateInfo!.lineUpInfo.map(({ Name }) => Name)).toEqual(['2', '1']);

  const activities = (...ids: number[]) =>
    receive(code.OPEN_ACTIVITY_SYNC_S, Activity.HPOpenActivitySyncSSchema, {
      Activity: ids.map(ActivityId => ({ ActivityId })),
    });
  activities(102, 201);
  const { instance: dots } = RedPointMgr;
  dots.clear();
  dots.getRedPoint({ redType: [RedType.RED_ACTIVITY_102, RedType.RED_ACTIVITY_201, RedType.RED_ACTIVITY201_AWARD] });
  activities(102);
  expect(Object.keys(MainPlayerData.activityInfo)).toEqual(['102']);
  // nothing is left to be taken there
  expect([...dots.point]).toEqual([RedType.RED_ACTIVITY_102]);

  const task = (taskId: number, oprState: number) =>
    receive(code.TASK_INFO_SYNC_S, Task.HPTaskDataInfoSyncSchema, { TaskData: [{ taskId, oprState }] });
  task(1, 1);
  task(2, 1);
  task(1, 0);
  expect(Object.keys(MainPlayerData.TaskDataInfo)).toEqual(['2']);

  const heroes = (isDel: number, ...ids: string[]) =>
    receive(code.CARD_INFO_SYNC_S, Card.HPCardInfoSyncSchema, { isDel, CardInfos: ids.map(Id => ({ Id })) });
  heroes(0, '1', '2', '3');
  expect(heroes(1, '1', '3', '9').filter(event => event === 'ID_HPCardInfoSync')).toHaveLength(3);
  expect(Object.keys(CardService.instance.cards)).toEqual(['2']);
});

test('a player named {1} keeps his name in a notice', () => {
  giveTables({ paomadeng: [{ id: 1, text: '{0}招得{1}' }] });
  const show = vi.spyOn(TipManager.Instance, 'ShowViewTip').mockReturnValue();
  const params = ['{1}', '吕布'];
  receive(code.PUSH_NOTIFICATION, Notification.HPPushNotificationSchema, { notificationId: 1, params });
  expect(show).toHaveBeenCalledWith(`${plain('{1}')}招得吕布`);
});

test('a mail that is told again is kept once, and not if it is deleted; the arena has a list of its own', () => {
  finish();
  const tell = (...ids: number[]) => receive(code.MAIL_INFO_S, Mail.OPMailInfoRetSchema, { Mails: ids.map(Id => ({ Id, Type: Id })) });
  tell(1, 5);
  tell(1, 2, 5);
  dropMails([2]);
  tell(1, 2, 3, 5);
  expect([mails.MailList, mails.PvpFightEmailList].map(list => list.map(({ Id }) => Id))).toEqual([[1, 5, 3], [5]]);
});

test('a letter that has been read is done with, unless its gifts still wait', () => {
  const Item = [{ ItemType: 10_000, ItemId: 1001, ItemCount: 5 }];
  const Mails = [{ Id: 1 }, { Id: 2, isRead: 1 }, { Id: 3, isRead: 1, Item }];
  finish();
  receive(code.MAIL_INFO_S, Mail.OPMailInfoRetSchema, { Mails });
  expect(mails.MailList.map(({ readed }) => readed)).toEqual([0, 1, 0]);
});

test('who is put on the blacklist loses his conversation; who is taken off it does not', () => {
  const write = (PlayerId: number) => receive(code.MESSAGE_PUSH_S, Friend.HPMsgPushSchema, { FriendMsg: {}, MsgBoxUnit: { PlayerId } });
  const judge = (TargetId: number, oprType: number) => receive(code.FRIEND_BLACK_S, Friend.HPBlackAddRetSchema, { TargetId, oprType });
  write(7);
  write(8);
  judge(7, 1);
  judge(8, 2);
  expect(ChatManager.PlayerIdList).toEqual([8]);
});

test('a search for oneself finds no stranger', () => {
  MainPlayerData.PlayerId = 5;
  const search = (PlayerId: number) => receive(code.SEARCH_PLAYER_INFO_S, Snapshot.HPSeeOtherPlayerInfoRetSchema, { PlayerInfo: { PlayerId } });
  search(5);
  expect(body).toBe(false);
  search(6);
  expect(body).toMatchObject({ PlayerInfo: { PlayerId: 6 } });
});

test('the points of the guild war open the ranking before they fill it, the best first', () => {
  const rankInfo = [3, 1, 2].map(rankId => ({ rankId, name: `${rankId}`, integral: 10 - rankId }));
  expect(receive(code.GUILD_INTEGRAL_RANK_S, Guild.HPGetGuildIntegralRankRetSchema, { rankInfo })).toEqual([
    'PanelRankPowerDetailMediator.ID_OPENPANELRANKPOWERDETAILMEDIATOR',
    'PanelRankPowerDetailMediator.ReciveData',
  ]);
  expect(body).toMatchObject({ RankInfo: [{ Name: '1', FightValue: 9n }, { Rank: 2 }, { Rank: 3 }] });
});

test('a reply that cannot be read changes nothing, but a star that was asked for is no longer planned', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  CardService.instance.cardComposeTempData = {} as never;
  events = [];
  for (const opcode of [code.SHOP_S, code.CARD_STAR_UP_S, code.GUILD_FIGHT_DATA_S]) ReceiveMsg.receive(opcode, new Uint8Array([0x80]));
  expect([events, CardService.instance.cardComposeTempData]).toEqual([[], undefined]);
});

test("a hero is as strong as his lord's guild and his bloodline make him, though they are told after him", () => {
  giveTables({
    card: [{ id: 10501, type: 2, atk: 100 }],
    cardLv: [{ id: 1, lv: 1 }],
    cardSteps: [{ id: 100 }],
    cardStar: [{ id: 1050105 }],
    powerCount: [{ id: 201, rate: 1000 }],
    guildSkill: [{ id: 20001, type: 2, attr: '201_1_30' }],
    bloodBaseEquip: [{ id: 1, part: 1, attrType: 201, attrValue: 7 }],
  });
  setup();
  const hero = { Id: '9', DefId: 10501, LvDefId: 1, StepsDefId: 100, StarDefId: 1050105 };
  const attack = () => CardService.instance.getCardDataAttr('9', 201);
  receive(code.CARD_INFO_SYNC_S, Card.HPCardInfoSyncSchema, {
    CardInfos: [{ ...hero, bloodEquipInfos: [{ part: 1, id: '4' }] }],
  });
  const alone = attack()!;
  receive(code.BLOOD_EQUIP_SYNC_S, BloodEquip.HPBloodEquipInfoSyncSchema, {
    equips: [{ bloodEquipId: '4', itemId: 1, quality: 1, cardId: '9' }],
  });
  expect(attack()).toBe(alone + 7);
  receive(code.GUILD_MEMBER_SYNC_S, Guild.HPGuildMemberInfoSyncSchema, {
    guildMemberInfo: { guildId: 1, guildSkillIds: [20001] },
  });
  expect(attack()).toBe(alone + 37);
});
