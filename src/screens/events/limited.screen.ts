/*
 * Tests the screens of the limited-time events against invented tables and server answers. The
 * preparation fills the configuration and yields one shared list of what the screens send out; the
 * tests open a window, put server data into MainPlayerData, announce it by notification, and
 * compare texts, controller pages and that list. Since the list is shared, it is emptied or
 * spliced between steps, so that an expectation covers just the messages since the last one. The
 * run of the light is measured by stepping the clock by hand.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import * as Activity from '../../../generated/protocol/Activity_pb.ts';
import { HPProfRankingListRetSchema, RankItemInfoSchema } from '../../../generated/protocol/ProfRank_pb.ts';
import { OPShopInfoRetSchema } from '../../../generated/protocol/Shop_pb.ts';
import { TaskDataSchema } from '../../../generated/protocol/Task_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { answer } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { texts } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelTimeActivityDrawMediator } from './PanelTimeActivityDrawMediator.ts';
import { PanelTimeActivityMediator } from './PanelTimeActivityMediator.ts';
import { PanelTimeActivityRankMediator } from './PanelTimeActivityRankMediator.ts';

/**
 * Writes an award as type_id_count, so coins(9) is 10000_1002_9: nine of item 1002 of type 10000.
 */
const coins = (count: number) => `10000_1002_${count}`;
/** tabs of the window and their activities */
const TABS = { 28: 203, 29: 204, 33: 208, 43: 403, 44: 404 };
/**
 * Rows of the tab list, in the order of TABS: its whole-number keys are walked in ascending order,
 * 28 first.
 */
const [EXCHANGE, BOUNTIES, FIGHTS, LIGHT, WISH] = [0, 1, 2, 3, 4];

/**
 * Cell n and draw n pay n coins, so a count in a result names what was won. Only cell 1 of
 * activity403 has a limit, and only it holds the price of a draw. The first rows of
 * activity404Base give the price of one draw, that of ten, the 50 draws that gold may pay, and the
 * 60 draws until the wish is sure.
 */
const sent = prepare({
  layouts: ['Panel_TimeActivity'],
  player: { level: 20, name: '主公', Gold: 1000n },
  tables: {
    UserProperty: [
      { id: 1001, name: '元宝' },
      { id: 1002, name: '铜钱' },
    ],
    item: [
      { id: 10002, name: '并蒂莲' },
      { id: 20005, name: '高级招募令' },
      { id: 20013, name: '黄金钥匙' },
    ],
    activity: [
      { id: 8, subType: Object.keys(TABS).join(), levelLimit: 6 },
      ...Object.entries(TABS).map(([id, activityId]) => ({ id: Number(id), name: id, activityId })),
    ],
    activity203: [{ id: 2, award: '30000_10002_1_50', shopId: 61012 }],
    exchange: [{ id: 61012, itemId: coins(9) }],
    activity204: [{ id: 11010101, condition: 39, param: '5', reward: coins(1), desc: '接取悬赏' }],
    activity208: [1, 2, 3].map(i => ({
      id: i,
      condition: 42,
      param: `${5 * i}_5`,
      reward: coins(i),
      desc: '快速战斗',
    })),
    activity403: Array.from({ length: 18 }, (_, i) => ({
      id: i + 1,
      reward: coins(i + 1),
      weightValue: 1,
      limitNum: Number(i === 0),
      cost: i ? '' : '30000_20013_1,10000_1001_200',
    })),
    activity404Base: ['30000_20005_1,10000_1001_280', '30000_20005_10', '50', '60', coins(1)].map(
      (value, i) => ({ id: 1001 + i, value }),
    ),
    activity404Draw: [1, 2].map(id => ({ id, awards: coins(id), rate: 50 })),
    activity404Pick: [1, 2].map(id => ({ id, cardId: 100 + id })),
    card: [101, 102].map(id => ({ id, name: `武将${id}`, camp: 1, type: 1, starBaseDefId: id })),
    cardStar: [101, 102].map(id => ({ id, star: 5 })),
    awardBase: [1, 2, 10].map(params => ({ id: params, type: 32, params, awards: coins(params) })),
    rankListBase: [{ id: 54, type: 54, name: '快速战斗榜' }],
  },
});

const now = () => GamePrecedure.Instance.GetServerTime();

