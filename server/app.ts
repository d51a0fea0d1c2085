/**
 * The app around the web view, for development: `?app=1` on the practice server's page. It knows the player,
 * names him whenever the client asks, and can change the account or leave it, as the buttons of a real one do.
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
  <details id="app"><summary>App</summary><button value="sendToChangeAccount">切换账号</button><button value="sendToExit">退出</button></details>
  <dialog id="app-login"><form method="dialog"><input name="uid" placeholder="账号" pattern="[A-Za-z0-9]+" required><button>登录</button></form></dialog>`;

function open(): void {
  document.body.insertAdjacentHTML('beforeend', LOOK);
  const login = document.querySelector<HTMLDialogElement>('#app-login')!;
  const { uid } = login.querySelector('form')!.elements as unknown as { uid: HTMLInputElement };
  const tell = (name: string, value = '') => globalThis.nativeCallback!(name, value);
  const answer = () => tell('sendToLogin', [uid.value, Date.now(), uid.value, 'session', 'device'].join('|'));
  login.onsubmit = answer;
  for (const button of document.querySelectorAll<HTMLButtonElement>('#app button')) {
    button.onclick = () => {
      if (button.value === 'sendToChangeAccount') uid.value = '';
      tell(button.value);
    };
  }
  globalThis.nativeHost = {
    call(name, value) {
      console.log('app:', name, value);
      if (name !== 'sendToNativeLogin' || login.open) return;
      if (uid.value) answer();
      else login.showModal();
    },
  };
  const platform = `${location.origin}/platform`;
  Object.assign(GlobalVas, { PHP_URL: platform, GAMELOG_URL: platform, CHANNEL: 'practice', isOrvel: true });
}

if (getUrlData('app') === '1') open();
