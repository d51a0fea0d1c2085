import type { ItemEntry } from '../../config/parse.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { GOLD } from '../../state/amounts.ts';
import { checkEnough } from '../../state/items.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';

/** what the player pays for */
export const OPEN = 1;
export const SPEED_UP = 2;

/** how he pays */
const WITH_MONEY = 1;
const WITH_THINGS = 2;

export interface CellQuestion {
  /** of the cell */
  id: number;
  type: typeof OPEN | typeof SPEED_UP;
  title: string;
  content: string;
  onConfirm(payment: { type: number }): void;
}

const SPEED_UP_COST: ItemEntry = { itemType: GlobalVas.ItemType_1, itemId: GOLD, itemCount: 100 };

/** A cell is opened with things, if the player has enough of them, or else with money. */
function costOf({ id, type }: CellQuestion): ItemEntry | undefined {
  if (type === SPEED_UP) return SPEED_UP_COST;
  const { consumption: [things] = [], needGold: [money] = [] } =
    ResonanceCellService.instance.getConfigById(id) ?? {};
  return things && (checkEnough(things) || !money) ? things : money;
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelResonanceCellConfirmView]: CellQuestion;
  }
}

/** Asks whether the player wants to pay for a cell. */
export class PanelResonanceCellConfirmMediator extends BaseMediator<'Com_Cell_Win_Confirm', CellQuestion> {
  static readonly NAME = 'PanelResonanceCellConfirmMediator';
  settings = { resGroupName: 'Panel_ResonanceCell', window: 'Com_Cell_Win_Confirm' } as const;
  on = { [IDs.ID_OpenPanelResonanceCellConfirmView]: (question: CellQuestion) => this.open(question) };
  /** the price that the player sees */
  private cost?: ItemEntry;

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_ok.onclick = () => this.confirm();
    this.ui.m_btn_cancel.onclick = () => this.UIBtnClose();
  }

  draw(): void {
    const cost = costOf(this.body);
    this.cost = cost;
    this.title = this.body.title;
    this.ui.m_lab_content.textContent = this.body.content;
    this.ui.m_cost.visible = !!cost;
    if (cost) setCostItemInfo(this.ui.m_cost, cost);
  }

  private confirm(): void {
    const { cost } = this;
    this.UIBtnClose();
    if (cost && !checkEnough(cost, true)) return;
    this.body.onConfirm({ type: cost?.itemType === GlobalVas.ItemType_2 ? WITH_THINGS : WITH_MONEY });
  }
}
