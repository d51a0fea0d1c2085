/** A client for tests, connected to a server of their own. Its state is the real one. */
import { afterAll, beforeAll, vi } from 'vitest';
import { WebSocket } from 'ws';
import { HPErrorCodeSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { find } from '../src/config/store.ts';
import { code } from '../src/net/code.ts';
import { SQHEART_BEAT, SQLogin } from '../src/net/requests/login.ts';
import { SocketManager } from '../src/net/SocketManager.ts';
import { decodeMessage } from '../src/protocol/message.ts';
import { ReceiveMsg } from '../src/replies/ReceiveMsg.ts';
import { myFacade } from '../src/shell/myFacade.ts';
import { forgetPlayer } from '../src/shell/ofPlayer.ts';
import { TipManager } from '../src/shell/TipManager.ts';
import { underWay } from '../src/shell/underWay.ts';
import { setup, setupWhenGameOpen } from '../src/state/services.ts';
import { updateValue } from '../src/state/updateValue.ts';
import { playerOf } from './accounts.ts';
import { HOUR, midnight, now, skip } from './now.ts';
import type { Player } from './player.ts';
import { startServer } from './server.ts';

/** The bodies that came since the latest `settled`, by opcode. */
export const heard = new Map<number, Uint8Array[]>();

/** For the head of a test file, whose tests then share the connection. */
export function useClient(): void {
  let server: Awaited<ReturnType<typeof startServer>>;
  beforeAll(async () => {
    // yesterday at ten, when nothing is due: a midnight in the middle of a test would pay and reset
    skip(midnight(-1) + 10 * HOUR - now());
    server = await startServer({ port: 0, client: 'none' });
    vi.stubGlobal('WebSocket', WebSocket);
    vi.stubGlobal('location', new URL('http://localhost/'));
    // a notice of the world's deeds comes when it comes, and needs a page to run across
    TipManager.Instance.ShowViewTip = () => {};
    SocketManager.onFrame = (opcode, body) => {
      heard.set(opcode, [...(heard.get(opcode) ?? []), body]);
      ReceiveMsg.receive(opcode, body);
    };
    SocketManager.connectServer('localhost', server.port);
    await vi.waitUntil(() => SocketManager.connected);
    setupWhenGameOpen();
    setup();
    myFacade.getInstance().registerMediator(new updateValue());
  });
  afterAll(async () => {
    await server.close();
    // what the client writes to the console after the end of a file makes the whole run fail
    await vi.waitUntil(() => !SocketManager.sock);
  });
}

/** Until the server has answered all that it was asked before. */
export async function settled(): Promise<void> {
  heard.clear();
  // this server answers in order
  const beat = () => {
    heard.delete(code.HEART_BEAT);
    SQHEART_BEAT.SendInfo();
    return vi.waitUntil(() => heard.has(code.HEART_BEAT));
  };
  await beat();
  // an answer may have asked for more
  if (underWay.any) await beat();
  underWay.forget();
}

export async function login(account: string): Promise<Player> {
  forgetPlayer();
  SQLogin.SendInfo(account, '', 'pc', '', '', 1);
  await settled();
  return playerOf(account);
}

/** Lets time run until the players of all servers meet: on Saturdays. */
export function toSaturday(): void {
  const isOpen = () => {
    const date = new Date(now() * 1000);
    return date.getDay() === 6 && date.getHours() < 20;
  };
  while (!isOpen()) skip(HOUR);
}

/** The name of the latest refusal. */
export function refusal(): string | undefined {
  const body = heard.get(code.ERROR_CODE)?.at(-1);
  const number = body && decodeMessage(HPErrorCodeSchema, body).ErrCode;
  return find('ErrorCode', number ?? 0)?.name;
}

/** A state as it would be written down, to compare it later; whether it came as a message doesn't count. */
export const plain = (state: unknown) =>
  JSON.parse(
    JSON.stringify(state, (key, value) => {
      if (key === '$typeName') return undefined;
      return typeof value === 'bigint' ? `${value}` : value;
    }),
  );

/** Asks for several things; answers with the refusal of each, if it met one. */
export async function answers(...requests: (() => void)[]) {
  const refusals: (string | undefined)[] = [];
  for (const send of requests) {
    send();
    await settled();
    refusals.push(refusal());
  }
  return refusals;
}
