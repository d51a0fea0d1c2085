import { beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { rowsOf } from '../src/config/store.ts';
import { code } from '../src/net/code.ts';
import * as heroes from '../src/net/requests/heroes.ts';
import * as items from '../src/net/requests/items.ts';
import { SQLogin, SQSET_LINE_UP_C } from '../src/net/requests/login.ts';
import { SQHPSendChat } from '../src/net/requests/social.ts';
import { SocketManager } from '../src/net/SocketManager.ts';
import { ArtifactService } from '../src/state/ArtifactService.ts';
import type { CardData } from '../src/state/CardData.ts';
import { CardService } from '../src/state/CardService.ts';
import { held } from '../src/state/held.ts';
import { getStarConfigByStarId } from '../src/state/heroRows.ts';
import { grown, redPointCardStepUp } from '../src/state/levels.ts';
import { MainPlayerData } from '../src/state/MainPlayerData.ts';
import { mails } from '../src/state/mails.ts';
import { ResonanceCellService } from '../src/state/ResonanceCellService.ts';
import { RuneService } from '../src/state/RuneService.ts';
import { playerOf } from './accounts.ts';
import { isInLineUp } from './features/lineUps.ts';
import type { Player } from './player.ts';
import { give } from './purse.ts';
import { login, plain, refusal, settled, useClient } from './testing.ts';

const ask = { ...heroes, ...items };

let errors: MockInstance;

useClient();
beforeEach(() => {
  errors = vi.spyOn(console, 'error');
});

const byId = (tasks: { taskId: number; state: number }[]) =>
  tasks.map(({ taskId, state }) => [taskId, state]).sort();

/** What the client knows of its player is what the server keeps. */
function expectSame(player: Player): void {
  const { PlayerInfo, LineUpInfo, TaskDataInfo, mainFBInfo } = MainPlayerData;
  const { cards, cardServers } = CardService.instance;
  const bag = [held.items, held.itemRoles, held.equips].flatMap(part => Object.values(part));
  expect(
    plain({
      info: PlayerInfo,
      lineUps: LineUpInfo,
      heroes: cardServers,
      runes: held.runes,
      artifacts: Object.values(ArtifactService.instance.artifact).filter(({ Id }) => Id),
      mainFb: mainFBInfo,
      bag: Object.fromEntries(bag.map(({ ItemId, Count }) => [ItemId, Count])),
      tasks: byId(Object.values(TaskDataInfo)),
      combat: LineUpInfo[1].Roles.reduce((sum, { RoleId }) => sum + (cards[RoleId]?.power ?? 0), 0),
    }),
  ).toEqual(
    plain({
      info: player.info,
      lineUps: player.lineUps,
      heroes: player.heroes,
      runes: player.runes,
      artifacts: Object.values(player.artifacts),
      mainFb: player.mainFb,
      bag: Object.fromEntries(Object.entries(player.bag).filter(([, count]) => count)),
      tasks: byId(player.tasks.filter(({ oprState }) => oprState === 1)),
      combat: Number(player.info.combat),
    }),
  );
  expect(errors.mock.calls).toEqual([]);
}

test.each(['1_zhangfei', '1_demo'])('the client of %s knows all that the server keeps', async account => {
  const player = await login(account);
  expectSame(player);
  // the end of the login makes the client ask for its letters
  await settled();
  expect(plain(mails.MailList)).toEqual(plain(player.mails));
});

test('a login may tell all of that in another order', async () => {
  const { onFrame } = SocketManager;
  const frames: [number, Uint8Array][] = [];
  SocketManager.onFrame = (opcode, body) => {
    if (opcode === code.ASSEMBLE_FINISH_S) {
      SocketManager.onFrame = onFrame;
      for (const frame of frames.reverse()) onFrame(...frame);
    }
    if (opcode === code.LOGIN_S || opcode === code.ASSEMBLE_FINISH_S) onFrame(opcode, body);
    else frames.push([opcode, body]);
  };
  const player = await login('3_demo');
  // heroes came before what they wear
  errors.mockClear();
  expectSame(player);
});

test('what went while the connection was lost is gone after it', async () => {
  const player = await login('2_demo');
  const { heroes, runes, bloodEquips, tasks, bag } = player;
  const [hero] = Object.keys(heroes).filter(id => !isInLineUp(player, id));
  const [rune] = Object.keys(runes).filter(id => !runes[id].part);
  const [bloodEquip] = Object.keys(bloodEquips).filter(id => !bloodEquips[id].cardId);
  delete heroes[hero];
  delete runes[rune];
  delete bloodEquips[bloodEquip];
  delete bag[itemId('招募令')];
  tasks.splice(
    tasks.findIndex(({ oprState }) => oprState === 1),
    1,
  );
  SQLogin.SendInfo('2_demo', '', 'pc', '', '', 1);
  await settled();
  expectSame(player);
  expect(CardService.instance.cards[hero]).toBeUndefined();
  expect(Object.keys(held.bloodEquips).sort()).toEqual(Object.keys(bloodEquips).sort());
});

const bag = ({ bag }: Player) => bag;
const cells = ({ cells }: Player) => cells;
const money = ({ info }: Player) => [info.Coin, info.cardExp];
const worn = ({ heroes }: Player) => Object.values(heroes).map(hero => [hero.EquipInfo, hero.RuneInfo]);
const heroWho = (fits: (hero: CardData) => unknown) => CardService.instance.getNormalCards().find(fits)!;
const itemId = (name: string) => rowsOf('item').find(row => row.name === name)!.id;
const spare = (kind: number) => RuneService.instance.getRuneByDefId(kind).map(({ id }) => id);

/** What a client asks for on the rich account, and what that changes. */
const REQUESTS: [name: string, send: () => void, changed: (player: Player) => unknown][] = [
  [
    'a line-up',
    () => SQSET_LINE_UP_C.SendInfo(3, 1, '', MainPlayerData.LineUpInfo[1].Roles),
    ({ lineUps }) => lineUps,
  ],
  ['levels', () => ask.SQCARD_LV_UP_C.SendInfo(heroWho(({ level }) => level === 1).id, 5), money],
  ['a step', () => ask.SQCARD_STEPS_UP_C.SendInfo(heroWho(redPointCardStepUp).id), money],
  [
    'a star',
    () => {
      const { instance } = CardService;
      const { id, defId, starId } = heroWho(card => card.level > 1 && instance.redPointCardStarUp(card));
      const { fixed, same, unsame } = instance.getComposeData(defId, starId, id)!;
      const [own, camp, any] = [fixed, same, unsame].map(slots => slots.flatMap(({ ids }) => ids));
      ask.SQCARD_STAR_UP_C.SendInfo(id, own, camp, any);
    },
    ({ heroes }) => Object.keys(heroes),
  ],
  [
    'another hero in his place',
    () => {
      const given = CardService.instance
        .getAllCards()
        .filter(({ name, star, level }) => name === '关羽' && star === 5 && level === 1);
      const old = heroWho(
        ({ camp, star, isFight, name }) => camp === 2 && star === 8 && !isFight && name !== '关羽',
      );
      const { exchangenNum } = getStarConfigByStarId(old.starId)!;
      ask.SQCARD_EXCHANGE_C.SendInfo(
        old.id,
        given.slice(0, exchangenNum).map(({ id }) => id),
      );
    },
    ({ heroes }) => Object.keys(heroes),
  ],
  [
    'heroes given up',
    () =>
      ask.SQCARD_RESOLVE_C.SendInfo([
        heroWho(card => card.star === 3 && !card.isFight && !card.resonancelevel).id,
      ]),
    ({ info }) => info.spirit,
  ],
  [
    'the reward for a first meeting',
    () => ask.SQCARD_AWARD_GET_C.SendInfo(playerOf('1_demo').book.cardIds[0]),
    ({ book }) => book,
  ],
  ['room for heroes', ask.SQCARD_GRID_BUY_C.SendInfo, ({ info }) => [info.cardMaxCount, info.Gold]],
  ['all equipment on', () => ask.SQEQUIP_NEW_ONE_KEY_C.SendInfo(heroWho(({ head }) => !head).id, 1), worn],
  ['all equipment off', () => ask.SQEQUIP_NEW_ONE_KEY_C.SendInfo(heroWho(({ head }) => head).id, 2), worn],
  [
    'shoes on',
    () => ask.SQEQUIP_NEW_OPR_C.SendInfo(itemId('快靴'), heroWho(({ shoes }) => !shoes).id, 1),
    worn,
  ],
  ['one better piece', () => ask.SQEQUIP_NEW_COMPOUND_C.SendInfo(1, itemId('朴刀')), bag],
  ['all better weapons', () => ask.SQEQUIP_NEW_COMPOUND_C.SendInfo(2, 0, 1), bag],
  ['equipment sold', () => ask.SQEQUIP_NEW_SELL_C.SendInfo(itemId('皮坎肩'), 2), money],
  [
    'a hero out of fragments',
    () => ask.SQHPItemUse.SendInfo(Object.values(held.itemRoles).find(({ Count }) => Count > 50)!.ItemId),
    ({ heroes }) => Object.keys(heroes),
  ],
  ['boxes', () => ask.SQHPItemUse.SendInfo(itemId('血脉秘匣'), 100), ({ bloodEquips }) => bloodEquips],
  ['one thing out of a box', () => ask.SQHPItemUse.SendInfo(itemId('军需自选箱'), 1, 2), bag],
  ['fragments sold', () => ask.SQITEM_SELL_C.SendInfo(itemId('赵云碎片'), 10), ({ info }) => info.spirit],
  ['ten recruits', () => ask.SQDRAW_C.SendInfo(2, 0, 1), ({ draws }) => draws],
  [
    'a rune on',
    () =>
      ask.SQRUNE_EQUIP_C.SendInfo(heroWho(hero => hero.level >= 100 && !hero.rune1).id, spare(1)[0], 1, 1),
    worn,
  ],
  ['a rune cast anew', () => ask.SQRUNE_RECAST_C.SendInfo(spare(3)[0], 0, 0), money],
  ['… and kept', () => ask.SQRUNE_RECAST_REPLACE_C.SendInfo(spare(3)[0], 1), ({ runes }) => runes],
  ['one rune out of five', () => ask.SQRUNE_COMPOUND_C.SendInfo(spare(2).slice(0, 5)), money],
  ['… and out of failures', () => ask.SQRUNE_EXCHANGE_C.SendInfo(), ({ info }) => info.SmeltValue],
  ['an artifact', () => ask.SQARTIFACT_UP_C.SendInfo(1, 1), ({ artifacts }) => artifacts],
  ['… its skill', () => ask.SQARTIFACT_SKILL_UP_C.SendInfo(2), ({ artifacts }) => artifacts],
  ['… and refinement', () => ask.SQARTIFACT_REFINE_UP_C.SendInfo(2), ({ artifacts }) => artifacts],
  [
    "a hero's first level",
    () => ask.SQCARD_REBIRTH_C.SendInfo(heroWho(hero => hero.level > 1 && !hero.resonancelevel).id),
    money,
  ],
  ['another cell', () => ask.SQOPEN_RESONANCE_CELL.SendInfo(6, 2), bag],
  [
    'a hero in a cell',
    () =>
      ask.SQADD_HERO_RESONANCE_CELL.SendInfo(6, heroWho(hero => hero.level < 50 && !hero.resonancelevel).id),
    cells,
  ],
  [
    '… and out of it',
    () => ask.SQOUT_RESONANCE_CELL.SendInfo(6, ResonanceCellService.instance.cells[6].cardId),
    cells,
  ],
  ['… and the cell at once', () => ask.SQREFRESH_RESONANCE_CELL.SendInfo(6), cells],
  ["a tester's gold", () => SQHPSendChat.SendInfo('s_add_10000_1001_100000000', 0), ({ info }) => info.Gold],
  ['… and heroes', () => SQHPSendChat.SendInfo('s_addCard_20503_2_50_6', 0), ({ heroes }) => heroes],
];

test('each request changes the player, and his client hears of it', async () => {
  const player = await login('1_demo');
  for (const [name, send, changed] of REQUESTS) {
    const before = plain([changed(player)]);
    send();
    await settled();
    expect([name, refusal()]).toEqual([name, undefined]);
    expect(plain([changed(player)]), name).not.toEqual(before);
    expectSame(player);
  }
});

test('what is shown of the next levels is what the hero has then', async () => {
  await login('1_demo');
  const { instance } = CardService;
  const { id } = heroWho(({ level }) => level === 1);
  const foreseen = instance.GetCardAttr(grown(instance.cards[id], 5));
  ask.SQCARD_LV_UP_C.SendInfo(id, 5);
  await settled();
  expect(instance.cards[id].attrs).toEqual(foreseen);
});

test('experience raises levels, each with its gift, and the client hears of it unasked', async () => {
  const player = await login('1_guanyu');
  const { Gold } = player.info;
  const [first, second, third] = rowsOf('playerLv');
  give(player, [{ itemType: 10000, itemId: 1004, itemCount: first.exp + second.exp + 7 }]);
  await settled();
  const gifts = [...second.reward, ...third.reward].filter(({ itemId }) => itemId === 1001);
  const gold = gifts.reduce((sum, { itemCount }) => sum + itemCount, Number(Gold));
  expect(MainPlayerData.PlayerInfo).toMatchObject({ level: 3, exp: 7, Gold: BigInt(gold) });
  expectSame(player);
});

test('a refusal changes nothing', async () => {
  const player = await login('1_zhangfei');
  // high enough for all of this
  player.info.level = 30;
  await settled();
  const [fighting] = Object.keys(player.heroes);
  // the world goes on talking
  const state = () => plain({ ...player, heardLines: 0 });
  const before = state();
  for (const [send, name] of [
    // he has the coins, but not the experience
    [() => ask.SQCARD_LV_UP_C.SendInfo(fighting, 29), 'resourceNotEnough'],
    [() => ask.SQCARD_LV_UP_C.SendInfo(fighting, 30), 'heroMaxLevel'],
    [() => ask.SQCARD_STAR_UP_C.SendInfo(fighting, [], [], []), 'wrongMaterial'],
    [() => ask.SQEQUIP_NEW_SELL_C.SendInfo(itemId('柴刀'), -100), 'failed'],
    [() => ask.SQHPItemUse.SendInfo(itemId('铜钱袋'), 3), 'itemNotEnough'],
    [() => ask.SQDRAW_C.SendInfo(2, 0, 1), 'resourceNotEnough'],
    [() => SQSET_LINE_UP_C.SendInfo(1, 1, '', []), 'lineUpEmpty'],
    [() => ask.SQCARD_REBIRTH_C.SendInfo(fighting), 'failed'],
    // the one before it is still closed
    [() => ask.SQOPEN_RESONANCE_CELL.SendInfo(4, 1), 'notFound'],
    // he is one of the six whose level others take
    [() => ask.SQADD_HERO_RESONANCE_CELL.SendInfo(1, fighting), 'failed'],
    [() => SQHPSendChat.SendInfo('s_add_60000_20503_100000000', 0), 'full'],
    [() => SQHPSendChat.SendInfo('s_add_30000_999999_1', 0), 'notFound'],
    [
      () =>
        SQSET_LINE_UP_C.SendInfo(
          1,
          1,
          '',
          [2, 4].map(Pos => ({ RoleId: fighting, Pos })),
        ),
      'lineUpTwice',
    ],
  ] as const) {
    send();
    await settled();
    expect(refusal()).toBe(name);
    expect(state()).toEqual(before);
  }
  expectSame(player);
});
