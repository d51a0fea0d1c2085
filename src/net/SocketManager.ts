import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { OPMailInfoSchema } from '../../generated/protocol/Mail_pb.ts';
import { getDeveloperData, getUrlData } from '../platform/page.ts';
import { encodeMessage } from '../protocol/message.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { TimerManager } from '../shell/TimerManager.ts';
import { type Manner, type Outcome, type Signs, SOON, underWay } from '../shell/underWay.ts';
import { hideWaitPanel, showWaitPanel, turnAtTap } from '../shell/WaitPanel.ts';
import { replyTo } from './answers.ts';
import { code } from './code.ts';
import { decode, encode } from './frame.ts';

const LAST_COUNTER = 65534;
/** How long the server may be silent while it logs the player in anew. */
const LOGIN_PATIENCE = 10_000;
/**
 * How long nothing at all may come once he is in, while the server owes an answer: 22 seconds, in steps of the clock. While
 * the client sleeps in the background it has none, and what comes waits for it.
 */
const PATIENCE = 22 * 60;
/** … before the client asks for a sign of life: half of that, or a minute while the server owes no answer. */
const DOUBT = PATIENCE / 2;
const REST = 60 * 60;

/** The one connection to the game server. */
export const SocketManager = {
  sock: undefined as WebSocket | undefined,
  connected: false,
  /** a request found the connection down; no heartbeat until the player reconnects */
  IsReconnecting: false,
  /** the connection replaces a lost one and logs in by itself; until that has ended */
  IsReconnect: false,
  /** the server has told all of the player, and answers whatever he does from then on */
  isIn: false,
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
    this.isIn = false;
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

  /**
   * Sends one request, unless the same is still being done, and tells how that ends. Without a connection it is dropped and
   * the player is asked to reconnect. `signs` tell of its end, besides its reply.
   */
  sendMessage<M extends DescMessage>(
    opcode: number,
    schema?: M,
    fields?: MessageInitShape<M>,
    manner: Manner = 'ask',
    signs: Signs = {},
  ): Promise<Outcome> {
    const body = schema ? encodeMessage(schema, fields) : null;
    // a login has its own patience, and nobody waits for a heartbeat
    if (!this.isIn || opcode === code.HEART_BEAT) {
      this.post(opcode, body);
      return Promise.resolve('answered');
    }
    const same = underWay.same(opcode, body, manner);
    if (same) return same;
    const isFirst = !underWay.any;
    const answers = [opcode, replyTo(opcode), ...(signs.answers ?? [])];
    // nobody may tell of a deed that has changed nothing: what comes then shows that the line lives, and ends the wait
    const sought = signs.changes && !signs.ask && { ask: () => this.probe(), patience: SOON };
    const request = underWay.begin(opcode, body, manner, { ...signs, ...sought, answers });
    if (manner !== 'ask' && manner !== 'say') request.onSeen = turnAtTap();
    this.post(opcode, body);
    request.inquire();
    if (isFirst) this.watch();
    return request.over;
  },

  post(opcode: number, body: Uint8Array | null): void {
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

  /** Asks for the time, after a sleep. */
  beat(): void {
    if (this.connected && this.isIn) this.sendMessage(code.HEART_BEAT);
  },

  /** That a line is dead nobody tells the client: nothing comes any more. Whatever comes begins the watch anew. */
  watch(): void {
    const timers = TimerManager.getInstance();
    timers.remove(this.giveUpAnswer, this);
    timers.remove(this.probe, this);
    if (!this.connected || !this.isIn) return;
    timers.doFrame(underWay.any ? DOUBT : REST, 1, this.probe, this);
    if (underWay.any) timers.doFrame(PATIENCE, 1, this.giveUpAnswer, this);
  },

  /** Some servers leave heartbeats unanswered, and deeds that have changed nothing; this question none. */
  probe(): Promise<Outcome> {
    return this.sendMessage(code.MAIL_INFO_C, OPMailInfoSchema, { Version: 1 });
  },

  giveUpAnswer(): void {
    if (underWay.any) this.giveUpLine();
    else this.watch();
  },

  giveUpLine(): void {
    // first, or whoever hears of his loss would ask again here
    this.connected = false;
    underWay.lose();
    this.CloseSocket();
    this.Reconnect();
  },

  CloseSocket(): void {
    this.connected = false;
    this.isCloseByClient = true;
    this.IsReconnect = false;
    TimerManager.getInstance().remove(this.askToReconnect, this);
    underWay.forget();
    this.watch();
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
    underWay.lose();
    this.watch();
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

  /** Of a connection that the client has closed it comes late: something else may be waited for by then. */
  onSocketClose(): void {
    GlobalVas.codeNum = 0;
    console.log('链接服务器失败');
    this.connected = false;
    this.IsReconnect = false;
    this.sock = undefined;
    if (!this.isCloseByClient) this.askToReconnect();
  },

  onReceiveMessage(event: MessageEvent<ArrayBuffer>): void {
    if (this.IsReconnect) this.waitForLogin();
    const frame = decode(new Uint8Array(event.data));
    if (!frame) return;
    underWay.read(frame.opcode, () => this.onFrame(frame.opcode, frame.body));
    this.watch();
  },
};
