/**
 * The app around the web view, for development: `?app=1` on the practice server's page. It knows the player,
 * names him whenever the client asks, and can change the account or leave it, as the buttons of a real one do.
 * It can also be as awkward as real ones are.
 */
import { getUrlData } from '../src/platform/page.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';

const LOOK = `
  <style>
    #app { position: fixed; z-index: 9; right: 0; top: 40%; font: 14px FONT, sans-serif; }
    #app, #app-login { color: #222; background: #fff; border: 0; border-radius: 8px; box-shadow: 0 2px 12px #0008; }
    #app summary, #app button { display: block; padding: 10px; border: 0; background: none; font: inherit; cursor: pointer; }
    #app-login { margin: auto; padding: 24px; font: 16px FONT, sans-serif; }
    #app-login * { font: inherit; padding: 8px; color: #222; background: none; }
  </style>
  <details id="app"><summary>App</summary></details>
  <dialog id="app-login"><form method="dialog"><input name="uid" placeholder="账号" pattern="[A-Za-z0-9]+" required><button>登录</button><button type="reset">取消</button></form></dialog>`;

function open(): void {
  document.body.insertAdjacentHTML('beforeend', LOOK);
  const login = document.querySelector<HTMLDialogElement>('#app-login')!;
  const { uid } = login.querySelector('form')!.elements as unknown as { uid: HTMLInputElement };
  const tell = (name: string, value = '') => globalThis.nativeCallback!(name, value);
  const answer = () => tell('sendToLogin', [uid.value, Date.now(), uid.value, 'session', 'device'].join('|'));
  login.onreset = () => login.close();
  // without a name if he has cancelled
  login.onclose = answer;
  let refuses = false;
  const buttons = {
    切换账号() {
      uid.value = '';
      tell('sendToChangeAccount');
    },
    退出: () => tell('sendToExit'),
    再次应答: answer,
    换人应答() {
      uid.value += '2';
      answer();
    },
    拒收上报() {
      refuses = true;
    },
  };
  for (const [name, press] of Object.entries(buttons)) {
    const button = document.createElement('button');
    button.textContent = name;
    button.onclick = press;
    document.querySelector('#app')!.append(button);
  }
  globalThis.nativeHost = {
    call(name, value) {
      console.log('app:', name, value);
      if (refuses && name !== 'sendToNativeLogin') throw new Error('refused');
      if (name !== 'sendToNativeLogin' || login.open) return;
      if (uid.value) answer();
      else login.showModal();
    },
  };
  const platform = `${location.origin}/platform`;
  Object.assign(GlobalVas, { PHP_URL: platform, GAMELOG_URL: platform, CHANNEL: 'practice', isOrvel: true });
}

if (getUrlData('app') === '1') open();
