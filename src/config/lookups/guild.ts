/*
 * Answers questions about the guild tables, mostly with lookups bound to a table name. Binding
 * reads nothing: the first call opens the table, so `loadTables` has to come before it.
 */
import { find, type RowOf, rowsOf } from '../store.ts';
import { all, byId, firstWhere, type Id, where } from './lookup.ts';

type Grade = RowOf<'guildGradingIntegral'>;

/**
 * Both ends of a grade count. With grades of 0 to 99 and 100 to 199 points, 99 gives the first and
 * names the second as next, while 100 gives the second. In the last grade the next one is
 * undefined.
 */
export const guild = {
  getGuildFbInfoByID: byId('guildFb'),
  getGuildFbAllInfo: all('guildFb'),
  getGuildLvDataByLv: byId('guildLv'),
  getAllGuildMemActive: all('guildMemberActive'),
  getGuildMemActiveByLv: firstWhere('guildMemberActive', 'lv'),
  getGuildMemberActiveDataByLv: firstWhere('guildMemberActive', 'lv'),
  getGuildSkillDataByID: byId('guildSkill'),
  getGuildBaseData: byId('guildBase'),
  // Number turns "3" into 3, as the store's Map keeps the two apart; an absent row gives
  // undefined.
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
