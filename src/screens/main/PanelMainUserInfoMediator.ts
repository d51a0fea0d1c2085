import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** The top bar: who the player is and what he owns. */
export class PanelMainUserInfoMediator extends BaseMediator<'Com_Comp_User_Info_Bar'> {
  static readonly NAME = 'PanelMainUserInfoMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Comp_User_Info_Bar',
    type: WindowEnumType.BAR,
    hasPanelAnimation: false,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelMainUserInfo]: () => this.open(),
    [NotificationIDs.ID_ClosePanelMainUserInfo]: () => this.Show(false),
  };
  whileShown = { [NotificationIDs.ID_UpdateHPPlayerInfoSync]: () => this.draw() };

  OnEnable(): void {
    this.draw();
  }

  private draw(): void {
    const player = MainPlayerData.PlayerInfo;
    if (!player) return;
    const {
      m_comp_user_data: user,
      m_comp_currency_1: gold,
      m_comp_currency_2: coin,
      m_comp_currency_3: exp,
    } = this.ui;
    // the power stands in a line of its own
    user.m_c2.selectedIndex = 1;
    user.face.textContent = player.name.slice(0, 1);
    user.m_lab_name.textContent = player.name;
    user.m_lab_level.textContent = String(player.level);
    user.m_lab_vip.textContent = String(player.VipLevel);
    this.ui.m_lab_power.textContent = String(player.combat);
    for (const [currency, item, amount] of [
      [gold, 1001, player.Gold],
      [coin, 1002, player.Coin],
      [exp, 1014, player.cardExp],
    ] as const) {
      currency.m_loader_icon.url = `ui://Res_Common/item${item}`;
      currency.m_lab_count.textContent = String(amount);
    }
  }
}
