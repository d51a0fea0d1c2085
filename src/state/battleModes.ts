/**
 * The battle screen's modes. Each gives its fields, functions and notifications an ending (`fightRound_Daily`,
 * `ID_StartBattleDaily`) and has a place where its battle waits. Trust the number, not the word.
 */
export const battleModes = {
  /** main line */
  2: { word: '', slot: 'BattleDataSequence' },
  /** daily dungeons */
  3: { word: 'Daily', slot: 'Daily_BattleData' },
  /** trial tower */
  4: { word: 'Trail', slot: 'Trail_BattleData' },
  /** endless tower */
  5: { word: 'Endless', slot: 'Endless_BattleData' },
  /** arena */
  20: { word: 'Pvp', slot: 'Pvp_BattleData' },
  /** guild dungeon */
  21: { word: 'GuildFB', slot: 'GuildFB_BattleData' },
  /** board-game battlefield */
  22: { word: 'Arena', slot: 'Arena_BattleData' },
  /** guild war */
  23: { word: 'GuildGra', slot: 'GuildGra_BattleData' },
  /** city war */
  24: { word: 'ZhanKeng', slot: 'ZhanKeng_BattleData' },
  /** cross-server ladder */
  25: { word: 'PVPCS', slot: 'PVPCS_BattleData' },
  /** bloodline dungeon */
  26: { word: 'Blood', slot: 'BloodFB_BattleData' },
  /** floor-climbing dungeon */
  27: { word: 'Braid', slot: 'Braid_BattleData' },
} as const;

export type BattleMode = keyof typeof battleModes;
/** What the battle screen shows in place of a mode: the idle fight, between battles. */
export const IDLE = 1;
/** The modes in which something is unlike the others. */
export const MAIN_LINE = 2;
export const ENDLESS_TOWER = 5;
export const ARENA = 20;
export const BLOODLINE = 26;
export const CLIMB = 27;

export type ShownMode = BattleMode | typeof IDLE;
type Modes = typeof battleModes;

/** "" or "_Daily": the ending of a mode's fields and functions. */
type EndingOf<M extends BattleMode> = Modes[M]['word'] extends '' ? '' : `_${Modes[M]['word']}`;
export type BattleEnding = { [M in BattleMode]: EndingOf<M> }[BattleMode];

export const modeNumbers = Object.keys(battleModes).map(Number) as BattleMode[];

export function endingOf(mode: BattleMode): BattleEnding {
  const { word } = battleModes[mode];
  return word && `_${word}`;
}

/** One field or function for each mode: `perMode('fightRound', () => 0)` makes `fightRound`, `fightRound_Daily` … */
export function perMode<Name extends string, T>(
  name: Name,
  make: (ending: BattleEnding, mode: BattleMode) => T,
) {
  const entries = modeNumbers.map(mode => [`${name}${endingOf(mode)}`, make(endingOf(mode), mode)]);
  return Object.fromEntries(entries) as Record<`${Name}${BattleEnding}`, T>;
}
