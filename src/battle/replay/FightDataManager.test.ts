/*
 * Checks which decided battles get into a mode's place and what the player is then shown. The real
 * FightDataManager runs against drivers that just note their calls in `sent`, the list that also
 * takes the notifications, so one comparison covers both the calls and their order. The manager is
 * a singleton, so its places are emptied before each test.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { type BattleInfo, BattleInfoSchema } from '../../../generated/protocol/Battle_pb.ts';
import { HPEndlessTowerFightRetSchema } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { RewardInfoSchema } from '../../../generated/protocol/Reward_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { watch } from '../../net/testing.ts';
import { underWay } from '../../shell/underWay.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { FightDataManager } from './FightDataManager.ts';

const { Instance: fights } = FightDataManager;
const battle = (round: number): BattleInfo => create(BattleInfoSchema, { battleRound: round });
const open = (mode: number) => ['ID_OpenFightPanelByFast', mode];
let sent: unknown[];

beforeEach(() => {
  fights.clear();
  sent = watch();
  const driver = (mode: string) => ({
    UpdateState() {},
    QuitView: () => sent.push(`${mode} quits`),
    doFightEnd: () => sent.push(`${mode} ends`),
  });
  Object.assign(GamePrecedure.Instance.drivers, {
    _updateBattle: driver('main'),
    _updatePvpBattle: driver('arena'),
    _updateEndlessBattle: driver('endless'),
  });
});

test('a battle waits alone in its mode', () => {
  const [first, second] = [battle(1), battle(2)];
  fights.onReceiveBattleInfoSync(first);
  fights.onReceiveBattleInfoSync(second);
  fights.onReceiveZhanKengBattleInfoSync(second);
  // The second battle of the main line leaves no trace, not even a call of QuitView, which would
  // have stopped the replay of the first. City war has a place of its own, so the same battle gets
  // in there.
  expect(sent).toEqual(['main quits', open(2), open(24)]);
  expect([fights.BattleDataSequence, fights.ZhanKeng_BattleData]).toEqual([first, second]);
});

test('a quick battle in the arena ends at once, unless the player has gone elsewhere', () => {
  const isLeft = vi.spyOn(underWay, 'isLeft', 'get').mockReturnValue(true);
  MainPlayerData.ArenaQuickBattle = true;
  fights.onReceivePvpBattleInfoSync(battle(1));
  expect([sent.splice(0), fights.Pvp_BattleData]).toEqual([['arena quits'], battle(1)]);
  // A battle still in its place would make accept return at once, so the place is emptied by hand.
  fights.Pvp_BattleData = undefined;
  isLeft.mockRestore();
  fights.onReceivePvpBattleInfoSync(battle(1));
  MainPlayerData.ArenaQuickBattle = false;
  expect(sent).toEqual(['arena quits', 'arena ends']);
});

test('a run through the endless tower is shown once its last floor is there', () => {
  const floor = (round: number, isEnd: number, isOver = 0) =>
    fights.onReceiveEndlessBattleInfoSync(
      create(HPEndlessTowerFightRetSchema, { battleInfo: battle(round), isEnd, isOver }),
    );
  const rounds = () => [fights.Endless_BattleData, ...fights.Endless_BattleDataArr].map(b => b?.battleRound);
  floor(1, 0);
  floor(2, 0);
  expect([sent.length, fights.Endless_isOver]).toEqual([0, -1]);
  floor(3, 1);
  expect(sent).toEqual(['endless quits', open(5)]);
  expect(rounds()).toEqual([1, 2, 3]);
  floor(4, 1, 1);
  // Floor 4 comes while floor 1 holds the place: it joins the queue and turns isOver from 0 to 1,
  // but opens nothing, so `sent` stays at 2.
  expect([sent.length, fights.Endless_isOver, ...rounds()]).toEqual([2, 1, 1, 2, 3, 4]);
});

test('a battle of the floor-climbing dungeon has its reward with it', () => {
  const reward = create(RewardInfoSchema, { Gold: 5 });
  const own = create(BattleInfoSchema, { award: { coin: 7 } });
  fights.onReceiveBraidBattleInfoSync(battle(1), reward);
  expect(fights.Braid_BattleData?.award).toBe(reward);
  // Without this the first battle would still hold the place and the second would be dropped.
  fights.clear();
  fights.onReceiveBraidBattleInfoSync(own, reward);
  expect(fights.Braid_BattleData?.award?.coin).toBe(7);
});
