import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { CardAwardInfoSchema, LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { clock } from '../../platform/clock.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { held } from '../../state/held.ts';
import { RISE } from '../../state/levels.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRoleInfoMediator } from './PanelRoleInfoMediator.ts';
import { PanelRoleMainMediator } from './PanelRoleMainMediator.ts';
import { PanelRoleViewMediator } from './PanelRoleViewMediator.ts';

const kind = { camp: 2, type: 2, defId: 20501, starId: 1, stepId: 100, star: 5, power: 900 };
const prices = [50, 100, 150, 200, 300].map(gold => `10000_1001_${gold}`).join();
const sent = prepare({
  layouts: ['Panel_Role'],
  tables: {
    card: [{ id: 20501, stepsDefId: 100 }],
    cardStar: [{ id: 1, star: 5, maxLv: 100, skills: '1,2,3' }],
    cardSteps: [
      { id: 100, nextId: 101, maxLv: 60, skillNum: 2, cost: '10000_1002_7' },
      { id: 101, steps: 1, needStarNum: 1, maxLv: 80, skillNum: 3 },
    ],
    cardLv: Array.from({ length: 100 }, (_, i) => ({
      id: i + 1,
      lv: i + 1,
      nextId: i + 2,
      cost: '10000_1002_100',
    })),
    cardCollection: ['一', '二', '三'].map((name, i) => ({
      id: i + 1,
      name,
      cardId: 20501,
      star: 5,
      starId: 1,
      stepId: 101,
      award: '10000_1001_20',
    })),
    skills: [1, 2, 3].map(id => ({ id, name: '武圣', level: 1 })),
    vipRight: [{ id: 504, price: prices }],
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { Coin: 300n, cardMaxCount: 60 },
  heroes: {
    wood: { ...kind, name: '木人', type: 0, level: 90 },
    guan: { ...kind, name: '关羽', level: 57 },
    zhao: { ...kind, name: '赵云', level: 50 },
    cao: { ...kind, name: '曹操', level: 40, camp: 1 },
  },
});

const hero = (id: string): CardData => held.cards[id];
/** The server has told something new of a hero. */
function grow(screen: PanelRoleMainMediator | PanelRoleInfoMediator, id: string, change: Partial<CardData>) {
  Object.assign(hero(id), change);
  screen.handleNotification({ name: IDs.ID_HPCardInfoSync, body: id });
  clock.step();
}

test('the page lists the heroes of a camp, those of a line-up first, and opens who fights', async () => {
  MainPlayerData.LineUpInfo[1] = create(LineUpInfoSchema, { Roles: [{ RoleId: 'cao', Pos: 2 }] });
  const page = new PanelRoleMainMediator();
  const { m_list_role: list, m_list_camp: camps } = (await tell(page, IDs.ID_OpenPanelRoleMain)).m_heroes;
  const names = () => list.rows.map(row => row.m_name.textContent);
  expect(names()).toEqual(['曹操', '木人', '关羽', '赵云']);
  expect(list.rows.map(row => row.m_c1.selectedIndex)).toEqual([1, 0, 0, 0]);
  grow(page, 'zhao', { level: 58 });
  expect(names()).toEqual(['曹操', '木人', '赵云', '关羽']);

  sent.length = 0;
  list.row(1)!.el.click();
  list.row(2)!.el.click();
  expect(sent).toEqual([['ID_OpenPanelRoleInfo', { type: 0, card: hero('zhao'), index: 2 }]]);

  camps.row(1)!.el.click();
  expect(names()).toEqual(['曹操']);
  // the guide has the best one trained
  page.handleNotification({ name: IDs.ID_OnLeaderToClickThirdCard, body: undefined });
  expect(sent.at(-1)).toEqual(['ID_OpenPanelRoleInfo', { type: 0, card: hero('cao'), index: 0 }]);
});

test('the book lists rewards that wait first, and opens a hero there on his story', async () => {
  CardService.instance.UpdateBookAward(create(CardAwardInfoSchema, { cardIds: [1, 2], getAwardIds: [1] }));
  const page = new PanelRoleMainMediator();
  const ui = await tell(page, IDs.ID_OpenPanelRoleMain);
  ui.m_tabs.row(1)!.el.click();
  clock.step(100);
  const { rows } = ui.m_book.m_list_role;
  const looks = () => rows.map(row => [row.m_name.textContent, row.el.hasAttribute('data-red'), row.grayed]);
  expect(looks()).toEqual([
    ['二', true, false],
    ['一', false, false],
    ['三', false, true],
  ]);

  sent.length = 0;
  rows[0].el.click();
  const [[note, body]] = sent as [string, BodyOf<typeof IDs.ID_OpenPanelRoleView>][];
  expect(note).toBe('ID_OpenPanelRoleView');
  const view = new PanelRoleViewMediator();
  const { m_story: story, m_comp_level: level, m_tabs } = await tell(view, IDs.ID_OpenPanelRoleView, body);
  expect([story.el.hidden, level.el.hidden]).toEqual([false, true]);
  m_tabs.row(0)!.el.click();
  expect([level.el.hidden, level.m_bar_level.value]).toEqual([false, body.card.level]);
  m_tabs.row(1)!.el.click();
  sent.length = 0;
  story.m_btn_get.click();
  expect(sent).toEqual([['CARD_AWARD_GET_C', { cardId: 2 }]]);
});

test('the dot that leads to the heroes is lit until the page shows them, not the book', async () => {
  const { instance: dots } = RedPointMgr;
  const page = new PanelRoleMainMediator();
  const { m_tabs } = await tell(page, IDs.ID_OpenPanelRoleMain);
  m_tabs.row(1)!.el.click();
  page.Show(false);
  dots.setRedPoint(RedType.Red_Card_Has_Red);
  await tell(page, IDs.ID_OpenPanelRoleMain);
  const onBook = dots.isRedPoint(RedType.Red_Card_Has_Red);
  m_tabs.row(0)!.el.click();
  expect([onBook, dots.isRedPoint(RedType.Red_Card_Has_Red)]).toEqual([true, false]);
});

const full = [0, '提示', '购买武将位置数量上限的次数已达到最大值'];
const offer = (gold: number) => [1, '提示', `是否花费元宝x${gold}扩充5个武将空间数量上限？`, 1, gold];
test.each([
  ['none is allowed', 0, 0, full],
  ['the fifth', 25, 4, offer(300)],
  ['all are bought', 25, 5, full],
  ['a later one', 100, 9, offer(300)],
])('room for heroes: %s', async (_, allowed, buyCardGridNum, dialog) => {
  MainPlayerData.json = { privilegeData: { 102: allowed } };
  Object.assign(MainPlayerData.PlayerInfo!, { buyCardGridNum });
  const { m_heroes } = await tell(new PanelRoleMainMediator(), IDs.ID_OpenPanelRoleMain);
  sent.length = 0;
  m_heroes.m_btn_add.click();
  const [[note, body]] = sent as [string, unknown[]][];
  expect([note, body.filter(part => part !== undefined)]).toEqual(['ID_OpenPanelInfoConfirm', dialog]);
});

async function openHero(id: string) {
  const screen = new PanelRoleInfoMediator();
  const { cardList } = CardService.instance;
  const body = { type: 0, card: hero(id), index: cardList.indexOf(hero(id)) };
  const ui = await tell(screen, IDs.ID_OpenPanelRoleInfo, body);
  sent.length = 0;
  return { screen, ui };
}
beforeEach(() => {
  CardService.instance.cardList = ['guan', 'wood', 'zhao', 'cao'].map(hero);
});

test('arrows lead past who is only material, through the list as it stands now', async () => {
  const { ui } = await openHero('guan');
  const shown = () => [
    ui.find('Comp_Frame')!.lab_title.textContent,
    ui.m_hero.m_btn_prev.hidden,
    ui.m_hero.m_btn_next.hidden,
  ];
  expect(shown()).toEqual(['关羽', true, false]);
  ui.m_hero.m_btn_next.click();
  expect(shown()).toEqual(['赵云', false, false]);
  // he has grown, and the list behind is sorted anew
  CardService.instance.cardList = ['zhao', 'guan', 'wood', 'cao'].map(hero);
  ui.m_hero.m_btn_next.click();
  expect(shown()).toEqual(['关羽', false, false]);
  ui.m_hero.m_btn_next.click();
  expect(shown()).toEqual(['曹操', false, true]);
});

test('the player sees his hero grow stronger, but not when he looks at another', async () => {
  const { screen, ui } = await openHero('guan');
  grow(screen, 'zhao', { power: 1000 });
  ui.m_hero.m_btn_next.click();
  expect(sent).toEqual([]);
  grow(screen, 'zhao', { power: 1200 });
  expect(sent).toEqual([['ID_OpenPanelInfoPower', [1, 200, 1000, 1200]]]);
  expect(ui.m_hero.m_lab_power.textContent).toBe('1200');
});

test.each([
  ['as many levels as he can pay', 57, {}, '升3级', ['CARD_LV_UP_C', { OprCardId: 'guan', num: 3 }]],
  ['one, where he can pay no more', 50, {}, '升级', ['CARD_LV_UP_C', { OprCardId: 'guan', num: 1 }]],
  ['the next step', 60, {}, '升阶', ['ID_OpenPanelRoleStepUp', expect.anything()]],
  [
    'none while a cell lends him its level',
    57,
    { resonancelevel: 80 },
    '升3级',
    ['ID_OpenPanelInfoConfirm', [0, '提示', '武将在武魂传承中，需要取出才能升级']],
  ],
])('what makes him stronger: %s', async (_, level, change, title, asked) => {
  Object.assign(hero('guan'), { level, ...change });
  const { m_btn_levelUp, m_btn_stepUp } = (await openHero('guan')).ui.m_comp_level;
  const [button, ...others] = [m_btn_levelUp, m_btn_stepUp].filter(button => button.checkVisibility());
  expect([button.textContent, others]).toEqual([title, []]);
  button.click();
  expect(sent).toEqual([asked]);
});

test.each([
  ['more stars', 100, RISE.STARS],
  ['nothing any more, if his stars can bring no level', 60, RISE.NONE],
])('what he needs who lacks stars for his next step: %s', async (_, levelMax, rise) => {
  Object.assign(hero('guan'), { level: 60, star: 0, levelMax });
  expect((await openHero('guan')).ui.m_comp_level.m_rise.selectedIndex).toBe(rise);
});

test.each([
  [{ level: 99, star: 6 }, '100级解锁', '7星解锁'],
  [{ level: 100, star: 7 }, undefined, undefined],
])('places for treasures open by level and stars: %o', async (change, ...locks) => {
  Object.assign(hero('guan'), change);
  const { ui } = await openHero('guan');
  for (const [i, lock] of locks.entries()) {
    sent.length = 0;
    ui.m_hero.m_list_equip.row(4 + i)!.el.click();
    expect(sent).toEqual([
      lock
        ? ['ID_OpenPanelInfoConfirm', [0, '提示', lock]]
        : ['ID_OpenPanelEquipChange', { typeC1: 1, typeC2: 1, part: 5 + i, cardId: 'guan' }],
    ]);
  }
  // the second skill waits for the first step
  expect(ui.m_list_skill.rows.map(row => row.m_lab_level.textContent)).toEqual(['1级', '1阶开启']);
});
