/*
 * Checks the words of the battle log, from an action as the server sends it to the text in the
 * notification. Each test gets small tables and a log of mode 3 with one fighter on each side;
 * `entry` feeds it an action and returns the text, or undefined if nothing was sent. The round
 * counters live in MainPlayerData and outlast a log, so they are cleared first.
 */
import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import {
  BattleInfo_ActionSchema,
  BattleInfo_CharacterSchema,
  type BattleInfo_PersonSchema,
} from '../../../generated/protocol/Battle_pb.ts';
import { giveTables } from '../../config/testing.ts';
import { watch } from '../../net/testing.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { FightLog } from './FightLog.ts';

const { actionType: does, ActioneffectType: effect } = GlobalVas;
type Person = MessageInitShape<typeof BattleInfo_PersonSchema>;
type Action = MessageInitShape<typeof BattleInfo_ActionSchema>;

let log: FightLog;
let sent: unknown[];

const line = (key: string, template: string, values = '0') => ({ key, template, values });

beforeEach(() => {
  MainPlayerData.clear();
  giveTables({
    FightLogConfig: [
      line('FightStart', '开始'),
      line('FightAttack', '攻:'),
      line('FightDefence', '守:'),
      line('RoundConfig', '第{0}回合'),
      line('101', '{0}因{1}停手', '10001,10004'),
      line('201', '{0}攻击', '10001'),
      line('202', '{0}施展{1}', '10001,10003'),
      line('203', '{0}触发{1}', '10001,10003'),
      // 99999 is a code of a newer server
      line('501', '{0}伤{1}({2})', '10001,99999,10005,10006'),
      line('301', '{0}燃烧', '10002'),
      line('311', '{0}得{1}', '10001,10007'),
      line('312', '{0}失{1}', '10001,10007'),
    ],
    skills: [
      { id: 1, isNomalSkill: 1 },
      { id: 2, name: '突刺', skillType: 1 },
      { id: 3, name: '无声' },
    ],
    buffs: [
      { id: 11, desc: '眩晕' },
      { id: 12, desc: '灼烧' },
    ],
  });
  sent = watch();
  log = new FightLog(3);
  log.FightChar[2] = create(BattleInfo_CharacterSchema, { name: '赵云', hp: 800n });
  // The enemy stands at position 2 like the own fighter, so his index is 2 + 10 = 12. His name
  // looks like markup and like a placeholder: both must come out as plain text, split by the
  // invisible U+2060.
  log.FightChar[12] = create(BattleInfo_CharacterSchema, { name: '[x]{1}', hp: 300n });
});

const own = '[color=#2a8506]赵云[/color]';
const enemy = '[color=#a21212][\u2060x]{\u20601}[/color]';
const at = (type: number, more: Person = {}): Person => ({ type, pos: 2, ...more });
/**
 * The hp is what the blow has left: 100 of the fighter's 300 gives 33.3%.
 */
const hurt = (hp: bigint, effectType: number = effect.EFFECT_SKILL_DAMAGE) =>
  at(2, { hp, effect: { effectType, effectValue: 50 } });

/** what the log tells of an action, if anything */
function entry(type: number, action: Action): unknown {
  // Emptied so that the first note afterwards belongs to this action.
  sent.length = 0;
  const whole = { type, active: at(1), ...action } as Action;
  log.AddActionIntoBattleLog(create(BattleInfo_ActionSchema, whole));
  return sent.length ? (sent[0] as string[])[1] : undefined;
}

