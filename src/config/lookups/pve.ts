/*
 * Serves the tables of stages, towers, expeditions and dungeons. Most members are bound to one
 * table. The daily dungeons are instead grouped anew on each call, because a stage's id carries
 * its dungeon in the digits above the last two; both the single list and the list of lists rest on
 * that.
 */
import { find, type RowOf, rowsOf } from '../store.ts';
import { all, byId, type Id, length, where } from './lookup.ts';

/** The daily dungeon that a stage belongs to. */
const dungeonOf = (stage: RowOf<'dailyFb'>) => Math.floor(stage.id / 100);
/**
 * A type cut out of a text works too: "2" becomes 2 and takes the stages 200 to 299. A type
 * without stages gives an empty list.
 */
const dungeon = (type: Id) => rowsOf('dailyFb').filter(stage => dungeonOf(stage) === Number(type));

/**
 * `getDailyFbDataArr` relies on Set keeping the order of first appearance: stages 101, 102 and 201
 * give the dungeons 1, 1, 2, then 1, 2, then one list of two stages and one of a single stage. A
 * dungeon's place in the outer list is therefore not its number.
 */
export const pve = {
  onGetunitDataByID: byId('unit'),
  getmonsterNewData: byId('monsters'),

  getMainFBDataByID: byId('mainFb'),
  getMainFBAllReward: all('mainFbReachReward'),
  getMainFBRewardByID: byId('mainFbReachReward'),
  getChapterData: byId('juqing'),
  getAllChapterData: all('juqing'),

  /** a list for each dungeon */
  getDailyFbDataArr: () => [...new Set(rowsOf('dailyFb').map(dungeonOf))].map(dungeon),
  getDailyFbDataByType: dungeon,
  getDailyFbDataByID: byId('dailyFb'),

  getTrailTowerDataByID: byId('trialTower'),
  getAllTrailTowerData: all('trialTower'),
  getTrailTowerAllReward: all('trialTowerReachReward'),
  getTrailTowerRewardByID: byId('trialTowerReachReward'),

  getEndlessTowerDataByID: byId('endlessTower'),
  getAllEndLessData: all('endlessTower'),
  getEndlessTowerAllReward: all('endlessTowerReachReward'),
  getEndlessTowerRewardByID: byId('endlessTowerReachReward'),
  getEndlessBuffDataByID: byId('endlessTowerBuff'),

  getExpeditionDataByID: byId('expedition'),
  getExpeditionDataArrLength: length('expedition'),

  getBloodDunDataById: byId('bloodDungeon'),
  getCurNodesByGroupID: where('bloodDungeon', 'group'),
  getBloodDunGroupById: byId('bloodDungeonGroup'),
  getALLBloodDunGroup: all('bloodDungeonGroup'),
  getBloodDunConditionById: byId('bloodContidtion'),

  getBraidPassCfgById: byId('braidPass'),
  // Rows come by rising key, so the last is the pass with the highest one; undefined for an empty
  // table.
  getLastPassCfg: () => rowsOf('braidPass').at(-1),
  getBraidEventCfgById: byId('braidEvent'),
  getBraidAnswerCfgById: byId('braidAnswer'),
  getBraidRewardCfgById: byId('braidReward'),
  getAllBraidRewardCfg: all('braidReward'),
  getBraidAbilityCfgById: byId('braidAbility'),
  // The record sits under key 0, whereas `getBloodConfig` asks for 1.
  getBraidConfig: () => find('braidConfig', 0),

  getPlanesBasedata: byId('planesBase'),
  getPlanesSkillData: byId('planesSkill'),
  getPlanesEventData: byId('planesEvent'),
};
