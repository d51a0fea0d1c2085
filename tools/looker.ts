/**
 * Stays open behind `npm run look` with what is slow to start, a browser and the development server, until nobody has
 * called for ten minutes. All else is loaded anew for each call, so that no picture shows old code.
 */
import { once } from 'node:events';
import { rmSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { chromium } from 'playwright';
import { globSync } from 'tinyglobby';
import { createServer as createVite } from 'vite';
import { findChromium } from './chromium.mjs';

type Generate = typeof import('./generate.ts');
type Takes = typeof import('./takeLooks.ts');

const IDLE_MS = 10 * 60_000;
const [, , SOCKET] = process.argv;

// no page loads without the development server's reload channel
const reloads = createServer().listen(0);
await once(reloads, 'listening');
const vite = await createVite({
  server: {
    middlewareMode: true,
    // no watcher: it would hear of a change some time after the call that follows it
    watch: null,
    hmr: { server: reloads, clientPort: (reloads.address() as AddressInfo).port },
  },
  appType: 'mpa',
  logLevel: 'warn',
  cacheDir: 'node_modules/.vite/look',
});
const browser = await chromium.launch({ executablePath: findChromium() });
// whoever ends the one ends the other
browser.on('disconnected', () => process.exit());
const context = await browser.newContext({ deviceScaleFactor: 2 });
const desk = { context, client: vite.middlewares, port: 0, calls: 0 };

/** Changes with what this process itself was made from; whatever these import is loaded anew for each call. */
const age = () =>
  [import.meta.filename, 'vite.config.ts', 'tools/site.ts', 'package-lock.json']
    .map(file => statSync(file, { throwIfNoEntry: false })?.mtimeMs)
    .join();
const born = age();

let known = new Map<string, number>();

/** Lets the development server forget what is no longer so. */
function forget(): void {
  const files = globSync('{src,server,tools,data,resource,generated}/**', { absolute: true });
  const now = new Map(files.map(file => [file, statSync(file).mtimeMs]));
  const changed = [...new Set([...now.keys(), ...known.keys()])].filter(
    file => now.get(file) !== known.get(file),
  );
  const hasNew = changed.some(file => !known.has(file));
  known = now;
  const { client, ssr } = vite.environments;
  for (const file of changed) client.moduleGraph.onFileChange(file);
  // a module that finds files by itself doesn't hear of a new one
  if (hasNew) client.moduleGraph.invalidateAll();
  // what runs here also finds files by itself
  const mine = (file: string) => ssr.moduleGraph.getModulesByFile(file) || !/\/(src|resource)\//.test(file);
  if (changed.some(mine)) ssr.moduleGraph.invalidateAll();
}

async function take(command: string[], say: (line: string) => void): Promise<boolean> {
  forget();
  const { generate } = (await vite.ssrLoadModule('/tools/generate.ts')) as Generate;
  await generate();
  forget();
  const { takeLooks } = (await vite.ssrLoadModule('/tools/takeLooks.ts')) as Takes;
  return takeLooks(command, desk, say);
}

/** One call after the other: they write the same files. */
let turn: Promise<unknown> = Promise.resolve();

const server = createServer(async (request, response) => {
  let body = '';
  for await (const part of request) body += part;
  if (age() !== born) {
    response.writeHead(410).end();
    return end();
  }
  response.writeHead(200, { Trailer: 'result' });
  const say = (line: string) => {
    if (response.destroyed) throw new Error('the caller has gone');
    response.write(`${line}\n`);
  };
  const result = turn
    .then(() => take(JSON.parse(body), say))
    .catch(error => {
      if (!response.destroyed) say(error.stack);
      return false;
    });
  turn = result;
  response.addTrailers({ result: (await result) ? 'ok' : 'failed' });
  response.end();
  idle.refresh();
});

async function end(): Promise<void> {
  server.close();
  await turn;
  await browser.close();
}
const idle = setTimeout(end, IDLE_MS);

rmSync(SOCKET, { force: true });
server.listen(SOCKET, () => process.send!('ready'));
