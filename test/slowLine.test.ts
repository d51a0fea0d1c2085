import { afterEach, expect, test, vi } from 'vitest';
import { names } from '../server/features.ts';
import { orders } from '../server/orders.ts';
import { decode } from '../src/net/frame.ts';
import { enter, takePhone, usePhones } from './phone.ts';

usePhones('built');
afterEach(() => orders.quick());

const pageOf = (name: string) => `.Comp_Nav_Tab >> text=${name}`;

/** How the request begins of which one may leave, the button that is tapped for it, and the way there from the city. */
type Wish = [request: string, button: string, ...way: string[]];
const WISHES: Wish[] = [
  ['ACTIVITY_201_REFRESH', '刷新', 'text=福利', '.tabs >> text=秘宝'],
  ['DRAW', '招募十次', 'text=招贤馆'],
  ['ARTIFACT_UP', '升级', 'text=神兵阁'],
  ['CARD_GRID_BUY', '确定', pageOf('武将'), '.cost[name="m_btn_add"]'],
  ['EQUIP_NEW_SELL', '出 售', pageOf('背包'), '.tabs >> text=装备', 'text=出 售'],
  ['GUILD_SKILL_UP', '修炼', pageOf('军团'), '.tabs >> text=技能'],
  ['TASK_VOYAGE_REFRESH', '刷新', pageOf('出征'), 'text=悬赏'],
];
const BATTLES: Wish[] = [
  ['TRIAL_TOWER_FIGHT', '出战', pageOf('战役'), '.Comp_Mode >> nth=1', '.list >> text=挑战'],
  ['ENDLESS_TOWER_FIGHT', '出战', pageOf('战役'), '.Comp_Mode >> nth=2', 'text=挑战'],
  ['CHALLENGE_DEFENDER', '出战', pageOf('演武'), '.Comp_Mode', 'text=进入竞技场', '.list >> text=挑战'],
];

const HOUR = 3_600_000;
/** What a server may do before it answers, between the taps, and from its answer on. */
const HABITS: { name: string; before?: () => void; between?: () => void; after?: () => void }[] = [
  { name: 'all is late', before: () => orders.slow(HOUR), after: () => orders.quick() },
  { name: 'heartbeats are answered at once' },
  { name: 'one heartbeat is left out', before: () => orders.gaps(1) },
  { name: 'none is answered but one unsent', before: () => orders.gaps(), between: () => orders.beat() },
  { name: 'the news come before the reply', after: () => orders.replies(500) },
  { name: 'the news come late', after: () => orders.news(500) },
];

test('what a player taps for again and again is done once, and again after the answer, whatever habits the server has', async () => {
  const { page, url, errors } = await takePhone();
  const sent: string[] = [];
  page.on('websocket', line =>
    line.on('framesent', ({ payload }) => sent.push(names[decode(payload as Buffer)!.opcode])),
  );
  await enter(page, url, 'hastydemo');
  // a great hero who steps forward goes by a tap, too
  const closing = '[aria-label="关闭"]:visible, .Com_Get_New_Card_Result_Win_Main:visible';
  const cross = page.locator(closing).last();
  const signs = page.locator('.turning, .wait-panel');
  for (const [i, wish] of [...WISHES, ...WISHES, ...BATTLES].entries()) {
    const [request, words, ...way] = wish;
    const { name, before, between, after } = HABITS[i % HABITS.length];
    const what = `${request}: ${name}`;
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
    orders.quick();
    before?.();
    orders.work(HOUR);
    sent.length = 0;
    await button.click();
    between?.();
    for (const _ of ['again', 'and again']) {
      await page.waitForTimeout(650);
      await page.mouse.down();
      await page.mouse.up();
    }
    after?.();
    orders.work(0);
    // sooner than the client gives up
    await expect.poll(() => signs.count(), { message: what, timeout: 8000 }).toBe(0);
    if (BATTLES.includes(wish)) await page.locator('.zhandou_win:visible').waitFor();
    // only now: a battle with a new line-up waits until that is saved
    expect(
      sent.filter(name => name.startsWith(request)),
      what,
    ).toHaveLength(1);
  }
  expect(errors).toEqual([]);
});
