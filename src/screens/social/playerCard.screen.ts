import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { SkyLadderItemInfoSchema } from '../../../generated/protocol/CsBattle_pb.ts';
import { FriendItemSchema, HPFriendListRetSchema } from '../../../generated/protocol/Friend_pb.ts';
import { HPSeeOtherPlayerInfoRetSchema } from '../../../generated/protocol/Snapshot_pb.ts';
import { code } from '../../net/code.ts';
import { refuse } from '../../net/testing.ts';
import { openPlayerCard } from '../../parts/users.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelFriendSelfInfoMediator } from './PanelFriendSelfInfoMediator.ts';

const notes = screenNotes.PanelFriendSelfInfoMediator;
const sent = prepare({
  layouts: ['Panel_Friend'],
  tables: { card: [{ id: 1, name: '关羽', camp: 2, type: 1 }] },
  player: { name: '云长', level: 9 },
});

const found = (PlayerId: number, IsFriend = false) =>
  create(HPSeeOtherPlayerInfoRetSchema, {
    PlayerInfo: {
      PlayerId,
      PlayerInfo: { name: '[color=#ff0000]{0}<b>', level: 30 },
      CardInfo: [{ DefId: 1 }],
    },
    IsFriend,
  });

const open = () => tell(new PanelFriendSelfInfoMediator(), notes.ID_OpenPanelFriendSelfInfo);
const offered = ({ m_c1 }: Awaited<ReturnType<typeof open>>) => m_c1.selectedIndex;

test('what can be done with a player follows from who he is to us', async () => {
  MainPlayerData.BlackList = [create(FriendItemSchema, { PlayerId: 8 })];
  const screen = new PanelFriendSelfInfoMediator();
  const ui = await tell(screen, notes.ID_OpenPanelFriendSelfInfo, { name: '张飞', level: 3, power: 1 });
  // until the answer comes: what the list told, and nobody's heroes
  expect([ui.m_user.m_lab_name.textContent, ui.m_list.count, offered(ui)]).toEqual(['张飞', 0, 3]);
  for (const [answer, page] of [
    [found(7), 0],
    [found(7, true), 1],
    [found(8), 2],
    [false, 3],
  ] as const) {
    await tell(screen, notes.SHOWPLAYERINFO, answer);
    expect(offered(ui)).toBe(page);
  }
  expect(ui.m_user.m_lab_name.textContent).toBe('云长');
});

test('who is on the blacklist is asked for once, and may be told after who he is', async () => {
  const screen = new PanelFriendSelfInfoMediator();
  const ui = await tell(screen, notes.ID_OpenPanelFriendSelfInfo);
  await tell(screen, notes.SHOWPLAYERINFO, found(8));
  expect(offered(ui)).toBe(0);
  sent.length = 0;
  openPlayerCard('翼德');
  expect(sent.slice(0, 2)).toEqual(['FRIEND_LIST_C', 'FRIEND_BLACK_LIST_C_VALUE']);
  MainPlayerData.FriendList = [];
  MainPlayerData.BlackList = [create(FriendItemSchema, { PlayerId: 8 })];
  await tell(screen, screenNotes.PanelFriendMainMediator.BLACKLIST, create(HPFriendListRetSchema));
  expect(offered(ui)).toBe(2);
  sent.length = 0;
  openPlayerCard('翼德');
  expect(sent[0]).toEqual(['SEARCH_PLAYER_INFO_C', { PlayerName: '翼德' }]);
});

test('an application is sent once, unless it is refused; his name is only text', async () => {
  const screen = new PanelFriendSelfInfoMediator();
  const ui = await tell(screen, notes.ID_OpenPanelFriendSelfInfo);
  await tell(screen, notes.SHOWPLAYERINFO, found(7));
  expect(ui.m_user.m_lab_name.textContent).toBe('[color=#ff0000]{0}<b>');
  ui.m_btn_addfriend.click();
  expect([sent, offered(ui)]).toEqual([[['FRIEND_APPLY_C', { TargetId: 7 }]], 3]);
  await refuse('DRAW_C');
  expect(offered(ui)).toBe(3);
  await refuse('FRIEND_APPLY_C');
  await tell(screen, NotificationIDs.ID_Refused, code.FRIEND_APPLY_C);
  expect(offered(ui)).toBe(0);
});

test('what becomes of an application shows on no other card', async () => {
  const screen = new PanelFriendSelfInfoMediator();
  const ui = await tell(screen, notes.ID_OpenPanelFriendSelfInfo);
  await tell(screen, notes.SHOWPLAYERINFO, found(7));
  ui.m_btn_addfriend.click();
  screen.Show(false);
  screen.open(undefined);
  screen.handleNotification({ name: notes.SHOWPLAYERINFO, body: found(8) });
  clock.step();
  ui.m_btn_addfriend.click();
  await refuse('FRIEND_APPLY_C');
  screen.handleNotification({ name: NotificationIDs.ID_Refused, body: code.FRIEND_APPLY_C });
  clock.step();
  expect(offered(ui)).toBe(3);
});

test('a card for nobody closes, and an answer for a closed one is not on the next', async () => {
  const screen = new PanelFriendSelfInfoMediator();
  const ui = await tell(screen, notes.ID_OpenPanelFriendSelfInfo);
  await tell(screen, NotificationIDs.ID_Refused, code.SEARCH_PLAYER_INFO_C);
  expect(screen.isOpen).toBe(false);
  await tell(screen, notes.SHOWPLAYERINFO, found(7));
  // nor is he of whom the ladder's server has refused to tell
  await tell(screen, notes.KUAFUPLAYERDATA, create(SkyLadderItemInfoSchema, { Name: '吕布' }));
  await tell(screen, notes.ID_OpenPanelFriendSelfInfo);
  expect([ui.m_user.visible, ui.m_list.count]).toEqual([false, 0]);
});
