import { textOf } from '../../config/texts.ts';
import { code } from '../../net/code.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { device, playParams } from '../../net/publisher.ts';
import { SQLogin } from '../../net/requests/login.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { storage } from '../../platform/page.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { toast } from '../../shell/toast.ts';
import { hideWaitPanel, showWaitPanel } from '../../shell/WaitPanel.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { NativeService } from '../../state/app/NativeService.ts';
import { loginState } from '../../state/loginState.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { agreeToAll, recallAgreements } from './agreements.ts';
import { refuse } from './refuse.ts';
import { chooseServer, isApp, mayEnter, type PlayerServers, takePlayerServers } from './servers.ts';

const NEVER = '2';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenSdkGetPlayerSerList]: PlayerServers;
  }
}

/** Where the player chooses a server, enters an account, agrees to the legal texts and starts the game. */
export class PanelLoginMainMediator extends BaseMediator<'Login_Win_Main'> {
  static readonly NAME = 'PanelLoginMainMediator';
  settings = { resGroupName: 'Panel_Login', window: 'Login_Win_Main', type: WindowEnumType.FULL } as const;
  on = {
    [NotificationIDs.ID_OpenPanelLogin]: () => {
      GamePrecedure.Instance._beginHeartBeat = false;
      this.open();
    },
    // he has a role now: should the server not go on, he can come in again
    [NotificationIDs.ID_CloseZhiYePanel]: () => {
      if (!MainPlayerData.cityLoaded) this.open();
    },
    [NotificationIDs.ID_OpenSdkGetPlayerSerList]: (answer: PlayerServers) => {
      hideWaitPanel();
      takePlayerServers(answer);
      this.serverData = answer;
    },
  };
  whileShown = {
    [NotificationIDs.ID_OpenSdkGetPlayerSerList]: () => this.showAnswer(),
    // the platform's token may have expired; should no other come, the next tap tries it once more
    [NotificationIDs.ID_Refused]: (request: number) => {
      if (request === code.LOGIN_C) this.askAgain();
    },
    [NotificationIDs.Id_ChangeServerIp]: () => this.showServer(),
    [NotificationIDs.ID_OpenDorritParam]: () => this.showServer(),
    [NotificationIDs.ID_QuickLoginSuccess]: () => this.initPuid(),
    [NotificationIDs.ID_QuickLoginAgree]: () => this.CheckAgreement(),
    [NotificationIDs.ID_CONNECT_SERVER_SUCCESS]: () => this.login(),
    // not before the server has let him in: it may never answer
    [NotificationIDs.ID_OpenZhiYePanel]: () => this.Show(false),
    [NotificationIDs.ID_LoadNexPreResource]: () => this.Show(false),
  };

