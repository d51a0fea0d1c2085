import type { BattleInfo } from '../../generated/protocol/Battle_pb.ts';
import { find, type TableName } from '../config/store.ts';
import { withTexts } from '../config/texts.ts';
import { Battle, type BattleMode, type ShownMode } from '../state/battleModes.ts';
import { battleOf } from './replay/FightDataManager.ts';

/**
 * How each mode is called in each place. `{name}` is that of the stage, `{map}` its number, `@Guild` a text by its
 * key. Modes without a `table` have no stages.
 */
export const modeTexts = {
  [Battle.MAIN_LINE]: { table: 'mainFb', stage: '{name}', banner: '主线剧情·{name}', result: '主线副本' },
  [Battle.DAILY]: { table: 'dailyFb', stage: '{name}', banner: '日常副本·{name}', result: '日常副本' },
  [Battle.TRIAL_TOWER]: {
    table: 'trialTower',
    stage: '{name}',
    banner: '@LineUpIndex_2·{name}',
    result: '@LineUpIndex_2',
  },
  [Battle.ENDLESS_TOWER]: {
    table: 'endlessTower',
    stage: '@LineUpIndex_3第{map}关',
    banner: '@LineUpIndex_3第{map}关',
    result: '@LineUpIndex_3',
  },
  [Battle.ARENA]: { stage: '竞技场', banner: '竞技场', result: '竞技场' },
  [Battle.GUILD_DUNGEON]: {
    table: 'guildFb',
    stage: '{name}',
    banner: '@Guild副本·{name}',
    result: '@Guild副本',
  },
  [Battle.PLANES]: { stage: '火烧赤壁', banner: '火烧赤壁', result: '火烧赤壁' },
  [Battle.LEAGUE]: { stage: '@Guild联赛', banner: '@Guild联赛', result: '@Guild联赛' },
  [Battle.CITY_WAR]: { stage: '荆州争夺', banner: '荆州争夺', result: '荆州争夺' },
  [Battle.LADDER]: { stage: '跨服·斗魂竞技战场', banner: '跨服竞技', result: '跨服·斗魂竞技' },
  [Battle.BLOODLINE]: { stage: '血脉副本', banner: '血脉副本', result: '血脉副本' },
  [Battle.CLIMB]: { stage: '夷陵连营', banner: '夷陵连营', result: '夷陵连营' },
} as const satisfies Record<BattleMode, { table?: TableName; stage: string; banner: string; result: string }>;

type Column = Exclude<keyof (typeof modeTexts)[BattleMode], 'table'>;

/** How far a battle has come, of the rounds that it may take. */
export const roundText = (mode: ShownMode, round: number) =>
  `${round}/${mode === Battle.ARENA ? 20 : 15}回合`;

/** The stage that a battle is fought on, in modes that have some. */
export function stageOf(mode: BattleMode, battle?: BattleInfo): { name: string; unitId: number } | undefined {
  const row = modeTexts[mode];
  const stage = 'table' in row ? find(row.table, battle?.mapId ?? 0) : undefined;
  return stage && { name: stage.name, unitId: 'unit' in stage ? stage.unit : stage.unitId };
}

/** What a mode's battle is called in that place: the one that waits or plays, if no other is given. */
export function modeText(mode: BattleMode, column: Column, battle = battleOf(mode)): string {
  return withTexts(modeTexts[mode][column])
    .replace('{map}', String(battle?.mapId ?? ''))
    .replace('{name}', stageOf(mode, battle)?.name ?? '');
}
