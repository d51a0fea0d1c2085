/*
 * Shows confirmations, tips, notices, help and other small windows that can come up over a screen.
 * Most looks send one notification with a ready body; others call the tip, toast or wait helpers
 * directly. Those that go through `send` are also noted in `sent`, by which `take` knows which
 * screens to wait for.
 */
import { HelpProxy } from '../../config/HelpProxy.ts';
import { stage } from '../../platform/stage.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { cheer } from '../../shell/toast.ts';
import { showWaitPanel } from '../../shell/WaitPanel.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { type Looks, open, send, until } from './how.ts';

export default {
  confirm: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type101),
  question: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type204),
  question_long: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type201),
  // Plain `sendNotification` keeps these out of `sent`, so `take` is content with any new element
  // in place of a certain screen.
  toasts() {
    sendNotification(IDs.ID_ErrorCode, '玩家等级达到18级开启军团');
    cheer('好友申请已发送');
    sendNotification(IDs.ID_OpenCenterTip, '获得[color=#b3553b]元宝x500[/color]');
    sendNotification(IDs.ID_OpenCenterTipItemEqu, ['获得招募令x3', 4]);
  },
  tip: () => TipManager.Instance.ShowFixTip('您已打通所有关卡'),
  // `settle` clears the tips for every look but the one called 'notice', so the name matters.
  notice: () => TipManager.Instance.ShowViewTip('云长再世求贤若渴，终得五星武将诸葛亮来投！'),
  guide() {
    send(IDs.ID_OpenMainCityPanel);
    // Set before the guide is opened, and after the city has been asked for.
    GlobalVas.isJoinGame = true;
    send(IDs.ID_OpenGuidLeaderPanel, 108);
  },
  power: open(IDs.ID_OpenPanelInfoPower, [1, 3250, 125_400, 128_650]),
  help: () => send(IDs.ID_OpenHelpPanel, [HelpProxy.instance.HelpPlanes, false]),
  notice_board: () => send(IDs.ID_OpenHelpPanel, [MainPlayerData.NoticeInfoList, true]),
  async gm() {
    send(IDs.ID_OpenGMToolsView);
    await until(() => getWindowEx('PanelGMToolsMediator'));
    const search = stage.el.querySelector<HTMLInputElement>('.GMTools_Win_Main [name="input_item"]')!;
    search.value = '关';
    // Setting `value` by script fires no event, so the field's listener has to be told. This event
    // doesn't bubble: a listener on a parent wouldn't hear it.
    search.dispatchEvent(new Event('input'));
  },
  // `take` lets the client be waiting under this name alone; under another it would try until it
  // failed.
  wait: () => showWaitPanel(),
} satisfies Looks;
