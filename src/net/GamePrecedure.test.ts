import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../platform/clock.ts';
import { myFacade } from '../shell/myFacade.ts';
import { code } from './code.ts';
import { decode } from './frame.ts';
import { GamePrecedure } from './GamePrecedure.ts';
import { SocketManager } from './SocketManager.ts';

const game = GamePrecedure.Instance;
let step = 0;
let beats: number[] = [];

const steps = (count: number) => {
  for (let i = 0; i < count; i++) {
    step++;
    clock.step();
  }
};

beforeEach(() => {
  game.dispose();
  step = 0;
  beats = [];
  const send = (frame: Uint8Array) => {
    expect(decode(frame)?.opcode).toBe(code.HEART_BEAT);
    beats.push(step);
  };
  Object.assign(SocketManager, { connected: true, IsReconnecting: false, sock: { send } });
  // the login button and the shortcut to the newest server may both do it
  game.setTick();
  game.setTick();
});

test('the heart beats on the 608th step after the bar has opened and then every 1214', () => {
  steps(700);
  expect(beats).toEqual([]);
  game._beginHeartBeat = true;
  step = 0;
  steps(3100);
  expect(beats).toEqual([608, 1822, 3036]);
});

test('it waits while the player is asked to reconnect, and starts anew after a logout', () => {
  game._beginHeartBeat = true;
  steps(600);
  SocketManager.IsReconnecting = true;
  steps(100);
  SocketManager.IsReconnecting = false;
  steps(607);
  expect(beats).toEqual([]);
  steps(1);
  expect(beats).toEqual([1308]);
  game.dispose();
  game.setTick();
  steps(1300);
  expect(beats).toHaveLength(1);
});

test("the server's clock goes on by one in 61 steps and follows the server back", () => {
  const fresh = new GamePrecedure();
  fresh.SetSetverTime(1_000_000);
  for (let i = 0; i < 60; i++) fresh.updateTick();
  expect(fresh.GetServerTime()).toBe(1_000_000);
  fresh.updateTick();
  expect(fresh.GetServerTime()).toBe(1_000_001);
  fresh.SetSetverTime(5);
  expect(fresh.GetServerTime()).toBe(5);
});

test('a new day is asked about once the server has it, at whatever moment of a second the player came', () => {
  SocketManager.isIn = true;
  const heard = vi.spyOn(myFacade.instance, 'sendNotification').mockReturnValue();
  const midnight = new Date(2030, 0, 2).getTime() / 1000;
  for (let moment = 0; moment < 1; moment += 0.1) {
    const fresh = new GamePrecedure();
    let now = midnight - 10 + moment;
    const tell = () => fresh.SetSetverTime(Math.floor(now));
    tell();
    heard.mockClear();
    for (let step = 1; !heard.mock.calls.length; step++) {
      now += 1 / 60;
      fresh.updateTick();
      // a heartbeat is answered as the server's next second begins
      if (Math.floor(now) > Math.floor(now - 1 / 60) && step < 300) tell();
    }
    expect(now).toBeGreaterThanOrEqual(midnight);
  }
  SocketManager.isIn = false;
  heard.mockRestore();
});

test('running battles advance in their order; one that cannot be played stops alone', () => {
  const ran: string[] = [];
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const driver = { QuitView: () => ran.push('quit'), doFightEnd() {} };
  game.drivers._updateBraidBattle = { ...driver, UpdateState: seconds => ran.push(`braid ${seconds}`) };
  game.drivers._updateBattle = { ...driver, UpdateState: () => ran.push('main') };
  game.drivers._updatePvpBattle = {
    ...driver,
    UpdateState() {
      ran.push('broken');
      throw new Error('broken record');
    },
  };
  game.updating.add('_updateBraidBattle').add('_updatePvpBattle').add('_updateBattle');
  steps(2);
  expect(ran).toEqual(['main', 'broken', 'braid 0.0165', 'main', 'braid 0.0165']);
  game.dispose();
  game.setTick();
  steps(1);
  expect(ran.slice(5)).toEqual(['quit', 'quit', 'quit']);
  log.mockRestore();
});
