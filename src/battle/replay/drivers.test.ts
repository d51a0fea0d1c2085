/*
 * Plays whole battles through the real game loop, one updateTick at a time, and checks when and in
 * which order the drivers send their notes. `start` puts a battle into its place and has it
 * prepared, `stepsOf` counts the steps until a note comes, and `watching` sets which battle screen
 * the player seems to have open. Drivers, places and speed are shared by all tests, so each one
 * begins by resetting them.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { type BattleInfo, BattleInfoSchema } from '../../../generated/protocol/Battle_pb.ts';
import { HPEndlessTowerFightRetSchema } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { giveTables } from '../../config/testing.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { watch } from '../../net/testing.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { myFacade } from '../../shell/myFacade.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { driverOf, flagOf } from '../modes.ts';
import { drivers } from './drivers.ts';
import { battleOf, FightDataManager } from './FightDataManager.ts';

const { Instance: fights } = FightDataManager;
const game = GamePrecedure.Instance;
let sent: unknown[];

/** a battle whose actions take these times */
const battle = (times: number[], more: Partial<Pick<BattleInfo, 'fightResult' | 'RewardInfo'>> = {}) =>
  create(BattleInfoSchema, {
    battleData: {
      character: [
        { type: 1, pos: 2, name: '赵云' },
        { type: 2, pos: 2, name: '吕布' },
      ],
      actions: times.map(costTime => ({ round: 1, type: 7, costTime })),
    },
    fightResult: 1,
    ...more,
  });

const start = (mode: BattleMode, record: BattleInfo) => {
  // Besides filling the place, accept calls the driver's QuitView; a driver whose last battle has
  // ended would otherwise stay in its end state and not prepare the new one.
  fights.accept(mode, record);
  game.updating.add(flagOf(mode));
  // The first step just prepares the battle, and its notes are thrown away, so counting starts
  // with the first wait.
  game.updateTick();
  sent.length = 0;
};
const names = () => sent.map(note => (Array.isArray(note) ? note[0] : note));

/** On which steps a notification comes. */
function stepsOf(note: string, until = 400): number[] {
  const steps: number[] = [];
  for (let step = 1; step <= until; step++) {
    game.updateTick();
    if (names().includes(note)) steps.push(step);
    // Emptied after each step, so a note counts for the step that sent it and no other.
    sent.length = 0;
  }
  return steps;
}

const watching = (panelType: number, isOnShow = true) =>
  vi.spyOn(myFacade.instance, 'retrieveMediator').mockReturnValue({ panelType, isOnShow } as never);

beforeEach(() => {
  game.dispose();
  fights.clear();
  MainPlayerData.clear();
  // The speed is kept outside MainPlayerData, whose clear doesn't reach it, and one test turns it
  // on.
  GlobalVas.isFightSpeed = false;
  giveTables({
    FightLogConfig: [
      { key: 'Victory', template: '胜', values: '0' },
      { key: 'Lose', template: '负', values: '0' },
    ],
  });
  // Undoes the screen that the last test was watching; done after `watching(1)` it would remove
  // the new one too.
  vi.restoreAllMocks();
  sent = watch();
  watching(1);
});

test('actions come at the pace of their times, counted in steps', () => {
  start(3, battle([1000, 1000, 1000]));
  // A wait must be exceeded, not just reached. At 60 steps a second, 1500 ms are 90 steps, so the
  // first action comes on step 91; each 1000 ms then take 61 more: 152, 213, and 274 for the
  // result.
  expect(stepsOf('ID_onShowActionEffectDaily')).toEqual([91, 152, 213]);
  start(3, battle([1000, 1000, 1000]));
  expect(stepsOf('ID_OpenFightOverPanelDaily')).toEqual([274]);
  start(3, battle([]));
  expect(stepsOf('ID_OpenFightOverPanelDaily')).toEqual([91]);
});

test('the speed changes from the next action on', () => {
  start(3, battle([1000, 1000, 1200, 0]));
  expect(stepsOf('ID_onShowActionEffectDaily', 100)).toEqual([91]);
  // Nine steps of the second wait have passed by now, so 61 - 9 = 52 are left at the old speed.
  // Then the times are halved: 1000 ms take 31 steps, up to 83, and 1200 ms take 37, up to 120.
  GlobalVas.isFightSpeed = true;
  // the wait that runs keeps its length
  expect(stepsOf('ID_onShowActionEffectDaily')).toEqual([52, 83, 120]);
});

