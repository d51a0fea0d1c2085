/*
 * Answers questions about privileges, settings, messages and the lines of the fight log. Several
 * answers have a fallback, so that callers can show or count them without a check.
 * `ConfigProxy.instance` spreads this object together with the other areas, so a name used twice
 * would be replaced by the area spread later.
 */
import { replaceStrByArray } from '../format.ts';
import { find, rowsOf } from '../store.ts';
import { all, byId, firstWhere, type Id } from './lookup.ts';

/**
 * An unknown key gives an empty line, and values without a place in the template are ignored.
 */
const fightLog = (key: string, values: (number | string | bigint)[] = []): string =>
  replaceStrByArray(find('FightLogConfig', key)?.template ?? '', values);

export const client = {
  getVipPriViLegeData: byId('vipPrivilege'),
  getAllVipPriViLegeData: all('vipPrivilege'),
  getVipRightData: byId('vipRight'),
  getVipWelFareData: byId('vipWelfare'),
  // Counts rows and doesn't look at their ids.
  getAllvipWelfareLength: () => rowsOf('vipWelfare').length,
  getRechargeRightData: byId('rechargeRight'),

  getTaskDataById: byId('task'),
  getFunctionLock: byId('FunctionLock'),
  /** the player's level that opens a function */
  getFunctionLockLv: (id: Id): number => find('FunctionLock', Number(id))?.unlockLv ?? 0,
  getGuidLeaderByID: byId('GuidLeader'),
  getGuidLeaderByLv: firstWhere('GuidLeader', 'level'),

  // Searched by name, not by id; a setting that is missing reads as an empty text.
  getValue: (name: string): string => rowsOf('GameConfig').find(row => row.name === name)?.value ?? '',
  // The code itself goes into the fallback, so 77 without a row reads 未知错误码77.
  getErrorStr: (code: Id): string => find('ErrorCode', Number(code))?.desCN ?? `未知错误码${code}`,
  getSoundEffectNameByType: byId('SoundEffect'),
  getMailContent: byId('MailIdConfig'),
  getPaoMaDataByID: byId('paomadeng'),
  getRandomData: byId('charName'),

  // Takes the values one by one; `getFightLogByArray` does the same with a list.
  getFightLog: (key: string, ...values: (number | string | bigint)[]) => fightLog(key, values),
  getFightLogByArray: fightLog,
  /** what the places of a line stand for */
  getFightValues: (key: string): string[] => find('FightLogConfig', key)?.values ?? [],
};