// Every activity has 90,000 seconds left: a day (86,400) and one hour more, which the exchange
// test needs.
beforeEach(() => {
  MainPlayerData.activityInfo = Object.fromEntries(
    Object.values(TABS).map(id => [
      id,
      create(Activity.OpenActivitySchema, { ActivityId: id, StageId: 1, LeftTime: now() + 90_000 }),
    ]),
  );
});

async function open(tab: number) {
  const screen = new PanelTimeActivityMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelTimeActivity);
  ui.m_list_nav.row(tab)!.el.click();
  // The messages of opening and of the tab are thrown away, so a test sees just what its own steps
  // send. The list is emptied in place, because the screens write to that same array.
  sent.length = 0;
  return { screen, ui };
}

test('the exchange closes a day before its shop, which shows the currency of the round', async () => {
  const { screen, ui } = await open(EXCHANGE);
  expect(ui.m_banner.m_lab_time.textContent).toMatch(/^剩余时间：1小时/);
  // 80,000 seconds are less than a day, so the exchange counts as closed while its shop still has
  // time.
  MainPlayerData.activityInfo[203].LeftTime = now() + 80_000;
  MainPlayerData.exchangeId = 2;
  give({ items: { 10002: 7 } });
  ui.m_list_nav.row(BOUNTIES)!.el.click();
  ui.m_list_nav.row(EXCHANGE)!.el.click();
  const { m_lab_exchange_count, m_list_exchange, m_btn_shop } = ui.m_comp_exchange;
  // Seven of item 10002 are owned, the currency in the award of round 2. The list holds four
  // boxes: three offers of every round and the one prize of exchange row 61012.
  expect([
    ui.m_banner.m_lab_time.textContent,
    m_lab_exchange_count.textContent,
    m_list_exchange.count,
  ]).toEqual(['活动已关闭', '7', 4]);
  const hasDot = async (redType: number[]) => {
    RedPointMgr.instance.point = new Set(redType);
    await tell(screen, IDs.ID_UpdateRedPoint);
    return m_btn_shop.hasAttribute('data-red');
  };
  expect([await hasDot([RedType.RED_ACTIVITY_203]), await hasDot([])]).toEqual([true, false]);
  sent.length = 0;
  m_btn_shop.click();
  // The goods arrive as they would after the click; the page passes them on with 10002, the
  // currency of the round, as the cost.
  const goods = create(OPShopInfoRetSchema, { ShopId: 61, Type: 1, RefreshCount: 0 });
  await tell(screen, IDs.ID_GetLimitTimeExchangeShopItem, goods);
  const { GETINIT, INITRANDOMLIST } = screenNotes.PanelShopMainMediator;
  expect(sent).toMatchObject([
    [GETINIT, 1],
    ['SHOP_C', { Type: 1, ShopId: 61 }],
    [INITRANDOMLIST, { ShopId: 61, refreshcost: 10002 }],
  ]);
});

test('an event pays what is reached, and leads to what is not', async () => {
  const { screen, ui } = await open(FIGHTS);
  for (const [i, state] of [2, 1, 0].entries())
    MainPlayerData.eventGoals[i + 1] = create(TaskDataSchema, { taskId: i + 1, schedule: 12, state });
  await tell(screen, IDs.ID_HPGetTaskActivityInfoRet, create(Activity.HPGetTaskActivityInfoRetSchema));
  const { rows } = ui.m_comp_goals.m_list;
  // The progress of 12 is cut to the goal where it goes beyond it: 5/5 and 10/10, but 12/15.
  expect(rows.map(({ title, state }) => [title.textContent, state.selectedIndex])).toEqual([
    ['快速战斗(5/5)', 2],
    ['快速战斗(10/10)', 1],
    ['快速战斗(12/15)', 0],
  ]);
  // Two quick taps on the claimable row must give one request; the second comes before an answer
  // to the first.
  rows[1].btn_get.click();
  rows[1].btn_get.click();
  expect(sent.splice(0)).toEqual([['ACTIVITY_TASK_ACTIVITY_AWARD_C', { activityId: 208, taskId: 2 }]]);
  // the way may be locked: then the city would stand there without its icons
  rows[2].btn_go.click();
  expect([screen.isOpen, sent]).toEqual([true, [['ID_OpenFightPanelByFast', 1]]]);
});

