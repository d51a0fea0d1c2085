import { afterEach, expect, test, vi } from 'vitest';
import { handlers, names } from '../server/features.ts';
import { timeOfWork } from '../server/habits.ts';
import { orders } from '../server/orders.ts';
import type { Player } from '../server/player.ts';
import { goods, pay } from '../server/purse.ts';
import type { Session } from '../server/session.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import { connectionsOf, enter, takePhone, usePhones } from './phone.ts';

const ACCOUNT = 'hastydemo';
usePhones('built');
afterEach(() => orders.quick());

const pageOf = (name: string) => `.Comp_Nav_Tab >> text=${name}`;

/** How the request begins of which one may leave, the button that is tapped for it, and the way there from the city. */
type Wish = [request: string, button: string, ...way: string[]];
const WISHES: Wish[] = [
  ['ACTIVITY_201_REFRESH', 'text=刷新', 'text=福利', '.tabs >> text=秘宝'],
  ['DRAW', 'text=招募十次', 'text=招贤馆'],
  ['ARTIFACT_UP', 'text=升级', 'text=神兵阁'],
  ['CARD_GRID_BUY', 'text=确定', pageOf('武将'), '.cost[name="m_btn_add"]'],
  ['EQUIP_NEW_SELL', 'text=出 售', pageOf('背包'), '.tabs >> text=装备', 'text=出 售'],
  ['GUILD_SKILL_UP', 'text=修炼', pageOf('军团'), '.tabs >> text=技能'],
  ['TASK_VOYAGE_REFRESH', 'text=刷新', pageOf('出征'), 'text=悬赏'],
];
const BATTLES: Wish[] = [
  ['TRIAL_TOWER_FIGHT', 'text=出战', pageOf('战役'), '.Comp_Mode >> nth=1', '.list >> text=挑战'],
  ['ENDLESS_TOWER_FIGHT', 'text=出战', pageOf('战役'), '.Comp_Mode >> nth=2', 'text=挑战'],
  ['CHALLENGE_DEFENDER', 'text=出战', pageOf('演武'), '.Comp_Mode', 'text=进入竞技场', '.list >> text=挑战'],
];

const HOUR = 3_600_000;
/** What a server may do before it answers, between the taps, and from its answer on. */
type Habit = { name: string; before?: () => void; between?: () => void; after?: () => void };
const HABITS: Habit[] = [
  { name: 'all is late', before: () => orders.slow(HOUR), after: () => orders.quick() },
  { name: 'heartbeats are answered at once' },
  { name: 'one heartbeat is left out', before: () => orders.gaps(1) },
  { name: 'none is answered but one unsent', before: () => orders.gaps(), between: () => orders.beat() },
  { name: 'the news come before the reply', after: () => orders.replies(500) },
  { name: 'the news come late', after: () => orders.news(500) },
];

/** Something else is done meanwhile, and the client hears of that. */
const meanwhile = (act: (player: Player, session: Session) => void) => () => {
  for (const session of connectionsOf(ACCOUNT)) {
    act(session.player!, session);
    session.tellNews();
  }
};
const DUNGEON = [pageOf('军团'), '.tabs >> text=副本'];
/** Deeds that have no reply, or only half of one, and what comes before one is done: of the same kind, but not its outcome. */
const NEWS: [name: string, between: () => void, ...Wish][] = [
  [
    'all records are told again',
    orders.retell,
    'ARTIFACT_REFINE',
    'text=精炼 >> nth=-1',
    'text=神兵阁',
    '.tabs >> text=精炼',
  ],
  [
    'the page is answered',
    meanwhile((_, session) => {
      session.sendFrame(handlers.get(code.GUILD_GET_FB_INFO_C)!(session, new Uint8Array()) as Uint8Array);
    }),
    'GUILD_FB_BUY_BUFF',
    '[name="m_btn_zeal"]',
    ...DUNGEON,
  ],
  [
    'the player has paid for something else, and learnt from it',
    meanwhile(player => {
      pay(player, goods('铜钱1'));
      player.info.exp++;
    }),
    'GUILD_FB_MOP',
    'text=扫荡',
    ...DUNGEON,
  ],
  [
    'he has done something else for his guild',
    meanwhile(({ guild }) => guild.dayContribute++),
    'GUILD_SKILL_UP',
    'text=修炼',
    pageOf('军团'),
    '.tabs >> text=技能',
  ],
  [
    'there is the reply, but not yet what it asks for',
    () => orders.work(HOUR),
    'TASK_VOYAGE_REFRESH',
    'text=刷新',
    pageOf('出征'),
    'text=悬赏',
  ],
];

test('what a player taps for again and again is done once, and again after the answer, whatever habits the server has', async () => {
  const { page, url, errors } = await takePhone();
  const sent: string[] = [];
  page.on('websocket', line =>
    line.on('framesent', ({ payload }) => sent.push(names[decode(payload as Buffer)!.opcode])),
  );
  await enter(page, url, ACCOUNT);
  // a great hero who steps forward goes by a tap, too
  const closing = '[aria-label="关闭"]:visible, .Com_Get_New_Card_Result_Win_Main:visible';
  const cross = page.locator(closing).last();
  const signs = page.locator('.turning, .wait-panel');
  const cases = [...WISHES, ...WISHES, ...BATTLES].map((wish, i): [Habit, Wish] => [
    HABITS[i % HABITS.length],
    wish,
  ]);
  const news = NEWS.map(([name, between, ...wish]): [Habit, Wish] => [{ name, between }, wish]);
  // the battles last: their results come when they come, over any page
  cases.splice(-BATTLES.length, 0, ...news);
  for (const [{ name, before, between, after }, wish] of cases) {
    const [request, target, ...way] = wish;
    const what = `${request}: ${name}`;
    const button = page.locator(target).filter({ visible: true }).last();
    // through whatever the last wish has opened, or opens meanwhile
    await vi.waitFor(async () => {
      if (await cross.isVisible()) await cross.click({ timeout: 1000 });
      await page.click(pageOf('主城'), { timeout: 1000 });
      for (const step of way) {
        await page.locator(step).filter({ visible: true }).first().click({ timeout: 10_000 });
        // so soon no player knows what has opened under his finger, and the game waits for him
        await page.waitForTimeout(600);
      }
      await button.waitFor({ timeout: 10_000 });
    }, 60_000);
    orders.quick();
    before?.();
    orders.work(HOUR);
    sent.length = 0;
    await button.click();
    if (between) {
      // once the server has begun
      await vi.waitUntil(() => timeOfWork() < HOUR);
      between();
    }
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
    const leaving = sent.filter(name => name.startsWith(request));
    expect.soft(leaving, what).toHaveLength(1);
  }
  expect(errors).toEqual([]);
});
