import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { FriendItemSchema, HPFriendListRetSchema } from '../../../generated/protocol/Friend_pb.ts';
import { HPFriendRecommendRetSchema } from '../../../generated/protocol/FriendRecommend_pb.ts';
import { HPSeeOtherPlayerInfoRetSchema } from '../../../generated/protocol/Snapshot_pb.ts';
import { code } from '../../net/code.ts';
import { answer, refuse } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import type { ConfirmRequest } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelFriendAddMediator } from './PanelFriendAddMediator.ts';
import { PanelFriendMainMediator } from './PanelFriendMainMediator.ts';

const friends = screenNotes.PanelFriendMainMediator;
const strangers = screenNotes.PanelFriendAddMediator;
const sent = prepare({ layouts: ['Panel_Friend'], player: { name: '云长' } });

const person = (PlayerId: number, fields = {}) =>
  create(FriendItemSchema, { PlayerId, Name: `甲${PlayerId}`, isOnline: true, ...fields });
const names = ({ rows }: List<Ui<'Com_Friend_Row'>>) =>
  rows.map(({ m_user }) => m_user.m_lab_name.textContent);
/** What was last asked, or said. */
const last = () => sent.splice(0).at(-1);

beforeEach(() => {
  MainPlayerData.FriendList = [
    person(1, { SendGift: true, ReceiveGift: true }),
    person(2),
    person(3, { isOnline: false }),
  ];
  MainPlayerData.ApplyList = [person(4), person(5)];
});

test('each tab lists its people and asks only for what there is', async () => {
  const screen = new PanelFriendMainMediator();
  const { m_tabs, m_people: page } = await tell(screen, NotificationIDs.ID_OpenFriendPanel);
  expect([names(page.m_list), page.m_lab_desc.textContent]).toEqual([['甲1', '甲2', '甲3'], '好友数 3/100']);
  expect(page.m_list.rows.map(row => row.m_btn_send_heart.disabled)).toEqual([true, false, false]);
  page.m_btn_auto_gift.click();
  expect(last()).toBe('FRIEND_SEND_GIFT_ALL_C');

  m_tabs.row(1)!.el.click();
  expect([names(page.m_list), last()]).toEqual([['甲1'], 'FRIEND_LIST_C']);
  page.m_list.row(0)!.m_btn_get_heart.click();
  expect(last()).toEqual(['FRIEND_RECEIVE_GIFT_C', { PlayerId: 1 }]);
  for (const friend of MainPlayerData.FriendList!)
    Object.assign(friend, { SendGift: true, ReceiveGift: false });
  page.m_btn_auto_get.click();
  expect(last()).toEqual(['ID_OpenPanelInfoConfirm', [0, '提示', '没有可以收取的礼物']]);
  m_tabs.row(0)!.el.click();
  page.m_btn_auto_gift.click();
  expect(last()).toEqual(['ID_OpenPanelInfoConfirm', [0, '提示', '没有可以赠送礼物的朋友']]);
  MainPlayerData.FriendList = [];
  page.m_btn_delete.click();
  expect([last(), page.m_btn_delete.hidden]).toEqual([
    ['ID_OpenPanelInfoConfirm', [0, '提示', '没有可供删除的好友']],
    false,
  ]);
});

test('there is room for the longest name beside all that can be done', async () => {
  MainPlayerData.ApplyList = MainPlayerData.FriendList;
  const screen = new PanelFriendMainMediator();
  const { m_tabs, m_people: page } = await tell(screen, NotificationIDs.ID_OpenFriendPanel);
  for (const tab of m_tabs.rows.slice(0, 3)) {
    tab.el.click();
    const name = page.m_list.row(0)!.m_user.m_lab_name;
    expect(name.clientWidth).toBeGreaterThanOrEqual(7 * Number.parseFloat(getComputedStyle(name).fontSize));
  }
});

test('who applies comes before the player, unless he is about something else', async () => {
  const screen = new PanelFriendMainMediator();
  const applied = create(HPFriendListRetSchema);
  const { m_tabs } = await tell(screen, NotificationIDs.ID_OpenFriendPanel);
  await tell(screen, friends.APPLYLIST, applied);
  expect(m_tabs.selectedIndex).toBe(2);
  m_tabs.row(0)!.el.click();
  await tell(screen, friends.APPLYLIST, applied);
  expect(m_tabs.selectedIndex).toBe(0);
});

