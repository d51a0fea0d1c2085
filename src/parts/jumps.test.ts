import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { GuildMemberInfoSchema } from '../../generated/protocol/Guild_pb.ts';
import { giveTables, giveTexts } from '../config/testing.ts';
import { watch } from '../net/testing.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { newPlayer } from '../state/testing.ts';
import { GoToFinishTask } from './jumps.ts';

let sent: unknown[];

function player(level: number, guildId: number): void {
  newPlayer({ level });
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, { guildId });
}

beforeEach(() => {
  giveTexts();
  giveTables({
    FunctionLock: [
      { id: 1, unlockLv: 5 },
      { id: 6, unlockLv: 20 },
      { id: 9, unlockLv: 12 },
      { id: 13, unlockLv: 15 },
      { id: 16, unlockLv: 40 },
    ],
    exchangeType: [{ id: 51, limitLv: 30 }],
  });
  player(40, 5);
  MainPlayerData.DailyFbType = 2;
  sent = watch();
});

const story = ['ID_OpenFightPanelByFast', 1];
const recruit = 'ID_OPENPANELGETNEWCARDMEDIATOR';
const bounties = ['ID_OPENPANELEXPEDITIONMEDIATOR'];
const arena = ['ID_OpenPvpPanelByFast2', 'ID_OpenPvpMainPanel'];
const guild = (page: number) => ['PANELMAINTOGGLEPAGEMEDIATOR_OPENGUILDPAGE', page];
const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];
const closed = notice('功能尚未开放');
const heroes = 'PANELMAINTOGGLEPAGEMEDIATOR_OPENCARDPAGE';
const tower = 'ID_OpenTrailTowerPanelByFast';
const endless = 'ID_OpenEndlessTowerPanelByFast';

/** by kind, from 0 to 65 */
const jumps: unknown[][] = [
  [],
  [story],
  [heroes],
  ['ID_OpenPanelFriendAdd'],
  ['ID_OpenFriendPanel'],
  [['ID_ErrorCode', '您已经加入了军团']],
  ['ID_OpenArenaPanelByFast'],
  [story],
  [recruit],
  ['ID_OpenPvpPanelByFast2'],
  [['ID_OpenPanelBagFast', 3]],
  [['ID_OpenRiChangPanelByFast', 2]],
  ['ID_OPENPANELSPECIALGACHAMEDIATOR'],
  bounties,
  ['ID_OpenPanelRoleShrine'],
  [guild(4)],
  [guild(4)],
  [closed],
  [heroes],
  ...Array(10).fill(arena),
  [tower],
  [endless],
  ['ID_OpenPanelResonanceCellView'],
  [closed],
  [recruit],
  arena,
  [tower],
  [guild(4)],
  [guild(3)],
  [endless],
  bounties,
  [['ID_OpenPanelBagFast', 1]],
  [closed],
  [story],
  [['ID_OpenPanelFuLi', 1.5]],
  [['PANELSHOPMAINMEDIATOR_GOTOSPRITESHOP', 4]],
  [closed],
  ['ID_OpenArenaPanelByFast'],
  [guild(7)],
  [guild(6)],
  [guild(4)],
  [guild(5)],
  [['PANELSHOPMAINMEDIATOR_GOTOGROUPSHOP', 5]],
  [guild(3)],
  [guild(3)],
  [guild(3)],
  [story],
  [['ID_OpenPanelRoleFast', 0]],
  bounties,
  ['ID_OpenPanelArtifact'],
  ['ID_OpenPanelArtifact'],
  [endless],
  [['ID_OpenPanelFuLi', 1]],
  [recruit],
  bounties,
  ['PANELSHOPCOINMEDIATOR_ID_OPENPANELSHOPCOIN'],
  [],
];

test.each(jumps.map((jump, kind) => [kind, jump] as const))('kind %i', (kind, jump) => {
  GoToFinishTask(kind);
  expect(sent).toEqual(jump);
});

test.each([
  [9, 19, ['ID_ErrorCode', '玩家等级达到20级开启竞技场']],
  [34, 19, ['ID_ErrorCode', '玩家等级达到20级开启竞技场']],
  [13, 11, ['ID_ErrorCode', '玩家等级达到12级开启悬赏功能']],
  [12, 14, ['ID_ErrorCode', '玩家等级达到15级开启传魂招募']],
  [3, 4, ['ID_ErrorCode', '玩家等级达到5级开启好友']],
  [31, 39, notice('尚书台在玩家达到40后开启')],
  // above this one's limit, not at it
  [64, 30, notice('等级不足，请提升等级')],
  [15, 40, ['ID_ErrorCode', '您还未加入军团']],
  [5, 40, 'PANELMAINTOGGLEPAGEMEDIATOR_OPENGUILDPAGE'],
])('kind %i at level %i without a guild', (kind, level, answer) => {
  player(level, 0);
  GoToFinishTask(kind);
  expect(sent).toEqual([answer]);
});
