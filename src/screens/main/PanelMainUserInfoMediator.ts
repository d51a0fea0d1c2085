import { isUndecided } from '../../battle/watching.ts';
import { getNumberStr } from '../../config/format.ts';
import { RES } from '../../parts/itemBox.ts';
import { showItemTips } from '../../parts/itemTips.ts';
import { buyCoins } from '../../parts/jumps.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { COINS, GOLD } from '../../state/amounts.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { drawAfterBattles, showExperience, showOwnPlayer } from './ownPlayer.ts';

const HERO_EXPERIENCE = 1014;

/** What may change what the player is or owns. */
const NEWS = [
  NotificationIDs.ID_HPCardInfoSync,
  NotificationIDs.ID_UpdatePlayerLineUpList,
  NotificationIDs.ID_OpenPanelGetRewards,
  NotificationIDs.ID_UpdatePlayer,
  NotificationIDs.ID_UpdateHPPlayerReward,
  NotificationIDs.ID_UpdateHPPlayerInfoSync,
  NotificationIDs.ID_UpdateHPPlayerStateSync,
];

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_ChangeUserInfoIndex]: number;
  }
}

/** The top bar: who the player is and what he owns. */
export class PanelMainUserInfoMediator extends BaseMediator<'Com_Comp_User_Info_Bar'> {
  static readonly NAME = 'PanelMainUserInfoMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Comp_User_Info_Bar',
    type: WindowEnumType.BAR,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelMainUserInfo]: () => this.open(),
    [NotificationIDs.ID_ClosePanelMainUserInfo]: () => this.Show(false),
  };
  drawOn = NEWS;
  dots = { m_comp_currency_2: [RedType.RED_GOLD_SHOP] };
  whileShown = {
    [NotificationIDs.ID_ChangeUserInfoIndex]: (page: number) => {
      this.ui.m_c1.selectedIndex = page;
    },
  };

  private readonly purse = new Map<number, { owned: number; shown: number }>();

  onRegister(): void {
    drawAfterBattles(this);
  }

  InitUI(): void {
    super.InitUI();
    this.ui.m_comp_user_data.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelUserInfo);
    this.ui.m_comp_currency_1.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelRecharge, 0);
    this.ui.m_comp_currency_2.onclick = buyCoins;
    this.ui.m_comp_currency_3.onclick = () => showItemTips(GlobalVas.ItemType_1, HERO_EXPERIENCE);
  }

  draw(): void {
    const player = MainPlayerData.PlayerInfo;
    if (!player) return;
    for (const [currency, item, amount] of [
      [this.ui.m_comp_currency_1, GOLD, player.Gold],
      [this.ui.m_comp_currency_2, COINS, player.Coin],
      [this.ui.m_comp_currency_3, HERO_EXPERIENCE, player.cardExp],
    ] as const) {
      currency.m_loader_icon.url = `${RES}item${item}`;
      currency.m_lab_count.textContent = getNumberStr(this.amountToShow(item, Number(amount)), 2);
    }
    if (isUndecided()) return;
    // the power stands in a line of its own
    showOwnPlayer(this.ui.m_comp_user_data, false);
    const power = Number(player.combat);
    this.ui.m_lab_power.textContent = power < 10000 ? String(power) : `${(power / 10000).toFixed(2)}万`;
    showExperience(this.ui.m_comp_exp_progress);
  }

  /** What a battle brings is held back until its result, but what he pays meanwhile is gone at once. */
  private amountToShow(item: number, owned: number): number {
    const last = this.purse.get(item);
    const paid = last ? Math.max(0, last.owned - owned) : 0;
    const shown = last && isUndecided() ? Math.max(0, last.shown - paid) : owned;
    this.purse.set(item, { owned, shown });
    return shown;
  }
}
