import { SQPLANES_PASS } from '../../net/requests/pve.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { Shops } from '../../state/shops.ts';
import { CellPopUp } from './CellPopUp.ts';
import type { CellRecord } from './planesBoard.ts';

const { ID_OPENPANELBATTLEFIELDTRAVELTRADER } = screenNotes.PanelBattleFieldTravelTraderMediator;
const { GOTOINNERBATTLESHOP } = screenNotes.PanelShopMainMediator;

const [GREETING, GOODS] = [0, 1];

declare module '../../shell/brings.ts' {
  interface Brings {
    [ID_OPENPANELBATTLEFIELDTRAVELTRADER]: CellRecord | undefined;
  }
}

/** A merchant on the river, who lets the player pass without a fight. */
export class PanelBattleFieldTravelTraderMediator extends CellPopUp<
  'Com_BattleField_Win_Traveltrader',
  CellRecord | undefined
> {
  static readonly NAME = 'PanelBattleFieldTravelTraderMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_Traveltrader' } as const;
  on = { [ID_OPENPANELBATTLEFIELDTRAVELTRADER]: (record?: CellRecord) => this.open(record) };

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_goto.onclick = () => {
      ui.m_c1.selectedIndex = GOODS;
    };
    ui.m_btn_shop.onclick = () => sendNotification(GOTOINNERBATTLESHOP, Shops.PLANES);
    ui.m_btn_leave.onclick = () => this.leave();
  }

  draw(): void {
    this.ui.m_btn_leave.textContent = this.body ? '继续前行' : '离开';
  }

  OnDisable(): void {
    this.ui.m_c1.selectedIndex = GREETING;
  }

  /** The way leads past him: who leaves him goes on to the next step. */
  private leave(): void {
    if (this.body) SQPLANES_PASS.SendInfo(this.body[1]);
    this.Show(false);
  }
}
