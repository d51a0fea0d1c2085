import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { clock } from '../platform/clock.ts';
import { getDeveloperData, getUrlData } from '../platform/page.ts';
import { encodeMessage } from '../protocol/message.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { TimerManager } from '../shell/TimerManager.ts';
import { hideWaitPanel, showWaitPanel } from '../shell/WaitPanel.ts';
import { code } from './code.ts';
import { decode, encode } from './frame.ts';

const LAST_COUNTER = 65534;
/** How long the server may be silent while it logs the player in anew. */
const LOGIN_PATIENCE = 10_000;
/** How long it may be silent once he is in: the heartbeat has its answer every twenty seconds. */
const PATIENCE = 22_000;

/** The one connection to the game server. */
export const SocketManager = {
  sock: undefined as WebSocket | undefined,
  connected: false,
  /** a request found the connection down; no heartbeat until the player reconnects */
  IsReconnecting: false,
  /** the connection replaces a lost one and logs in by itself; until that has ended */
  IsReconnect: false,
  /** when the server was first asked something after it was last heard; 0 if it owes nothing */
  askedAt: 0,
  _curIp: '',
  _curPort: 0,
  isCloseByClient: false,
  /** the server has sent the player away, which no question about the connection may hide */
  isKickedOut: false,

  /** set at start-up, since both know this file */
  onFrame: (_opcode: number, _body: Uint8Array) => {},
  login: () => {},

  connectServer(address = '', port = 80): void {
    let ip = address;
    let at = port;
    if (getDeveloperData('local') === '1') {
      ip = getUrlData('ip') ?? '';
      at = Number(getUrlData('port'));
    }
    // a former one may still be open or on its way
    this.CloseSocket();
    GlobalVas.codeNum = 0;
    this._curIp = ip;
    this._curPort = at;
    this.isCloseByClient = false;
    this.isKickedOut = false;
    this.IsReconnecting = false;
    this.askedAt = 0;
    // a browser lets a secure page open secure connections only
    const scheme = location.protocol === 'https:' ? 'wss' : 'ws';
    // one socket object a connection: the late events of a former one find that they are not meant
    const sock = new WebSocket(`${scheme}://${ip}:${at}`);
    sock.binaryType = 'arraybuffer';
    sock.onopen = () => sock === this.sock && this.onSocketOpen();
    sock.onclose = () => sock === this.sock && this.onSocketClose();
    sock.onmessage = event => sock === this.sock && this.onReceiveMessage(event);
    this.sock = sock;
  },

  /** Sends one request. Without a connection it is dropped and the player is asked to reconnect. */
  sendMessage<M extends DescMessage>(opcode: number, schema?: M, fields?: MessageInitShape<M>): void {
    // nobody tells the client when a line goes dead: the player would wait for every answer in vain
    const isDead = this.askedAt && clock.time - this.askedAt > PATIENCE;
    if (isDead && opcode !== code.HEART_BEAT) this.CloseSocket();
    if (!this.connected) {
      // asking the player now would call off a connection that is on its way
      const isConnecting = this.sock?.readyState === WebSocket.CONNECTING;
      if (!isConnecting && !this.isKickedOut) this.Reconnect();
      return;
    }
    const random = Math.floor(Math.random() * 65434 + 100);
    const sequence = (GlobalVas.codeNum << 16) | random;
    GlobalVas.codeNum = GlobalVas.codeNum === LAST_COUNTER ? 0 : GlobalVas.codeNum + 1;
    this.askedAt ||= clock.time;
    const body = schema ? encodeMessage(schema, fields) : null;
    this.sock!.send(encode(opcode, body, sequence));
  },

  CloseSocket(): void {
    this.connected = false;
    this.isCloseByClient = true;
    this.IsReconnect = false;
    TimerManager.getInstance().remove(this.askToReconnect, this);
    this.sock?.close();
  },

  /** For the server's notice that the player has to leave, before he is told. */
  KickOut(): void {
    this.CloseSocket();
    hideWaitPanel();
    this.isKickedOut = true;
  },

  ReConnectFunc(): void {
    this.connectServer(this._curIp, this._curPort);
    this.IsReconnect = true;
    this.waitForLogin();
  },

  /** Each sign of life gives it new time: on a slow line much is told of a rich player. */
  waitForLogin(): void {
    TimerManager.getInstance().doTimer(LOGIN_PATIENCE, 1, this.giveUp, this);
    showWaitPanel('重连中....');
  },

  /** Accepted but never answered, a connection would swallow every request for minutes. */
  giveUp(): void {
    if (!this.IsReconnect) return;
    hideWaitPanel();
    this.CloseSocket();
    this.Reconnect();
  },

  /** Asks on the next frame: whoever has just sent a request may be about to cover the stage with his wait. */
  Reconnect(): void {
    this.IsReconnecting = true;
    TimerManager.getInstance().doFrame(1, 1, this.askToReconnect, this);
  },

  askToReconnect(): void {
    hideWaitPanel();
    sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9);
  },

  onSocketOpen(): void {
    console.log('链接服务器成功');
    this.connected = true;
    this.isCloseByClient = false;
    sendNotification(NotificationIDs.ID_CONNECT_SERVER_SUCCESS);
    // unless the login screen has just done it
    if (this.IsReconnect && GlobalVas.codeNum === 0) this.login();
  },

  onSocketClose(): void {
    hideWaitPanel();
    GlobalVas.codeNum = 0;
    console.log('链接服务器失败');
    this.connected = false;
    this.IsReconnect = false;
    this.sock = undefined;
    if (!this.isCloseByClient) this.askToReconnect();
  },

  onReceiveMessage(event: MessageEvent<ArrayBuffer>): void {
    this.askedAt = 0;
    if (this.IsReconnect) this.waitForLogin();
    const frame = decode(new Uint8Array(event.data));
    if (frame) this.onFrame(frame.opcode, frame.body);
  },
};
