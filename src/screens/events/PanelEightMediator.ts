import type { HPFreshEightLoginReward } from '../../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import {
  SQFRESH_GET_EIGHT_LOGIN_REWARDS_C,
  SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C,
} from '../../net/requests/events.ts';
import { showReward } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { ItemService } from '../../state/ItemService.ts';
import { loginGifts } from '../../state/logins.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { CLAIMABLE, CLAIMED, OPEN } from '../../state/tasks.ts';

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
    this.ui.m_list_days.fill(gifts, (cell, { id, name, reward, state, isNext }) => {
      const [first, ...more] = reward;
      showReward(cell.m_item, first, state === CLAIMED);
      cell.m_lab_more.textContent = more
        .map(
          ({ itemId, itemCount }) => ItemService.instance.GetItemIDName(itemId) + getNumberStr(itemCount, 2),
        )
        .join('、');
      cell.m_lab_name.textContent = name;
      cell.m_c1.selectedIndex = state;
      // they are taken one after the other
      showDot(cell, isNext && state === CLAIMABLE);
      // the whole of it calls
      cell.m_item.onclick = null;
      cell.onclick = () => {
        if (isNext && state === CLAIMABLE) return SQFRESH_GET_EIGHT_LOGIN_REWARDS_C.SendInfo(id);
        if (state === OPEN) toast(textOf('@needdaycount'));
        if (state === CLAIMABLE) toast(textOf('@getprereward'));
      };
    });
  }
}
