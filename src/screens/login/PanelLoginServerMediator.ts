import { getServerList } from '../../net/publisher.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { storage } from '../../platform/page.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { hideWaitPanel, showWaitPanel } from '../../shell/WaitPanel.ts';
import { type GameServer, loginState } from '../../state/loginState.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { chooseServer, decodeName, isApp, mayEnter, PAGE, stateOf } from './servers.ts';

/** The app's areas are the pages of the platform's list. */
const pages = () =>
  Array.from({ length: Math.floor(loginState.maxSerNum / PAGE) + 1 }, (_, i) => ({
    id: i + 1,
    name: `${i + 1}区`,
  }));
const serversOf = (area: number) => MainPlayerData.SerVerList[area]?.servers ?? [];

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenSdkGetServerList]: GameServer[];
  }
}

/** Where the player chooses a server: in a browser by area, in the app page by page as the platform tells them. */
export class PanelLoginServerMediator extends BaseMediator<'Login_Win_Server'> {
  static readonly NAME = 'PanelLoginServerMediator';
  settings = { resGroupName: 'Panel_Login', window: 'Login_Win_Server' } as const;
  on = { [NotificationIDs.ID_OpenPanelLoginServer]: () => this.open() };
  whileShown = {
    [NotificationIDs.ID_OpenSdkGetServerList]: (page: GameServer[]) => {
      hideWaitPanel();
      this.currentServerId = loginState.currentSelectID;
      if (page.length) this.showServers(page);
    },
  };

  currentServerId = 0;
  currentServerData?: GameServer[];

  OnEnable(): void {
    const { btn_recommendation, btn_role, list_area, list_name } = this.ui;
    btn_recommendation.onclick = () => this.openTab(btn_recommendation);
    btn_role.onclick = () => this.openTab(btn_role);
    list_name.onChoose = (_, index) => this.choose(this.currentServerData![index]);
    if (isApp()) {
      this.showAreas(pages(), area => this.askForPage(area.id));
      this.openTab(loginState.recentIDArr.length ? btn_role : btn_recommendation);
      return;
    }
    const last = storage.get('RecentlyID') ?? '';
    const areas = Object.values(MainPlayerData.SerVerList);
    this.currentServerId = Number(last);
    this.showAreas(areas, area => this.showServers(area.servers));
    // a server's id begins with the number of its area
    list_area.selectedIndex = areas.findIndex(({ id }) => id === Number(last[0]));
    this.showServers(this.currentServerData ?? serversOf(1));
    // a browser doesn't know where the player has a role: the tab leads to the second area and says so
    btn_role.textContent = MainPlayerData.SerVerList[2]?.name;
    btn_role.hidden = !MainPlayerData.SerVerList[2];
  }

  private showAreas<A extends { name: string }>(areas: A[], open: (area: A) => void): void {
    const { list_area } = this.ui;
    this.markTab();
    list_area.fill(areas, (row, { name }) => {
      row.title.textContent = name;
    });
    list_area.onChoose = (_, index) => {
      this.markTab();
      open(areas[index]);
    };
  }

  private openTab(tab: HTMLElement): void {
    const isRole = tab === this.ui.btn_role;
    this.ui.list_area.selectedIndex = -1;
    this.markTab(tab);
    if (isApp()) this.showServers(isRole ? loginState.recentIDArr : loginState.tuijianIDArr);
    else this.showServers(serversOf(isRole ? 2 : 1));
  }

  private markTab(tab?: HTMLElement): void {
    const { btn_recommendation, btn_role } = this.ui;
    for (const each of [btn_recommendation, btn_role]) each.toggleAttribute('data-selected', each === tab);
  }

  private askForPage(page: number): void {
    showWaitPanel('请求服务器列表');
    getServerList(GlobalVas.realToken, page, PAGE);
  }

  private showServers(servers: GameServer[]): void {
    const { list_name } = this.ui;
    this.currentServerData = servers;
    list_name.fill(servers, (row, server) => {
      row.title.textContent = decodeName(server.name);
      row.state.selectedIndex = stateOf(server) - 1;
    });
    list_name.selectedIndex = servers.findIndex(({ id }) => Number(id) === this.currentServerId);
  }

  private choose(server: GameServer): void {
    // the former one may still let him in: he would then play there under this one's number
    SocketManager.CloseSocket();
    chooseServer(server);
    this.currentServerId = loginState.currentSelectID;
    storage.set('RecentlyID', String(server.id));
    sendNotification(NotificationIDs.Id_ChangeServerIp, loginState.currentSelectName);
    // a server under maintenance stays chosen, so that he can wait for it
    if (mayEnter()) this.UIBtnClose();
    else toast('服务器正在维护中!');
  }
}
