/*
 * Offers the lookups of `pvp` and `guild` together in one object, under the same names and over
 * the same tables. The store keeps one record for each key, so a row asked for here is the very
 * object that those two return. The functions are built separately, though: changing the grade
 * rule here leaves the one in `guild` as it was.
 */
import { find, type RowOf, rowsOf } from '../store.ts';
import { all, byId, firstWhere, type Id, length, where } from './lookup.ts';

/**
 * Lets the points lookups write out their undefined: `[0]` of an empty list is undefined, which
 * the type of an index access doesn't tell by default.
 */
type Grade = RowOf<'guildGradingIntegral'>;

/**
 * Where grades overlap, the one with the lowest key wins. The next grade is found without the
 * present one: with minimums of 0, 100 and 300, 100 points lead to the grade at 300, and 300
 * points to undefined. The sort only reorders the array that filter has just made.
 */
export const rivals = {
  getmineFightDataById: byId('minefight'),
  getAllmineFightData: all('minefight'),
  getmineFightBaseById: byId('mineFightBase'),

  getPvpConfigData: byId('PvpConfig'),
  getAllPvpConfigData: all('PvpConfig'),
  getAllRankAwardData: all('rankAward'),
  /** ranking lists are found by their type */
  getRankListDataByType: byId('rankListBase'),
  getRankListLength: length('rankListBase'),
  getAwardBaseDataById: byId('awardBase'),
  getAwardBaseDataByType: where('awardBase', 'type'),
  getAllCSRankAwardData: () => rowsOf('awardBase').filter(row => row.type === 18),
  getCrossSeverBaseData: byId('crossServerBase'),
  /** the season: the table's last row */
  getCstime: () => rowsOf('cstime').at(-1),

  getGuildFbInfoByID: byId('guildFb'),
  getGuildFbAllInfo: all('guildFb'),
  getGuildLvDataByLv: byId('guildLv'),
  getAllGuildMemActive: all('guildMemberActive'),
  getGuildMemActiveByLv: firstWhere('guildMemberActive', 'lv'),
  getGuildMemberActiveDataByLv: firstWhere('guildMemberActive', 'lv'),
  getGuildSkillDataByID: byId('guildSkill'),
  getGuildBaseData: byId('guildBase'),
  // The value stays a text, so a caller who calculates with it has to convert it first.
  getGuildBaseValue: (id: Id): string | undefined => find('guildBase', Number(id))?.value,

  getGuildGraRewardData: byId('guildGradingAward'),
  getGuildGraRewardDataByType: where('guildGradingAward', 'type'),
  getGuildIntergralData: byId('guildGradingIntegral'),
  /** the grade that a guild has with its points */
  getGuildIntergralDataByJiFen: (points: number): Grade | undefined =>
    rowsOf('guildGradingIntegral').find(row => row.minIntegral <= points && points <= row.maxIntegral),
  /** the one that it reaches next */
  getNextIntergralDataByJiFen: (points: number): Grade | undefined =>
    rowsOf('guildGradingIntegral')
      .filter(row => row.minIntegral > points)
      .sort((a, b) => a.minIntegral - b.minIntegral)[0],
};
