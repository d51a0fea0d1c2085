import { execFileSync } from 'node:child_process';
import { type Browser, chromium, type Page } from 'playwright';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '../server/server.ts';
import { findChromium } from '../tools/chromium.mjs';

let server: Awaited<ReturnType<typeof startServer>>;
let browser: Browser;
let page: Page;

beforeAll(async () => {
  execFileSync('npx', ['vite', 'build', '--logLevel', 'warn'], { stdio: 'inherit' });
  server = await startServer({ port: 0, client: 'built' });
  browser = await chromium.launch({ executablePath: findChromium() });
  page = await browser.newPage({ viewport: { width: 375, height: 667 } });
});

/** A first start: past the notice, and not without agreeing. */
async function enter(page: Page, account: string): Promise<void> {
  await page.goto(`http://localhost:${server.port}/`);
  await page.click('button:text-is("知道了")');
  await page.fill('[name="input_box"]', account);
  await page.check('input[name="btn_agree"]');
  await page.click('button:text-is("进入游戏")');
}

/** The connection breaks, and the player takes it up again. */
async function reconnect(page: Page): Promise<void> {
  for (const session of server.sessions) session.cut();
  await page.click('button:text-is("确定")');
  await page.locator('.wait-panel').waitFor({ state: 'detached' });
}

afterAll(async () => {
  await browser?.close();
  await server?.close();
});

test('a player walks from the start page into the city, loses the connection and comes back', async () => {
  const errors: Error[] = [];
  page.on('pageerror', error => errors.push(error));
  // the first start fails
  await page.route('**/Panel_Loading.html', route => route.abort(), { times: 1 });
  const entered = enter(page, 'zhangfei');
  await page.click('text=点击重试');
  await entered;

  const city = page.locator('.Com_main_win');
  await city.waitFor();
  await expect(page.locator('.Com_Comp_User_Info_Bar').textContent()).resolves.toContain('主公');

  await reconnect(page);
  await expect
    .poll(() => [...server.sessions].map(session => session.player?.account))
    .toEqual(['108_1_zhangfei']);
  await expect(city.isVisible()).resolves.toBe(true);
  expect(errors).toEqual([]);
});

test('a new player loses the connection while he thinks of a name, finds it taken, and is led to his first victory', async () => {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  await enter(page, 'newcomer');
  const name = page.locator('[name="m_n37"]');
  await expect.poll(() => name.inputValue()).not.toBe('');
  const taken = [...server.sessions].map(session => session.player?.info.name).find(Boolean)!;
  await name.fill(taken);

  await reconnect(page);
  await page.click('button:text-is("踏入乱世")');
  await page.locator('text=此名已有人使用').waitFor();
  await expect(name.inputValue()).resolves.toBe(taken);
  await name.fill('江东二乔');
  await page.click('button:text-is("踏入乱世")');
  await page.locator('.Com_main_win').waitFor();
  await expect(page.locator('.Com_Comp_User_Info_Bar').textContent()).resolves.toContain('江东二乔');

  // led by the hand into his first battle
  const hand = page.getByRole('button', { name: '点击此处' });
  await hand.click();
  await page.locator('text=贼首就在前方').waitFor();
  await hand.click();
  await page.locator('.zhandou_win[m_cPage="1"]').waitFor();
  // the guide holds his taps off the battle, but not for ever
  const skip = page.locator('button:text-is("跳过")');
  await expect(skip.isVisible()).resolves.toBe(false);
  await reconnect(page);
  await skip.click();
  for (const words of ['首战告捷', '左下的宝箱', '天下大势']) {
    await page.locator(`text=${words}`).waitFor();
    if (words === '天下大势') await reconnect(page);
    await page.click('.GuideLayer .catcher');
  }
  await page.locator('.GuideLayer').waitFor({ state: 'detached' });
});
