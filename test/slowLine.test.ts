import { afterEach, expect, test, vi } from 'vitest';
import { orders } from '../server/orders.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import { enter, takePhone, usePhones } from './phone.ts';

usePhones('built');
afterEach(() => orders.quick());

const pageOf = (name: string) => `.Comp_Nav_Tab >> text=${name}`;

/** The request that may leave once, the button that is tapped for it, and the way there from the city. */
const WISHES: [request: keyof typeof code, button: string, ...way: string[]][] = [
  ['ACTIVITY_201_REFRESH_C', '免费刷新', 'text=福利', '.tabs >> text=秘宝'],
  ['DRAW_C', '招募十次', 'text=招贤馆'],
  ['ARTIFACT_UP_C', '升级', 'text=神兵阁'],
  ['CARD_GRID_BUY_C', '确定', pageOf('武将'), '.cost[name="m_btn_add"]'],
  ['EQUIP_NEW_SELL_C', '出 售', pageOf('背包'), '.tabs >> text=装备', 'text=出 售'],
  ['GUILD_SKILL_UP', '修炼', pageOf('军团'), '.tabs >> text=技能'],
  ['TASK_VOYAGE_REFRESH_FREE_C', '刷新', pageOf('出征'), 'text=悬赏'],
  ['TRIAL_TOWER_FIGHT_C', '出战', pageOf('战役'), '.Comp_Mode >> nth=1', '.list >> text=挑战'],
  ['ENDLESS_TOWER_FIGHT_C', '出战', pageOf('战役'), '.Comp_Mode >> nth=2', 'text=挑战'],
  ['CHALLENGE_DEFENDER_C', '出战', pageOf('演武'), '.Comp_Mode', 'text=进入竞技场', '.list >> text=挑战'],
];

test('on a slow line is done once what a player taps for again and again', async () => {
  const { page, url, errors } = await takePhone();
  const sent: number[] = [];
  page.on('websocket', line =>
    line.on('framesent', ({ payload }) => sent.push(decode(payload as Buffer)!.opcode)),
  );
  await enter(page, url, 'hastydemo');
  const cross = page.locator('[aria-label="关闭"]:visible').last();
  for (const [request, words, ...way] of WISHES) {
    // through whatever the last wish has opened
    await vi.waitFor(async () => {
      if (await cross.isVisible()) await cross.click({ timeout: 1000 });
      await page.click(pageOf('主城'), { timeout: 1000 });
    }, 60_000);
    for (const step of way) {
      await page.locator(step).filter({ visible: true }).first().click();
      // so soon no player knows what has opened under his finger, and the game waits for him
      await page.waitForTimeout(600);
    }
    const button = page.locator(`text=${words}`).filter({ visible: true }).last();
    await button.waitFor();
    orders.slow(60_000);
    sent.length = 0;
    await button.click();
    for (const _ of ['again', 'and again']) {
      await page.waitForTimeout(500);
      await page.mouse.down();
      await page.mouse.up();
    }
    expect(
      sent.filter(opcode => opcode === code[request]),
      request,
    ).toHaveLength(1);
    orders.quick();
  }
  // the last one's battle
  await page.locator('.zhandou_win:visible').waitFor();
  expect(errors).toEqual([]);
});
