import { expect, test, vi } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { enemyTeam, type IdleFighter, Side } from './idleTeams.ts';

/** Who acts in a side's next seven turns, when its fighters have so much life. */
function turns(...lives: number[]): string {
  const side = new Side(lives.map((curHP, place) => ({ curHP, place })));
  return Array.from({ length: 7 }, () => side.next()?.place ?? '-').join('');
}

test('the living take turns; after the fifth place a side lets one pass', () => {
  expect(turns(1, 1, 1, 1, 1)).toBe('01234-0');
  expect(turns(1, 0, 1)).toBe('0202020');
  expect(turns(0, 1)).toBe('1111111');
  expect(turns(0, 0)).toBe('-------');
});

const own = (count: number, level: number) => Array(count).fill({ level }) as IdleFighter[];

test('half as many enemies come as the player sends, each in a cell of the stage, weaker for a beginner', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  MainPlayerData.mainFBInfo = { ingFbId: 3 } as never;
  const hero = { id: 10101, name: '蔡瑁', camp: 1, type: 2, initStar: 2000 };
  const stage = {
    card: [{ ...hero, atk: 90, atkAdd: 30000, hp: 500, hpAdd: 100000 }],
    mainFb: [{ id: 3, unitId: 7, chapterId: 1 }],
    formationData: [{ id: 4, posList: '2,5,7' }],
  };
  giveTables({ ...stage, unit: [{ id: 7, formation: 4 }] });
  const team = enemyTeam(own(5, 5));
  expect(team.map(({ pos }) => pos)).toEqual([2, 5, 7]);
  expect(team[0]).toMatchObject({ name: '蔡瑁', level: 5, attack: 130, hp: 500 });
  expect(enemyTeam(own(2, 6))).toMatchObject([{ attack: 450, hp: 1700 }]);
  // more enemies than cells, or a stage that is not in the tables
  expect(enemyTeam(own(9, 6))).toHaveLength(3);
  giveTables(stage);
  expect(enemyTeam(own(5, 6))).toEqual([]);
});
