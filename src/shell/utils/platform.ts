import { native } from '../../platform/native.ts';
import { GlobalVas } from '../GlobalVas.ts';
import { sendNotification } from '../myFacade.ts';
import { NotificationIDs } from '../NotificationIDs.ts';
import { TipManager } from '../TipManager.ts';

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

/** The id that reports give the device; the platform wants the field, but nothing tells us one. */
export const device = '';

/** None until the platform has logged the account in. It outlives a logout. */
export let playParams: PlayParams | undefined;
export function setPlayParams(params?: PlayParams): void {
  playParams = params;
}

/** What the login screen shows for the state of a server: a page of its mark. */
const STATES = ['clear', 'hot', 'repair', 'wait'];
export function onGetServerStatus(state: string): number | undefined {
  return STATES.includes(state) ? STATES.indexOf(state) : undefined;
}

type Fields = Record<string, string | number | bigint>;

/** A form's fields as the platform wants them: encoded, then sorted as texts. */
export function excuteParams(fields: Fields): string {
  return Object.entries(fields)
    .map(([name, value]) => String(new URLSearchParams({ [name]: String(value) })))
    .sort()
    .join('&');
}

type Answer = (code: number, msg: string, data?: unknown) => void;

/** Posts a form, which may hold a login: it goes out encrypted or not at all. Any failure answers code 1. */
export async function requestPost(url: string, body: string, answer?: Answer): Promise<void> {
  let reply: Parameters<Answer> = [1, ''];
  try {
    if (!url.startsWith('https://')) throw new Error('no secure address');
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    const response = await fetch(url, { method: 'POST', headers, body });
    const { code, msg, data } = await response.json();
    reply = [code, msg, data];
  } catch (error) {
    console.warn('the platform does not answer', error);
  }
  answer?.(...reply);
}

const ask = (method: string, fields: Fields, answer?: Answer) =>
  requestPost(`${GlobalVas.PHP_URL}?method=${method}`, excuteParams(fields), answer);

/** Reports that the client has started, with what the app says about its login. */
export function initSdk(
  _token: string,
  time: string,
  _userId: string,
  _sessionId: string,
  did: string,
): void {
  const { pid, pkid, GAMELOG_URL } = GlobalVas;
  void requestPost(GAMELOG_URL, excuteParams({ log_type: 'sdk_init', pid, pkid, mtime: time, did, cid: 2 }));
}

/** Asks for the servers on which the account has played; the login screen lists them. */
export function getPlayServerList(token: string): void {
  void ask('getPlayServerList', { token, type: 1 }, (code, _, data) => {
    if (code === 0 && data) sendNotification(NotificationIDs.ID_OpenSdkGetPlayerSerList, data);
    else TipManager.Instance.ShowFixTip('获取服务器列表失败！', 0xa21212);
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
