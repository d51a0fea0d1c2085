import type { Page } from 'playwright';
import { expect, test } from 'vitest';
import { dissolve, guildOf } from '../server/features/guild/guilds.ts';
import { connectionsOf, enter, takePhone, usePhones } from './phone.ts';

usePhones('built');

/** A player's phone, in the city. */
async function arrive(account: string) {
  const { page, url, errors } = await takePhone();
  await enter(page, url, account);
  await page.locator('.Com_main_win').waitFor();
  const [{ player }] = connectionsOf(account);
  return { page, errors, player: player! };
}

const cross = (page: Page, window: string) => page.click(`.${window} [aria-label="关闭"]`);

async function say(page: Page, words: string): Promise<void> {
  await page.fill('.Com_chat_win input', words);
  await page.click('.Com_chat_win button:text-is("发送")');
}

const NASTY = '<img src=x onerror="alert(1)"> [color=#ff0000]{0}[/color] \u202eabc';

test('two players meet in the chat, become friends, send gifts and write to each other', async () => {
  const [guanyu, zhangfei] = await Promise.all([arrive('guanyudemo'), arrive('zhangfeidemo')]);
  const [one, other] = [guanyu.page, zhangfei.page];

  // what one writes the other reads, letter for letter
  for (const page of [one, other]) await page.click('.Com_Com_btn_LiaoTian');
  await say(one, NASTY);
  const line = other.locator('.Com_line', { hasText: guanyu.player.info.name }).last();
  await expect.poll(() => line.locator('[name="m_n6"]').textContent()).toBe(NASTY);

  // a tap on his face leads to his card, and to friendship
  await line.locator('[name="m_face"]').click();
  await other.click('button:text-is("加为好友")');
  await cross(other, 'Com_Friend_Win_SelfInfo');
  await cross(other, 'Com_chat_win');
  await cross(one, 'Com_chat_win');
  await one.click('[name="m_btn_friend"]');
  await one.click('.Com_Friend_Win_Main .tabs >> text=申请');
  await one.locator('.Com_Friend_Row', { hasText: zhangfei.player.info.name }).locator('text=同意').click();

  // he sends a gift, which the other takes
  await one.click('.Com_Friend_Win_Main .tabs >> text=好友');
  await one.locator('.Com_Friend_Row', { hasText: zhangfei.player.info.name }).locator('text=赠礼').click();
  const before = zhangfei.player.info.friendValue;
  await other.click('[name="m_btn_friend"]');
  await other.click('.Com_Friend_Win_Main .tabs >> text=礼物');
  const gift = other.locator('.Com_Friend_Row', { hasText: guanyu.player.info.name });
  await gift.locator('text=收取').click();
  await gift.waitFor({ state: 'detached' });
  expect(zhangfei.player.info.friendValue).toBe(before + 10n);

  // what is written to one who is away waits for him
  await other.click('.Com_Friend_Win_Main .tabs >> text=好友');
  // before he is away: then he stands at the end of the list, out of view
  await one.locator('.Com_Friend_Row', { hasText: zhangfei.player.info.name }).locator('text=私聊').click();
  for (const connection of connectionsOf('zhangfeidemo')) connection.cut();
  await other.locator('button:text-is("确定")').waitFor();
  await say(one, '三弟，速归');
  await other.click('button:text-is("确定")');
  await other.locator('.wait-panel').waitFor({ state: 'detached' });
  await other.locator('.Com_Friend_Row', { hasText: guanyu.player.info.name }).locator('text=私聊').click();
  await other.locator('.Com_line:visible', { hasText: '三弟，速归' }).waitFor();
  await say(other, '二哥，我来也');
  await one.locator('.Com_line:visible', { hasText: '二哥，我来也' }).waitFor();
  expect([...guanyu.errors, ...zhangfei.errors]).toEqual([]);
});

test('one founds a guild, the other applies, is accepted and donates', async () => {
  const [caocao, guojia] = await Promise.all([arrive('caocaodemo'), arrive('guojiademo')]);
  const [one, other] = [caocao.page, guojia.page];
  for (const { player } of [caocao, guojia]) {
    // such an account begins with a guild of its own
    dissolve(guildOf(player)!);
    player.leftGuild = 0;
  }
  for (const page of [one, other]) await page.click('.Comp_Nav_Tab >> text=军团');
  const name = '<b>{0}魏';
  await one.click('.Com_noguild .tabs >> text=创建');
  await one.fill('.Com_guild_create [name="m_name"]', name);
  await one.click('button:text-is("创建军团")');
  const hall = (page: Page) => page.locator('.Com_guildinfo [name="m_name"]:visible', { hasText: name });
  await hall(one).waitFor();

  await other.click('.Com_noguild .tabs >> text=查找');
  await other.fill('.Com_guild_search input', name);
  await other.click('.Com_guild_search button:text-is("查找")');
  await other.locator('.Com_guild_item:visible', { hasText: name }).locator('button').click();
  await one.click('.Com_guildinfo button:has-text("申请")');
  const applicant = one.locator('.Com_guild_applicant', { hasText: guojia.player.info.name });
  await applicant.locator('text=同意').click();

  // his own hall opens by itself
  await hall(other).waitFor();
  await other.click('.Com_Guild_win .tabs >> text=捐献');
  await other.locator('button:text-is("捐 献")').last().click();
  await other.locator('button:text-is("已捐献")').waitFor();
  expect(guildOf(caocao.player)).toMatchObject({ name, dayExp: 200 });
  expect([...caocao.errors, ...guojia.errors]).toEqual([]);
});
