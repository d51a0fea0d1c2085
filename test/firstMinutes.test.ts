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

test.concurrent('the start asks for every file once, by an address that changes with its content', async ({
  expect,
}) => {
  const { page, url } = await takePhone();
  const asked: string[] = [];
  page.on('request', request => asked.push(request.url()));
  await page.goto(url);
  await page.click('button:text-is("知道了")');
  const files = asked.filter(file => file.startsWith(url));
  expect(files.length).toBeGreaterThan(20);
  // the page itself once more, for the next visit
  expect(files.filter((file, i) => files.indexOf(file) !== i)).toEqual([url]);
  const lasting = new Set(files.filter(file => !/(-[\w-]{8}\.\w+|\?v=\w{8})$/.test(file)));
  expect([...lasting].map(file => file.slice(url.length).replace(/=.*/, '')).sort()).toEqual([
    '',
    'manifest.json?v',
    'resource/assets/data/notice.json',
    'resource/assets/data/serverList.json',
  ]);
});

test.concurrent('a player walks from the start page into the city, loses the connection and comes back', async ({
  expect,
}) => {
  const { page, url, errors } = await takePhone();
  // the first start fails
  await page.route('**/Panel_Loading-*.html', route => route.abort(), { times: 1 });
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

test.concurrent('a new player loses the connection while he thinks of a name, and finds it taken', async ({
  expect,
}) => {
  const { page, url } = await takePhone();
  await enter(page, url, 'newcomer');
  const name = page.locator('[name="m_n37"]');
  await expect.poll(() => name.inputValue()).not.toBe('');
  const taken = '云长再世';
  playerOf('108_1_guanyu').info.name = taken;
  await name.fill(taken);

  await reconnect(page, 'newcomer');
  await page.click('button:text-is("踏入乱世")');
  await page.locator('text=此名已有人使用').waitFor();
  await expect(name.inputValue()).resolves.toBe(taken);
  await name.fill('江东二乔');
  await page.click('button:text-is("踏入乱世")');
  await page.locator('.Com_main_win').waitFor();
  await expect(page.locator('.Com_Comp_User_Info_Bar').textContent()).resolves.toContain('江东二乔');
});

test.concurrent('a new player is led by the hand to his first great hero and his first victory', async ({
  expect,
}) => {
  const { page, url } = await takePhone();
  await enter(page, url, 'newlord');
  // the one that is proposed may be taken
  await page.fill('[name="m_n37"]', '常山来客');
  await page.click('button:text-is("踏入乱世")');
  const hand = page.getByRole('button', { name: '点击此处' });
  const follow = async (...steps: string[]) => {
    for (const words of steps) {
      await page.locator(`.GuideLayer >> text=${words}`).waitFor();
      await hand.click();
    }
  };
  await follow('招贤馆中名士云集', '高级招募');
  await page.locator('text=得此良将').waitFor();
  // he has come, though the page is loaded anew
  await page.reload();
  await page.click('button:text-is("进入游戏")');
  await follow('点此出征', '先排兵布阵', '一键上阵', '击鼓进军');
  await page.locator('.zhandou_win[m_cPage="1"]').waitFor();
  const { heroes, lineUps } = playerOf('108_1_newlord');
  expect(Object.keys(heroes)).toHaveLength(5);
  expect(lineUps[1].Roles).toHaveLength(5);
  // the guide holds his taps off the battle, but not for ever
  const skip = page.locator('button:text-is("跳过")');
  await expect(skip.isVisible()).resolves.toBe(false);
  await reconnect(page, 'newlord');
  await skip.click();
  await page.locator('text=首战告捷').waitFor();
  await page.click('.GuideLayer .catcher');
  await page.locator('text=武将要勤加操练').waitFor();
  await reconnect(page, 'newlord');
  await page.click('button:text-is("跳过引导")');
  await page.locator('.GuideLayer').waitFor({ state: 'detached' });
});
