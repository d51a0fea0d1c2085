/*
 * Plays a short run through the blood dungeon's setters and then reads what MainPlayerData holds.
 * Two full states come first, the second replacing the first, then fights and opened boxes change
 * it in place. The status must be 1 throughout, or wins and boxes would be ignored.
 */
import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import {
  BloodDungeonDataSchema,
  HPBloodDungeonFightResSchema,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { setBloodDungeon, setBloodDungeonBoxes, setBloodDungeonFight } from './bloodDungeon.ts';
import { MainPlayerData } from './MainPlayerData.ts';

const fight = (fightResult: number, dupCid: number, stars: number[]) =>
  create(HPBloodDungeonFightResSchema, {
    battleInfo: { fightResult },
    remainTimes: 2,
    nodeItem: { dupCid, stars },
  });

test('a won fight adds the stars that its node lacks, a lost one none; a chapter keeps its latest boxes', () => {
  const playerInfo = { remainTimes: 3, nodes: [{ dupCid: 1, stars: [3, 1] }], groups: [{ dupGroupCid: 5 }] };
  // what another account has won there is gone
  const other = { nodes: [{ dupCid: 9, stars: [1] }] };
  setBloodDungeon(create(BloodDungeonDataSchema, { status: 1, playerInfo: other }));
  setBloodDungeon(create(BloodDungeonDataSchema, { status: 1, playerInfo }));
  // Joins [3, 1] and [1, 2] into [3, 1, 2], without a second 1. The lost fight leaves no node 2,
  // and the win at 3 adds a new node.
  setBloodDungeonFight(fight(1, 1, [1, 2]));
  setBloodDungeonFight(fight(2, 2, [1]));
  setBloodDungeonFight(fight(1, 3, [1]));
  // Chapter 5 is known and gets replaced; 6 is appended.
  for (const dupGroupCid of [5, 6]) setBloodDungeonBoxes({ dupGroupCid, boxes: [9] } as never);
  const { BloodDungeonNodes, BloodDungeonData } = MainPlayerData;
  const stars = Object.values(BloodDungeonNodes).map(node => [node.dupCid, node.stars]);
  expect(stars).toEqual([
    [1, [3, 1, 2]],
    [3, [1]],
  ]);
  // The list must grow along with the lookup by id, since the next stage is found from its last
  // node.
  const run = BloodDungeonData!.playerInfo!;
  expect([run.remainTimes, run.nodes.length]).toEqual([2, 2]);
  expect(run.groups.map(({ dupGroupCid, boxes }) => [dupGroupCid, boxes])).toEqual([
    [5, [9]],
    [6, [9]],
  ]);
});
