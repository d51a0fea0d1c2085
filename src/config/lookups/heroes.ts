/*
 * Serves the tables of heroes, their skills, buffs and formations. The records are the store's
 * own, converted once and then handed to every caller, so a field changed by one shows for all.
 */
import { rowsOf } from '../store.ts';
import { all, byId, length } from './lookup.ts';

/**
 * `getCardDataArrLength` is the highest key plus one, not a count: keys 1, 2 and 5 give 6, and a
 * walk from 0 meets undefined at 0, 3 and 4. The treasure skills lie strictly between the bounds,
 * so 700001 to 799999, and a level without any gives an empty list.
 */
export const heroes = {
  getRoleDataByID: byId('role'),
  getCardDataByID: byId('card'),
  getAllCardData: all('card'),
  getCardDataArrLength: length('card'),
  getCardLvDataByLvId: byId('cardLv'),
  getCardStepDataBystepId: byId('cardSteps'),
  getCardStarDataByStarId: byId('cardStar'),
  getCardBookData: all('cardCollection'),
  getCardBookById: byId('cardCollection'),
  getPlayerLvDataByLv: byId('playerLv'),
  getPowerCountDataById: byId('powerCount'),

  getNewSkillsDataById: byId('skills'),
  /** the skills that treasures of a level can have */
  getRunesSkillsByLevel: (level: number) =>
    rowsOf('skills').filter(skill => skill.id > 700000 && skill.id < 800000 && skill.level === level),
  getBuffData: byId('buffs'),
  getAllBuffData: all('buffs'),
  getBuffBaseData: byId('buffBase'),

  /** the bonus for camps that stand together */
  getFormationDataByID: byId('formation'),
  getAllFormationData: all('formation'),
  /** where the five stand */
  getFormationInfoById: byId('formationData'),

  getResonanceCellCfgById: byId('resonanceCell'),
  getResonanceCellCfg: all('resonanceCell'),
};
