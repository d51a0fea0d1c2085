import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GamePrecedure } from '../../shell/GamePrecedure.ts';
import { hasScreen } from '../../shell/hasScreen.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CloseAllWindowEx } from '../../shell/windows.ts';
import { showExperience } from './showExperience.ts';

interface Page {
  title: string;
  icon: string;
  /** the notification that opens it, and its body */
  open: string;
  body?: unknown;
}

const PAGES: Page[] = [
  { title: '主城', icon: 'nav_city', open: NotificationIDs.ID_OpenMainCityPanel },
  { title: '武将', icon: 'nav_hero', open: NotificationIDs.ID_OpenPanelRoleMain },
  { title: '背包', icon: 'nav_bag', open: NotificationIDs.ID_OpenPanelBag },
  { title: '出征', icon: 'nav_march', open: NotificationIDs.ID_OpenFight, body: 1 },
  { title: '战役', icon: 'nav_battle', open: NotificationIDs.ID_OpenLiLianPanel },
  { title: '演武', icon: 'nav_arena', open: NotificationIDs.ID_OpenYanWuPanel },
  { title: '军团', icon: 'nav_guild', open: NotificationIDs.ID_OpenPanelGuildMain },
];

/** The bottom bar: the seven pages of the game. */
export class PanelMainTogglePageMediator extends BaseMediator<'Com_Comp_Toggle_Main_Page'> {
  static readonly NAME = 'PanelMainTogglePageMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Comp_Toggle_Main_Page',
    type: WindowEnumType.BAR,
    hasPanelAnimation: false,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelMainTogglePage]: () => {
      GamePrecedure.Instance._beginHeartBeat = true;
      this.open();
    },
    [NotificationIDs.ID_ClosePanelMainTogglePage]: () => this.Show(false),
  };
  whileShown = {
    [NotificationIDs.ID_UpdateHPPlayerInfoSync]: () => showExperience(this.ui.m_comp_exp_progress),
    [NotificationIDs.ID_UpdatePlayerLevel]: () => showExperience(this.ui.m_comp_exp_progress),
  };
  private index = 0;

  InitUI(): void {
    super.InitUI();
    const { m_listBtns } = this.ui;
    m_listBtns.fill(PAGES, (tab, { title, icon }) => {
      tab.title.textContent = title;
      tab.icon.url = `ui://Res_Common/${icon}`;
    });
    m_listBtns.onTap = (_, index) => {
      SoundManager.Instance.playEffectByID(1);
      if (index === this.m_index) return;
      if (hasScreen(PAGES[index].open)) this.go(index);
      else m_listBtns.selectedIndex = this.m_index;
    };
  }

  OnEnable(): void {
    showExperience(this.ui.m_comp_exp_progress);
    this.go(0);
  }

  /** The page that shows. Another one closes the windows of the one left behind. */
  get m_index(): number {
    return this.index;
  }
  set m_index(index: number) {
    if (index !== this.index) CloseAllWindowEx();
    this.index = index;
    this.ui.m_listBtns.selectedIndex = index;
  }

  private go(index: number): void {
    this.m_index = index;
    sendNotification(PAGES[index].open, PAGES[index].body);
  }
}
