/*
 * Joins two kinds of camp recruiting and the transfer of souls in one window with three tabs.
 * InitUI builds the pages once the base class has set up its part, and drawing refreshes the three
 * owned counts before the base class draws. Enabling the window first resets the transfer page,
 * the one page that this class also keeps in a field of its own.
 */
import { showOwned } from '../../parts/costs.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { DRAW } from '../../state/draws.ts';
import { Shops } from '../../state/shops.ts';
import { CampRecruits } from './CampRecruits.ts';
import { SoulTransfer } from './SoulTransfer.ts';

const { ID_OPENPANELSPECIALGACHAMEDIATOR, TRANSCARD, REFRESHCARDINFO, INITTRAN, UPDATESHENGWEN } =
  screenNotes.PanelSpecialGachaMediator;
const { HASDRAW } = screenNotes.PanelGetNewCardMediator;
const { GOTOCHUANHUNSHOP } = screenNotes.PanelShopMainMediator;
const { ItemType_1, ItemType_2 } = GlobalVas;

/** The terrace where heroes of one camp are called, and souls change their bodies. */
export class PanelSpecialGachaMediator extends TabbedMediator<'Com_Special_gacha_Win_Main'> {
  static readonly NAME = 'PanelSpecialGachaMediator';
  settings = { resGroupName: 'Panel_Special_gacha', window: 'Com_Special_gacha_Win_Main' } as const;
  on = { [ID_OPENPANELSPECIALGACHAMEDIATOR]: () => this.open() };
  drawOn = [
    HASDRAW,
    INITTRAN,
    TRANSCARD,
    REFRESHCARDINFO,
    UPDATESHENGWEN,
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
  ];
  /**
   * Set in InitUI, which therefore has to run before OnEnable calls begin on it.
   */
  private transfer!: SoulTransfer;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.transfer = new SoulTransfer(ui.m_transfer);
    // The first two pages are built on the same m_camps element and differ only in the kind of
    // draw they are given, so both write to the same parts of the window.
    this.tabs = new Tabs(ui.m_tabs, [
      { title: '阵营招募', page: new CampRecruits(ui.m_camps, DRAW.CAMP) },
      { title: '圣纹招募', page: new CampRecruits(ui.m_camps, DRAW.CAMP_VIP) },
      { title: '移魂', page: this.transfer },
    ]);
    ui.m_btn_shrine.onclick = () => sendNotification(IDs.ID_OpenPanelRoleShrine);
    ui.m_btn_shop.onclick = () => sendNotification(GOTOCHUANHUNSHOP, Shops.CAMPS);
  }

  draw(): void {
    showOwned(this.ui.m_owned_1, ItemType_2, 20009);
    showOwned(this.ui.m_owned_2, ItemType_2, 20010);
    showOwned(this.ui.m_owned_3, ItemType_1, 1040);
    super.draw();
  }

  OnEnable(): void {
    // Clears the camp and the hero chosen last time. It comes first so that whatever the base
    // class starts finds the page already reset.
    this.transfer.begin();
    super.OnEnable();
  }
}
