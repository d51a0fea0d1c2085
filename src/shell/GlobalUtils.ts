/**
 * The helper library, for screens: `GlobalUtils.getNumberStr(…)`. Everyone below the screens imports the file of
 * the topic instead (`utils/text.ts` …), or else they would all import each other in a ring.
 */
export * as GlobalUtils from './utils/all.ts';
