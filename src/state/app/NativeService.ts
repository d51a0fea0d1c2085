import { forgetAccount } from '../../net/publisher.ts';
import { native } from '../../platform/native.ts';
import { BaseService } from '../../shell/BaseService.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { clearLoginOut } from '../clearLoginOut.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';
import { ServiceManager } from '../ServiceManager.ts';

/** What the client and the app around it tell each other. A logout changes nothing here. */
export class NativeService extends BaseService {
  /** a role was just created, which the next report of it says */
  isCreateRole = false;
  /** the player as the app's own login knows him */
  quickUID?: string;
  quickToken?: string;
  isAgreeUserNote = false;
  isAgreePrivacy = false;
  /** fixed at start-up */
  curPlatform: number = PlatformType.Web;

  static get instance(): NativeService {
    return ServiceManager.get(NativeService)!;
  }

  onInit(): void {
    if (native.present) this.curPlatform = MainPlayerData.currentPlatform;
    console.log(`platform=${this.curPlatform}`);
    native.addCallback('sendToJS', message => this.GetMessageFromNative(message));
  }

  /** The app stays logged in. */
  onClearData(): void {}

  GetMessageFromNative(message: string): void {
    const [event, payload] = message.split('|');
    // the payload holds a login token: it is not for the log
    console.log('获得安卓发送到JS消息', event);
    if (event === 'Zezar.Logout.Success') return this.Logout();
    if (event !== 'Zezar.Login.Success' && event !== 'Zezar.SwitchAccount.Success') return;
    // a token may hold more of them
    const [, uid, token] = payload?.match(/^([^/]+)(?:\/(.*))?$/s) ?? [];
    const isOther = uid && this.quickUID && uid !== this.quickUID;
    const hasSwitched = isOther && event === 'Zezar.SwitchAccount.Success';
    if (hasSwitched) this.leave();
    if (uid) Object.assign(this, { quickUID: uid, quickToken: token });
    sendNotification(NotificationIDs.ID_QuickLoginSuccess);
    if (hasSwitched) this.askForLogin();
  }

  /** The app tells then who the player is, by "sendToLogin". In a browser nobody answers. */
  askForLogin(): void {
    native.call('sendToNativeLogin', '1');
  }

  /** Nobody is on, or somebody else: the former player's account and servers are not for him. */
  forgetPlayer(): void {
    GlobalVas.fnx_uid = '';
    this.quickUID = undefined;
    this.quickToken = undefined;
    forgetAccount();
    loginState.forgetServers();
  }

  /** … nor is his game. */
  leave(): void {
    this.forgetPlayer();
    this.Logout();
  }

  SendMessageToNative(message: string): void {
    native.call('sendToNative', message);
  }

  SendToNative(event: string, params = ''): void {
    this.SendMessageToNative(JSON.stringify({ platform: String(this.curPlatform), event, params }));
  }

  Logout(): void {
    clearLoginOut();
  }

  /** Reports the player's role. The app wants every value as a text. */
  QuickSendUserInfo(created = false): void {
    const player = MainPlayerData.PlayerInfo;
    if (this.curPlatform !== PlatformType.Zezar || !player) return;
    const role = {
      ServerID: String(loginState.currentSelectID),
      ServerName: loginState.currentSelectName,
      GameRoleName: player.name,
      GameRoleID: String(player.PlayerId),
      GameBalance: String(player.Gold),
      VipLevel: String(player.VipLevel),
      GameUserLevel: String(player.level),
      PartyName: player.guildName || '无',
      RoleCreateTime: String(player.genTime),
      PartyId: String(player.guildID),
      GameRoleGender: '男',
      GameRolePower: String(player.combat),
      PartyRoleId: String(player.PlayerId),
      PartyRoleName: player.name,
      ProfessionId: '0',
      Profession: 'Player',
      Friendlist: '无',
    };
    if (created) this.isCreateRole = false;
    this.SendToNative(
      created ? 'Zezar.SendRoleInfo.Create' : 'Zezar.SendRoleInfo.Update',
      JSON.stringify(role),
    );
  }
}
