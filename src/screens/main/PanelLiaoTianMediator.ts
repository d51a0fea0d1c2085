/*
 * A click on this button asks for the chat panel, while a drag moves it about the stage. The start
 * of a drag records where the pointer took hold, and each move turns the pointer's place into an
 * offset from where the layout puts the button. Its dot follows the unread flags of the chat
 * state.
 */
import { stage } from '../../platform/stage.ts';
import { onDrag } from '../../platform/ui/drag.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowEnumType, WindowType } from '../../shell/WindowType.ts';
import { ChatManager } from '../../state/ChatManager.ts';
import { inGuild } from '../../state/guild.ts';

/** It can be dragged anywhere between the two bars of the main screen. */
const TOP = 77;
const FOOT = 113;

/** The floating button that opens the chat. */
export class PanelLiaoTianMediator extends BaseMediator<'Com_Com_btn_LiaoTian'> {
  static readonly NAME = 'PanelLiaoTianMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Com_btn_LiaoTian',
    type: WindowEnumType.BAR,
    sortingOrder: WindowType.Sort_BGQiTa,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelLiaoTian]: () => this.open(),
    [NotificationIDs.ID_ClosePanelLiaoTian]: () => this.Show(false),
  };
  drawOn = [
    NotificationIDs.ID_HPMsgBoxInfo,
    NotificationIDs.ID_UpdateLiaotIanRed,
    NotificationIDs.ID_OnHpMsgPushRecv,
  ];

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.onclick = () => sendNotification(NotificationIDs.ID_OpenChatPanel);
    let grip = { x: 0, y: 0 };
    // Should the limits ever cross, the low one wins, because it is applied last.
    const between = (low: number, value: number, high: number) => Math.max(low, Math.min(value, high));
    onDrag(ui.el, {
      begin: ({ x, y }) => {
        // Taking off the present offset lets the first move go on from where the button stands,
        // without a jump.
        grip = { x: x - ui.x, y: y - ui.y };
      },
      move: ({ x, y }) => {
        // its styles keep it in the corner of a full page
        if (ui.el.parentElement!.querySelector(':scope > .page')) return;
        // Offsets count from the layout's own place, so the limits do too: with a top of 500, the
        // lowest `ui.y` is 77 - 500 = -423.
        const { offsetLeft: left, offsetTop: top } = ui.el;
        ui.x = between(-left, x - grip.x, stage.width - ui.width - left);
        ui.y = between(TOP - top, y - grip.y, stage.height - FOOT - ui.height - top);
      },
    });
  }

  AddRed(): void {
    const { isHaveNewPersonMsg, isHaveAllianceMsg } = ChatManager;
    showDot(this.ui, isHaveNewPersonMsg || (isHaveAllianceMsg && inGuild()));
  }
}