test('the light runs to what is won, unless it is skipped; then the rewards show', async () => {
  const { screen, ui } = await open(LIGHT);
  const page = ui.m_comp_turn;
  const told = async (dailyFreeTimes: number, dailyLimit: number) => {
    const info = { dailyFreeTimes, dailyLimit, itemData: [{ id: 1, num: 1 }] };
    MainPlayerData.lightChase = create(Activity.HPPushActivity403InfoRetSchema, info);
    await tell(screen, IDs.ID_ActivityTime403DrawInfoRet, MainPlayerData.lightChase);
    sent.length = 0;
    return [page.m_btn_draw1.title.textContent, page.m_btn_draw1.count.textContent];
  };
  // without a key gold pays
  expect([await told(0, 9), await told(1, 9)]).toEqual([
    ['抽一次', '200'],
    ['免费一次', ''],
  ]);
  // Cell 1 has a limit of one and was won once, so it alone of the eighteen shows as gone.
  expect(page.m_list_cells.rows.map(({ m_c1 }) => m_c1.selectedIndex).join('')).toBe(`1${'0'.repeat(17)}`);
  page.m_btn_draw10.el.click();
  page.m_btn_draw1.el.click();
  expect(sent.splice(0)).toEqual([
    ['ID_ErrorCode', '抽奖次数不足'],
    ['ACTIVITY_403_DRAW', { num: 1 }],
  ]);

  const draw = (...ids: number[]) => {
    const goodsId = ids.map(id => ({ id, num: 1 }));
    const body = create(Activity.HPActivity403DrawRetSchema, { goodsId, dailyLimit: 8 });
    screen.handleNotification({ name: IDs.ID_ActivityTime403DrawRet, body });
  };
  const lit = () =>
    page.m_list_cells.rows.flatMap(({ m_mark }, i) => (m_mark.url.endsWith('mark-1') ? i + 1 : []));
  const result = (itemCount: number) => [
    ['ID_OpenPanelGetRewards', [{ itemType: 10000, itemId: 1002, itemCount }]],
    'ACTIVITY_403_DRAWINFO',
  ];
  draw(3);
  clock.step(500);
  // After 500 ms at 80 ms a step the light is at step 6, which is cell 7. The result stays back
  // and the button is locked until it stops.
  expect([lit(), page.m_btn_draw1.touchable, sent.length]).toEqual([[7], false, 0]);
  clock.step(1500);
  // 2,000 ms in all are enough to arrive at cell 3; now the reward shows and the state is asked
  // for again.
  expect([lit(), page.m_btn_draw1.touchable, sent.splice(0)]).toEqual([[3], true, result(3)]);
  clock.step(3000);
  expect(lit()).toEqual([]);
  sent.length = 0;
  // Several pieces show without a run, merged into one entry: 3 + 5 + 5 = 13 coins.
  draw(3, 5, 5);
  expect(sent.splice(0)).toEqual(result(13));
  // he has gone to another page meanwhile
  draw(6);
  ui.m_list_nav.row(FIGHTS)!.el.click();
  sent.length = 0;
  // The hidden page delivers its result on the next frame, so one step of the clock is needed.
  clock.step();
  expect([sent.splice(0, 2), page.el.checkVisibility()]).toEqual([result(6), false]);
  ui.m_list_nav.row(LIGHT)!.el.click();
  sent.length = 0;
  page.m_btn_skip.click();
  draw(4);
  expect(sent.splice(0)).toEqual(result(4));
  // or has closed the window
  page.m_btn_skip.click();
  // The skip box is off again here, so it is the closed window that makes the result show at once.
  screen.Show(false);
  draw(5);
  expect(sent.splice(0)).toEqual(result(5));
});

