import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { BattleInfo_Action } from '../../../generated/protocol/Battle_pb.ts';
import { fightersOf } from '../../battle/modes.ts';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { watch } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import { openStage } from '../../platform/testing.ts';
import { create } from '../../platform/ui/component.ts';
import { pose } from '../../platform/ui/pose.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { PlayerInfo } from '../../state/PlayerInfo.ts';
import { showActionEffect } from './actions.ts';
import { clearCard, setFitemCardInfo } from './cards.ts';
import { type Battlefield, PlayerPos } from './field.ts';

const MODE = 3;
const SKILL = 1;
const BUFFS = 2;
const SKIPPED = 3;
const CHARGE = 7;
const [DAMAGE, CRITICAL, MISS, HEALED, REVIVED, LINKED, REBOUND] = [0, 1, 2, 4, 6, 9, 10];
const [GAINED, LOST, RAN_OUT] = [14, 15, 18];
let screen: Battlefield;

beforeAll(async () => {
  await openStage('Comp_Common', 'Panel_Zhandou', 'Fight_Effects');
  giveTexts();
  const looks = { attackEffect: 'fire_shot', hurtEffect: 'fire_hit' };
  giveTables({
    skills: [
      ...[1, 2, 3, 4, 5, 6].map(way => ({ id: way, name: '火攻', actionType: way, skillType: 1, ...looks })),
      { id: 12, actionType: 2, attackEffect: '0', hurtEffect: '0' },
      { id: 14, actionType: 4, attackEffect: '0', hurtEffect: '0' },
    ],
    buffs: [
      { id: 1, showId: 1, desc: '灼烧', isShow: 1 },
      { id: 2, showId: 2, desc: '中毒', isShow: 1 },
      { id: 3, showId: 3, desc: '致盲', isShow: 1 },
    ],
  });
  const ui = create('zhandou_win');
  const fightItemArr = PlayerPos.map(() => create('Com_card'));
  ui.m_field.append(...fightItemArr.map(card => card.el));
  stage.el.append(ui.el);
  screen = { ui, fightItemArr, panelType: MODE, isOnShow: true } as Battlefield;
});

beforeEach(() => {
  vi.restoreAllMocks();
  MainPlayerData.clear();
  screen.panelType = MODE;
  screen.fightItemArr.forEach(clearCard);
  for (const place of [0, 4, 9, 10, 12]) {
    const { x: startX, y: startY } = PlayerPos[place];
    const fighter = Object.assign(PlayerInfo.take(), {
      startX,
      startY,
      fightIndex: place,
      curHP: 1000,
      maxHP: 1000,
    });
    fighter.fightPos = (place % 10) + 1;
    fightersOf(MODE)[place] = fighter;
    setFitemCardInfo(screen.fightItemArr[place], fighter);
  }
});

type Told = [place: number, effectType: number, effectValue: number, hp: number, more?: object];
const person = ([place, effectType, effectValue, hp, more]: Told) => ({
  ...{ type: place < 10 ? 1 : 2, pos: (place % 10) + 1, hp: BigInt(hp), effect: { effectType, effectValue } },
  ...{ buffInfo: [], changeBuffIds: [], ...more },
});
function act(
  type: number,
  active: Told | undefined,
  passive: Told[] = [],
  skillId = 0,
  mode: 3 | 20 = MODE,
  buffId = 0,
): void {
  const action = {
    round: 4,
    type,
    skillId,
    buffId,
    active: active && person(active),
    passive: passive.map(person),
  };
  showActionEffect(screen, action as unknown as BattleInfo_Action, mode);
}
/** What is to be read on the field now. */
const told = () =>
  [...screen.ui.m_field.querySelectorAll('.DmgNum b:not([data-off]), .buffAddItem b')].map(
    el => el.textContent,
  );
const enemy = () => screen.fightItemArr[10];

test.each<[string, number, number, number, string[], object]>([
  ['damage', DAMAGE, 300, 700, ['-300'], { life: 70, alpha: 1 }],
  ['damage that a shield took whole', DAMAGE, 0, 700, [], { life: 100, alpha: 1 }],
  ['a critical blow', CRITICAL, 300, 700, ['暴击\n300'], { life: 70, alpha: 1 }],
  ['a miss', MISS, 0, 1000, ['闪避'], { life: 100, alpha: 1 }],
  ['a last blow', DAMAGE, 300, 0, ['-300'], { life: 0, alpha: 0 }],
  ['healing', HEALED, 300, 900, ['+300'], { life: 90, alpha: 1 }],
  ['returned damage', REBOUND, 300, 700, ['反伤-300'], { life: 70, alpha: 1 }],
])('%s is seen on a fighter', (_, effect, value, hp, texts, left) => {
  act(BUFFS, undefined, [[10, effect, value, hp]]);
  clock.step();
  expect(told()).toEqual(texts);
  clock.step(600);
  expect({ life: enemy().m_hp.value, alpha: enemy().alpha }).toEqual(left);
});

