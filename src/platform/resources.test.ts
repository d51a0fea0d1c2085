/*
 * Loads files through the shared `resources`, with `fetch` replaced so that the tests decide what
 * comes and when. Queue, retries and the checks of what came are the real ones. What one test
 * loads stays loaded for the next, so they use keys of their own or release them first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock } from './clock.ts';
import { resources } from './resources.ts';

/** Answers to requests, by file; one that is missing fails. */
let files: Record<string, string> = {};
let asked: string[] = [];

beforeEach(() => {
  asked = [];
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url);
    // Answers a moment later, so that the second `loadGroup` asks while the files are still on
    // their way.
    await new Promise(resolve => setTimeout(resolve));
    return new Response(files[url], { status: url in files ? 200 : 404 });
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => vi.unstubAllGlobals());

const entry = (name: string) => ({ name, type: 'text' as const, url: name });
const add = (group: string, names: string[]) =>
  resources.addConfig({ groups: [{ name: group, keys: names.join() }], resources: names.map(entry) }, '/');

test('a group tells its progress, fetches a file once for all who wait, and is tried again after a failure', async () => {
  files = { '/a': 'A' };
  add('both', ['a', 'b']);
  const progress: string[] = [];
  const onProgress = (loaded: number, total: number) => progress.push(`${loaded}/${total}`);
  const answers = await Promise.all([
    resources.loadGroup('both', { onProgress }),
    resources.loadGroup('both'),
  ]);
  expect(answers).toEqual([false, false]);
  expect(progress).toEqual(['1/2', '2/2']);
  // Four loads, two requests: the second call gets the promises that the first has left in
  // `loading`.
  expect(asked).toEqual(['/a', '/b']);
  expect(vi.mocked(console.warn).mock.calls.map(([text]) => text)).toEqual([
    'Url:/b has failed to load',
    'Group:both has failed to load',
    'Group:both has failed to load',
  ]);

  // 'b' failed and is asked for again; 'a' is still held, so its new content stays unseen until it
  // is released.
  files = { '/b': 'B', '/a': 'new A' };
  expect(await resources.loadGroup('both')).toBe(true);
  expect([resources.get('a'), resources.get('b')]).toEqual(['A', 'B']);
  resources.release('a');
  expect([resources.has('a'), resources.get('a')]).toEqual([false, undefined]);
  await resources.loadGroup('both');
  expect(resources.get('a')).toBe('new A');
  expect(asked).toEqual(['/a', '/b', '/b', '/a']);
  expect(await resources.loadGroup('nothing of that name')).toBe(false);
});

test('of what still waits for its turn, the group with the higher priority comes first', async () => {
  const names = (letter: string) => Array.from({ length: 12 }, (_, i) => letter + i);
  add('low', names('l'));
  add('high', names('h'));
  await Promise.all([resources.loadGroup('low'), resources.loadGroup('high', { priority: 1 })]);
  // The first eight of `low` start at once and take every place, 0 to 7 in `asked`. The twelve of
  // `high` then go before the four of `low` that still wait, in their own order, because among
  // equals the queue takes the earliest.
  expect(asked.slice(8, 20)).toEqual(names('/h'));
});

test('a file counts as lost once nothing at all has come for a while, also when the line never breaks', async () => {
  let send!: (text: string) => void;
  const line = new ReadableStream({
    start: stream => {
      send = text => stream.enqueue(new TextEncoder().encode(text));
    },
  });
  const answers: Record<string, BodyInit> = { '/slow': line };
  vi.stubGlobal('fetch', (url: string, { signal }: RequestInit) =>
    url in answers
      ? Promise.resolve(new Response(answers[url]))
      : new Promise((_, fail) => signal!.addEventListener('abort', () => fail(signal!.reason))),
  );
  add('stuck', ['slow', 'silent']);
  const end = vi.fn();
  const lost = resources.load('silent').then(end);
  void resources.load('slow');
  for (const piece of ['a', 'b', 'c']) {
    send(piece);
    // Lets the reader take the piece, which sets the silence back to 0, before the clock goes on
    // by eight seconds.
    await new Promise(resolve => setTimeout(resolve));
    clock.step(8000);
  }
  // 'silent' has had nothing for 24 seconds, but the pieces of 'slow' count for it, too.
  expect(end).not.toHaveBeenCalled();
  // Ten seconds since the last piece, more than the nine allowed. The load of 'slow' never ends
  // here, which is why nothing awaits it.
  clock.step(2000);
  await lost;
  expect(end).toHaveBeenCalledWith(false);
});

// The second page begins with a comment and so passes `isWebPage`; only `readLayout` turns it
// down, for want of a template.
test.each([
  ['\n<!DOCTYPE html><title>404', false],
  ['<!-- portal --><html><head><title>登录', false],
  ['<style></style><template></template>', true],
  ['<svg><symbol id="coin"/></svg>', true],
])('%j in place of a layout', async (file, isLayout) => {
  files = { '/Panel_Bag': file };
  resources.addConfig({ groups: [], resources: [{ ...entry('Panel_Bag'), type: 'layout' }] }, '/');
  // The third row leaves the key loaded; without this the fourth would be answered at once, its
  // file never read.
  resources.release('Panel_Bag');
  expect(await resources.load('Panel_Bag')).toBe(isLayout);
});
