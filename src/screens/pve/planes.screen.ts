import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { PlanesInfoSchema } from '../../../generated/protocol/Planes_pb.ts';
import { HPPlayerStateSyncSchema } from '../../../generated/protocol/Player_pb.ts';
import { clock } from '../../platform/clock.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelBattleFieldChoseRemainsMediator } from './PanelBattleFieldChoseRemainsMediator.ts';
import { PanelBattleFieldDefenderMediator } from './PanelBattleFieldDefenderMediator.ts';
import { PanelBattleFieldInnerBattleMediator } from './PanelBattleFieldInnerBattleMediator.ts';
import { PanelBattleFieldRecoverMediator } from './PanelBattleFieldRecoverMediator.ts';
import { type CellRecord, Recovery } from './planesBoard.ts';

const { ID_OPENPANELBATTLEFIELDINNERBATTLER, REFERSHDATA, SHOWENDPRICE } =
  screenNotes.PanelBattleFieldInnerBattleMediator;
const { ID_OPENPANELBATTLEFIELDDEFENDER, CLEARLINEUP } = screenNotes.PanelBattleFieldDefenderMediator;
const { ID_OEPNPANELBATTLEFIELDRECOVER, SETTYPE } = screenNotes.PanelBattleFieldRecoverMediator;

const hero = (star: number, camp: number) => ({
  star,
  camp,
  type: 2,
  name: `${star}${camp}`,
  attrs: { 202: { attrType: 202, attrAbs: 1, attrValue: 1000 } },
});
const sent = prepare({
  layouts: ['Panel_BattleField', 'Panel_BattleField_2'],
  tables: {
    card: [{ id: 10501, name: '曹操', camp: 1, type: 4 }],
    unit: [{ id: 7, name: '曹操', cardId: 10501, formation: 1 }],
    monsters: [{ id: 3, cardId: 10501, name: '曹操', camp: 1, type: 4 }],
    formationData: [{ id: 1, posList: '1,2,3,5,9' }],
    planesBase: [
      { id: 2005, nextId: 2006 },
      { id: 2006, nextId: 2007 },
      { id: 1009, nextId: 2001 },
      { id: 3009 },
    ],
    planesSkill: [11, 21, 32].map(id => ({ id, name: `增益${id}` })),
    item: [{ id: 20014, name: '无限战意' }],
  },
  heroes: { a: hero(5, 3), b: hero(6, 4), c: hero(5, 1) },
});

const enemy = { isChoose: 0, eventId: 2, unitId: 7, combat: 12_345n };
const SPRING = { isChoose: 0, eventId: 1 };
const TAKEN = { ...enemy, isChoose: 1 };

function run(info: MessageInitShape<typeof PlanesInfoSchema>): void {
  MainPlayerData.planesInfo = create(PlanesInfoSchema, { endTime: 100_000, rate: 1000, ...info });
}
const step = (planesId: number, ...PlanesEventInfo: (typeof enemy | typeof SPRING)[]) => ({
  planesId,
  PlanesEventInfo,
});
const middle = {
  ingPlanesId: 2005,
  index: 0,
  PlanesEvent: [step(2005, TAKEN, enemy, enemy), step(2006, enemy, enemy), step(2007, SPRING, enemy, enemy)],
};

async function openBoard() {
  const screen = new PanelBattleFieldInnerBattleMediator();
  const ui = await tell(screen, ID_OPENPANELBATTLEFIELDINNERBATTLER);
  const cell = (row: number, column: number) => ui.m_list_chese.row(row)!.m_list.row(column)!;
  const tap = (row: number, column: number) => {
    sent.length = 0;
    cell(row, column).el.click();
    hideWaitPanel();
    return sent.map(note =>
      Array.isArray(note) ? [note[0], Array.isArray(note[1]) ? note[1].slice(0, 2) : note[1]] : note,
    );
  };
  return { screen, ui, cell, tap };
}

test('the board opens where the player stands, and goes with him', async () => {
  const { screen, ui } = await openBoard();
  expect(ui.m_list_chese.count).toBe(0);
  run(middle);
  await tell(screen, REFERSHDATA);
  const { m_list_chese: list } = ui;
  expect([list.count, list.scrollTop]).toEqual([20, 940]);
  expect([ui.m_lab_level.textContent, ui.m_lab_resttime.textContent, ui.m_lab_getcoin.textContent]).toEqual([
    '火烧赤壁第2层',
    '1天3小时后重置',
    '0',
  ]);
  run({ ...middle, ingPlanesId: 2006 });
  await tell(screen, REFERSHDATA);
  clock.step(1000);
  expect([list.scrollTop, list.el.inert]).toEqual([705, false]);
});