test('who is taken off a list is gone with the tap, whatever older list comes, and is back if it is refused', async () => {
  const screen = new PanelFriendMainMediator();
  const { m_tabs, m_people: page } = await tell(screen, NotificationIDs.ID_OpenFriendPanel);
  const shown = () => {
    screen.handleNotification({ name: friends.REFRESHLIST, body: undefined });
    clock.step();
    return names(page.m_list);
  };
  m_tabs.row(2)!.el.click();
  page.m_list.row(0)!.m_btn_disagree.click();
  expect(sent).toContainEqual(['FRIEND_ADD_C', { TargetId: 4, Option: 2 }]);
  MainPlayerData.ApplyList = [person(4), person(5)];
  expect(shown()).toEqual(['甲5']);
  await refuse('FRIEND_ADD_C');
  expect(shown()).toEqual(['甲4', '甲5']);

  // a friend only after a question
  m_tabs.row(0)!.el.click();
  sent.length = 0;
  page.m_list.row(0)!.m_btn_delete_quick.click();
  const [[, question]] = sent as [string, ConfirmRequest][];
  expect([sent.length, shown().length]).toEqual([1, 3]);
  question[5]!();
  expect([sent[1], shown()]).toEqual([
    ['FRIEND_DELETE_C', { TargetId: 1 }],
    ['甲2', '甲3'],
  ]);
});

test('strangers are asked once each; one who is looked for takes their place, also off the blacklist', async () => {
  const screen = new PanelFriendAddMediator();
  const recommend = (...ids: number[]) =>
    tell(
      screen,
      strangers.REFRESHRECOMMENDLIST,
      create(HPFriendRecommendRetSchema, {
        FriendRecommendItem: ids.map(PlayerId => ({ PlayerId, Name: `乙${PlayerId}` })),
      }),
    );
  const {
    m_list: list,
    m_input,
    m_btn_find,
    m_btn_addall,
    m_btn_refresh,
  } = await tell(screen, NotificationIDs.ID_OpenPanelFriendAdd);
  await recommend(6, 7);
  // who is on the blacklist nobody has told yet
  expect(sent.splice(0)).toEqual(['FRIEND_BLACK_LIST_C_VALUE', 'RECOMMEND_FRIEND_LIST_C']);
  list.row(0)!.m_n33.click();
  m_btn_addall.click();
  expect(sent.splice(0)).toEqual([6, 7].map(TargetId => ['FRIEND_APPLY_C', { TargetId }]));
  expect(list.rows.map(({ m_n33 }) => m_n33.textContent)).toEqual(['等待同意', '等待同意']);
  await answer('FRIEND_APPLY_C');
  await refuse('FRIEND_APPLY_C');
  await tell(screen, NotificationIDs.ID_Refused, code.FRIEND_APPLY_C);
  expect(list.rows.map(({ m_n33 }) => m_n33.disabled)).toEqual([true, false]);

  const find = (name: string) => {
    m_input.value = name;
    m_btn_find.click();
    return last();
  };
  expect(find('')).toEqual(['ID_OpenPanelInfoConfirm', [0, '提示', '请输入要查找的玩家名字']]);
  expect(find('云长')).toEqual(['ID_OpenPanelInfoConfirm', [0, '提示', '请输入其他玩家的名字']]);
  expect([find('翼德'), GlobalVas.isAddSearchPlayer, list.count]).toEqual([
    ['SEARCH_PLAYER_INFO_C', { PlayerName: '翼德' }],
    true,
    0,
  ]);
  // nobody is called so
  await tell(screen, NotificationIDs.ID_Refused, code.SEARCH_PLAYER_INFO_C);
  expect(list.count).toBe(2);

  MainPlayerData.BlackList = [person(8)];
  m_input.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  expect(last()).toEqual(['SEARCH_PLAYER_INFO_C', { PlayerName: '翼德' }]);
  const PlayerInfo = { PlayerId: 8, PlayerInfo: { name: '翼德' } };
  await tell(screen, strangers.SEEOTHERPLAYERINFO, create(HPSeeOtherPlayerInfoRetSchema, { PlayerInfo }));
  expect(names(list)).toEqual(['翼德']);
  m_btn_addall.click();
  expect(last()).toEqual([
    'ID_OpenPanelInfoConfirm',
    [
      1,
      '提示',
      '是否将该玩家移出黑名单并发送好友申请？',
      GlobalVas.Confirm_New_Type4,
      8,
      undefined,
      undefined,
    ],
  ]);
  await tell(screen, strangers.ADDFRIENDINBLACKLIST, 8);
  expect(list.row(0)!.m_n33.textContent).toBe('等待同意');
  // an empty answer has no body
  m_btn_refresh.click();
  await answer('RECOMMEND_FRIEND_LIST_C');
  expect([last(), list.count]).toEqual([['ID_ErrorCodeShowGreen', '没有适合添加好友的玩家'], 0]);

  // the answer from the blacklist may come when he has closed the window: the next to open it may be another player
  screen.Show(false);
  await tell(screen, strangers.ADDFRIENDINBLACKLIST, 9);
  await tell(screen, NotificationIDs.ID_OpenPanelFriendAdd);
  await recommend(9);
  expect(list.row(0)!.m_n33.textContent).toBe('申请好友');
});
