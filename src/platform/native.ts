/**
 * The app around the web view. Before the page's first script runs it has set `nativeHost`, an object with one function,
 * `call(name, text)`. It speaks to the client by `nativeCallback(name, text)`, which stands from the first call on.
 * In a plain browser there is no app, and calls go nowhere. `server/app.ts` is a small one to try all this with.
 *
 * What the client calls. Only the first wants an answer, "sendToLogin", whenever it comes:
 *
 *     sendToNativeLogin         "1": log the player in, or just name him if he is known
 *     sendToNativeReportAction  "1" when his city is being loaded, "2" when it shows
 *     sendToNativeSubData       event|role id|role name|level|server id|server name|coins|VIP level|||
 *                               the event is createRole, enterServer or levelUp
 *     sendToNative              {"platform":"2","event":"Zezar.SendRoleInfo.Create","params":"{…}"}, later with "Update":
 *                               params is JSON, too, a text for each of ServerID, ServerName, GameRoleID, GameRoleName,
 *                               GameUserLevel, GameRolePower, GameBalance, VipLevel, RoleCreateTime, PartyId, PartyName …
 *
 * What the app calls:
 *
 *     sendToLogin         token|time|user id|session id|device id; nothing, "", if he has closed the login.
 *                         Told twice of one player it does no harm; another one ends the game of the former.
 *     sendToChangeAccount he wants another account: ends the game and asks for a login
 *     sendToExit          he logs out: ends the game
 *     sendToJS            an event, for apps that have them; the login itself still comes by "sendToLogin":
 *                         Zezar.Login.Success|user id/token, Zezar.SwitchAccount.Success|user id/token or
 *                         Zezar.Logout.Success
 *
 * On Android it sets `textZoom = 100` in the web view's settings: otherwise the page's texts grow with the phone's, which no
 * style prevents, and run into one another.
 *
 * An app also needs a publishing platform, by https, which the build names as `VITE_PHP_URL`: it checks the login, and
 * without one that ends in 登录失败. It gets forms by POST and answers {"code":0,"data":…}; any other code refuses.
 * `server/platform.ts` is a small one. The methods:
 *
 *     channelLogin       token, uid and sessid of "sendToLogin", for {"token":"…"}: the game server gets that as `Token`,
 *                        and server id and uid as the account, 108_1_uid. Reports want to know more: see `PlayParams`
 *     getPlayServerList  that token, for {"recent":[…],"lpage":[…],"maxid":23,"whitelist":0}: the servers where he has a
 *                        role, with the "time" of his last visit; all servers, the newest last; the highest id; 1 if he
 *                        may enter also those under maintenance
 *     getServerList      token, page and page_size, for a list of servers
 *     login              with `VITE_PLATFORM`, his role has entered a server. Wants no answer
 *
 * The first is named in the form, the others in the address: ?method=login. A server is {"id":1,"name":"桃园结义",
 * "address":"game.example.com","port":443,"status":1}; of the states 1 to 4, the last is maintenance.
 */
interface NativeHost {
  call(name: string, value: string): void;
}

declare global {
  var nativeHost: NativeHost | undefined;
  var nativeCallback: ((name: string, value?: string) => void) | undefined;
}

const callbacks = new Map<string, (value: string) => void>();

export const native = {
  /** whether the client runs inside the app */
  get present(): boolean {
    return globalThis.nativeHost !== undefined;
  },

  /** A call that the app refuses must not end what the client was about to do. */
  call(name: string, value = ''): void {
    try {
      globalThis.nativeHost?.call(name, value);
    } catch (error) {
      console.error(`the app refuses ${name}`, error);
    }
  },

  addCallback(name: string, handler: (value: string) => void): void {
    callbacks.set(name, handler);
    globalThis.nativeCallback = (called, value = '') => callbacks.get(called)?.(value);
  },
};
