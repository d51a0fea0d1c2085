/** For roads: a server of their own, and a phone for each player. */
import { type Browser, chromium, type Page } from 'playwright';
import { afterAll, beforeAll } from 'vitest';
import { startServer } from '../server/server.ts';
import { sessions } from '../server/session.ts';
import { findChromium } from '../tools/chromium.mjs';

let server: Awaited<ReturnType<typeof startServer>>;
let browser: Browser;

/** For the head of a file. */
export function usePhones(client: 'source' | 'built'): void {
  beforeAll(async () => {
    server = await startServer({ port: 0, client });
    browser = await chromium.launch({ executablePath: findChromium() });
  });
  afterAll(async () => {
    await browser?.close();
    await server?.close();
  });
}

/** A new phone, with the game's address and what fails on its page. */
export async function takePhone(): Promise<{ page: Page; url: string; errors: Error[] }> {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  page.setDefaultTimeout(90_000);
  // a player aims at what has come to rest; in a window that is still small two taps fall on one spot, as a double tap
  await page.addLocatorHandler(page.locator('[data-moves]').first(), async () => {});
  const errors: Error[] = [];
  page.on('pageerror', error => errors.push(error));
  return { page, url: `http://localhost:${server.port}/`, errors };
}

/** An account's connections. */
export const connectionsOf = (account: string) =>
  [...sessions].filter(({ player }) => player?.account.endsWith(`_${account}`));

/** A first start: past the notice, and not without agreeing. */
export async function enter(page: Page, url: string, account: string): Promise<void> {
  await page.goto(url);
  await page.click('button:text-is("知道了")');
  await page.fill('[name="input_box"]', account);
  await page.check('input[name="btn_agree"]');
  await page.click('button:text-is("进入游戏")');
}
