/**
 * All helpers under one name, to look one up: type `GlobalUtils.` and see. The code itself imports the file of the
 * topic (`format.ts` …), so that it says what it needs.
 */
export * as GlobalUtils from './all.ts';
