import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { playSound } from '../shell/SoundManager.ts';

/** Opens the window that explains an item; bloodline equipment has none. */
export function showItemTips(type: number, id: number): void {
  const { ID_OpenPanelInfoItem, ID_OpenPanelInfoEquip, ID_OpenPanelInfoRune } = NotificationIDs;
  const windows: Record<number, [string, unknown]> = {
    [GlobalVas.ItemType_1]: [ID_OpenPanelInfoItem, [type, id]],
    [GlobalVas.ItemType_2]: [ID_OpenPanelInfoItem, [type, id]],
    [GlobalVas.ItemType_3]: [ID_OpenPanelInfoEquip, id],
    [GlobalVas.ItemType_4]: [ID_OpenPanelInfoItem, [type, id]],
    // 0: by its row, not by the id of one that the player holds
    [GlobalVas.ItemType_5]: [ID_OpenPanelInfoRune, [0, id]],
    [GlobalVas.ItemType_6]: [ID_OpenPanelInfoItem, [type, id]],
  };
  if (!windows[type]) return;
  playSound('button');
  sendNotification(...windows[type]);
}
