import { beforeEach, expect, test, vi } from 'vitest';
import { type GameServer, loginState } from '../../state/loginState.ts';
import { decodeName, placeOf, takePlayerServers } from './servers.ts';

const server = (id: number, time?: number): GameServer => ({
  id: String(id),
  name: '%E6%A1%83%E5%9B%AD',
  address: 'game.test',
  port: '80',
  status: '1',
  time,
});
const page = (count: number) => Array.from({ length: count }, (_, i) => server(i + 1));

beforeEach(() => {
  loginState.currentSelectID = 0;
});

test.each([
  [
    'his latest server',
    { recent: [server(5, 5), server(9, 9), server(7, 7)], lpage: page(13) },
    9,
    [13, 12, 11],
  ],
  ['the newest one', { lpage: page(13) }, 13, [13, 12, 11]],
  ['the newest one of full pages', { recent: [], lpage: page(20) }, 20, []],
  ['none where there is none', {}, 0, []],
])('a player of the platform gets %s', (_, answer, chosen, recommended) => {
  takePlayerServers(answer);
  expect(loginState.currentSelectID).toBe(chosen);
  expect(loginState.tuijianIDArr.map(({ id }) => Number(id))).toEqual(recommended);
});

test('who has chosen a server keeps it, as the platform now describes it', () => {
  const recent = [{ ...server(9, 9), status: '4' }];
  takePlayerServers({ recent, lpage: page(13) });
  loginState.currentSelectID = 7;
  takePlayerServers({ recent, lpage: [{ ...server(7), status: '2' }] });
  expect([loginState.currentSelectID, loginState.currentSelectState]).toEqual([7, 2]);
  takePlayerServers({ recent });
  expect(loginState.currentSelectID).toBe(7);
});

test.each([
  ['game.test', 8080, 'http:', ['game.test', 8080]],
  ['game.test:8081', 8080, 'http:', ['game.test', 8081]],
  ['[::1]', '8080', 'http:', ['[::1]', 8080]],
  ['game.test', undefined, 'http:', ['game.test', 80]],
  ['game.test', '', 'https:', ['game.test', 443]],
])('%s with port %s on a page by %s', (address, port, protocol, place) => {
  vi.stubGlobal('location', { protocol });
  expect(placeOf({ ...server(1), address, port })).toEqual(place);
});

test('a name may come escaped, or just hold a percent sign', () => {
  expect(['%E6%A1%83%E5%9B%AD', '100%胜率'].map(decodeName)).toEqual(['桃园', '100%胜率']);
});
