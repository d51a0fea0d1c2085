import { native } from '../platform/native.ts';
import { isSafeAddress } from '../platform/page.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { TipManager } from '../shell/TipManager.ts';
import { hideWaitPanel, showWaitPanel } from '../shell/WaitPanel.ts';
import { SocketManager } from './SocketManager.ts';

/** The account as the publishing platform knows it. */
export interface PlayParams {
  pid: number;
  puid: string;
  uid: string;
  channelid: number;
  flogintime: number;
  flogindate: string;
  llogintime: number;
  llogindate: string;
  fpaytime: number;
  fpaydate: string;
  lpaytime: number;
  lpaydate: string;
  time: number;
  token: string;
  is_new: number;
}

const REPORTED = [
  ...(['pid', 'puid', 'uid', 'flogindate', 'flogintime', 'llogindate', 'llogintime'] as const),
  ...(['fpaydate', 'fpaytime', 'lpaydate', 'lpaytime'] as const),
];

/** The id that reports give the device; the platform wants the field, but nothing tells us one. */
export const device = '';

/** None until the platform has logged the account in. It outlives a logout. */
export let playParams: PlayParams | undefined;
export function setPlayParams(params?: PlayParams): void {
  playParams = params;
}

/** Stands for the player whom the app has logged in. */
let asker = Symbol();

/** Another player is on: he takes nothing of the former one, nor what is still on its way to him. */
export function forgetAccount(): void {
  asker = Symbol();
  playParams = undefined;
  GlobalVas.realToken = '';
}

/** What the login screen shows for the state of a server: a page of its mark. */
const STATES = ['clear', 'hot', 'repair', 'wait'];
export function onGetServerStatus(state: string): number | undefined {
  return STATES.includes(state) ? STATES.indexOf(state) : undefined;
}

type Fields = Record<string, string | number | bigint | undefined>;

/** A form's fields as the platform wants them: encoded, then sorted as texts. */
export function excuteParams(fields: Fields): string {
  return Object.entries(fields)
    .map(([name, value]) => String(new URLSearchParams({ [name]: String(value ?? '') })))
    .sort()
    .join('&');
}

type Answer = (code: number, msg: string, data?: unknown) => void;

/** Posts a form, which may hold a login: it goes out encrypted or not at all. Any failure answers code 1. */
export async function requestPost(url: string, body: string, answer?: Answer): Promise<void> {
  let reply: Parameters<Answer> = [1, ''];
  try {
    if (!isSafeAddress(url)) throw new Error('no safe address');
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    const response = await fetch(url, { method: 'POST', headers, body });
    const { code, msg, data } = await response.json();
    reply = [code, msg, data];
  } catch (error) {
    console.warn('the platform does not answer', error);
  }
  answer?.(...reply);
}

/** Hears the answer only as long as the player is the one who has asked. */
function forAsker(answer: Answer): Answer {
  const former = asker;
  return (...reply) => former === asker && answer(...reply);
}

const ask = (method: string, fields: Fields, answer?: Answer) =>
  requestPost(`${GlobalVas.PHP_URL}?method=${method}`, excuteParams(fields), answer && forAsker(answer));

/** Tells the platform's log service what has happened; a client without one has nobody to tell. */
export function report(log_type: string, fields: Fields): void {
  const { GAMELOG_URL } = GlobalVas;
  if (GAMELOG_URL) void requestPost(GAMELOG_URL, excuteParams({ log_type, cid: 2, ...fields }));
}

/** What reports say of the account. */
export const reported = (account: PlayParams): Fields => ({
  ...Object.fromEntries(REPORTED.map(name => [name, account[name]])),
  pkid: account.channelid,
});

/** Reports that the client has started, with what the app says about its login. */
export function initSdk(
  _token: string,
  time: string,
  _userId: string,
  _sessionId: string,
  did: string,
): void {
  const { pid, pkid } = GlobalVas;
  report('sdk_init', { pid, pkid, mtime: time, did });
}

/** Once he goes in, the platform's answers come late: they are not for his eyes, nor is another wait theirs to end. */
const isIn = () => SocketManager.connected || GlobalVas.isJoinGame;

/** Logs the account, whom the app knows, in at the platform, and asks for his servers. */
export function sdkLogin(token: string, _time: string, uid: string, sessid: string, did: string): void {
  const { pid, pkid, CHANNEL, PHP_URL } = GlobalVas;
  const account = { channel: CHANNEL, channelid: pkid, pid, uid, sessid, token };
  const body = excuteParams({ ...account, fnx_version: 1, method: 'channelLogin' });
  const answer: Answer = (code, msg, data) => {
    if (code !== 0) console.warn('msg : ', code, msg);
    if (code !== 0 || !data) {
      if (!isIn()) fail('登录失败，请重试');
      return;
    }
    playParams = data as PlayParams;
    GlobalVas.realToken = playParams.token;
    if (!isIn()) getPlayServerList(playParams.token);
    const { is_new, time } = playParams;
    report(Number(is_new) === 1 ? 'sdk_register' : 'sdk_login', {
      ...reported(playParams),
      did,
      mtime: time,
    });
  };
  if (!isIn()) showWaitPanel();
  void requestPost(PHP_URL, body, forAsker(answer));
}

/** Tells the player, whose next tap asks again. */
function fail(words: string): void {
  hideWaitPanel();
  TipManager.Instance.ShowFixTip(words);
}

/** Asks for a page of all servers; the server list shows it. */
export function getServerList(token: string, page: number, size: number): void {
  if (!token) console.warn('token 异常');
  const fields = { page, page_size: size || 10, token: token || '0', type: 1 };
  void ask('getServerList', fields, (code, _, data) => {
    const isPage = code === 0 && Array.isArray(data) && data.length > 0;
    if (isPage) sendNotification(NotificationIDs.ID_OpenSdkGetServerList, data);
    else fail(code === 0 ? '该区暂无服务器' : '获取服务器列表失败！');
  });
}

/** Asks for the servers on which the account has played; the login screen lists them. */
export function getPlayServerList(token: string): void {
  void ask('getPlayServerList', { token, type: 1 }, (code, _, data) => {
    if (isIn()) return;
    if (code === 0 && data) sendNotification(NotificationIDs.ID_OpenSdkGetPlayerSerList, data);
    else fail('获取服务器列表失败！');
  });
}

/** Reports that a role has entered a server. */
export function sendSdkLogin(
  server_id: number,
  role_id: number,
  role_name: string,
  role_level: number,
  token: string,
): void {
  void ask('login', { server_id, role_id, role_name, role_level, token });
}

/** Tells the app how far the player has come. */
export function submitOVReport(action: string): void {
  native.call('sendToNativeReportAction', action);
}
