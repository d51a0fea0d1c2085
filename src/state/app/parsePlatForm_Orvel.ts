import { initSdk, sdkLogin } from '../../net/publisher.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { clearLoginOut } from '../clearLoginOut.ts';
import { NativeService } from './NativeService.ts';

/** Asks the app to log the player in and hears who he is: late, more than once, or somebody else, as it pleases. */
export function parsePlatForm_Orvel(): void {
  const service = NativeService.instance;
  service.forgetPlayer();
  native.addCallback('sendToLogin', answer => {
    const [token, time, uid, sessid, device] = answer.split('|');
    console.log('获得登录信息');
    // he has closed the app's login
    if (!uid) return;
    if (GlobalVas.fnx_uid && uid !== GlobalVas.fnx_uid) service.leave();
    GlobalVas.fnx_uid = uid;
    if (service.curPlatform === PlatformType.Zezar) {
      service.quickUID = uid;
      service.quickToken = token;
    }
    sendNotification(NotificationIDs.ID_OpenDorritParam);
    initSdk(token, time, uid, sessid, device);
    sdkLogin(token, time, uid, sessid, device);
  });
  service.askForLogin();
  native.addCallback('sendToChangeAccount', () => {
    service.leave();
    service.askForLogin();
  });
  native.addCallback('sendToExit', clearLoginOut);
}
