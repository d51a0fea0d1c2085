/** What the battle screen shows in place of a mode: the idle fight, between battles. */
export const IDLE = 1;

/** The ways to fight, by their numbers on the battle screen. */
export const Battle = {
  MAIN_LINE: 2,
  DAILY: 3,
  TRIAL_TOWER: 4,
  ENDLESS_TOWER: 5,
  ARENA: 20,
  GUILD_DUNGEON: 21,
  /** the run of battles over a board */
  PLANES: 22,
  /** the war of the guilds */
  LEAGUE: 23,
  CITY_WAR: 24,
  /** the one across servers */
  LADDER: 25,
  BLOODLINE: 26,
  /** the dungeon that is climbed floor by floor */
  CLIMB: 27,
} as const;

/**
 * The battle screen's modes. Each gives its fields, functions and notifications an ending (`fightRound_Daily`,
 * `ID_StartBattleDaily`) and has a place where its battle waits. Trust the number, not the word.
 */
export const battleModes = {
  [Battle.MAIN_LINE]: { word: '', slot: 'BattleDataSequence' },
  [Battle.DAILY]: { word: 'Daily', slot: 'Daily_BattleData' },
  [Battle.TRIAL_TOWER]: { word: 'Trail', slot: 'Trail_BattleData' },
  [Battle.ENDLESS_TOWER]: { word: 'Endless', slot: 'Endless_BattleData' },
  [Battle.ARENA]: { word: 'Pvp', slot: 'Pvp_BattleData' },
  [Battle.GUILD_DUNGEON]: { word: 'GuildFB', slot: 'GuildFB_BattleData' },
  [Battle.PLANES]: { word: 'Arena', slot: 'Arena_BattleData' },
  [Battle.LEAGUE]: { word: 'GuildGra', slot: 'GuildGra_BattleData' },
  [Battle.CITY_WAR]: { word: 'ZhanKeng', slot: 'ZhanKeng_BattleData' },
  [Battle.LADDER]: { word: 'PVPCS', slot: 'PVPCS_BattleData' },
  [Battle.BLOODLINE]: { word: 'Blood', slot: 'BloodFB_BattleData' },
  [Battle.CLIMB]: { word: 'Braid', slot: 'Braid_BattleData' },
} as const;

export type BattleMode = keyof typeof battleModes;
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
