import { expect, test } from 'vitest';
import { Session, sessions } from '../server/session.ts';
import { takePhone, usePhones } from './phone.ts';

usePhones('source');

test('inside an app the player comes in by its login, changes the account and leaves', async () => {
  const { page, url, errors } = await takePhone();
  const login = page.locator('.Login_Win_Main');
  const signIn = async (account: string) => {
    await page.fill('#app-login input', account);
    await page.click('#app-login button');
  };
  const account = () => [...sessions].map(session => session.player?.account);

  await page.goto(`${url}?app=1`);
  await signIn('guanyu');
  await page.click('.Login_Win_Notice [name="btn_agree"]');
  await page.click('.Com_bangzhu [name="m_n9"]');
  await page.check('.Login_Win_Main [name="btn_agree"]');
  // refused, he comes in with the next tap, past no other notice
  Session.refusing = true;
  await page.click('button:text-is("进入游戏")');
  const refusal = page.locator('text=操作失败');
  await refusal.waitFor();
  // a tap at once would count as a double one
  await refusal.waitFor({ state: 'detached' });
  await page.click('button:text-is("进入游戏")');
  await page.locator('.Com_main_win').waitFor();
  // the newest server
  expect(account()).toEqual(['108_23_guanyu']);

  await page.click('#app summary');
  await page.click('text=切换账号');
  await login.waitFor();
  expect(account()).toEqual([]);
  await signIn('zhangfei');
  await page.locator('.wait-panel').waitFor({ state: 'detached' });
  await page.click('.Com_bangzhu [name="m_n9"]');
  await page.click('button:text-is("进入游戏")');
  await page.locator('.Com_main_win').waitFor();
  expect(account()).toEqual(['108_23_zhangfei']);

  await page.click('text=退出');
  await login.waitFor();
  await expect(page.locator('.Com_main_win').count()).resolves.toBe(0);
  expect(errors).toEqual([]);
});
