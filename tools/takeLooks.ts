import { writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import type { Browser, BrowserContext, Page } from 'playwright';
import { DAY, HOUR, now, skip, untilTomorrow } from '../server/now.ts';
import { startServer } from '../server/server.ts';
import { leagueSecondsLeft } from '../src/state/league.ts';

type Looks = typeof import('../src/dev/looks.ts');
type Say = (line: string) => void;

/** What stays from one call to the next. */
interface Desk {
  context: BrowserContext;
  client: Parameters<typeof startServer>[0]['client'];
  /** the same again, or the browser would fetch all anew */
  port: number;
  calls: number;
}

const EVENING = 18;
/** How many pictures a series has. */
const SERIES = 10;
/** A screen that never comes to an end must not hold up all later calls. */
const PATIENCE = 60_000;

/** Takes the pictures that a command asks for. Answers whether they show what they should. */
export async function takeLooks(command: string[], desk: Desk, say: Say): Promise<boolean> {
  const { client } = desk;
  // at any hour the guilds are to be seen at war
  if (!leagueSecondsLeft(now())) skip((untilTomorrow() + EVENING * HOUR) % DAY);
  const server = await startServer({ port: desk.port, client }).catch(() => startServer({ port: 0, client }));
  desk.port = server.port;
  const page = await desk.context.newPage();
  let faults = 0;
  const fail = (line: string) => {
    faults++;
    say(`  ${line}`);
  };
  const giveUp = () => {
    fail('nothing has come for a minute');
    void page.close();
  };
  const limit = setTimeout(giveUp, PATIENCE);
  try {
    await page.setViewportSize({ width: 375, height: command.includes('tall') ? 812 : 667 });
    page.on('pageerror', error => fail(String(error.stack)));
    page.on('console', message => {
      if (['error', 'warning'].includes(message.type())) fail(message.text());
    });
    // a player's first start
    await page.addInitScript(() => localStorage.clear());
    await page.goto(`http://localhost:${server.port}/`);
    await page.waitForSelector('#stage .Loading_Win_Main');
    const sayOn = (line: string) => {
      limit.refresh();
      say(line);
    };
    const pictures = await shoot(page, command, `${++desk.calls}_demo`, sayOn, fail);
    if (pictures.length > 1) await writeSheet(desk.context.browser()!, pictures, say);
  } finally {
    clearTimeout(limit);
    await page.close();
    await server.close();
  }
  return !faults;
}

async function shoot(page: Page, command: string[], account: string, say: Say, fail: Say): Promise<string[]> {
  const every = Number(command.find(word => Number(word)) ?? 0);
  const names = command.filter(word => !['tall', 'end'].includes(word) && !Number(word));
  const pictures: string[] = [];
  const picture = async (name: string) => {
    await page.screenshot({ path: `look/${name}.png` });
    pictures.push(name);
    say(`look/${name}.png`);
  };

  const client = await page.evaluateHandle<Looks>("import('/src/dev/looks.ts')");
  await client.evaluate(({ ready }) => ready());
  const looks = await client.evaluate(({ looks }) => looks.map(({ name, early }) => ({ name, early })));
  const means = (asked: string, name: string) => name === asked || name.startsWith(`${asked}_`);
  for (const asked of names)
    if (!looks.some(({ name }) => means(asked, name))) fail(`no look is called ${asked}: see src/dev/looks/`);
  let signedIn = false;
  const wanted = looks.filter(({ name }) => !names.length || names.some(asked => means(asked, name)));
  for (const { name, early } of wanted) {
    if (!early && !signedIn) {
      await client.evaluate(({ signIn }, account) => signIn(account), account);
      signedIn = true;
    }
    const step = (ms: number) => client.evaluate(({ step }, ms) => step(ms), ms);
    await client
      .evaluate(({ take }, name) => take(name), name)
      .catch(error => fail(`${name}: ${error.message.replace('jsHandle.evaluate: ', '')}`));
    for (let i = 0; every && i < SERIES; i++) {
      await picture(`${name}_${i * every}`);
      await step(every);
    }
    if (!every) {
      await client.evaluate(({ settle }, name) => settle(name), name);
      const isMeant = !command.includes('end') || (await client.evaluate(({ goToEnd }) => goToEnd()));
      if (isMeant) await picture(name);
    }
    const missing = await page.evaluate(() =>
      [...document.querySelectorAll('#stage ui-pic use')]
        .map(use => use.getAttribute('href')!.slice(1))
        .filter(picture => !document.getElementById(picture)),
    );
    if (missing.length) fail(`${name} lacks ui://${[...new Set(missing)].join(', ui://')}`);
  }
  return pictures;
}

async function writeSheet(browser: Browser, pictures: string[], say: Say): Promise<void> {
  const figures = pictures.map(
    name => `<figure><img src="${name}.png"><figcaption>${name}</figcaption></figure>`,
  );
  // no picture can be higher than some 16,000 points
  const width = pictures.length > 100 ? 180 : 300;
  const sheet = `<style>body{margin:0;padding:20px;display:flex;flex-wrap:wrap;gap:20px;background:#222;color:#ddd;font:16px sans-serif}
figure{margin:0}img{width:${width}px;display:block}</style>${figures.join('')}`;
  writeFileSync('look/sheet.html', sheet);
  const paper = await browser.newPage({ viewport: { width: 1620, height: 900 } });
  await paper.goto(pathToFileURL('look/sheet.html').href);
  await paper.screenshot({ path: 'look/sheet.png', fullPage: true });
  await paper.close();
  say('look/sheet.png');
}
