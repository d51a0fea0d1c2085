import type { Page } from 'playwright';
import { test } from 'vitest';
import { playerOf } from '../server/accounts.ts';
import { connectionsOf, enter, takePhone, usePhones } from './phone.ts';

usePhones('built');

/** The connection breaks, and the player takes it up again. */
async function reconnect(page: Page, account: string): Promise<void> {
  for (const connection of connectionsOf(account)) connection.cut();
  await page.click('button:text-is("确定")');
  await page.locator('.wait-panel').waitFor({ state: 'detached' });
}

test.concurrent('the start asks for every file once, though the page asks for most of them in advance', async ({
  expect,
}) => {
  const { page, url } = await takePhone();
  const asked: string[] = [];
  page.on('request', request => asked.push(request.url()));
  await page.goto(url);
  await page.click('button:text-is("知道了")');
  const files = asked.filter(file => file.startsWith(url));
  expect(files.length).toBeGreaterThan(20);
  expect(files.filter((file, i) => files.indexOf(file) !== i)).toEqual([]);
});

test.concurrent('a player walks from the start page into the city, loses the connection and comes back', async ({
  expect,
}) => {
  const { page, url, errors } = await takePhone();
  // the first start fails
  await page.route('**/Panel_Loading.html', route => route.abort(), { times: 1 });
  const entered = enter(page, url, 'zhangfei');
  await page.click('text=点击重试');
  await entered;

  const city = page.locator('.Com_main_win');
  await city.waitFor();
  await expect(page.locator('.Com_Comp_User_Info_Bar').textContent()).resolves.toContain('主公');

  await reconnect(page, 'zhangfei');
  await expect.poll(() => connectionsOf('zhangfei')).toHaveLength(1);
  await expect(city.isVisible()).resolves.toBe(true);
  expect(errors).toEqual([]);
});

test.concurrent('a new player loses the connection while he thinks of a name, finds it taken, and is led to his first victory', async ({
  expect,
}) => {
  const { page, url } = await takePhone();
  await enter(page, url, 'newcomer');
  const name = page.locator('[name="m_n37"]');
  await expect.poll(() => name.inputValue()).not.toBe('');
  const taken = playerOf('108_1_guanyu').info.name;
  await name.fill(taken);

  await reconnect(page, 'newcomer');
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
  await reconnect(page, 'newcomer');
  await skip.click();
  for (const words of ['首战告捷', '左下的宝箱', '天下大势']) {
    await page.locator(`text=${words}`).waitFor();
    if (words === '天下大势') await reconnect(page, 'newcomer');
    await page.click('.GuideLayer .catcher');
  }
  await page.locator('.GuideLayer').waitFor({ state: 'detached' });
});
