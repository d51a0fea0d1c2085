/*
 * Looks up items, equipment, treasures, artifacts, draws and exchanges. Single lookups yield a
 * record or undefined, list lookups a new array whose records are still the store's own. Sorting
 * such an array touches nobody else, while writing to a record reaches every reader.
 */
import { find, type RowOf, rowsOf } from '../store.ts';
import { all, byId, length, where } from './lookup.ts';

/**
 * An artifact's skill rows are picked by the leading digits of their id, which supposes artifact
 * numbers of one digit: 2 takes 201, and 1 would take the rows of 12 as well. Rows with an empty
 * `extraAttrAdd` are left out.
 */
export const goods = {
  getItemDataByID: byId('item'),
  getAllItemData: all('item'),
  getUserProperty: byId('UserProperty'),
  getAllUserProperty: all('UserProperty'),
  getDropDataById: byId('drop'),

  getEquNewDataByID: byId('equipment'),
  getAllEquipData: all('equipment'),
  getAllZBMapData: all('equipment'),
  getEquSuitDataByID: byId('equipSuit'),

  getRuneDataById: byId('rune'),
  /** what it takes to make one of `num` treasures */
  getRuneCompundDataByLevelAndCount: (runeId: number, num: number): RowOf<'runeCompound'> | undefined =>
    rowsOf('runeCompound').find(row => row.runeId === runeId && row.num === num),

  getBloodBaseEquipById: byId('bloodBaseEquip'),
  getAllBloodBaseEquip: all('bloodBaseEquip'),
  getBloodSuitById: byId('bloodSuit'),
  getBloodAttrWashById: byId('bloodAttrWash'),
  getBloodSummonById: byId('bloodSummon'),
  // The settings are one record under the fixed key 1; without that row the result is undefined.
  getBloodConfig: () => find('bloodConfig', 1),

  getArtifactUnlockDataById: byId('artifactUnLock'),
  getArtifactUpDataById: byId('artifactUp'),
  getArtifactSkillDataById: byId('artifactSkillUp'),
  /** an artifact's skill levels that add attributes; its id is the first digit of theirs */
  getArtifactSkillAttrById: (artifact: number) =>
    rowsOf('artifactSkillUp').filter(
      row => String(row.id).startsWith(String(artifact)) && row.extraAttrAdd.length > 0,
    ),
  getArtifactRefineDataById: byId('artifactRefineUp'),

  getDrawBaseDataByType: byId('drawBase'),
  getDrawDataById: byId('draw'),
  getDrawDataArrByType: where('draw', 'type'),
  getDrawCardDataArrLength: length('draw'),

  getExchangeTypeDataByID: byId('exchangeType'),
  getExchangeTpeLength: length('exchangeType'),
  getExchangeDataByID: byId('exchange'),
};
