/**
 * `npm run bench`: is the client still fast? One table, in about a minute. Each figure is set against that of a
 * bare task in the same run: by their ratio, machines can be compared. What runs within the client stands in
 * `src/dev/bench/`; here is what watches it from outside.
 */
import { type CDPSession, chromium, type Page } from 'playwright';
import { build } from 'vite';
import { startServer } from '../server/server.ts';
import { findChromium } from './chromium.mjs';

type Bench = typeof import('../src/dev/bench/benches.ts');
type Battles = typeof import('../src/dev/bench/battles.ts');
type Looks = typeof import('../src/dev/looks.ts');

interface Figure {
  name: string;
  /** milliseconds unless another unit is given */
  unit?: string;
  client: number[];
  /** what `bare` is */
  against: string;
  bare: number[];
}

/** 4G: 10 Mbit/s, 60 ms there and back. */
const NETWORK = { offline: false, latency: 60, downloadThroughput: 1.25e6, uploadThroughput: 1.25e6 };
/** How much slower than this machine a slow phone is. */
const SLOWER = 4;
/** The loading screen's own pause, in which players read its notice. */
const PAUSE = 4000;
/** Of all windows, the one that takes longest to open. */
const SLOWEST = { look: 'lineup', title: 'open the line-up, first time' };

const browser = await chromium.launch({ executablePath: findChromium() });

/** A page with nothing in its cache. */
async function open(url: string, onPhone = false): Promise<{ page: Page; cdp: CDPSession }> {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 }, deviceScaleFactor: 2 });
  page.on('pageerror', error => console.error(error));
  const cdp = await page.context().newCDPSession(page);
  // what other programs take from the page doesn't count
  await cdp.send('Performance.enable', { timeDomain: 'threadTicks' });
  if (onPhone) {
    await cdp.send('Network.emulateNetworkConditions', NETWORK);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  }
  await page.goto(url, { waitUntil: 'commit' });
  return { page, cdp };
}

/** From the page's address until a screen stands. */
async function start(
  url: string,
  screen: string,
  onPhone?: boolean,
): Promise<{ ms: number; files: string[] }> {
  const { page } = await open(url, onPhone);
  // to ask the page costs it time, so not before the answer is near
  if (onPhone) await page.waitForTimeout(PAUSE);
  const shown = await page.waitForFunction(
    screen =>
      document.querySelector(`#stage ${screen}`) && {
        ms: performance.now(),
        files: performance.getEntriesByType('resource').map(file => file.name),
      },
    screen,
  );
  const result = (await shown.jsonValue())!;
  await page.close();
  return result;
}

async function fetchAll(url: string, files: string[]): Promise<number> {
  const { page } = await open(url);
  const ms = await page.evaluate(async files => {
    const start = performance.now();
    await Promise.all(files.map(async file => (await fetch(file)).arrayBuffer()));
    return performance.now() - start;
  }, files);
  await page.close();
  return ms;
}

async function builtClient(): Promise<Figure[]> {
  const window: Figure = { name: 'first window', client: [], against: 'fetch its files at once', bare: [] };
  const login: Figure = {
    name: 'the login, on a slow phone with 4G',
    client: [],
    against: 'its pause for the notice',
    bare: [PAUSE],
  };
  const server = await startServer({ port: 0, client: 'built' });
  const url = `http://localhost:${server.port}/`;
  for (let i = 0; i < 7; i++) {
    const { ms, files } = await start(url, '.full');
    window.client.push(ms);
    window.bare.push(await fetchAll(`${url}manifest.json`, files));
  }
  for (let i = 0; i < 3; i++) login.client.push((await start(url, '.Login_Win_Main', true)).ms);
  await server.close();
  return [window, login];
}

async function metrics(cdp: CDPSession): Promise<Record<string, number>> {
  const { metrics } = await cdp.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
}

/** How long the page's thread is busy in a second in which the player does nothing. */
async function busy({ page, cdp }: { page: Page; cdp: CDPSession }): Promise<number[]> {
  const samples: number[] = [];
  await page.bringToFront();
  await page.waitForTimeout(2000);
  for (let i = 0; i < 5; i++) {
    const before = await metrics(cdp);
    await page.waitForTimeout(1000);
    samples.push(((await metrics(cdp)).TaskDuration - before.TaskDuration) * 1000);
  }
  return samples;
}

/** The city of a player who has something of everything. */
async function openCity(url: string) {
  const { page, cdp } = await open(url);
  await page.waitForSelector('#stage .full');
  const looks = await page.evaluateHandle(() => import('/src/dev/looks.ts' as string) as Promise<Looks>);
  await looks.evaluate(async ({ ready, signIn }) => {
    await ready();
    await signIn('demo');
  });
  return { page, cdp, looks };
}