test('a wish is chosen, and gold pays only for so many draws', async () => {
  const { screen, ui } = await open(WISH);
  const page = ui.m_comp_draw;
  const told = async (values: object) => {
    MainPlayerData.wish = create(Activity.HPGetActivity404InfoRetSchema, { stageId: 1, ...values });
    await tell(screen, IDs.ID_Activity404InfoRet, MainPlayerData.wish);
    sent.length = 0;
  };
  // 60 - 23 = 37 draws until the wish is sure, and 50 - 45 = 5 draws that gold may still pay.
  await told({ diamondDrawNum: 45, drawNum: 23 });
  expect([page.m_lab_need_draw.textContent, page.m_lab_limit_count.textContent]).toEqual([
    '剩余37次必出心愿武将',
    '剩余元宝招募次数：5',
  ]);
  const taps = (...buttons: { el: HTMLElement }[]) => {
    for (const { el } of buttons) el.click();
    return sent.splice(0);
  };
  const over = ['ID_ErrorCode', '元宝招募次数不足'];
  const draw = (chooseId: number) => ['ACTIVITY_404_DRAW', { chooseId, isTen: 0 }];
  // One more draw makes 46 of 50 and is allowed; ten would make 55, so they are refused and no
  // draw is asked for.
  expect(taps(page.m_btn_draw1, page.m_btn_draw10)).toEqual([draw(0), over]);
  // the next one may cost something
  await answer('ACTIVITY_404_DRAW');
  expect([page.m_btn_draw1.enabled, sent]).toEqual([false, ['ACTIVITY_404_INFO']]);
  await told({ diamondDrawNum: 50, chooseId: 2 });
  expect(taps(page.m_btn_draw1)).toEqual([over]);
  give({ items: { 20005: 1 } });
  await told({ diamondDrawNum: 50, chooseId: 2 });
  // With a ticket to pay, the used-up gold limit no longer stops a single draw.
  expect(taps(page.m_btn_draw1)).toEqual([draw(2)]);
  await told({ chooseId: 2 });
  // No gold draws are made yet, so the limit is far off; but one ticket is not ten, and the
  // confirm window says what is lacking.
  expect(taps(page.m_btn_draw10)).toMatchObject([['ID_OpenPanelInfoConfirm', [0, '提示', '高级招募令不足']]]);
  // he doesn't wait for the answer
  screen.Show(false);
  sent.length = 0;
  const body = create(Activity.HPGetActivity404DrawRetSchema, { inDrawIds: [2, 1, 2], RewardInfo: {} });
  await tell(screen, IDs.ID_Activity404DrawRet, body);
  // Draws are not merged here as the light's pieces are: 2, 1 and 2 give three entries in that
  // order.
  expect(sent).toMatchObject([
    ['ID_OpenPanelGetRewards', [{ itemCount: 2 }, { itemCount: 1 }, { itemCount: 2 }]],
  ]);
});

test('nothing is wished for by a look at the odds, or without a choice', async () => {
  const screen = new PanelTimeActivityDrawMediator();
  const view = (type: number) => tell(screen, IDs.ID_Activity404DrawInfo, { type });
  (await view(2)).m_btn_ok.click();
  const ui = await view(2);
  expect(texts(ui.m_list_choose)).toMatchObject(
    [/武将101/, /武将102/].map(name => expect.stringMatching(name)),
  );
  ui.m_list_choose.row(1)!.el.click();
  ui.m_btn_ok.click();
  MainPlayerData.wish = create(Activity.HPGetActivity404InfoRetSchema, { chooseId: 2 });
  (await view(1)).m_btn_ok.click();
  // Three confirmations give one request: without a choice, and in the view of the odds (type 1),
  // nothing goes out, not even with a hero already chosen.
  expect(sent).toEqual([['ACTIVITY_404_CHOOSE', { chooseId: 2 }]]);
});

test('a race shows who leads, where the player stands, and what the places pay', async () => {
  const screen = new PanelTimeActivityRankMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelTimeActivityRank, { type: 54, awardBaseType: 32 });
  // Scores fall with the place, 29 and 28. No SelfRank is given, so it is 0 and the player counts
  // as unplaced.
  const RankInfo = [1, 2].map(Rank =>
    create(RankItemInfoSchema, {
      PlayerId: 8,
      Rank,
      Name: `对手${Rank}`,
      rankType: 54,
      FightValue: BigInt(30 - Rank),
    }),
  );
  MainPlayerData.RankLists[54] = create(HPProfRankingListRetSchema, { RankInfo, Version: 1 });
  await tell(screen, screenNotes.PanelRankPowerDetailMediator.ReciveData, MainPlayerData.RankLists[54]);
  const row = ({ m_icon_rank, m_lab_value }: typeof ui.m_comp_my_rank) => [
    m_icon_rank.dataset.rank,
    m_lab_value.textContent,
  ];
  expect([
    ui.find('Comp_Frame')!.lab_title.textContent,
    ...ui.m_list_rank.rows.map(row),
    row(ui.m_comp_my_rank),
  ]).toEqual(['快速战斗榜', ['1', '战斗29次'], ['2', '战斗28次'], ['', '未上榜']]);
  ui.m_list_tag.row(1)!.el.click();
  expect([ui.m_list_rewards.el.checkVisibility(), ui.m_list_rank.el.checkVisibility()]).toEqual([
    true,
    false,
  ]);
  expect(ui.m_list_rewards.rows.map(({ m_type }) => m_type.selectedIndex)).toEqual([0, 0, 1]);
});
