import type { BattleAward } from '../../../generated/protocol/Battle_pb.ts';
import type { BloodDungeonDupNodeItem } from '../../../generated/protocol/BloodDungeon_pb.ts';
import type { RewardInfo } from '../../../generated/protocol/Reward_pb.ts';
import { shownBattle } from '../../battle/modes.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { COINS } from '../../state/amounts.ts';
import { Battle, type BattleMode, IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { canChooseBoon } from '../../state/planes.ts';
import { openPlanes } from '../main/routes.ts';

export const WON = 1;
/** What a replay tells at its end. Only the bloodline dungeon has a node. */
export type Outcome = [
  outcome: number,
  reward?: RewardInfo | BattleAward,
  _?: undefined,
  node?: BloodDungeonDupNodeItem,
];

const EXPERIENCE = 1004;

/** Pages of a result */
export const VICTORY = 0;
export const DEFEAT = 1;
const SCORES = 2;
const WHOLE_RUN = 3;
const STARS = 4;

export interface Result {
  mode: BattleMode;
  /** the mode's own screen: while it shows, nothing needs to lead back */
  home: string;
  /** leads there */
  goHome(): void;
  /** in the way back, where the mode is called otherwise */
  called?: string;
  /** while the guide leads the player, the end of the countdown takes him to the idle fight */
  guided?: boolean;
  /** it only closes, and leaves the player where he is */
  stays?: boolean;
  opened?(): void;
  closed?(): void;
  /** fills what only this mode's victories show; answers their page */
  win?(ui: Ui<'Com_FightOver'>, outcome: Outcome): number;
}

/** What a victory brings. A battle's own award counts in another way than other rewards. */
export function spoilsOf(reward?: RewardInfo | BattleAward): ItemEntry[] {
  if (!reward) return [];
  if ('ShowItems' in reward) return itemsOf(reward.ShowItems);
  const itemType = GlobalVas.ItemType_1;
  const award: ItemEntry[] = [
    { itemType, itemId: COINS, itemCount: reward.coin },
    { itemType, itemId: EXPERIENCE, itemCount: reward.exp },
    ...(reward.drop?.item ?? []),
  ];
  return award.filter(({ itemCount }) => itemCount > 0);
}

const route = (id: string, body?: () => unknown) => () => sendNotification(id, body?.());

function showScores(ui: Ui<'Com_FightOver'>): number {
  const { Pvp_BattleRankInfo: scores, Pvp_BattleData: battle } = FightDataManager.Instance;
  const line = (name: string | undefined, score: number, change: string) =>
    `${name ?? ''} 当前积分:${score} 积分${change}`;
  ui.m_scores.hidden = !scores;
  ui.m_attacker.textContent = scores
    ? line(battle?.attackName, scores.attackScore, `+${scores.addScore}`)
    : '';
  ui.m_defender.textContent = scores ? line(battle?.defenderName, scores.defScore, `-${scores.deScore}`) : '';
  return SCORES;
}

function showStars(ui: Ui<'Com_FightOver'>, [, reward, , node]: Outcome): number {
  ui.m_stars.textContent = node ? `战斗胜利，星级数:${node.stars}` : '战斗胜利，星级数不变';
  ui.m_wonStars.fill(node ? [1, 2, 3] : [], ({ el, m_comes: comes }, star) => {
    const isWon = node!.stars.includes(star);
    el.toggleAttribute('data-lit', isWon);
    if (isWon) comes.play({ delay: 250 + 150 * star });
  });
  return reward ? VICTORY : STARS;
}

/** Over any other page the battle screen would only be in the way. */
function toIdleFight(): void {
  if (shownBattle()) sendNotification(IDs.ID_OpenFight, IDLE);
}

/** On through the battlefield run: to the choice of a buff, or to the board and what waits at its end. */
function goOnThroughPlanes(): void {
  const { planesInfo: run } = MainPlayerData;
  if (run && canChooseBoon(run)) {
    sendNotification(screenNotes.PanelBattleFieldChoseRemainsMediator.ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
    return toIdleFight();
  }
  // the board that comes may be the first to know of the last victory
  GlobalVas.hasfinished = true;
  openPlanes();
  toIdleFight();
  sendNotification(screenNotes.PanelBattleFieldInnerBattleMediator.SHOWENDPRICE);
}

/** The result windows by their screens' names, some of which speak of other modes than they serve. */
export const results = {
  PanelFightOverMediator: {
    mode: Battle.MAIN_LINE,
    home: 'DFightMediator',
    goHome: route(IDs.ID_OpenFightPanelByFast, () => IDLE),
    stays: true,
    // the guide goes on over the result of a battle that it has begun, or after it
    opened() {
      if (GuidLeaderManager.isFightEnd) GuidLeaderManager.openGuidLeader();
      GuidLeaderManager.isFightEnd = false;
    },
    closed() {
      if (GuidLeaderManager.isLeader) GuidLeaderManager.openGuidLeader();
    },
  },
  PanelDailyFightOverMediator: {
    mode: Battle.DAILY,
    home: 'PanelDailyFBMediator',
    goHome: route(IDs.ID_OpenRiChangPanelByFast, () => MainPlayerData.DailyFbType),
    guided: true,
  },
  PanelTrailFightOverMediator: {
    mode: Battle.TRIAL_TOWER,
    home: 'PanelTrailTowerMediator',
    goHome: route(IDs.ID_OpenTrailTowerPanelByFast),
    guided: true,
  },
  PanelEndlessFightOverMediator: {
    mode: Battle.ENDLESS_TOWER,
    home: 'PanelEndlessFBMediator',
    goHome: route(IDs.ID_OpenEndlessTowerPanelByFast),
    guided: true,
    win: (_, [, reward]) => (reward ? WHOLE_RUN : VICTORY),
  },
  PanelPvpFightOverMediator: {
    mode: Battle.ARENA,
    home: 'PanelYanWuMediator',
    goHome: route(IDs.ID_OpenPvpPanelByFast),
    guided: true,
    win: showScores,
  },
  PanelGuildFBFightOverMediator: {
    mode: Battle.GUILD_DUNGEON,
    home: 'PanelGuildMainMediator',
    goHome: route(IDs.ID_OpenGuildFBPanelByFast, () => 4),
  },
  PanelArenaFightOverMediator: {
    mode: Battle.PLANES,
    home: 'PanelBattleFieldIneerBattleMediator',
    goHome: goOnThroughPlanes,
  },
  PanelGuildGraFightOverMediator: {
    mode: Battle.LEAGUE,
    home: 'PanelGuildMainMediator',
    goHome: route(IDs.ID_OpenGuildFBPanelByFast, () => 6),
  },
  PanelZhanKengFightOverMediator: {
    mode: Battle.CITY_WAR,
    home: 'PanelCaptureMainMediator',
    goHome: route(IDs.ID_OpenZhanKengPanelByFast),
  },
  PanelPVPCSFightOverMediator: {
    mode: Battle.LADDER,
    home: 'PanelPVPCSFightRankMediator',
    goHome: route(IDs.ID_OpenPVPCSPanelByFast),
    called: '跨服竞技',
  },
  PanelHeveanFightOverMediator: {
    mode: Battle.BLOODLINE,
    home: 'PanelHeveanMediator',
    goHome: route(IDs.ID_OpenBloodPanelByFast),
    guided: true,
    win: showStars,
    closed() {
      Object.assign(FightDataManager.Instance, {
        BloodFB_RewardData: undefined,
        BloodFB_NodeData: undefined,
      });
    },
  },
  PanelBraidFightOverMediator: {
    mode: Battle.CLIMB,
    home: 'PanelSpaceCopyMainMediator',
    goHome: route(IDs.ID_OpenBraidPanelByFast),
    guided: true,
    win(ui, [, reward]) {
      ui.m_run.hidden = true;
      return reward ? VICTORY : WHOLE_RUN;
    },
  },
} as const satisfies Record<string, Result>;

/** The names of all screens follow from this table, too, so a home can only be checked where it is looked for. */
export type Row = Result & Pick<(typeof results)[keyof typeof results], 'home'>;