  /** the app's own login has told who the player is */
  isCanLogin = true;
  /** the publishing platform's latest answer; it may come before this screen opens */
  private serverData?: PlayerServers;
  /** his server has kept him out since he came here: he has read the notice */
  private isKeptOut = false;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.form.onsubmit = event => {
      event.preventDefault();
      this.start();
    };
    ui.comp_server_state.onclick = () => this.openServerList();
    ui.btn_agree.onchange = () => agreeToAll(ui.btn_agree.checked);
    ui.userBook.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelLoginAgree, { type: 1 });
    ui.privacy.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelLoginAgree, { type: 2 });
    ui.btn_age.onclick = () => sendNotification(NotificationIDs.ID_OpenGameAgreePanel);
    ui.btn_notice.onclick = () => this.openNotice();
  }

  OnEnable(): void {
    GlobalVas.isJoinGame = false;
    GlobalVas.isOpenLvUpPanel = false;
    MainPlayerData.cityLoaded = false;
    this.ui.lab_version.textContent = `当前版本：${MainPlayerData.VerVersion}`;
    if (!isApp()) this.chooseLastServer();
    this.showServer();
    if (this.serverData) this.showAnswer();
    this.CheckAgreement();
  }

  OnDisable(): void {
    this.serverData = undefined;
    this.isKeptOut = false;
  }

  /** On a first visit, or when the last one is gone, it is the first server of the first area. */
  private chooseLastServer(): void {
    const areas = MainPlayerData.SerVerList;
    const last = Number(storage.get('RecentlyID'));
    const servers = Object.values(areas).flatMap(area => area.servers);
    const server = servers.find(({ id }) => Number(id) === last) ?? areas[1]?.servers[0];
    if (!server) return;
    chooseServer(server);
    storage.set('RecentlyID', String(server.id));
  }

  private showServer(): void {
    const { state, lab_server_name } = this.ui.comp_server_state;
    state.selectedIndex = loginState.currentSelectState - 1;
    lab_server_name.textContent = loginState.currentSelectName;
    // on the platform an account belongs to its server
    this.initPuid();
  }

  private showAnswer(): void {
    this.showServer();
    this.checkNotice();
  }

  private initPuid(): void {
    const { quickUID } = NativeService.instance;
    const { el, input_box } = this.ui.comp_input_account;
    el.hidden = isApp();
    this.isCanLogin = !isApp() || !!quickUID;
    if (isApp() && quickUID) input_box.value = `108_${loginState.currentSelectID}_${quickUID}`;
    if (input_box.value) storage.set('Account', input_box.value);
    else input_box.value = storage.get('Account') ?? '';
  }

  /** The platform's notice opens by itself until the player wants no more of it, and once more when it is new. */
  private checkNotice(): void {
    const { version, desc } = this.serverData?.notice?.content ?? {};
    if (!version || !desc) return;
    MainPlayerData.NoticeInfoList = [desc];
    const isNew = storage.get('noticeNumStr') !== String(version);
    if (isNew) storage.set('noticeOpen', '1');
    storage.set('noticeNumStr', String(version));
    if (storage.get('noticeOpen') !== NEVER && (isNew || !this.isKeptOut)) this.openNotice();
  }

  private openNotice(): void {
    const { NoticeInfoList } = MainPlayerData;
    if (NoticeInfoList.length) sendNotification(NotificationIDs.ID_OpenHelpPanel, [NoticeInfoList, true]);
  }

  private CheckAgreement(): void {
    if (storage.get('isFristGame') === null) {
      storage.set('isFristGame', '1');
      sendNotification(NotificationIDs.ID_OpenFirstNotice);
    }
    this.ui.btn_agree.checked = recallAgreements();
  }

  private openServerList(): void {
    if (loginState.currentSelectID) sendNotification(NotificationIDs.ID_OpenPanelLoginServer);
    else this.askPlatform();
  }

  /** Who the player is, or where he can play, is still unknown. All of it follows from the app's own login. */
  private askPlatform(): void {
    if (GlobalVas.fnx_uid || !isApp()) TipManager.Instance.ShowFixTip('请求服务器数据中，请稍后');
    NativeService.instance.askForLogin();
  }

  private start(): void {
    // the publishing platform names neither a server nor an account to a stranger
    const isKnown = !isApp() || (this.isCanLogin && playParams && loginState.currentSelectName);
    if (isKnown && !loginState.currentSelectName) return refuse(textOf('@selectfuwuqi'));
    if (isKnown && !this.ui.comp_input_account.input_box.value) return refuse(textOf('@userNameNull'));
    const { isAgreeUserNote, isAgreePrivacy } = NativeService.instance;
    if (!isAgreeUserNote) return TipManager.Instance.ShowFixTip('请阅读并同意用户协议!');
    if (!isAgreePrivacy) return TipManager.Instance.ShowFixTip('请阅读并同意隐私政策!');
    if (!isKnown) return this.askPlatform();
    if (isApp() && !mayEnter()) {
      toast('服务器正在维护中!');
      // nobody says when that is over: each tap asks, and lets the next one in
      return this.askAgain();
    }
    SocketManager.connectServer(loginState.currentSelectIP, loginState.currentSelectPort);
    showWaitPanel();
    GamePrecedure.Instance.setTick();
  }

  private askAgain(): void {
    this.isKeptOut = true;
    NativeService.instance.askForLogin();
  }

  private login(): void {
    if (!this.isCanLogin) return TipManager.Instance.ShowFixTip('获取用户账号失败');
    const typed = this.ui.comp_input_account.input_box.value;
    const account = typed.includes('_') ? typed : `108_1_${typed}`;
    SQLogin.SendInfo(account, device, 'pc', '', '', loginState.currentSelectID);
    storage.set('Account', typed);
    loginState.currentName = account;
  }
}