test.each<[string, number, Action, string | undefined]>([
  [
    'a blow',
    does.ACTION_USE_SKILL,
    { skillId: 1, passive: [hurt(100n)] },
    `${own}攻击\n    ${enemy}伤50(血量33.3%)`,
  ],
  ['a skill without a target', does.ACTION_USE_SKILL, { skillId: 2 }, `${own}施展突刺`],
  [
    'targets of which nothing can be told',
    does.ACTION_USE_SKILL,
    { skillId: 1, passive: [hurt(0n), hurt(300n), at(2)] },
    `${own}攻击\n    ${enemy}伤50(血量0%)\n    ${enemy}伤50(血量100%)\n`,
  ],
  ['a skill that comes by itself', does.ACTION_TRIGGER_SKILL, { skillId: 2 }, `${own}触发突刺`],
  ['one that nobody sees', does.ACTION_TRIGGER_SKILL, { skillId: 3, round: 5 }, undefined],
  ['a lost turn', does.ACTION_BUFF_SKIP, { buffId: 11 }, `${own}因眩晕停手`],
  ['a pause', does.ACTION_BUFF_SKIP, {}, undefined],
  [
    'buffs at work, known and unknown',
    does.ACTION_TRIGGER_BUFF,
    {
      passive: [
        hurt(5n, effect.EFFECT_BUFF_DAMAGE),
        hurt(5n),
        at(1, { effect: { effectType: effect.EFFECT_ADD_BUFF }, changeBuffIds: [11, 99, 12] }),
        at(1, {
          effect: { effectType: effect.EFFECT_REMOVE_BUFF },
          changeBuffIds: [11, 12],
          buffInfo: [{ buffId: 12 }],
        }),
      ],
    },
    `${enemy}燃烧\n${own}得眩晕\n${own}得灼烧\n${own}失眩晕`,
  ],
  [
    'buffs of a new round',
    does.ACTION_ROUND_START,
    { passive: [at(1, { changeBuffIds: [12] })] },
    `${own}得灼烧`,
  ],
  [
    'buffs that have run out',
    does.ACTION_UPDATE_BUFF,
    {
      passive: [
        at(1, { effect: { effectType: effect.EFFECT_NATURALLY_REMOVE }, changeBuffIds: [11, 12] }),
        at(2, { changeBuffIds: [11] }),
      ],
    },
    `${own}失眩晕\n${own}失灼烧`,
  ],
  ['a charged artifact', does.ACTION_ARTIFACT_UPDATE, { round: 5 }, undefined],
  [
    'a text that is missing',
    does.ACTION_USE_SKILL,
    { skillId: 1, passive: [hurt(1n, effect.EFFECT_MISS)] },
    `${own}攻击\n`,
  ],
])('%s', (_, type, action, told) => {
  // Round 0 equals the cleared counter, so no header gets into the texts; a case can still bring
  // its own round.
  expect(entry(type, { round: 0, ...action })).toBe(told);
});

test('a round begins with its first line, and each mode counts its own', () => {
  const blow = (round: number) => entry(does.ACTION_USE_SKILL, { skillId: 1, round });
  expect(blow(1)).toBe(`第1回合\n${own}攻击`);
  expect(blow(1)).toBe(`${own}攻击`);
  // An action that the log passes over must not use up the header of round 2: the next action,
  // which has no lines of its own, still brings it.
  expect(entry(does.ACTION_ARTIFACT_UPDATE, { round: 2 })).toBeUndefined();
  expect(entry(does.ACTION_UPDATE_BUFF, { round: 2 })).toBe('第2回合');
  // At the start of a round the line break after the header stays even if no buff follows, unlike
  // in the entry before.
  expect(entry(does.ACTION_ROUND_START, { round: 3 })).toBe('第3回合\n');
  expect([MainPlayerData.fightRound_Daily, MainPlayerData.fightRound]).toEqual([3, 0]);
});

test('the log opens with both sides; names can hold no markup', () => {
  const character = (type: number, name: string) => create(BattleInfo_CharacterSchema, { type, name });
  const fighters = [character(1, '赵云'), character(2, '[color=#ffffff]'), character(1, '关羽')];
  log.initFightLog(fighters);
  // Mode 2 is the main line: its two sides have no leading space, and a side without fighters
  // leaves just its label.
  new FightLog(2).initFightLog([]);
  const rule = '-'.repeat(41);
  expect(sent).toEqual([
    ['ID_AddBattleLogDaily', `开始\n 攻:赵云,关羽\n 守:[\u2060color=#ffffff]\n${rule}`],
    ['ID_AddBattleLog', `开始\n攻:\n守:\n${rule}`],
  ]);
});
