import type { BoxInfo } from '../../../generated/protocol/Guild_pb.ts';
import { code } from '../../net/code.ts';
import { SQGUILD_FIGHT_BOX_AWARD_C, SQGUILD_FIGHT_DATA_C } from '../../net/requests/guild.ts';
import { showReward } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const CLOSED = 0;
const OPEN = 1;
/** More than any war has; a number without sense must not hold up the game. */
const MOST = 100;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_GetGuildFightBXRet]: BoxInfo | undefined;
  }
}

/** The boxes of the war: whoever opens one leaves his name on it. */
export class PanelGuildBXMediator extends BaseMediator<'Com_guildbx_win'> {
  static readonly NAME = 'PanelGuildBXMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildbx_win', forMembers: true } as const;
  on = {
    [IDs.ID_OpenGuildGraRewardBX]: () => this.open(),
    // also when it comes after the window was closed
    [IDs.ID_GetGuildFightBXRet]: (box?: BoxInfo) => box && MainPlayerData.NewGuildGraInfo?.boxInfo.push(box),
  };
  whileShown = {
    [IDs.ID_GetGuildFightBXRet]: (box?: BoxInfo) =>
      box && this.ui.m_n17.row(box.pos)?.m_t0.play({ done: () => this.draw() }),
  };
  drawOn = [IDs.ID_GetGuildFightInfoRet];
  // somebody else has opened it
  askIfRefused = [code.GUILD_FIGHT_BOX_AWARD_C];

  askServer(): void {
    SQGUILD_FIGHT_DATA_C.SendInfo();
  }

  draw(): void {
    const { boxNum = 0, boxInfo = [] } = MainPlayerData.NewGuildGraInfo ?? {};
    const boxes = Array.from({ length: Math.min(boxNum, MOST) }, (_, pos) => pos);
    this.ui.m_n17.fill(boxes, (row, pos) => {
      const box = boxInfo.find(box => box.pos === pos);
      row.m_c1.selectedIndex = box ? OPEN : CLOSED;
      row.el.onclick = () => !box && SQGUILD_FIGHT_BOX_AWARD_C.SendInfo(pos);
      if (!box) return;
      const { itemType, itemId, num: itemCount, playerName } = box;
      showReward(row.m_n3, { itemType, itemId, itemCount });
      row.m_n4.textContent = playerName;
    });
  }
}
