/*
 * Tries the player's services on tables and services that are set up once for all the tests here.
 * The tests therefore share state: the artifact test counts on no artifact having been told of
 * before it, and the last one overwrites the services' fields, so it belongs at the end.
 */
import { create } from '@bufbuild/protobuf';
import { beforeAll, expect, test } from 'vitest';
import { HPArtifactInfoSyncSchema } from '../../generated/protocol/Artifact_pb.ts';
import { HPPlayerStateSyncSchema } from '../../generated/protocol/Player_pb.ts';
import { giveTables } from '../config/testing.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { ActivityService } from './ActivityService.ts';
import { ArtifactService } from './ArtifactService.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ServiceManager } from './ServiceManager.ts';
import { setup } from './services.ts';

beforeAll(() => {
  giveTables({
    artifactUnLock: [{ id: 1 }, { id: 2 }],
    activity102: [
      { id: 10203, name: '招募', dayName: '第一天' },
      { id: 10204, name: '再招募' },
      { id: 20101, name: '登录', dayName: '第二天' },
    ],
  });
  setup();
});

test('the goals of the seven days are grouped by day and page, each named by its first goal', () => {
  // Going by the ids, 10203 and 10204 share page 2 of day 1, while 20101 is on page 1 of day 2.
  const days = ActivityService.instance.GetConfig102_210(1);
  const { name, page } = days[1];
  expect([name, page[2].name, page[2].configs.map(row => row.id)]).toEqual([
    '第一天',
    '招募',
    [10203, 10204],
  ]);
  expect(days[2].page[1].name).toBe('登录');
});

test('an artifact is unlocked once the server tells of it; a line-up has one or none', () => {
  const service = ArtifactService.instance;
  expect([service.GetUnlockAmount(), service.GetLineUpArtifactId(1)]).toEqual([0, 0]);
  service.UpdateArtifactData(create(HPArtifactInfoSyncSchema, { artifactInfo: [{ Id: 2 }] }));
  // The entry at position 10 carries the artifact, its id as text: '2' comes back as the number 2.
  const Roles = [
    { RoleId: 'h1', Pos: 1 },
    { RoleId: '2', Pos: 10 },
  ];
  MainPlayerData.StateInfo = create(HPPlayerStateSyncSchema, {
    lineUpInfo: [{ Index: 1, Roles }, { Index: 2 }],
  });
  expect(service.GetUnlockAmount()).toBe(1);
  // Line-up 2 has no roles and 3 was not told of; both give 0.
  expect([1, 2, 3].map(index => service.GetLineUpArtifactId(index))).toEqual([2, 0, 0]);
});

test('of the former player a logout leaves no service anything', () => {
  const services = [...ServiceManager.services.values()] as unknown as Record<string, unknown>[];
  const fields = services.flatMap(service => Object.keys(service).map(name => ({ service, name })));
  // Functions held as fields stay as they are; the rest get a mark, and a field that still bears
  // it after `forgetPlayer` was not reset.
  const own = fields.filter(({ service, name }) => typeof service[name] !== 'function');
  for (const { service, name } of own) service[name] = 'former';
  forgetPlayer();
  expect(own.filter(({ service, name }) => service[name] === 'former')).toEqual([]);
});
