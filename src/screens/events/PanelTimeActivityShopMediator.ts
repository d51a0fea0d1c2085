import { SQACTIVITY_403_SHOPINFO } from '../../net/requests/events.ts';
import { fillSales } from '../../parts/packs.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { lightPacks, wishPacks } from '../../state/limited.ts';

const LIGHT = 1;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 1 for the chase of the light, 2 for the wish */
    [IDs.ID_OpenActivityTimeShop]: { type: number };
  }
}

/** Packs that bring what the games of luck take: the chase of the light (1), and the wish (2). */
export class PanelTimeActivityShopMediator extends BaseMediator<'Com_TimeAct_Win_Shop', { type: number }> {
  static readonly NAME = 'PanelTimeActivityShopMediator';
  settings = { resGroupName: 'Panel_TimeActivity', window: 'Com_TimeAct_Win_Shop' } as const;
  on = { [IDs.ID_OpenActivityTimeShop]: (game: { type: number }) => this.open(game) };
  drawOn = [IDs.ID_ActivityTime403ShopInfoRet, IDs.ID_Activity404InfoRet];

  askServer(): void {
    if (this.body.type === LIGHT) SQACTIVITY_403_SHOPINFO.SendInfo();
  }

  draw(): void {
    fillSales(this.ui.m_list, this.body.type === LIGHT ? lightPacks() : wishPacks());
  }
}
