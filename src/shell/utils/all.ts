/** The helpers by topic. */
export {
  getAttrArr,
  getAttrArr2,
  getExpendArr,
  getItemArrFromCostOrDrop,
  getSkillExtraBuff,
} from '../../config/parse.ts';
export { getUrlData } from '../../platform/page.ts';
export { clearLoginOut } from '../clearLoginOut.ts';
export { hasScreen, openScreen } from '../hasScreen.ts';
export { parsePlatForm_Orvel } from '../parsePlatForm_Orvel.ts';
export { submitChat } from '../submitChat.ts';
export { submitOVData } from '../submitOVData.ts';
export { hideGuidMask, hideWaitPanel, showGuidMask, showWaitPanel } from '../WaitPanel.ts';
export { addWindowEx, CloseAllWindowEx, getWindowEx, removeWindowEx } from '../windows.ts';
export * from './confirms.ts';
export * from './consume.ts';
export * from './frames.ts';
export * from './items.ts';
export * from './jumps.ts';
export * from './lineups.ts';
export * from './locks.ts';
export * from './platform.ts';
export * from './restrict.ts';
export * from './text.ts';
export * from './time.ts';
