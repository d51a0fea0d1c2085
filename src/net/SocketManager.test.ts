import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OPMailDelSchema } from '../../generated/protocol/Mail_pb.ts';
import { LineUpInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { clock } from '../platform/clock.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { underWay } from '../shell/underWay.ts';
import * as wait from '../shell/WaitPanel.ts';
import { CloseAllWindowEx } from '../shell/windows.ts';
import { code } from './code.ts';
import { decode, encode } from './frame.ts';
import { SocketManager } from './SocketManager.ts';
import { act, ask, set } from './sender.ts';

/** A connection whose other end is the test. */
class Line {
  static readonly CONNECTING = 0;
  static latest: Line;
  readyState = 0;
  sent: Uint8Array[] = [];
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (event: { data: ArrayBuffer }) => void;
  readonly url: string;

  constructor(url: string) {
    this.url = url;
    Line.latest = this;
  }
  open(): void {
    this.readyState = 1;
    this.onopen?.();
  }
  drop(): void {
    this.readyState = 3;
    this.onclose?.();
  }
  send(frame: Uint8Array): void {
    this.sent.push(frame);
  }
  close(): void {
    this.readyState = 2;
  }
}

const LOGIN = 1000;
const { ID_CONNECT_SERVER_SUCCESS, ID_OpenInfoConfirmPanel } = NotificationIDs;
let sent: unknown[][];

const page = (address: string) => vi.stubGlobal('location', new URL(address));
const connect = () => {
  SocketManager.connectServer('game.example', 19699);
  return Line.latest;
};
const sequences = (line: Line) =>
  line.sent.map(frame => new DataView(frame.buffer).getInt32(8)).map(word => [word >>> 16, word & 0xffff]);

beforeEach(() => {
  vi.stubGlobal('WebSocket', Line);
  page('https://play.example/');
  sent = [];
  vi.spyOn(myFacade.instance, 'sendNotification').mockImplementation((...call) => void sent.push(call));
  SocketManager.login = () => SocketManager.sendMessage(LOGIN);
});
afterEach(() => vi.unstubAllGlobals());

test('a request is one frame: opcode, length, sequence, constant, body', () => {
  const line = connect();
  line.open();
  SocketManager.sendMessage(3);
  SocketManager.sendMessage(0x01020304, OPMailDelSchema, { MailId: 300 });
  expect(line.sent[0]).toHaveLength(16);
  const frame = line.sent[1];
  expect([...frame.slice(0, 8)]).toEqual([1, 2, 3, 4, 0, 0, 0, 3]);
  expect([...frame.slice(12)]).toEqual([0, 0, 2, 3, 8, 0xac, 2]);
});

test("a frame's sequence is a counter up to 65534 and a random part; a new connection counts anew", () => {
  const random = vi.spyOn(Math, 'random').mockReturnValue(0);
  const line = connect();
  line.open();
  SocketManager.sendMessage(3);
  SocketManager.sendMessage(3);
  random.mockReturnValue(1 - Number.EPSILON);
  GlobalVas.codeNum = 65534;
  SocketManager.sendMessage(3);
  SocketManager.sendMessage(3);
  expect(sequences(line)).toEqual([
    [0, 100],
    [1, 100],
    [65534, 65533],
    [0, 65533],
  ]);
  const next = connect();
  next.open();
  SocketManager.sendMessage(3);
  expect(sequences(next)[0][0]).toBe(0);
});

test('a received frame gives all that follows its header, whatever its length word says', () => {
  const received = vi.fn();
  SocketManager.onFrame = received;
  const frame = encode(1001, new Uint8Array([5, 6]));
  new DataView(frame.buffer).setInt32(4, 1);
  const line = connect();
  line.onmessage!({ data: frame.buffer });
  line.onmessage!({ data: new ArrayBuffer(3) });
  expect(received.mock.calls).toEqual([[1001, new Uint8Array([5, 6])]]);
  expect(decode(new Uint8Array(15))).toBeUndefined();
});

test('a lost connection asks the player once; the new one logs in by itself, once', () => {
  const line = connect();
  line.open();
  expect(line.sent).toHaveLength(0);
  line.drop();
  expect(sent).toEqual([
    [ID_CONNECT_SERVER_SUCCESS, undefined],
    [ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9],
  ]);
  SocketManager.sendMessage(3);
  clock.step(100);
  expect(SocketManager.IsReconnecting).toBe(true);
  SocketManager.ReConnectFunc();
  const next = Line.latest;
  expect(SocketManager.IsReconnecting).toBe(false);
  // the heartbeat does not know that a connection is on its way
  SocketManager.sendMessage(3);
  // nor does the old one know that it was replaced
  line.drop();
  expect(sent).toHaveLength(3);
  next.open();
  expect(next.sent.map(frame => decode(frame)!.opcode)).toEqual([LOGIN]);
});

test('the player is logged in once, also where the login screen does it, and not by what was left of a reconnect', () => {
  connect();
  SocketManager.ReConnectFunc();
  vi.mocked(myFacade.instance.sendNotification).mockImplementationOnce(SocketManager.login);
  Line.latest.open();
  expect(Line.latest.sent).toHaveLength(1);
  const next = connect();
  next.open();
  expect(next.sent).toHaveLength(0);
});

test('a new connection that stops answering before the player is in ends, and he is asked again', () => {
  connect().drop();
  SocketManager.ReConnectFunc();
  const line = Line.latest;
  line.open();
  for (let i = 0; i < 3; i++) {
    clock.step(9000);
    line.onmessage!({ data: encode(LOGIN, null).buffer });
  }
  expect([line.readyState, sent.length]).toEqual([1, 2]);
  clock.step(10_100);
  expect([line.readyState, sent.at(-1)]).toEqual([2, [ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9]]);
  // he has logged out: nothing asks him on the login screen
  SocketManager.ReConnectFunc();
  SocketManager.CloseSocket();
  clock.step(20_000);
  expect(sent).toHaveLength(3);
});

/** He is in, and has been for a while. */
function play(): Line {
  const line = connect();
  line.open();
  SocketManager.isIn = true;
  sent = [];
  return line;
}
const { HEART_BEAT, ERROR_CODE, DRAW_C, DRAW_S, FRIEND_LIST_C, FRIEND_LIST_S, MAIL_INFO_C } = code;
const { SET_LINE_UP_C, SET_LINE_UP_S } = code;
const asked = (line: Line) => line.sent.splice(0).map(frame => decode(frame)!.opcode);
const tell = (line: Line, opcode: number) => line.onmessage!({ data: encode(opcode, null).buffer });
/** Until a tap has done all that it does, and those who wait have heard. */
const tapped = () => new Promise(resolve => setTimeout(resolve));
const dialogs = () => sent.filter(([id]) => id === ID_OpenInfoConfirmPanel).length;

test('what is under way is not done again until it is answered; what is set to and fro is, and so is a question', () => {
  const line = play();
  const [draw, list] = [act(DRAW_C), ask(FRIEND_LIST_C)];
  const lineUp = set(SET_LINE_UP_C, LineUpInfoSchema, 'Index');
  for (const { SendInfo } of [draw, list, draw, list]) SendInfo();
  for (const index of [1, 2, 2, 1]) lineUp.SendInfo(index);
  const [SET, DRAW, LIST] = [SET_LINE_UP_C, DRAW_C, FRIEND_LIST_C];
  expect(asked(line)).toEqual([DRAW, LIST, LIST, SET, SET, SET]);
  for (const opcode of [HEART_BEAT, SET_LINE_UP_S, FRIEND_LIST_S]) tell(line, opcode);
  draw.SendInfo();
  expect(asked(line)).toEqual([]);
  tell(line, DRAW_S);
  draw.SendInfo();
  expect(asked(line)).toEqual([DRAW]);
});

test('a deed is done once what it changes is another, whatever else comes; the next waits for that, too', async () => {
  const line = play();
  const state: { level?: number; gold: number } = { gold: 9 };
  const ended: string[] = [];
  const draw = act(DRAW_C);
  draw.changes(() => [state.level, state.gold]);
  const tap = (times = 1) => {
    for (let i = 0; i < times; i++) draw.SendInfo().then(outcome => ended.push(outcome));
    return asked(line).length;
  };
  const news = async (change: Partial<typeof state>, opcode: number = code.PLAYER_INFO_SYNC_S) => {
    Object.assign(state, change);
    tell(line, opcode);
    await tapped();
    return ended.splice(0);
  };
  expect(tap(2)).toBe(1);
  // what the page has asked for itself, others' deeds, and his own former ones
  expect([await news({ level: 1 }), await news({}), await news({ gold: 8 }), tap()]).toEqual([[], [], [], 0]);
  expect([await news({ level: 2 }), tap()]).toEqual([['answered', 'repeated', 'repeated'], 1]);
  // a reply may come before what it has changed, or be that of the former one
  expect([await news({}, DRAW_S), tap()]).toEqual([['answered'], 0]);
  expect([await news({ level: 3, gold: 7 }), tap()]).toEqual([['repeated'], 1]);
  // where nothing changes at all, it is enough after a while
  expect([await news({}, DRAW_S), tap()]).toEqual([['answered'], 0]);
  clock.step(5100);
  expect(tap()).toBe(1);
  // nor is anything awaited of what is refused
  await news({}, DRAW_S);
  underWay.refuse(DRAW_C);
  expect(tap()).toBe(1);
});

test.each([
  ['reply', DRAW_S, code.PLAYER_INFO_SYNC_S],
  ['news', code.PLAYER_INFO_SYNC_S, DRAW_S],
])('what the next one costs is known with reply and news, also where the %s come first', (_, ...frames) => {
  const line = play();
  let price = 50;
  const draw = act(DRAW_C);
  draw.pricedBy(() => price);
  const sends = frames.map(frame => {
    draw.SendInfo();
    if (frame !== DRAW_S) price = 100;
    tell(line, frame);
    return asked(line).length;
  });
  draw.SendInfo();
  expect([...sends, asked(line).length]).toEqual([1, 0, 1]);
});

test('what nobody tells of a deed the client asks for, until the answer is another one', async () => {
  const line = play();
  let level = 1;
  const draw = act(DRAW_C);
  draw.changes(() => level, ask(FRIEND_LIST_C).SendInfo);
  const ended = vi.fn();
  draw.SendInfo().then(ended);
  const answers = async () => {
    tell(line, FRIEND_LIST_S);
    await tapped();
    clock.step(1100);
    await tapped();
    return [asked(line), ended.mock.calls.length];
  };
  expect([await answers(), ++level, await answers()]).toEqual([
    [[DRAW_C, FRIEND_LIST_C, FRIEND_LIST_C], 0],
    2,
    [[], 1],
  ]);
});

test('a deed that has changed nothing can be done again within ten seconds on a line that lives', async () => {
  const line = play();
  const draw = act(DRAW_C);
  draw.changes(() => 1);
  const ended = vi.fn();
  draw.SendInfo().then(ended);
  tell(line, code.PLAYER_INFO_SYNC_S);
  for (let i = 0; i < 101; i++) {
    clock.step(100);
    await tapped();
    if (asked(line).includes(MAIL_INFO_C)) tell(line, code.MAIL_INFO_S);
  }
  expect(ended.mock.calls).toEqual([['late']]);
});

test('of several with one opcode the oldest ends first, with what its answer has asked for', async () => {
  const line = play();
  const ended: string[] = [];
  SocketManager.onFrame = opcode => opcode === SET_LINE_UP_S && SocketManager.sendMessage(FRIEND_LIST_C);
  const lineUp = set(SET_LINE_UP_C, LineUpInfoSchema, 'Index');
  for (const index of [1, 2]) lineUp.SendInfo(index).then(outcome => ended.push(`${index} ${outcome}`));
  tell(line, SET_LINE_UP_S);
  await tapped();
  expect(ended).toEqual([]);
  tell(line, FRIEND_LIST_S);
  await tapped();
  expect(ended).toEqual(['1 answered']);
  line.drop();
  await tapped();
  expect(ended).toEqual(['1 answered', '2 lost']);
  expect(sent).toEqual([
    [NotificationIDs.ID_Refused, SET_LINE_UP_C],
    [ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9],
  ]);
});

test('what has no answer is done again only where the line lives on; a late answer still counts', async () => {
  const line = play();
  const draw = () => act(DRAW_C).SendInfo();
  const ended = vi.fn();
  draw().then(ended);
  // this may have been on its way before
  clock.step(1000);
  tell(line, HEART_BEAT);
  clock.step(10_500);
  draw();
  expect(asked(line)).toEqual([DRAW_C]);
  // the line is back, and the answer may be just behind
  tell(line, HEART_BEAT);
  clock.step(4000);
  draw();
  expect(asked(line)).toEqual([]);
  clock.step(1100);
  await tapped();
  expect(ended.mock.calls).toEqual([['late']]);
  CloseAllWindowEx();
  const isLeft: boolean[] = [];
  SocketManager.onFrame = () => isLeft.push(underWay.isLeft);
  tell(line, DRAW_S);
  draw();
  expect([isLeft, asked(line)]).toEqual([[true], [DRAW_C]]);
});

test('what is asked on a dead line is lost', async () => {
  const line = play();
  line.drop();
  sent = [];
  const ended = vi.fn();
  act(DRAW_C).SendInfo().then(ended);
  clock.step(100);
  await tapped();
  expect(ended.mock.calls).toEqual([['lost']]);
  expect(sent).toEqual([
    [NotificationIDs.ID_Refused, DRAW_C],
    [ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9],
  ]);
});

test('an answer knows whether the player has left the page on which he asked, until he asks again', async () => {
  const line = play();
  const isLeft: boolean[] = [];
  let leads = false;
  SocketManager.onFrame = () => {
    if (leads) CloseAllWindowEx();
    isLeft.push(underWay.isLeft);
  };
  for (const leaves of ['nobody', 'the answer', 'the player', 'the player, who comes back']) {
    act(DRAW_C).SendInfo();
    await tapped();
    leads = leaves === 'the answer';
    if (leaves.startsWith('the player')) CloseAllWindowEx();
    if (leaves.endsWith('back')) act(DRAW_C).SendInfo();
    await tapped();
    tell(line, DRAW_S);
  }
  expect([isLeft, underWay.isLeft]).toEqual([[false, false, true, false], false]);
});

test('nor does a refusal lead a player anywhere who has left, with what is asked on it', async () => {
  const line = play();
  const isLeft: boolean[] = [];
  const note = () => isLeft.push(underWay.isLeft);
  SocketManager.onFrame = opcode => (opcode === ERROR_CODE ? underWay.refuse(DRAW_C) : note());
  vi.mocked(myFacade.instance.sendNotification).mockImplementation(name => {
    if (name !== NotificationIDs.ID_Refused) return;
    note();
    ask(FRIEND_LIST_C).SendInfo();
  });
  act(DRAW_C).SendInfo();
  await tapped();
  CloseAllWindowEx();
  tell(line, ERROR_CODE);
  await tapped();
  tell(line, FRIEND_LIST_S);
  expect([isLeft, underWay.isLeft]).toEqual([[true, true], false]);
});

test('a line is dead if nothing at all comes while an answer is due, however long the client has slept', () => {
  const line = play();
  SocketManager.sendMessage(FRIEND_LIST_C);
  clock.step(20_000);
  tell(line, ERROR_CODE);
  clock.pause();
  clock.step(60_000);
  clock.resume();
  clock.step(20_000);
  expect([line.readyState, dialogs()]).toEqual([1, 0]);
  tell(line, FRIEND_LIST_S);
  SocketManager.sendMessage(FRIEND_LIST_C);
  clock.step(23_000);
  expect([line.readyState, dialogs()]).toEqual([2, 1]);
});

test('a request that is done without a word costs no living line, though its heartbeats stay unanswered', () => {
  const line = play();
  act(code.EQUIP_NEW_ONE_KEY_C).SendInfo();
  for (let i = 0; i < 30; i++) {
    clock.step(1000);
    if (asked(line).includes(MAIL_INFO_C)) tell(line, code.MAIL_INFO_S);
  }
  expect([line.readyState, dialogs(), underWay.any]).toEqual([1, 0, false]);
});

test('heartbeats need no answer; of a line that is silent for a minute the client asks something', () => {
  const line = play();
  tell(line, HEART_BEAT);
  for (let i = 0; i < 3; i++) {
    clock.step(20_500);
    SocketManager.beat();
  }
  expect(asked(line)).toEqual([HEART_BEAT, HEART_BEAT, MAIL_INFO_C, HEART_BEAT]);
  tell(line, code.MAIL_INFO_S);
  clock.step(59_000);
  expect([line.readyState, asked(line)]).toEqual([1, []]);
  clock.step(25_000);
  expect([line.readyState, dialogs()]).toEqual([2, 1]);
});

test('a new connection takes the place of a former one, open or still on its way', () => {
  const opened = connect();
  opened.open();
  const onItsWay = connect();
  SocketManager.sendMessage(3);
  connect().open();
  for (const line of [opened, onItsWay]) {
    expect(line.readyState).toBe(2);
    expect(line.sent).toEqual([]);
  }
});

test('what the client closes itself stays closed without a question, and ends no other wait', () => {
  const line = connect();
  line.open();
  sent = [];
  SocketManager.CloseSocket();
  const hide = vi.spyOn(wait, 'hideWaitPanel');
  line.drop();
  expect(sent).toEqual([]);
  expect(hide).not.toHaveBeenCalled();
});

test('nothing takes the place of the notice to a player who was sent away, until he comes back', () => {
  const line = connect();
  line.open();
  sent = [];
  SocketManager.KickOut();
  SocketManager.sendMessage(3);
  line.drop();
  SocketManager.sendMessage(3);
  expect(sent).toEqual([]);
  connect().drop();
  expect(sent).toEqual([[ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type9]]);
});

test("only a developer's page may name the server in its address", () => {
  const steer = '?local=1&ip=10.0.0.9&port=81';
  for (const [address, url] of [
    [`https://play.example/${steer}`, 'wss://game.example:19699'],
    [`http://play.example/${steer}`, 'ws://game.example:19699'],
    [`http://localhost:8080/${steer}`, 'ws://10.0.0.9:81'],
    ['http://localhost:8080/?local=0&ip=10.0.0.9&port=81', 'ws://game.example:19699'],
  ]) {
    page(address);
    expect(connect().url).toBe(url);
  }
});

test('who hears that his request is lost on a dead line finds no connection to ask again', async () => {
  play();
  act(DRAW_C).SendInfo();
  await tapped();
  let connected: boolean | undefined;
  vi.mocked(myFacade.instance.sendNotification).mockImplementation(name => {
    if (name === NotificationIDs.ID_Refused) connected = SocketManager.connected;
  });
  clock.step(23_000);
  expect(connected).toBe(false);
});
