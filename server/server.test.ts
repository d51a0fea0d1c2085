import { once } from 'node:events';
import { get } from 'node:http';
import { connect } from 'node:net';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { HPDrawInfoSyncSchema } from '../generated/protocol/Draw_pb.ts';
import { HPLoginRetSchema } from '../generated/protocol/login_pb.ts';
import { HPPlayerInfoSyncSchema, HPRoleCreateRetSchema } from '../generated/protocol/Player_pb.ts';
import { HPErrorCodeSchema, HPHeartBeatSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { SQCreatePlayer, SQHEART_BEAT, SQLogin } from '../src/net/requests/login.ts';
import { SQMAIL_INFO_C, SQRECOMMEND_FRIEND_LIST_C } from '../src/net/requests/social.ts';
import { SocketManager } from '../src/net/SocketManager.ts';
import { decodeMessage } from '../src/protocol/message.ts';
import { playerOf } from './accounts.ts';
import { dayAt, today } from './now.ts';
import { errorNumber } from './refusal.ts';
import { startServer } from './server.ts';

let server: Awaited<ReturnType<typeof startServer>>;
/** The latest body by its opcode. */
const heard = new Map<number, Uint8Array>();

beforeAll(async () => {
  server = await startServer({ port: 0, client: 'none' });
  vi.stubGlobal('WebSocket', WebSocket);
  vi.stubGlobal('location', new URL('http://localhost/'));
  SocketManager.onFrame = (opcode, body) => heard.set(opcode, body);
});
afterAll(() => server.close());

beforeEach(async () => {
  heard.clear();
  SocketManager.connectServer('localhost', server.port);
  await vi.waitUntil(() => SocketManager.connected);
});

const login = (account: string) => {
  heard.clear();
  SQLogin.SendInfo(account, '', 'pc', '', '', 1);
};
const order = (name: string) => fetch(`http://localhost:${server.port}/practice/${name}`);
const hear = (opcode: number) =>
  vi.waitUntil(() => {
    const body = heard.get(opcode);
    heard.delete(opcode);
    return body;
  });

test('a new player has to find a free name before the server tells him all he needs', async () => {
  SQCreatePlayer.SendInfo(2, '关羽');
  expect(decodeMessage(HPErrorCodeSchema, await hear(code.ERROR_CODE))).toMatchObject({
    HpCode: code.ROLE_CREATE_C,
    ErrCode: errorNumber('failed'),
  });

  login('1_zhangfei');
  const [{ name }] = decodeMessage(HPPlayerInfoSyncSchema, await hear(code.PLAYER_INFO_SYNC_S)).PlayerInfos;
  await hear(code.ASSEMBLE_FINISH_S);
  login('1_newdemo');
  expect(decodeMessage(HPLoginRetSchema, await hear(code.LOGIN_S)).RoleItemId).toBe(0);
  for (const [wanted, status] of [
    [name, errorNumber('nameTaken')],
    ['关羽', 0],
  ] as const) {
    expect(heard.has(code.ASSEMBLE_FINISH_S)).toBe(false);
    SQCreatePlayer.SendInfo(2, wanted);
    expect(decodeMessage(HPRoleCreateRetSchema, await hear(code.ROLE_CREATE_S)).Status).toBe(status);
  }
  await hear(code.ASSEMBLE_FINISH_S);
});

test('it can be told to stay silent, to cut the connection and to send the player away', async () => {
  login('1_zhangfei');
  await hear(code.ASSEMBLE_FINISH_S);
  await order('silence');
  playerOf('1_zhangfei').info.level++;
  SQHEART_BEAT.SendInfo();
  await order('speak');
  expect(heard.has(code.HEART_BEAT)).toBe(false);
  SQHEART_BEAT.SendInfo();
  await hear(code.PUSH_PLAYER_ATTR_CHANGE);

  await order('cut');
  await vi.waitUntil(() => !SocketManager.connected);
  SocketManager.connectServer('localhost', server.port);
  await vi.waitUntil(() => SocketManager.connected);
  await order('kick');
  await hear(code.PLAYER_KICKOUT_S);
  await vi.waitUntil(() => !SocketManager.connected);
});

test('it can be told to be slow in both directions, until it is told to be quick', async () => {
  login('1_zhangfei');
  await hear(code.ASSEMBLE_FINISH_S);
  const { info } = playerOf('1_zhangfei');
  await order('slow/60000');
  SQMAIL_INFO_C.SendInfo(1);
  info.level++;
  await order('hour');
  expect(heard.has(code.PUSH_PLAYER_ATTR_CHANGE)).toBe(false);
  await order('quick');
  await hear(code.PUSH_PLAYER_ATTR_CHANGE);
  await hear(code.MAIL_INFO_S);
});

test('it can be told to work on requests for long, to tell the news before or after the reply, and to miss heartbeats', async () => {
  login('1_zhangfei');
  await hear(code.ASSEMBLE_FINISH_S);
  const { info } = playerOf('1_zhangfei');
  const [beat, reply, news] = [code.HEART_BEAT, code.MAIL_INFO_S, code.PUSH_PLAYER_ATTR_CHANGE];
  for (const [name, atOnce, late] of [
    ['work/60000', [beat], [reply]],
    ['replies/60000', [beat, news], [reply]],
    ['news/60000', [beat, reply], [news]],
    ['gaps/1', [reply, news], [beat]],
  ] as const) {
    await order(name);
    heard.clear();
    info.level++;
    SQMAIL_INFO_C.SendInfo(1);
    SQHEART_BEAT.SendInfo();
    for (const opcode of atOnce) await hear(opcode);
    expect([name, ...heard.keys()]).not.toContain(late[0]);
    if (name === 'gaps/1') SQHEART_BEAT.SendInfo();
    else await order('quick');
    await hear(late[0]);
  }
  await order('beat');
  await hear(beat);

  // the later one first
  await order('work/600');
  SQMAIL_INFO_C.SendInfo(1);
  SQRECOMMEND_FRIEND_LIST_C.SendInfo();
  await hear(code.RECOMMEND_FRIEND_LIST_S);
  expect(heard.has(reply)).toBe(false);
  await hear(reply);
  await order('quick');
});

test('it can be told to refuse the next request, and to let the next day begin', async () => {
  login('1_zhangfei');
  await hear(code.ASSEMBLE_FINISH_S);
  await order('refuse');
  SQMAIL_INFO_C.SendInfo(1);
  await hear(code.ERROR_CODE);
  SQMAIL_INFO_C.SendInfo(1);
  await hear(code.MAIL_INFO_S);

  const { draws } = playerOf('1_zhangfei');
  draws.advancedFree = 0;
  const before = today();
  await order('day');
  expect(today()).toBe(before + 1);
  expect(decodeMessage(HPDrawInfoSyncSchema, await hear(code.DRAW_INFO_SYNC_S)).DrawInfo?.advancedFree).toBe(
    1,
  );
  const { TimeStamp } = decodeMessage(HPHeartBeatSchema, await hear(code.HEART_BEAT));
  expect(dayAt(TimeStamp)).toBe(today());
});

test('it gives nothing but the client, and what no browser sends does not stop it', async () => {
  const built = await startServer({ port: 0, client: 'built' });
  const status = (path: string, host = 'localhost') =>
    new Promise(resolve =>
      get({ port: built.port, path, headers: { host } }, answer => resolve(answer.resume().statusCode)),
    );
  expect(await status('http://localhost/../../../package.json')).toBe(404);
  expect(await status('/%')).toBe(404);
  expect(await status('/data/serverList.json', 'a b')).toBe(404);
  const socket = connect(built.port);
  socket.write('GET / HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n');
  socket.write('Sec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n');
  socket.write('no frame');
  await once(socket.resume(), 'close');
  expect(await status('/data/serverList.json')).toBe(200);
  await built.close();
});

test('it stops, though a browser has opened a connection in advance that it never uses', async () => {
  const other = await startServer({ port: 0, client: 'none' });
  await once(connect(other.port, 'localhost'), 'connect');
  // by now the server knows of it
  await fetch(`http://localhost:${other.port}/`);
  await other.close();
});
