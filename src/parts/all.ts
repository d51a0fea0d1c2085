/** The helpers by topic. */

export * from '../config/format.ts';
export {
  getAttrArr,
  getAttrArr2,
  getExpendArr,
  getItemArrFromCostOrDrop,
  getSkillExtraBuff,
} from '../config/parse.ts';
export * from '../config/restrict.ts';
export * from '../net/publisher.ts';
export { getUrlData } from '../platform/page.ts';
export * from '../shell/confirms.ts';
export { hideGuidMask, hideWaitPanel, showGuidMask, showWaitPanel } from '../shell/WaitPanel.ts';
export { addWindowEx, CloseAllWindowEx, getWindowEx, removeWindowEx } from '../shell/windows.ts';
export { parsePlatForm_Orvel } from '../state/app/parsePlatForm_Orvel.ts';
export { submitChat } from '../state/app/submitChat.ts';
export { submitOVData } from '../state/app/submitOVData.ts';
export { clearLoginOut } from '../state/clearLoginOut.ts';
export * from '../state/consume.ts';
export * from '../state/items.ts';
export * from '../state/lineups.ts';
export * from '../state/locks.ts';
export { runeSort } from '../state/RuneService.ts';
export {
  getTaskBaseInfoByType,
  getTaskDataInfoById,
  getTaskDataInfoByType,
  getTaskDataInfoByTypeAndId,
} from '../state/tasks.ts';
export * from '../state/time.ts';
export * from './artifacts.ts';
export * from './attributes.ts';
export * from './camps.ts';
export * from './city.ts';
export * from './costs.ts';
export * from './goals.ts';
export * from './heads.ts';
export * from './heroCards.ts';
export * from './itemBox.ts';
export * from './itemTips.ts';
export * from './jumps.ts';
export * from './rewards.ts';
export * from './users.ts';
