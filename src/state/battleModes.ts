/** The battle screen's modes, and the ending that each gives its fields and functions. */
export const battleModes = {
  /** main line */
  2: '',
  /** daily dungeons */
  3: '_Daily',
  /** trial tower */
  4: '_Trail',
  /** endless tower */
  5: '_Endless',
  /** arena */
  20: '_Pvp',
  /** guild dungeon */
  21: '_GuildFB',
  /** board-game battlefield */
  22: '_Arena',
  /** guild war */
  23: '_GuildGra',
  /** city war */
  24: '_ZhanKeng',
  /** cross-server ladder */
  25: '_PVPCS',
  /** bloodline dungeon */
  26: '_Blood',
  /** floor-climbing dungeon */
  27: '_Braid',
} as const;

export type BattleMode = keyof typeof battleModes;
export type BattleSuffix = (typeof battleModes)[BattleMode];

/** One field or function for each mode: `perMode('fightRound', () => 0)` makes `fightRound`, `fightRound_Daily` … */
export function perMode<Name extends string, T>(name: Name, make: (suffix: BattleSuffix) => T) {
  const entries = Object.values(battleModes).map(suffix => [`${name}${suffix}`, make(suffix)]);
  return Object.fromEntries(entries) as Record<`${Name}${BattleSuffix}`, T>;
}
