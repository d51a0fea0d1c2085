import { initSdk, sdkLogin } from '../../net/publisher.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { clearLoginOut } from '../clearLoginOut.ts';
import { NativeService } from './NativeService.ts';

const askForLogin = () => native.call('sendToNativeLogin', '1');

/** Asks the app to log the player in and hears who he is. In a browser nobody answers. */
export function parsePlatForm_Orvel(): void {
  GlobalVas.fnx_IsHeFa = false;
  GlobalVas.fnx_IsInit = false;
  GlobalVas.fnx_channel = '';
  native.addCallback('sendToLogin', answer => {
    const [token, time, uid, sessid, device] = answer.split('|');
    console.log('获得登录信息');
    GlobalVas.fnx_IsHeFa = true;
    GlobalVas.fnx_IsInit = true;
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
    clearLoginOut();
    GlobalVas.fnx_IsHeFa = false;
    GlobalVas.fnx_IsInit = false;
    GlobalVas.fnx_channel = '';
    askForLogin();
  });
  native.addCallback('sendToExit', clearLoginOut);
}
