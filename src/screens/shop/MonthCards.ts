import { replaceStr } from '../../config/format.ts';
import { getItemArrFromCostOrDrop } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQMONTHCARD_AWARD_C, SQMONTHCARD_INFO_C } from '../../net/requests/shop.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { canTakeCard, monthCardRows } from '../../state/recharge.ts';

/** By their kind. */
const NAMES = ['', '@MonthCard', '@YearCard'];

/** Two cards that pay every day for a month. */
export class MonthCards extends WindowComponent<'Com_Recharge_Month'> {
  constructor(
    ui: Ui<'Com_Recharge_Month'>,
    private readonly pay: () => void,
  ) {
    super(ui);
  }

  askServer(): void {
    SQMONTHCARD_INFO_C.SendInfo(1);
    SQMONTHCARD_INFO_C.SendInfo(2);
  }

  draw(): void {
    this.ui.el.toggleAttribute('data-untold', !MainPlayerData.monthCards[2]);
    this.drawCard(this.ui.m_comp_month_card, 1);
    this.drawCard(this.ui.m_comp_year_card, 2);
  }

  private drawCard(card: Ui<'Com_Recharge_Card'>, kind: number): void {
    const row = monthCardRows()[kind - 1];
    card.visible = !!row;
    if (!row) return;
    const { needCharge } = row;
    const { LeftDays = 0, TotalMoney = 0 } = MainPlayerData.monthCards[kind] ?? {};
    const isActive = LeftDays > 0;
    const isTaken = isActive && !canTakeCard(kind);
    fillRewards(card.m_list_items, getItemArrFromCostOrDrop(row.reward), isTaken);
    card.m_lab_n1.textContent = textOf(isActive ? '@MonthCardTime' : '@RechargeGift');
    card.m_lab_name.textContent = isActive
      ? replaceStr(textOf('@RemainingDays'), LeftDays)
      : textOf(NAMES[kind]);
    card.m_lab_need_recharge.text = replaceStr(textOf('@monthcardneedRecharge'), needCharge);
    card.m_comp_progress.max = needCharge;
    card.m_comp_progress.value = isActive ? needCharge : TotalMoney;
    card.m_comp_progress.titleText = isActive ? textOf('@IsActivated') : `${TotalMoney}/${needCharge}`;

    const button = card.m_btn_pay;
    const title = isTaken ? 'Has_Got' : isActive ? 'Get' : 'RechargeToActive';
    button.textContent = textOf(`@Button_Title_${title}`);
    button.disabled = isTaken;
    button.classList.toggle('primary', isActive);
    showDot(button, isActive && !isTaken);
    if (isActive) button.onclick = () => SQMONTHCARD_AWARD_C.SendInfo(kind);
    else button.onclick = () => this.pay();
  }
}
