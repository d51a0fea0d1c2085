import type { HPFreshEightLoginReward } from '../../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import {
  SQFRESH_GET_EIGHT_LOGIN_REWARDS_C,
  SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C,
} from '../../net/requests/events.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ItemService } from '../../state/ItemService.ts';
import { loginGifts } from '../../state/logins.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { CLAIMED } from '../../state/tasks.ts';
import { showGift } from './showGift.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_UpdateEightLoginReward]: HPFreshEightLoginReward;
  }
}

/** Gifts for the first eight days on which a player comes. */
export class PanelEightMediator extends BaseMediator<'Com_eight_win'> {
  static readonly NAME = 'PanelEightMediator';
  settings = { resGroupName: 'Panel_Eight', window: 'Com_eight_win' } as const;
  on = {
    [IDs.ID_OpenPanelEightLoginPanel]: () => this.open(),
    [IDs.ID_UpdateEightLoginReward]: ({ gotAwardCfgId }: HPFreshEightLoginReward) =>
      sendNotification(
        IDs.ID_OpenPanelGetRewards,
        ConfigProxy.instance.getEightLoginDataById(gotAwardCfgId)?.reward ?? [],
      ),
  };
  drawOn = [IDs.ID_InitEightLoginData, IDs.ID_UpdateEightLoginReward];

  askServer(): void {
    SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C.SendInfo();
  }

  draw(): void {
    const gifts = loginGifts();
    const next = gifts.find(({ state }) => state !== CLAIMED) ?? gifts.at(-1);
    const { eightDays } = MainPlayerData;
    this.ui.m_lab_desc.textContent = (eightDays && next?.desc) ?? '';
    this.ui.m_list_days.el.toggleAttribute('data-untold', !eightDays);
    this.ui.m_list_days.fill(gifts, (cell, gift) => {
      showGift(cell, gift, '@needdaycount', () => SQFRESH_GET_EIGHT_LOGIN_REWARDS_C.SendInfo(gift.id));
      cell.m_lab_name.textContent = gift.name;
      cell.m_lab_more.textContent = gift.reward
        .slice(1)
        .map(
          ({ itemId, itemCount }) => ItemService.instance.GetItemIDName(itemId) + getNumberStr(itemCount, 2),
        )
        .join('、');
    });
  }
}