// 1: he has turned to the idle fight
test.for([2, 1])('a skipped battle ends with its result alone and leaves its place (watching %i)', shown => {
  watching(shown);
  const reward = create(BattleInfoSchema, { RewardInfo: { Gold: 5 } }).RewardInfo;
  start(2, battle([1000], { RewardInfo: reward }));
  driverOf(2)?.doFightEnd();
  const rule = '-'.repeat(41);
  expect(sent).toEqual([
    ['ID_OpenFightOverPanel', [1, reward]],
    ['ID_AddBattleLog', `${rule}\n胜\n${rule}`],
    ['ID_OpenFight', 1],
  ]);
  // The place is free and the loop no longer runs the mode, so its next battle can be accepted.
  expect([battleOf(2), game.updating.size]).toEqual([undefined, 0]);
  sent.length = 0;
  start(3, battle([], { fightResult: 0 }));
  expect(drivers.FightHelpManager_Daily).toBe(driverOf(3));
  driverOf(3)?.doFightEnd();
  // A defeat carries no reward, and a mode other than the main line doesn't open the idle fight
  // afterwards.
  expect(sent).toEqual([
    ['ID_OpenFightOverPanelDaily', [2]],
    ['ID_AddBattleLogDaily', `${rule} \n负\n${rule}`],
  ]);
});

test('the enemies of the main line have new names each time, in the log too', () => {
  giveTables({
    FightLogConfig: [{ key: 'FightDefence', template: '守:', values: '0' }],
    mainFb: [{ id: 101, chapterId: 1 }],
    MonsterRes: [{ id: 101, type: 2, name: '飞熊军' }],
  });
  MainPlayerData.mainFBInfo = { ingFbId: 101 } as typeof MainPlayerData.mainFBInfo;
  // Not through `start`, which would throw away the notes of the preparation that are checked
  // here.
  fights.accept(2, battle([]));
  game.updating.add(flagOf(2));
  game.updateTick();
  // The new name is written into the battle's own record before the log opens, so the screen and
  // the log agree.
  expect(battleOf(2)?.battleData?.character.map(({ name }) => name)).toEqual(['赵云', '飞熊军']);
  expect(names().slice(-3)).toEqual(['ID_resetAllCharacter', 'ID_AddBattleLog', 'ID_StartBattle']);
  expect(JSON.stringify(sent)).toContain('守:飞熊军');
});

test('an endless run plays floor after floor; only its end has a result or offers a skill', () => {
  const run = (isOver: number) => {
    for (const isEnd of [0, 0, 1]) {
      // Just the last floor of a run that is over counts as lost.
      const floor = { battleInfo: battle([], { fightResult: isEnd && isOver ? 0 : 1 }), isEnd, isOver };
      fights.onReceiveEndlessBattleInfoSync(create(HPEndlessTowerFightRetSchema, floor));
    }
    game.updating.add(flagOf(5));
    sent.length = 0;
    // A floor without actions takes at most 92 steps, one to prepare and 91 to wait, so 3 * 93 =
    // 279 steps see the whole run.
    for (let step = 0; step < 3 * 93; step++) game.updateTick();
    return names().filter(name => !/BattleLog|resetAll|StartBattle/.test(String(name)));
  };
  const floors = ['ID_UpdateNextEndlessFightData', 'ID_UpdateNextEndlessFightData'];
  expect(run(1)).toEqual([...floors, 'ID_OpenFightOverPanelEndless']);
  watching(5);
  expect(run(0)).toEqual([...floors, 'ENDLESS_TOWER_GET_RAND_SKILL_C']);
  expect(MainPlayerData.EndlessNeedSkill).toBe(false);
  // With the screen closed the request for a skill isn't sent; EndlessNeedSkill remembers that it
  // is due.
  watching(5, false);
  expect(run(0)).toEqual(floors);
  expect([MainPlayerData.EndlessNeedSkill, fights.Endless_BattleData]).toEqual([true, undefined]);
});
