/*
 * Serves the tables of mine fights, rankings, their awards and the season. Nothing is kept here:
 * each call asks the store, so a newly loaded file counts at once.
 */
import { rowsOf } from '../store.ts';
import { all, byId, length, where } from './lookup.ts';

/**
 * `getRankListDataByType` passes the type as the row's key and yields one record, while
 * `getAwardBaseDataByType` compares a column and yields a list.
 */
export const pvp = {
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
  // The same rows as `getAwardBaseDataByType(18)` gives; an empty list if there are none.
  getAllCSRankAwardData: () => rowsOf('awardBase').filter(row => row.type === 18),
  getCrossSeverBaseData: byId('crossServerBase'),
  /** the season: the table's last row */
  getCstime: () => rowsOf('cstime').at(-1),
};
