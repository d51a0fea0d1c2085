/*
 * Checks how forms are encoded and posted, with `fetch` replaced by a mock so that no request goes
 * out. The outcome of asking for the server list is either a notification, gathered in `sent`, or
 * a tip, and the test tells success from failure by which of the two came.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { GlobalVas } from '../GlobalVas.ts';
import { TipManager } from '../TipManager.ts';
import { excuteParams, getPlayServerList, requestPost } from './platform.ts';
import { watch } from './testing.ts';

const post = vi.fn<typeof fetch>();
const settings = GlobalVas as { PHP_URL: string };

beforeEach(() => {
  // The reset drops the calls and the answer of the test before, so `post.mock.calls[0]` is this
  // test's own request.
  vi.stubGlobal('fetch', post.mockReset());
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  settings.PHP_URL = 'https://platform.test/api';
});

test('no value can split a form, which is sorted as its text', () => {
  // The `&` and `=` inside the token become `%26` and `%3D`, so `type=2` stays part of its value.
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
  // `getPlayServerList` returns no promise to await, so this waits until one notification or one
  // tip has come.
  await vi.waitFor(() => expect(sent.length + tip.mock.calls.length).toBe(1));
  expect(sent).toEqual(servers ? [['ID_OpenSdkGetPlayerSerList', servers]] : []);
  const [url, request] = post.mock.calls[0];
  expect([url, request?.body]).toEqual([
    'https://platform.test/api?method=getPlayServerList',
    'token=secret&type=1',
  ]);
});

test.each(['', '?method=login', 'http://platform.test'])('a form never goes to "%s"', async url => {
  const answer = vi.fn();
  await requestPost(url, 'token=secret', answer);
  expect(post).not.toHaveBeenCalled();
  expect(answer).toHaveBeenCalledWith(1, '');
});
