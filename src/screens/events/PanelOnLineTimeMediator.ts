import type { HPTotalOnlineTimeReward } from '../../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQACTIVITY_103_REWARD_C, SQACTIVITY103_LOGIN_TIME_INFO_C } from '../../net/requests/events.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { onlineGifts } from '../../state/logins.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { OPEN } from '../../state/tasks.ts';
import { ConvertSeconds } from '../../state/time.ts';
import { showGift } from './showGift.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_UpdateOnlineRewardData]: HPTotalOnlineTimeReward;
  }
}

/** Gifts for the time that a player spends online in a day. */
export class PanelOnLineTimeMediator extends BaseMediator<'Com_online_win'> {
  static readonly NAME = 'PanelOnLineTimeMediator';
  settings = { resGroupName: 'Panel_OnLineTime', window: 'Com_online_win' } as const;
  on = {
    [IDs.ID_OpenPanelOnlineTimePanel]: () => this.open(),
    [IDs.ID_UpdateOnlineRewardData]: ({ gotAwardCfgId }: HPTotalOnlineTimeReward) =>
      sendNotification(
        IDs.ID_OpenPanelGetRewards,
        ConfigProxy.instance.getOnLineTimeDataById(gotAwardCfgId)?.reward ?? [],
      ),
  };
  drawOn = [IDs.ID_InitOnlineTimeData, IDs.ID_UpdateOnlineRewardData];

  askServer(): void {
    SQACTIVITY103_LOGIN_TIME_INFO_C.SendInfo();
  }

  draw(): void {
    const { m_lab_time, m_list } = this.ui;
    const gifts = onlineGifts(GamePrecedure.Instance.GetServerTime());
    const next = gifts.find(({ state, due }) => state === OPEN && due < Infinity);
    m_lab_time.hidden = !next;
    if (next) {
      m_lab_time.show = seconds => replaceStr(textOf('@nextonlinereward'), ConvertSeconds(seconds));
      m_lab_time.onend = () => this.draw();
      m_lab_time.until = next.due;
    }
    m_list.el.toggleAttribute('data-untold', !MainPlayerData.online);
    m_list.fill(gifts, (cell, gift) => {
      showGift(cell, gift, '@needonlinetime', SQACTIVITY_103_REWARD_C.SendInfo);
      cell.m_lab_name.textContent = gift.name;
    });
  }
}