test('who rises while he still fades stays', () => {
  act(BUFFS, undefined, [[10, DAMAGE, 1000, 0]]);
  clock.step(100);
  act(BUFFS, undefined, [[10, REVIVED, 500, 500]]);
  clock.step(1000);
  expect([enemy().alpha, enemy().m_hp.value]).toEqual([1, 50]);
});

/** When each text is first seen, in milliseconds from now. */
function course(ms = 2000): Record<string, number> {
  const seen: Record<string, number> = {};
  clock.step(1);
  for (let time = 0; time <= ms; time += 50) {
    for (const text of told()) seen[text!] ??= time;
    clock.step(50);
  }
  return seen;
}

test('words about a fighter are told one after the other; losses of one kind as their sum', () => {
  act(BUFFS, undefined, [
    [10, LINKED, 300, 700],
    [10, GAINED, 0, 700, { changeBuffIds: [1, 99], buffInfo: [{ buffId: 1 }] }],
    [12, LINKED, 300, 700],
    [10, LINKED, 200, 500],
    [10, LOST, 0, 500, { changeBuffIds: [1, 2], buffInfo: [{ buffId: 1 }] }],
    [12, RAN_OUT, 0, 700, { changeBuffIds: [3] }],
  ]);
  const [second, third] = [350, 700];
  const words = { 灼烧: second, '致盲 消失': second, '中毒 消失': third };
  expect(course()).toEqual({ '灵魂连接-500': 0, '灵魂连接-300': 0, ...words });
});

test('who loses his turn is seen to, with the buff that is to blame', () => {
  const buffInfo = [{ buffId: 1 }, { buffId: 3 }];
  act(SKIPPED, [10, 0, 0, 1000, { buffInfo }], [], 0, MODE, 3);
  expect(enemy().m_buffs.rows.map(row => row.lit.playing)).toEqual([false, true]);
  expect(pose(enemy().m_body).x).not.toBe(0);
});

test.each([
  ['melee', 1, 250, 250],
  ['melee in turn', 3, 250, 600],
  ['shots', 2, 200, 200],
  ['shots in turn', 4, 200, 400],
  ['spells', 5, 150, 150],
  ['spells in turn', 6, 150, 300],
  ['shots that no picture shows', 12, 0, 0],
  ['shots in turn that no picture shows', 14, 0, 0],
])('%s reach everyone, and the striker is home again', (_, skill, first, second) => {
  act(
    SKILL,
    [0, 0, 0, 1000],
    [
      [10, DAMAGE, 100, 900],
      [10, GAINED, 0, 900, { changeBuffIds: [1] }],
      [12, CRITICAL, 200, 800],
    ],
    skill,
  );
  const { '-100': one, 灼烧: buff, '暴击\n200': two } = course();
  expect([one, buff, two]).toEqual([first, first, second]);
  expect(screen.fightItemArr[0]).toMatchObject({ ...PlayerPos[0], scale: 1 });
  expect(screen.ui.m_field.childElementCount).toBe(20);
});

test('a reset ends a blow under way, and what it showed', () => {
  act(
    SKILL,
    [0, 0, 0, 1000],
    [
      [10, DAMAGE, 100, 900],
      [12, DAMAGE, 200, 800],
    ],
    3,
  );
  clock.step(400);
  screen.fightItemArr.forEach(clearCard);
  clock.step(50);
  expect(screen.ui.m_field.childElementCount).toBe(20);
  expect(course()).toEqual({});
  expect(screen.fightItemArr.map(({ x, y }) => ({ x, y }))).toEqual(PlayerPos);
});

test('a battle that does not show goes on unseen', () => {
  const sent = watch();
  fightersOf(20)[10] = Object.assign(PlayerInfo.take(), { curHP: 1000 });
  screen.ui.m_round.textContent = '2/15回合';
  act(BUFFS, undefined, [[10, DAMAGE, 100, 900, { buffInfo: [{ buffId: 1 }] }]], 0, 20);
  expect(fightersOf(20)[10]).toMatchObject({ curHP: 900, buffArr: [{ buffId: 1 }] });
  expect([sent, told(), screen.ui.m_round.textContent]).toEqual([
    [['ID_UpdateFightBuff', 20]],
    [],
    '2/15回合',
  ]);
});

test('an artifact keeps its charge until it acts', () => {
  const artifact = fightersOf(MODE)[9]!;
  act(CHARGE, [9, 19, 2, 1]);
  expect([artifact.shenqiCount, Math.round(screen.fightItemArr[9].m_charge.value)]).toEqual([2, 67]);
  act(SKILL, [9, 0, 0, 1], [[10, DAMAGE, 100, 900]], 2);
  expect(artifact.shenqiCount).toBe(0);
});

test('once as many pictures were made as show at once, no more are', () => {
  const made = vi.spyOn(document, 'importNode');
  const battle = () => {
    for (const way of [1, 2, 3, 4, 5, 6]) {
      act(
        SKILL,
        [0, 0, 0, 1000],
        [
          [10, DAMAGE, 100, 900],
          [12, GAINED, 0, 800, { changeBuffIds: [1] }],
        ],
        way,
      );
      clock.step(1500);
    }
  };
  battle();
  made.mockClear();
  battle();
  expect(made).not.toHaveBeenCalled();
});