/** The client with its clock running, while the other benches move theirs by hand. */
async function idleCity(url: string): Promise<Figure> {
  const city = await openCity(url);
  await city.looks.evaluate(({ run }) => run());
  const client = await busy(city);
  await city.page.close();
  const blank = await open('about:blank');
  return {
    name: 'a second of the idle city',
    client,
    against: 'of a blank page',
    bare: await busy(blank),
  };
}

/** How long the page's thread is busy until windows that nobody has opened yet are drawn. */
async function firstOpenings(url: string): Promise<Figure> {
  const figure: Figure = { name: SLOWEST.title, client: [], against: 'a question', bare: [] };
  for (let i = 0; i < 5; i++) {
    const { page, cdp, looks } = await openCity(url);
    // what is left of the login
    await page.waitForTimeout(1000);
    const timeOf = async (name: string) => {
      const before = await metrics(cdp);
      await looks.evaluate(async ({ take }, name) => {
        await take(name);
        await new Promise(requestAnimationFrame);
        await new Promise(requestAnimationFrame);
      }, name);
      return ((await metrics(cdp)).TaskDuration - before.TaskDuration) * 1000;
    };
    figure.bare.push(await timeOf('confirm'));
    figure.client.push(await timeOf(SLOWEST.look));
    await page.close();
  }
  return figure;
}

async function runningClient(): Promise<Figure[]> {
  const server = await startServer({ port: 0, client: 'source' });
  const url = `http://localhost:${server.port}/`;
  const figures = [await idleCity(url), await firstOpenings(url)];
  const { page, cdp } = await open(url);
  // a handler that fails is logged and the client goes on, but its figures would mean nothing
  page.on('console', message => message.type() === 'error' && console.error(message.text()));
  await page.waitForSelector('#stage .full');
  const looks = await page.evaluateHandle(() => import('/src/dev/looks.ts' as string) as Promise<Looks>);
  const client = await page.evaluateHandle(
    () => import('/src/dev/bench/benches.ts' as string) as Promise<Bench>,
  );
  await looks.evaluate(({ ready }) => ready());

  for (const name of await client.evaluate(({ benches }) => benches.map(bench => bench.name)))
    figures.push({ name, ...(await client.evaluate(({ measure }, name) => measure(name), name)) });

  /** What is left in the page after something was done a few times, and after ten times as many. */
  const leftovers = async (what: string, few: number, run: (times: number) => Promise<void>) => {
    const after = async (times: number) => {
      await run(times);
      await cdp.send('HeapProfiler.collectGarbage');
      return metrics(cdp);
    };
    const [before, now] = [await after(few), await after(9 * few)];
    const left = (name: string, metric: string, unit: string, size = 1): Figure => ({
      name: `${name} after ${(10 * few).toLocaleString('en')} ${what}`,
      unit,
      client: [now[metric] / size],
      against: `after ${few}`,
      bare: [before[metric] / size],
    });
    figures.push(
      left('memory', 'JSHeapUsedSize', 'MB', 1e6),
      left('elements', 'Nodes', ''),
      left('listeners', 'JSEventListeners', ''),
    );
  };
  await leftovers('openings', 100, times => client.evaluate(({ reopen }, times) => reopen(times), times));

  await looks.evaluate(({ signIn }) => signIn('demo'));
  const battles = await page.evaluateHandle(
    () => import('/src/dev/bench/battles.ts' as string) as Promise<Battles>,
  );
  figures.push({
    name: 'script of a frame: twelve battles at double speed',
    client: await battles.evaluate(({ twelveBattles }) => twelveBattles(600)),
    against: 'of the idle fight',
    bare: await battles.evaluate(({ idleFight }) => idleFight(600)),
  });
  await leftovers('battles', 20, times => battles.evaluate(({ watch }, times) => watch(times), times));
  await server.close();
  return figures;
}

function print(figures: Figure[]): void {
  const at = (part: number, values: number[]) =>
    values.toSorted((a, b) => a - b)[Math.ceil(part * values.length) - 1];
  const short = (value: number) => Number(value.toPrecision(3)).toLocaleString('en');
  const table = [['', 'median', '99 %', 'against', 'median', 'ratio']];
  for (const { name, unit = 'ms', client, against, bare } of figures) {
    const [median, plain] = [at(0.5, client), at(0.5, bare)];
    const slow = client.length > 1 ? short(at(0.99, client)) : '';
    const [mine, other] = [median, plain].map(value => `${short(value)} ${unit}`);
    table.push([name, mine, slow, against, other, (median / plain).toFixed(2)]);
  }
  const widths = table[0].map((_, column) => Math.max(...table.map(row => row[column].length)));
  for (const row of table) console.log(row.map((cell, column) => cell.padEnd(widths[column])).join('  '));
}

await build({ logLevel: 'warn' });
print([...(await builtClient()), ...(await runningClient())]);
await browser.close();
