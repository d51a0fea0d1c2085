import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_REBIRTH_C } from '../../net/requests/heroes.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NumDataType } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import type { CardData } from '../../state/CardData.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { FREE_REBIRTHS, rebirthPrice, rebirthReturns } from '../../state/rebirth.ts';
import { useToday } from '../../state/today.ts';

/** How often the player may still do it for nothing today. */
const freeTimes = () => Math.max(0, FREE_REBIRTHS - MainPlayerData.getNumCount(NumDataType.CARD_REBIRTH));

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelRoleReborn]: CardData;
  }
}

/** Lets a hero begin anew, and gives back what he has cost. */
export class PanelRoleRebornMediator extends BaseMediator<'Com_Role_Win_Reborn', CardData> {
  static readonly NAME = 'PanelRoleRebornMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Reborn' } as const;
  on = { [IDs.ID_OpenPanelRoleReborn]: (hero: CardData) => this.open(hero) };
  drawOn = [IDs.ID_HPCardInfoSync, IDs.ID_UpdateHPPlayerInfoSync];

  InitUI(): void {
    super.InitUI();
    this.ui.m_lab_notice.text = textOf('@RebirthNotice');
    this.ui.m_btn_reborn.onclick = () => this.reborn();
  }

  draw(): void {
    const { ui, body: hero } = this;
    SetHeroFrameComponentStyle(ui.m_hero, hero);
    ui.m_hero.m_lv.textContent = replaceStr(textOf('@LevelInfo'), 1);
    fillRewards(ui.m_list, rebirthReturns(hero.level, hero.stepId));
    const free = freeTimes();
    const price = free ? undefined : rebirthPrice();
    ui.m_lab_times.text = free ? replaceStr(textOf('@FreeTimesToday'), free) : '';
    ui.m_cost.visible = !!price;
    if (price) setCostItemInfo(ui.m_cost, price);
  }

  private reborn(): void {
    const price = freeTimes() ? undefined : rebirthPrice();
    if (price && !checkEnough(price, true)) return;
    const { id } = this.body;
    useToday(NumDataType.CARD_REBIRTH, id, () => SQCARD_REBIRTH_C.SendInfo(id));
    this.UIBtnClose();
  }
}
