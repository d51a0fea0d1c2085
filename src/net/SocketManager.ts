import { getDeveloperData, getUrlData } from '../platform/page.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { hideWaitPanel } from '../shell/WaitPanel.ts';
import { decode, encode } from './frame.ts';

const LAST_COUNTER = 65534;

/** The one connection to the game server. */
export const SocketManager = {
  sock: undefined as WebSocket | undefined,
  connected: false,
  /** a request found the connection down; no heartbeat until the player reconnects */
  IsReconnecting: false,
  /** the connection replaces a lost one: it logs in by itself */
  IsReconnect: false,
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
    this.IsReconnect = false;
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
  sendMessage(opcode: number, body: Uint8Array | null = null): void {
    if (!this.connected) {
      // asking the player now would call off a connection that is on its way
      const isConnecting = this.sock?.readyState === WebSocket.CONNECTING;
      if (!isConnecting && !this.isKickedOut) this.Reconnect();
      return;
    }
    const random = Math.floor(Math.random() * 65434 + 100);
    const sequence = (GlobalVas.codeNum << 16) | random;
    GlobalVas.codeNum = GlobalVas.codeNum === LAST_COUNTER ? 0 : GlobalVas.codeNum + 1;
    this.sock!.send(encode(opcode, body, sequence));
  },

  CloseSocket(): void {
    this.connected = false;
    this.isCloseByClient = true;
    this.sock?.close();
  },

  /** For the server's notice that the player has to leave, before he is told. */
  KickOut(): void {
    this.CloseSocket();
    this.isKickedOut = true;
  },

  ReConnectFunc(): void {
    this.connectServer(this._curIp, this._curPort);
    this.IsReconnect = true;
  },

  Reconnect(): void {
    this.IsReconnecting = true;
    this.IsReconnect = false;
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
    this.sock = undefined;
    if (!this.isCloseByClient)
      sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9);
  },

  onReceiveMessage(event: MessageEvent<ArrayBuffer>): void {
    const frame = decode(new Uint8Array(event.data));
    if (frame) this.onFrame(frame.opcode, frame.body);
  },
};