test('only what is next to the player can be entered; the rest can be looked at', async () => {
  run(middle);
  const { cell, tap } = await openBoard();
  expect([0, 1].map(column => cell(5, column).m_c2.selectedIndex)).toEqual([0, 1]);
  expect(tap(5, 0)).toEqual([['ID_OPENPANELBATTLEFIELDDEFENDER', [5, 0]]]);
  expect(tap(5, 1)).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示']]]);
  expect(tap(4, 0)).toEqual(['ID_OEPNPANELBATTLEFIELDRECOVER', [SETTYPE, Recovery.SPRING]]);
  expect(tap(6, 0)).toEqual([]);
});

test.for([
  { at: 1009, asks: ['PLANES_GET_EVENT_C', { index: 0, objId: '0' }] },
  { at: 3009, asks: 'PLANES_GET_END_BOX_AWARD' },
  // servers may mean something else by its state
  { at: 3009, asks: 'PLANES_GET_END_BOX_AWARD', endBoxState: 1 },
])('the way out of step $at', async ({ at, asks, endBoxState }) => {
  run({ ingPlanesId: at, index: 0, endBoxState, PlanesEvent: [step(at, TAKEN)] });
  const { tap } = await openBoard();
  expect(tap(2, 0)).toEqual([asks, 'PLANES_GET_INFO_C']);
});

test('the end is celebrated once it is known, however late', async () => {
  run({ ingPlanesId: 3008, index: 0 });
  const { screen } = await openBoard();
  GlobalVas.hasfinished = true;
  await tell(screen, SHOWENDPRICE);
  expect(sent).not.toContain('ID_OPENPANELBATTLEFIELDFINISH');
  run({ ingPlanesId: 3009, index: 0 });
  await tell(screen, REFERSHDATA);
  await tell(screen, REFERSHDATA);
  expect(sent.filter(note => note === 'ID_OPENPANELBATTLEFIELDFINISH')).toHaveLength(1);
});

function lineUp(...heroes: string[]): void {
  const Roles = heroes.map((RoleId, i) => ({ RoleId, Pos: [1, 2, 3, 5, 9][i] }));
  MainPlayerData.StateInfo = create(HPPlayerStateSyncSchema, {
    lineUpInfo: [{ Index: 7, Type: 1, Name: '', Roles }],
  });
}
const hero1 = { id: 'a', hp: 0n };
const next: CellRecord = [
  5,
  1,
  {
    ...create(PlanesInfoSchema, { PlanesEvent: [step(2006, enemy)] }).PlanesEvent[0].PlanesEventInfo[0],
    PlanesMonsterInfo: [
      {
        $typeName: 'Planes_proto.PlanesMonsterInfo',
        DefId: 3,
        lv: 9,
        star: 5,
        hp: 40n,
        hpMax: 50,
        pos: 1,
        combat: 1n,
      },
    ],
  },
  2006,
];

test('before a battle the fallen leave the line-up, and a server that keeps them is asked once', async () => {
  run({ ...middle, planesCardInfo: [hero1, { id: 'b', hp: 250n }] });
  lineUp('a', 'b');
  const screen = new PanelBattleFieldDefenderMediator();
  const ui = await tell(screen, ID_OPENPANELBATTLEFIELDDEFENDER, next);
  await tell(screen, CLEARLINEUP);
  expect(sent).toEqual([
    ['SET_LINE_UP_C', expect.objectContaining({ Roles: [expect.objectContaining({ RoleId: 'b' })] })],
  ]);

  const own = ui.m_list_Att.rows;
  expect(own.map(({ m_c3 }) => m_c3.selectedIndex)).toEqual([2, 2, 0, 1, 0, 1, 1, 1, 0]);
  expect([own[0].m_c2.selectedIndex, own[1].m_n1.value, own[1].m_n1.max]).toEqual([1, 250, 1000]);
  // the enemies face the player: their first place is the last
  const foes = ui.m_list_Def.rows;
  expect(foes.map(({ m_c3 }) => m_c3.selectedIndex)).toEqual([0, 1, 1, 1, 0, 1, 0, 0, 2]);
  expect([foes[8].m_n1.value, foes[8].m_n1.max]).toEqual([40, 50]);
});

test('a preparation closes when its run has begun anew: the battle would be another', async () => {
  run(middle);
  const screen = new PanelBattleFieldDefenderMediator();
  const ui = await tell(screen, ID_OPENPANELBATTLEFIELDDEFENDER, next);
  await tell(screen, REFERSHDATA);
  expect(ui.onStage).toBe(true);
  run({ ...middle, PlanesEvent: [step(2005, TAKEN), step(2006, enemy, SPRING)] });
  await tell(screen, REFERSHDATA);
  expect(ui.onStage).toBe(false);
});

