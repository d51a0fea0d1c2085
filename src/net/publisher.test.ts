import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { TipManager } from '../shell/TipManager.ts';
import { submitChat } from '../state/app/submitChat.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import {
  excuteParams,
  getPlayServerList,
  getServerList,
  type PlayParams,
  playParams,
  requestPost,
  sdkLogin,
  setPlayParams,
} from './publisher.ts';
import { watch } from './testing.ts';

const post = vi.fn<typeof fetch>();
const settings = GlobalVas as { PHP_URL: string; GAMELOG_URL: string };

beforeEach(() => {
  vi.stubGlobal('fetch', post.mockReset());
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  settings.PHP_URL = 'https://platform.test/api';
  settings.GAMELOG_URL = 'https://platform.test/log';
});

test('no value can split a form, which is sorted as its text', () => {
  expect(excuteParams({ type: 1, token: 'a&type=2', a_b: '', a: '刘 备' })).toBe(
    'a=%E5%88%98+%E5%A4%87&a_b=&token=a%26type%3D2&type=1',
  );
});

test.each([
  ['the list', async () => Response.json({ code: 0, data: [{ id: 1 }] }), [{ id: 1 }]],
  ['a refusal', async () => Response.json({ code: 3 })],
  ['something else', async () => new Response('<html>')],
  ['no answer', async () => Promise.reject(new Error('offline'))],
])('the servers played on: %s', async (_, answer, servers?) => {
  const sent = watch();
  const tip = vi.spyOn(TipManager.Instance, 'ShowFixTip').mockReset().mockReturnValue();
  post.mockImplementation(answer);
  getPlayServerList('secret');
  await vi.waitFor(() => expect(sent.length + tip.mock.calls.length).toBe(1));
  expect(sent).toEqual(servers ? [['ID_OpenSdkGetPlayerSerList', servers]] : []);
  const [url, request] = post.mock.calls[0];
  expect([url, request?.body]).toEqual([
    'https://platform.test/api?method=getPlayServerList',
    'token=secret&type=1',
  ]);
});

const account = {
  pid: 50,
  puid: 'p1',
  uid: 'u1',
  channelid: 3,
  flogindate: '2024-01-02',
  time: 9,
  token: 'real',
};
const bodies = () => post.mock.calls.map(([url, request]) => [url, request?.body]);

test.each([
  [1, 'sdk_register'],
  [0, 'sdk_login'],
])('the account is logged in at the platform; is_new %i is reported as %s', async (is_new, kind) => {
  watch();
  post.mockImplementation(async () => Response.json({ code: 0, data: { ...account, is_new } }));
  sdkLogin('t&1', '5', 'u1', 's1', 'd1');
  await vi.waitFor(() => expect(post).toHaveBeenCalledTimes(3));
  const dates = 'flogindate=2024-01-02&flogintime=&fpaydate=&fpaytime=&llogindate=&llogintime=';
  expect(bodies()).toEqual([
    [
      'https://platform.test/api',
      'channel=&channelid=1&fnx_version=1&method=channelLogin&pid=50&sessid=s1&token=t%261&uid=u1',
    ],
    ['https://platform.test/api?method=getPlayServerList', 'token=real&type=1'],
    [
      'https://platform.test/log',
      `cid=2&did=d1&${dates}&log_type=${kind}&lpaydate=&lpaytime=&mtime=9&pid=50&pkid=3&puid=p1&uid=u1`,
    ],
  ]);
});

test('a refused login changes nothing and keeps its secrets out of the log', async () => {
  setPlayParams(undefined);
  post.mockImplementation(async () => Response.json({ code: 5, msg: 'no', data: { token: 'real' } }));
  sdkLogin('secret', '5', 'u1', 's1', 'd1');
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalledWith('msg : ', 5, 'no'));
  expect([post.mock.calls.length, playParams]).toEqual([1, undefined]);
});

test('a page of servers is asked for in tens; an empty one is nothing to show', async () => {
  const sent = watch();
  post.mockImplementationOnce(async () => Response.json({ code: 0, data: [] }));
  post.mockImplementationOnce(async () => Response.json({ code: 0, data: [{ id: 4 }] }));
  getServerList('', 2, 0);
  getServerList('', 2, 0);
  await vi.waitFor(() => expect(sent).toEqual([['ID_OpenSdkGetServerList', [{ id: 4 }]]]));
  expect(bodies()[0][1]).toBe('page=2&page_size=10&token=0&type=1');
});

test('chat is reported as it was written, and not at all for a player whom the platform does not know', () => {
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { name: '刘&备' });
  post.mockImplementation(async () => Response.json({ code: 0 }));
  setPlayParams(undefined);
  submitChat(0, '来战');
  expect(post).not.toHaveBeenCalled();
  setPlayParams(account as PlayParams);
  submitChat(4, 'a=1&b=2');
  const form = new URLSearchParams(String(bodies()[0][1]));
  expect(['content', 'role_name', 'type', 'log_type'].map(name => form.get(name))).toEqual([
    'a=1&b=2',
    '刘&备',
    '4',
    'sdk_chat',
  ]);
});

test.each(['', '?method=login', 'http://platform.test'])('a form never goes to "%s"', async url => {
  const answer = vi.fn();
  await requestPost(url, 'token=secret', answer);
  expect(post).not.toHaveBeenCalled();
  expect(answer).toHaveBeenCalledWith(1, '');
});
