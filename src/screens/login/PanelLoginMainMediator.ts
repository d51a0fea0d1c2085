import { SQLogin } from '../../net/requests/login.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { storage } from '../../platform/page.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GamePrecedure } from '../../shell/GamePrecedure.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { showWaitPanel } from '../../shell/WaitPanel.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { loginState } from './loginState.ts';

/** The page of the state picture, by a server's state. */
const STATES = ['clear', 'hot', 'repair', 'wait'];

/** Where the player enters an account and starts the game. */
export class PanelLoginMainMediator extends BaseMediator<'Login_Win_Main', string> {
  static readonly NAME = 'PanelLoginMainMediator';
  settings = {
    resGroupName: 'Panel_Login',
    window: 'Login_Win_Main',
    type: WindowEnumType.FULL,
    hasPanelAnimation: true,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelLogin]: (body: string) => {
      GamePrecedure.Instance._beginHeartBeat = false;
      this.open(body);
    },
  };
  whileShown = {
    [NotificationIDs.ID_CONNECT_SERVER_SUCCESS]: () => this.login(),
  };

  InitUI(): void {
    super.InitUI();
    this.ui.loader_background.url = 'loading';
    this.ui.comp_input_account.input_box.maxLength = 100;
  }

  OnEnable(): void {
    GlobalVas.isJoinGame = false;
    MainPlayerData.cityLoaded = false;
    this.ui.lab_version.textContent = `当前版本：${MainPlayerData.VerVersion}`;
    this.ui.comp_input_account.input_box.value = storage.get('Account') ?? '';
    this.ui.form.onsubmit = event => {
      event.preventDefault();
      this.start();
    };
    this.chooseServer();
  }

  /** The server of the last visit, or the first one of the first area. */
  private chooseServer(): void {
    const areas = Object.values(MainPlayerData.SerVerList);
    const last = Number(storage.get('RecentlyID'));
    const servers = areas.flatMap(area => area.servers);
    const server = servers.find(({ id }) => id === last) ?? MainPlayerData.SerVerList[1]?.servers[0];
    if (!server) return;
    loginState.currentSelectIP = server.address;
    loginState.currentSelectPort = server.port;
    loginState.currentSelectID = server.id;
    loginState.currentSelectName = server.name;
    storage.set('RecentlyID', String(server.id));
    this.ui.comp_server_state.state.selectedIndex = STATES.indexOf(server.state);
    this.ui.comp_server_state.lab_server_name.textContent = server.name;
  }

  private start(): void {
    if (!loginState.currentSelectName) return this.refuse('请先选择服务器!');
    if (!this.ui.comp_input_account.input_box.value) return this.refuse('用户名不能为空!');
    if (SocketManager.connected) SocketManager.CloseSocket();
    SocketManager.connectServer(loginState.currentSelectIP, loginState.currentSelectPort);
    showWaitPanel();
    GamePrecedure.Instance.setTick();
  }

  private refuse(text: string): void {
    SoundManager.Instance.playEffect('wav_error');
    sendNotification(NotificationIDs.ID_ErrorCode, text);
  }

  private login(): void {
    const typed = this.ui.comp_input_account.input_box.value;
    const account = typed.includes('_') ? typed : `108_1_${typed}`;
    SQLogin.SendInfo(account, '', 'pc', '', '', loginState.currentSelectID);
    storage.set('Account', typed);
    loginState.currentName = account;
    this.Show(false);
  }
}
