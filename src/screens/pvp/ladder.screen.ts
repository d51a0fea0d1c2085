import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import {
  CSSkyLadderDefenderListRetSchema,
  CSSkyLadderRankingListRetSchema,
  FetchCSPlayerInfoRetSchema,
  type SkyLadderItemInfoSchema,
} from '../../../generated/protocol/CsBattle_pb.ts';
import { LineUpInfoSchema, NumDataSchema } from '../../../generated/protocol/Player_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { answer } from '../../net/testing.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelPVPCSFightHeroMediator } from './PanelPVPCSFightHeroMediator.ts';
import { PanelPVPCSFightPrepareMediator } from './PanelPVPCSFightPrepareMediator.ts';
import { PanelPVPCSFightRankMediator } from './PanelPVPCSFightRankMediator.ts';
import { PanelPVPCSFightRankRewardMediator } from './PanelPVPCSFightRankRewardMediator.ts';

const { GETRANKLISTDATA, ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR: DEFENDERS } =
  screenNotes.PanelPVPCSFightRankMediator;
const { GETPLAYERDATA, INITWITHPLAYER } = screenNotes.PanelPVPCSFightPrepareMediator;

const sent = prepare({
  layouts: ['Panel_PVPCSFight'],
  tables: {
    crossServerBase: [
      { id: 1, value: '5' },
      { id: 2, value: '3' },
      { id: 4, value: '10000_1023_20' },
      { id: 6, value: '50' },
    ],
    cstime: [{ warId: 1, startTime: '2024-01-06 00:00:00', endTime: '2024-01-07 22:00:00' }],
    awardBase: [1, 2, 3, 10, 20].map((params, i) => ({
      id: i + 1,
      type: 18,
      params,
      awards: `10000_1001_${100 - params}`,
    })),
    formationData: [{ id: 1, name: '雁行阵', posList: '2,4,6,7,9' }],
    unit: [{ id: 90_001, formation: 1, monster: '5,0,6' }],
    monsters: [5, 6].map(id => ({ id, cardId: id, level: 9 })),
    card: [5, 6, 7].map(id => ({ id, name: `武将${id}`, starBaseDefId: 1 })),
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { name: '云长' },
});

const SATURDAY = '2026-03-07T12:00';
const MONDAY = '2026-03-09T12:00';
const setTime = (time: string) => GamePrecedure.Instance.SetSetverTime(new Date(time).getTime() / 1000);
const useUp = (num: number) => {
  MainPlayerData.PlayerInfo!.NumData = [create(NumDataSchema, { type: 19, num })];
};
const dialogs = () =>
  (sent as [string, unknown[]][])
    .filter(([name]) => name === 'ID_OpenPanelInfoConfirm')
    .map(([, body]) => body.slice(2, 5).filter(Boolean));

type Entry = MessageInitShape<typeof SkyLadderItemInfoSchema>;
const player = (Rank: number): Entry => ({
  IdentityType: 2,
  Rank,
  Name: `第${Rank}`,
  PlayerIdentify: `p${Rank}`,
});
const lord: Entry = { IdentityType: 1, Rank: 13, Name: '韩玄', CfgItemId: 90_001 };

function know(leaders: number, ...defenders: Entry[]) {
  const RankInfo = Array.from({ length: leaders }, (_, i) => player(i + 1));
  const ranking = create(CSSkyLadderRankingListRetSchema, {
    Self: { ...player(15), Name: '云长' },
    RankInfo,
  });
  const list = create(CSSkyLadderDefenderListRetSchema, { Defender: defenders });
  MainPlayerData.Ladder = ranking;
  MainPlayerData.LadderDefenders = list.Defender;
  return { ranking, list };
}

beforeEach(() => setTime(SATURDAY));

async function openLadder(...defenders: Entry[]) {
  const { ranking, list } = know(3, ...defenders);
  const screen = new PanelPVPCSFightRankMediator();
  screen.handleNotification({ name: GETRANKLISTDATA, body: ranking });
  const ui = await tell(screen, DEFENDERS, list);
  sent.length = 0;
  return { screen, ui };
}

test('the best of those offered stands highest; a place without anybody is empty, also when fewer come', async () => {
  const { screen, ui } = await openLadder(player(14), player(9), player(12));
  const places = () =>
    [ui.defender1, ui.defender2, ui.defender3, ui.defender4, ui.defender5].map(({ el, rank }) =>
      el.checkVisibility() ? rank.textContent : '',
    );
  expect(places()).toEqual(['第9位', '第12位', '第14位', '', '']);
  await tell(screen, DEFENDERS, know(3, player(11)).list);
  expect(places()).toEqual(['第11位', '', '', '', '']);
});

test('the answer to a refresh does not bring back a window that the player has closed', async () => {
  const { screen } = await openLadder(player(9));
  screen.Show(false);
  await tell(screen, DEFENDERS, know(3, player(11)).list);
  expect(screen.isOpen).toBe(false);
});

test.each([
  [SATURDAY, 4, []],
  [SATURDAY, 5, [['没有免费次数可用']]],
  [MONDAY, 0, [['跨服·斗魂竞技周六00：00开启']]],
])('all at once on %s, %i used', async (time, used, refusal) => {
  const { ui } = await openLadder(player(9));
  setTime(time);
  useUp(used);
  ui.btn_quick.click();
  expect(dialogs()).toEqual(refusal);
  if (refusal.length) return;
  await answer('ZELQA_CS_ONE_KEY_FIGHT_C');
  expect(sent).toEqual(['ZELQA_CS_ONE_KEY_FIGHT_C', 'ZELQA_CS_SKYLADDER_RANKING_LIST_C']);
});

async function prepareFor(defender: Entry) {
  const { list } = know(3, defender);
  const screen = new PanelPVPCSFightPrepareMediator();
  await tell(screen, GETPLAYERDATA, list.Defender[0]);
  return screen;
}

test.each([
  [SATURDAY, 4, undefined],
  [SATURDAY, 5, ['要花费50元宝购买一次挑战机会', 9, expect.objectContaining({ Rank: 13 })]],
  [SATURDAY, 7, ['要花费50元宝购买一次挑战机会', 9, expect.objectContaining({ Rank: 13 })]],
  [SATURDAY, 8, ['没有免费次数可用']],
  [MONDAY, 0, ['跨服·斗魂竞技周六00：00开启']],
])('a challenge on %s, %i used', async (time, used, dialog) => {
  const { ui } = await prepareFor(lord);
  setTime(time);
  useUp(used);
  sent.length = 0;
  ui.btn_start.click();
  if (dialog) expect(dialogs()).toEqual([dialog]);
  else
    expect(sent).toEqual([
      ['ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C', { DefendeRank: 13, MonsterId: 90_001 }],
    ]);
});

test('a battle that still waits is seen first', async () => {
  const { ui } = await prepareFor(lord);
  FightDataManager.Instance.PVPCS_BattleData = {} as never;
  sent.length = 0;
  ui.btn_start.click();
  expect(sent).toEqual([['ID_OpenFightPanelByFast', 25]]);
  FightDataManager.Instance.clear();
});

const cells = (grid: PanelPVPCSFightPrepareMediator['ui']['their_grid']) =>
  grid.rows
    .map(({ m_c1, hero }) => ['', '×', '-'][m_c1.selectedIndex] || hero.m_lab_name.textContent)
    .join(' ');

test('both teams face each other, each as its own line-up has it', async () => {
  MainPlayerData.LineUpInfo = { 1: create(LineUpInfoSchema, { Index: 1, Type: 1 }) };
  const { ui } = await prepareFor(lord);
  expect([cells(ui.their_grid), cells(ui.own_grid)]).toEqual([
    '- × - - × 武将6 × 武将5 ×',
    '× - × - × - - × -',
  ]);
});

test("another player's line-up is asked for; the answer about somebody else is not his", async () => {
  const screen = await prepareFor(player(9));
  expect(sent).toContainEqual(['OPCODE_CS_BATTLEARRAY_INFO_C', { type: 1, ViewIdentify: 'p9', Version: 1 }]);
  const answer = (PlayerIdentify: string, DefId: number) =>
    create(FetchCSPlayerInfoRetSchema, {
      PlayerIdentify,
      type: 1,
      lineUpType: 1,
      cardInfo: [{ DefId, pos: 9 }],
    });
  await tell(screen, INITWITHPLAYER, answer('p4', 7));
  expect(screen.isOpen).toBe(false);
  const ui = await tell(screen, INITWITHPLAYER, answer('p9', 5));
  expect(cells(ui.their_grid)).toBe('- × 武将5 - × - × - ×');
});

test('only the first three have their scrolls; where nobody stands nothing happens', async () => {
  know(2);
  const { ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR } = screenNotes.PanelPVPCSFightHeroMediator;
  const { leader1, leader3 } = await tell(
    new PanelPVPCSFightHeroMediator(),
    ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR,
  );
  expect([leader1.playername.textContent, leader3.btn_detail.checkVisibility()]).toEqual(['第1', false]);
  sent.length = 0;
  leader1.btn_detail.click();
  expect(sent.at(-1)).toEqual(['OPCODE_CS_BATTLEARRAY_INFO_C', { type: 2, ViewIdentify: 'p1', Version: 1 }]);
});

test('the prizes name their brackets, and what the own place would pay', async () => {
  know(3);
  const { ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR } = screenNotes.PanelPVPCSFightRankRewardMediator;
  const screen = new PanelPVPCSFightRankRewardMediator();
  const { list, own, note } = await tell(screen, ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR);
  expect(list.rows.map(({ bracket }) => bracket.checkVisibility() && bracket.dataset.rank)).toEqual([
    ...[false, false, false],
    '4—10',
    '11—20',
  ]);
  expect([own.own.textContent, own.items.row(0)?.lab_count.textContent, note.textContent]).toEqual([
    '我的排名：15',
    '80',
    '奖励将在周日22:00点通过邮件发放',
  ]);
});
