import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import {
  HPGetMineFightRecordRetSchema,
  HPMineFightDataRetSchema,
  HPMineFightOneDataRetSchema,
  HPPlayerMineDataSchema,
} from '../../../generated/protocol/MineFight_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { code } from '../../net/code.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { answer } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { underWay } from '../../shell/underWay.ts';
import { CaptureService } from '../../state/CaptureService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ACTIONS } from '../dialogs/confirms.ts';
import { prepare, tell } from '../testing.ts';
import { entryRefusal } from './cityWar.ts';
import { PanelCaptureCityMediator } from './PanelCaptureCityMediator.ts';
import { PanelCaptureMainMediator } from './PanelCaptureMainMediator.ts';
import { PanelCaptureRecordMediator } from './PanelCaptureRecordMediator.ts';

const city = { type: 1, time: 600, lv: 2, award: '10000_1002_9', belongAdd: 10, monopolizeAdd: 20 };
const sent = prepare({
  layouts: ['Panel_Capture'],
  tables: {
    minefight: [
      { id: 1, type: 2, time: 600, lv: 1, name: '营地', joinTroops: 10, fightTroops: 20 },
      { id: 2, ...city, name: '长沙', debuffsNum: 5, deBuffValue: 30, joinTroops: 30, fightTroops: 20 },
    ],
    mineFightBase: [
      { id: 3, value: '200|100' },
      { id: 4, value: '20,40,60,80,100|20' },
      { id: 5, value: '300,1,100' },
      { id: 6, value: '600,1,100' },
      { id: 7, value: '20,10' },
    ],
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { name: '云长', level: 30 },
});

const ME = 7;
const MY_GUILD = 3;
const NOW = 1_800_000_000;
const war = () => CaptureService.instance;
const forces = (data: MessageInitShape<typeof HPPlayerMineDataSchema>) =>
  war().GetUserData(create(HPPlayerMineDataSchema, data));
/** What the dialogs say, and what OK does there, if they ask something. */
const dialogs = () =>
  (sent as [string, unknown[]][])
    .filter(([name]) => name === 'ID_OpenPanelInfoConfirm')
    .map(([, body]) => body.slice(2, 4));

beforeEach(() => {
  GamePrecedure.Instance.SetSetverTime(NOW);
  MainPlayerData.PlayerId = ME;
  MainPlayerData.NewGuildPlayerInfo = { guildId: MY_GUILD } as never;
});

async function openMain(data: MessageInitShape<typeof HPPlayerMineDataSchema>) {
  const screen = new PanelCaptureMainMediator();
  forces(data);
  const ui = await tell(screen, IDs.ID_OpenCaptureMainPanel);
  sent.length = 0;
  return { screen, ui };
}

test.each([
  [{ troops: 40 }, ['是否花费元宝x120将兵力恢复到100', 6]],
  [{ troops: 100 }, ['兵力已超过100，无法继续购买']],
  [{ troops: 40, ingMineId: 2 }, ['必须搬离城池才能购买兵力']],
])('troops are sold outside the cities, for what is missing: %j', async (data, expected) => {
  const { ui } = await openMain(data);
  ui.m_troops.m_btn_add.click();
  expect(dialogs()).toEqual([expected]);
});

test.each([
  [{ energy: 99, ingMineId: 2 }, ['是否花费元宝x20提升士气20', 7]],
  [{ buyEnergtNum: 9 }, ['是否花费元宝x100提升士气20', 7]],
  [{ energy: 100 }, ['士气已超过100，无法继续购买']],
])('morale costs more each time, up to the last price: %j', async (data, expected) => {
  const { ui } = await openMain(data);
  ui.m_morale.m_btn_add.click();
  expect(dialogs()).toEqual([expected]);
});

const OTHER_PRICE = ['ID_ErrorCode', '价格已变化，请重新确认'];
test.each([
  ['m_morale', {}, 'MINE_FIGHT_BUY_ENERGY_C'],
  ['m_morale', { buyEnergtNum: 1 }, OTHER_PRICE],
  ['m_troops', { troops: 51 }, 'MINE_FIGHT_BUY_TROOPS_C'],
  ['m_troops', { troops: 49 }, OTHER_PRICE],
  ['m_troops', { troops: 100 }, OTHER_PRICE],
] as const)(
  'forces are bought at the price that was read, or for less: %s, %j meanwhile',
  async (name, change, expected) => {
    const before = { energy: 50, troops: 50 };
    const { ui } = await openMain(before);
    ui[name].m_btn_add.click();
    const [[, [, , , kind, price]]] = sent.splice(0) as [string, [...string[], number, number]][];
    forces({ ...before, ...change });
    sent.length = 0;
    ACTIONS[Number(kind)](price).ok!();
    expect(sent).toEqual([expected]);
  },
);

test('forces grow by themselves, also while the window is shut', async () => {
  const { screen, ui } = await openMain({ troops: 98, lastRecoverTroopsTime: NOW - 290, energy: 100 });
  const look = () => [ui.m_troops.m_lab_count.textContent, ui.m_troops.m_lab_next.checkVisibility()];
  const pass = async (seconds: number) => {
    GamePrecedure.Instance.SetSetverTime(NOW + seconds);
    clock.step(1000);
    await tell(screen, IDs.ID_UpdateMineFightUserData, war().userData!);
    return look();
  };
  expect([look(), await pass(9), await pass(10)]).toEqual([
    ['兵力：98/100', true],
    ['兵力：98/100', true],
    ['兵力：99/100', true],
  ]);
  screen.Show(false);
  await pass(310);
  expect(war().userData?.troops).toBe(100);
  expect((await openMain(war().userData!)).ui.m_troops.m_lab_next.checkVisibility()).toBe(false);
});

test('an income is claimed or looked at once there is one', async () => {
  const { screen, ui } = await openMain({});
  ui.m_btn_get.click();
  ui.m_btn_preview.click();
  expect(dialogs()).toEqual([['目前还没有获得奖励'], ['目前还没有获得奖励']]);
  forces({ awardNum: 6, awardInfo: [{ itemType: 10000, itemId: 1002, itemCount: 54 }] });
  await tell(screen, IDs.ID_UpdateMineFightUserData, war().userData!);
  sent.length = 0;
  ui.m_btn_get.click();
  ui.m_btn_preview.click();
  expect([ui.m_lab_income.textContent, sent]).toEqual([
    '已挂机收益：01:00:00',
    ['MINE_FIGHT_GET_AWARD_C', ['ID_OpenPanelShowRewards', [expect.objectContaining({ itemCount: 54 })]]],
  ]);
});

const member = (playerId: number, guildId = 0) => ({ playerId, guildId, name: `${playerId}`, troops: 50 });

async function openCity(data: MessageInitShape<typeof HPPlayerMineDataSchema>, id = 2, playerSize = 6) {
  forces(data);
  war().GetSingleCityData(
    create(HPMineFightOneDataRetSchema, {
      mineInfo: { id, playerSize, belongGuildId: MY_GUILD, monopolizeGuildId: 9 },
      playerInfo: [member(8), member(9, MY_GUILD), ...(data.ingMineId === id ? [member(ME, MY_GUILD)] : [])],
    }),
  );
  const screen = new PanelCaptureCityMediator();
  const ui = await tell(screen, IDs.ID_OpenCaptureCityPanel, war().GetCityConfig(id)!);
  sent.length = 0;
  return { screen, ui };
}

test.each([
  [{ energy: 19, troops: 9 }, '至少需要20士气值才能迁入'],
  [{ energy: 20, troops: 29 }, '至少需要30兵力值才能迁入'],
  [{ energy: 20, troops: 30 }, undefined],
])('who would move in with %j', async (data, refusal) => {
  const { ui } = await openCity(data);
  ui.m_btn_join.click();
  if (refusal) expect(dialogs()).toEqual([[refusal]]);
  else expect(sent).toEqual([['MINE_FIGHT_FIGHT_C', { mineId: 2, playerId: 0 }]]);
});

test.each([
  [{ energy: 99, troops: 99 }, '必须迁入以后才能进攻玩家'],
  [{ ingMineId: 2, energy: 9, troops: 9 }, '至少需要10士气值才能进攻玩家'],
  [{ ingMineId: 2, energy: 10, troops: 19 }, '至少需要20兵力值才能进攻玩家'],
  [{ ingMineId: 2, energy: 10, troops: 20 }, undefined],
])('who would attack somebody with %j', async (data, refusal) => {
  const { ui } = await openCity(data);
  ui.m_list.row(0)!.m_btn_attack.click();
  if (refusal) return expect(dialogs()).toEqual([[refusal]]);
  expect(sent).toEqual([['ID_OpenPanelRoleSetFight', { type: 1, lineUp: 10 }]]);
  expect(war()).toMatchObject({ currentID: 2, targetPlayerID: 8 });
});

test('a battle that still waits is seen first: another would be paid for and lost', async () => {
  const { ui } = await openCity({ ingMineId: 2, energy: 99, troops: 99 });
  FightDataManager.Instance.ZhanKeng_BattleData = {} as never;
  ui.m_list.row(0)!.m_btn_attack.click();
  ui.m_btn_join.click();
  expect(sent).toEqual([
    ['ID_OpenFightPanelByFast', 24],
    ['ID_OpenFightPanelByFast', 24],
  ]);
  FightDataManager.Instance.clear();
});

test('a city tells what it pays more and less, and whom the player can attack; news come while it is open', async () => {
  const { screen, ui } = await openCity({ ingMineId: 2 });
  const bonuses = () => ui.m_list_bonus.rows.map(({ m_c1 }) => m_c1.selectedIndex);
  const attackable = () => ui.m_list.rows.map(({ m_btn_attack }) => m_btn_attack.checkVisibility());
  expect([bonuses(), attackable(), ui.m_btn_leave.checkVisibility()]).toEqual([
    [1, 0, 2],
    [true, false, false],
    true,
  ]);
  war().GetSingleCityData(create(HPMineFightOneDataRetSchema, { mineInfo: { id: 2, playerSize: 5 } }));
  forces({});
  await tell(screen, IDs.ID_UpdateMineFightData);
  expect([bonuses(), attackable(), ui.m_btn_join.checkVisibility()]).toEqual([[0, 0, 0], [], true]);

  expect((await openCity({}, 1)).ui.m_list_bonus.count).toBe(0);
});

test('who is driven out while he looks, or finds nobody to attack, is told anew who stands there', async () => {
  const { screen } = await openCity({ ingMineId: 2 });
  const asked = ['MINE_FIGHT_ONE_DATA_C', { mineId: 2 }];
  underWay.forget();
  await tell(screen, IDs.ID_UpdateMineFightUserData);
  expect(sent).toEqual([]);
  forces({});
  await tell(screen, IDs.ID_UpdateMineFightUserData);
  expect(sent.splice(0).at(-1)).toEqual(asked);
  underWay.forget();
  await tell(screen, IDs.ID_Refused, code.MINE_FIGHT_FIGHT_C);
  expect(sent).toEqual([asked]);
});

test('who leaves is no longer counted in the list below', async () => {
  const { ui } = await openCity({ ingMineId: 2 });
  ui.m_btn_leave.click();
  await answer('MINE_FIGHT_EXIT_C');
  expect(sent).toEqual(['MINE_FIGHT_EXIT_C', 'MINE_FIGHT_DATA_C']);
});

test('the dot leads on to a place that takes the player in, until he stands somewhere', async () => {
  const { screen, ui } = await openMain({ energy: 20, troops: 10 });
  war().GetCitysData(create(HPMineFightDataRetSchema, { mineFightInfos: [{ id: 1 }, { id: 2 }] }));
  RedPointMgr.instance.rules = [[RedType.Red_Capture_City, () => war().canMoveIn()]];
  const lit = async () => {
    RedPointMgr.instance.renew();
    await tell(screen, IDs.ID_UpdateMineFightUserData, war().userData!);
    return ui.m_list.rows.map(({ el }) => el.hasAttribute('data-red'));
  };
  expect(await lit()).toEqual([true, false]);
  forces({ energy: 20, troops: 10, ingMineId: 1 });
  expect(await lit()).toEqual([false, false]);
});

test('a new player finds the cities, nothing of his own, and nothing that keeps him out', async () => {
  war().onClearData();
  war().GetCitysData(create(HPMineFightDataRetSchema, { mineFightInfos: [{ id: 2 }] }));
  const ui = await tell(new PanelCaptureMainMediator(), IDs.ID_OpenCaptureMainPanel);
  expect([ui.m_troops.m_lab_count.textContent, ui.m_lab_income.textContent, ui.m_list.count]).toEqual([
    '兵力：—/100',
    '',
    1,
  ]);
  expect(entryRefusal(war().GetCityConfig(2)!)).toBeUndefined();
});

test('the records say who did what, the latest first; what others are called is no markup', async () => {
  const time = BigInt(new Date(2026, 0, 5, 10, 7, 3).getTime());
  const record = { mineFightId: 2, time, troops: 40 };
  const rival = { objId: 8, objName: '[color=#ffffff]孟德', objGuildName: '魏' };
  war().GetRecord(
    create(HPGetMineFightRecordRetSchema, {
      records: [
        { ...record, type: 1 },
        { ...record, type: 1, ...rival, isWin: 1 },
        { ...record, type: 1, ...rival, objGuildName: '' },
        { ...record, type: 2, ...rival, isWin: 1 },
        { ...record, type: 2, ...rival, objGuildName: '' },
      ],
    }),
  );
  const screen = new PanelCaptureRecordMediator();
  const { m_list: list } = await tell(screen, IDs.ID_OpenCaptureRecordPanel);
  const texts = () => list.rows.map(row => row.m_lab_text.text.replaceAll('\u2060', ''));
  const name = '[color=#ffffff]孟德';
  const expected = [
    `${name}攻击了您的长沙领地，对您造成了重创！`,
    `魏军团的${name}攻击了您的长沙领地，被您成功击退。`,
    `您挑战了${name}的长沙领地，对敌人造成了一些消耗。`,
    `您挑战了魏军团${name}的长沙领地，大获全胜。`,
    '您的大军进驻了长沙领地。',
  ];
  expect(texts()).toEqual(expected);
  await tell(screen, IDs.ID_HPGetMineFightRecordRet, war().records!);
  expect(texts()).toEqual(expected);
  const { m_lab_date, m_lab_time } = list.row(0)!;
  expect([m_lab_date.textContent, m_lab_time.textContent]).toEqual(['2026.01.05', '10:07:03']);
});