test.for([
  { who: undefined, says: '请先进行布阵' },
  { who: [], says: '请上阵一个武将' },
  { who: ['b'], says: undefined },
])('a battle begins with $who', async ({ who, says }) => {
  run(middle);
  if (who) lineUp(...who);
  const ui = await tell(new PanelBattleFieldDefenderMediator(), ID_OPENPANELBATTLEFIELDDEFENDER, next);
  sent.length = 0;
  ui.m_btn_start.click();
  hideWaitPanel();
  expect(sent).toEqual(
    says
      ? [['ID_OpenPanelInfoConfirm', [0, '提示', says]]]
      : [['PLANES_GET_EVENT_C', { index: 1 }], 'PANELBATTLEFIELDINNERBATTLEMEDIATOR_CLOSEPANEL'],
  );
});

async function openRecovery(kind: number, record?: CellRecord) {
  const screen = new PanelBattleFieldRecoverMediator();
  await tell(screen, ID_OEPNPANELBATTLEFIELDRECOVER, record);
  const ui = await tell(screen, SETTYPE, kind);
  sent.length = 0;
  return ui;
}

test('one hero who is hurt is revived, but nobody has to be where none is', async () => {
  run({ ...middle, planesCardInfo: [hero1, { id: 'b', hp: 1000n }] });
  lineUp('a', 'b', 'c');
  const ui = await openRecovery(Recovery.REVIVAL, next);
  expect(ui.m_list_card.rows.map(({ data }) => (data as { name: string }).name)).toEqual(['64', '51', '53']);
  ui.m_btn_ensure.click();
  ui.m_list_card.row(0)!.el.click();
  expect(sent).toEqual([
    ['ID_OpenPanelInfoConfirm', [0, '提示', '请选择一个武将浸泡泉水']],
    ['ID_ErrorCodeShowGreen', '请选择已阵亡或血量不满的武将'],
  ]);
  sent.length = 0;
  ui.m_list_card.row(2)!.el.click();
  ui.m_btn_ensure.click();
  expect(sent).toEqual([['PLANES_GET_EVENT_C', { index: 1, objId: 'a' }], 'PLANES_GET_INFO_C']);

  run({ ...middle, planesCardInfo: [{ id: 'a', hp: 1000n }] });
  const other = await openRecovery(Recovery.REVIVAL, next);
  other.m_btn_ensure.click();
  expect(sent).toEqual([['PLANES_GET_EVENT_C', { index: 1 }], 'PLANES_GET_INFO_C']);
});

test('a spring out of reach only shows what it does; a stone needs a stone', async () => {
  run(middle);
  expect((await openRecovery(Recovery.SPRING)).m_btn_ensure.hidden).toBe(true);
  const ui = await openRecovery(Recovery.STONE);
  expect(ui.m_btn_ensure.hidden).toBe(false);
  ui.m_btn_ensure.click();
  expect(sent).toEqual([['ID_ErrorCodeShowGreen', '无限战意不足']]);
});

test('a buff is chosen among those on offer, and the board learns of it', async () => {
  const screen = new PanelBattleFieldChoseRemainsMediator();
  const { REFRESHDATA, ID_OPENPANELBATTLEFIELDCHOSEREMAINS } =
    screenNotes.PanelBattleFieldChoseRemainsMediator;
  await tell(screen, REFRESHDATA, [21, 32]);
  const ui = await tell(screen, ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
  expect([ui.m_Remians_2.m_n6.textContent, ui.m_Remians_3.visible]).toEqual(['当前等级：2', false]);
  ui.m_Remians_2.el.click();
  expect(sent).toEqual([
    ['PLANES_CHOOSE_SKILL_C', { index: 32 }],
    'PLANES_GET_INFO_C',
    'ID_OPENPANELBATTLEFIELDINNERBATTLE',
  ]);
});

test('a choice closes when its run has begun anew: nothing is on offer', async () => {
  const { REFRESHDATA, ID_OPENPANELBATTLEFIELDCHOSEREMAINS } =
    screenNotes.PanelBattleFieldChoseRemainsMediator;
  run({ ...middle, randSkillIds: [21, 32] });
  const screen = new PanelBattleFieldChoseRemainsMediator();
  await tell(screen, REFRESHDATA, [21, 32]);
  const ui = await tell(screen, ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
  await tell(screen, REFERSHDATA);
  expect(ui.onStage).toBe(true);
  run(middle);
  await tell(screen, REFERSHDATA);
  expect(ui.onStage).toBe(false);
});
