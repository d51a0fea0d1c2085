import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import type { HelpTopic } from '../../../config/HelpProxy.ts';
import { getItemArrFromCostOrDrop } from '../../../config/parse.ts';
import { find } from '../../../config/store.ts';
import { textOf } from '../../../config/texts.ts';
import {
  SQACTIVITY_201_AWARD_C,
  SQACTIVITY_201_DRAW_C,
  SQACTIVITY_201_INFO_C,
  SQACTIVITY_201_REFRESH_C,
} from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { setCostItemInfo, showDraw, showOwned } from '../../../parts/costs.ts';
import { showChests } from '../../../parts/goals.ts';
import { showReward } from '../../../parts/rewards.ts';
import { clock } from '../../../platform/clock.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import { showDot } from '../../../shell/dots.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { checkEnough } from '../../../state/items.ts';
import { mergeItems } from '../../../state/mergeItems.ts';
import { CLAIMABLE, OPEN } from '../../../state/tasks.ts';
import {
  ADVANCED,
  canTakeLuck,
  keys,
  luckBoxes,
  NORMAL,
  turntable,
  turntableSlots,
} from '../../../state/welfare.ts';
import { roll } from './roll.ts';

/** Two turntables of treasures. Each draw takes a key, and brings luck that opens boxes. */
export class Turntable extends WindowComponent<'Com_FuLi_Turntable'> {
  type = NORMAL;
  private angle = 0;
  /** shows at once what the pointer still rolls to */
  private finish?: () => void;

  constructor(
    ui: Ui<'Com_FuLi_Turntable'>,
    private readonly help: (topic?: HelpTopic) => void,
  ) {
    super(ui);
  }

  onShow(): void {
    super.onShow();
    this.help('HelpActivity201');
  }

  askServer(): void {
    SQACTIVITY_201_INFO_C.SendInfo(NORMAL);
    SQACTIVITY_201_INFO_C.SendInfo(ADVANCED);
  }

  onHide(): void {
    super.onHide();
    this.help();
    // what he has won shows as he leaves; a frame later, for at a logout nothing may
    clock.onNextFrame(() => this.finish?.());
  }

  draw(): void {
    const { ui, type } = this;
    const told = turntable(type);
    ui.el.toggleAttribute('data-untold', !told);
    if (!told) return;
    ui.m_cType.selectedIndex = type === ADVANCED ? 1 : 0;
    for (const [button, own] of [
      [ui.m_btn_normal, NORMAL],
      [ui.m_btn_advanced, ADVANCED],
    ] as const) {
      button.toggleAttribute('data-selected', own === type);
      showDot(button, canTakeLuck(own));
      button.onclick = () => this.choose(own);
    }
    this.drawLuck();
    ui.m_list_slots.fill(turntableSlots(type), (slot, { row, isSoldOut }) => {
      showReward(slot.m_item, row.items[0]);
      slot.m_c1.selectedIndex = Number(isSoldOut);
    });
    this.drawButtons(!told.freeRefresh);
  }

  /** What the server has drawn: one piece is rolled to, ten show at once, as for a player who has left. */
  take(goods: number[]): void {
    this.finish?.();
    const rows = goods.flatMap(id => find('activity201', id) ?? []);
    const type = rows[0]?.type ?? this.type;
    const place = turntableSlots(this.type).findIndex(({ row }) => row.id === goods[0]);
    const show = () => {
      this.finish = undefined;
      // he may have logged out meanwhile
      if (!turntable(type)) return;
      const rewards = mergeItems(rows.flatMap(({ items }) => items));
      const result = { type, amount: goods.length, rewards };
      // the one offers to draw again
      if (!this.isShown) sendNotification(NotificationIDs.ID_OpenPanelGetRewards, rewards);
      else sendNotification(NotificationIDs.ID_OpenPanelFuLiRewards, result);
      SQACTIVITY_201_INFO_C.SendInfo(type);
    };
    if (!this.isShown || goods.length > 1 || place < 0) return show();
    const angles = roll(this.angle, place, 5 + Math.round(Math.random()));
    const stop = clock.onFrame(() => {
      const { value, done } = angles.next();
      if (done) this.finish?.();
      else this.turn(value);
    });
    this.finish = () => {
      stop();
      this.turn(45 * place);
      show();
      this.draw();
    };
    this.draw();
  }

  private turn(angle: number): void {
    this.angle = angle;
    this.ui.m_img_pointer.style.rotate = `${angle}deg`;
  }

  private choose(type: number): void {
    if (type === this.type) return;
    this.finish?.();
    this.type = type;
    this.draw();
    SQACTIVITY_201_INFO_C.SendInfo(type);
  }

  private drawLuck(): void {
    const { ui, type } = this;
    const { activeValue } = turntable(type);
    ui.m_lab_luck.textContent = String(activeValue);
    ui.m_comp_boxes.bar.titleText = '';
    showChests(ui.m_comp_boxes, activeValue, luckBoxes(type), ({ id, state, awards }) => {
      if (state === OPEN) sendNotification(NotificationIDs.ID_OpenPanelShowRewards, awards);
      if (state !== CLAIMABLE) return;
      claim(SQACTIVITY_201_AWARD_C.SendInfo(type, id));
    });
  }

  private drawButtons(isFree: boolean): void {
    const { ui, type } = this;
    const isRolling = !!this.finish;
    const { itemType, itemId } = keys(type, 1);
    showOwned(ui.m_comp_owned, itemType, itemId);
    for (const [button, num, title] of [
      [ui.m_btn_once, 1, '探宝一次'],
      [ui.m_btn_ten, 10, '探宝十次'],
    ] as const) {
      const cost = keys(type, num);
      showDraw(button, title, cost);
      button.enabled = !isRolling;
      button.onclick = () => {
        if (checkEnough(cost, true)) SQACTIVITY_201_DRAW_C.SendInfo(type, num);
      };
    }

    const [price] = getItemArrFromCostOrDrop(ConfigProxy.instance.getValue('TurntableRefreshCost'));
    setCostItemInfo(ui.m_comp_refresh_cost, price);
    ui.m_comp_refresh_cost.visible = !isFree;
    ui.m_btn_refresh.textContent = textOf(isFree ? '@Button_Title_Free_Refresh' : '@Button_Title_Refresh');
    ui.m_btn_refresh.disabled = isRolling;
    showDot(ui.m_btn_refresh, isFree);
    ui.m_btn_refresh.onclick = () => {
      if (isFree || checkEnough(price, true)) SQACTIVITY_201_REFRESH_C.SendInfo(type);
    };
  }
}
