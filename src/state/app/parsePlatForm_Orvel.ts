import { forgetAccount, initSdk, sdkLogin } from '../../net/publisher.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { clearLoginOut } from '../clearLoginOut.ts';
import { loginState } from '../loginState.ts';
import { NativeService } from './NativeService.ts';

/** The app tells then who the player is, by "sendToLogin". In a browser nobody answers. */
export const askForLogin = () => native.call('sendToNativeLogin', '1');

/** Nobody is on, or somebody else: the former player's account and servers are not for him. */
function forgetPlayer(): void {
  GlobalVas.fnx_uid = '';
  Object.assign(NativeService.instance, { quickUID: undefined, quickToken: undefined });
  forgetAccount();
  loginState.forgetServers();
}

/** Asks the app to log the player in and hears who he is. */
export function parsePlatForm_Orvel(): void {
  forgetPlayer();
  native.addCallback('sendToLogin', answer => {
    const [token, time, uid, sessid, device] = answer.split('|');
    console.log('获得登录信息');
    if (uid !== GlobalVas.fnx_uid) forgetPlayer();
    GlobalVas.fnx_uid = uid;
    const service = NativeService.instance;
    if (service.curPlatform === PlatformType.Zezar) {
      service.quickUID = uid;
      service.quickToken = token;
    }
    sendNotification(NotificationIDs.ID_OpenDorritParam);
    initSdk(token, time, uid, sessid, device);
    sdkLogin(token, time, uid, sessid, device);
  });
  askForLogin();
  native.addCallback('sendToChangeAccount', () => {
    forgetPlayer();
    clearLoginOut();
    askForLogin();
  });
  native.addCallback('sendToExit', clearLoginOut);
}
