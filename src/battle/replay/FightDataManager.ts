import type { HPChallengeDefenderRet } from '../../../generated/protocol/Arena_pb.ts';
import type { BattleInfo, HPFastBattleRet } from '../../../generated/protocol/Battle_pb.ts';
import type { BloodDungeonDupNodeItem } from '../../../generated/protocol/BloodDungeon_pb.ts';
import type { HPEndlessTowerFightRet } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import type { RewardInfo } from '../../../generated/protocol/Reward_pb.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { Battle, type BattleMode, battleModes, modeNumbers } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { driverOf } from '../modes.ts';

const noBattles = Object.fromEntries(modeNumbers.map(mode => [battleModes[mode].slot, undefined])) as Record<
  (typeof battleModes)[BattleMode]['slot'],
  BattleInfo | undefined
>;

const nothing = () => ({
  ...noBattles,
  /** the run's floors that are still to be shown */
  Endless_BattleDataArr: [] as BattleInfo[],
  /** 0: the run goes on; 1: it is over */
  Endless_isOver: -1,
  BloodFB_RewardData: undefined as RewardInfo | undefined,
  BloodFB_NodeData: undefined as BloodDungeonDupNodeItem | undefined,
});

type Companions = Partial<Omit<ReturnType<typeof nothing>, keyof typeof noBattles>>;

const accepts =
  (mode: BattleMode) =>
  (battle?: BattleInfo): void =>
    FightDataManager.Instance.accept(mode, battle);

/**
 * The battles that the server has decided and the player has yet to see, one of each mode. Its replay takes a
 * battle away at the end. Until then the mode's screen leads back to it, also after a logout.
 */
export const FightDataManager = {
  Instance: {
    ...nothing(),

    /** Opens the battle screen with a battle; while one of its mode waits, others are dropped. */
    accept(mode: BattleMode, battle?: BattleInfo, companions?: Companions): void {
      if (!battle || this[battleModes[mode].slot]) return;
      const driver = driverOf(mode);
      driver?.QuitView();
      Object.assign(this, { [battleModes[mode].slot]: battle }, companions);
      // who has gone elsewhere finds it where he began it
      if (underWay.isLeft) return;
      if (mode === Battle.ARENA && MainPlayerData.ArenaQuickBattle) driver?.doFightEnd();
      else sendNotification(NotificationIDs.ID_OpenFightPanelByFast, mode);
    },

    onReceiveBattleInfoSync: accepts(Battle.MAIN_LINE),
    onReceiveDailyBattleInfoSync: accepts(Battle.DAILY),
    onReceiveTrailBattleInfoSync: accepts(Battle.TRIAL_TOWER),
    onReceivePvpBattleInfoSync: accepts(Battle.ARENA),
    onReceiveGuildFBBattleInfoSync: accepts(Battle.GUILD_DUNGEON),
    onReceiveArenaBattleInfoSync: accepts(Battle.PLANES),
    onReceiveGuildFightBattleInfoSync: accepts(Battle.LEAGUE),
    onReceiveZhanKengBattleInfoSync: accepts(Battle.CITY_WAR),
    onReceivePVPCSBattleInfoSync: accepts(Battle.LADDER),

    onReceiveBloodFBBattleInfoSync(
      battle?: BattleInfo,
      BloodFB_RewardData?: RewardInfo,
      BloodFB_NodeData?: BloodDungeonDupNodeItem,
    ): void {
      this.accept(Battle.BLOODLINE, battle, { BloodFB_RewardData, BloodFB_NodeData });
    },

    /** The reward stands beside the battle, but the result shows what it finds in it. */
    onReceiveBraidBattleInfoSync(battle?: BattleInfo, reward?: RewardInfo): void {
      if (battle && !battle.award && reward) Object.assign(battle, { award: reward });
      this.accept(Battle.CLIMB, battle);
    },

    /** A run comes floor by floor and is shown once its last one is there. */
    onReceiveEndlessBattleInfoSync({ battleInfo, isEnd, isOver }: HPEndlessTowerFightRet): void {
      if (isEnd !== 0 && isEnd !== 1) return;
      const floors = this.Endless_BattleDataArr;
      if (battleInfo) floors.push(battleInfo);
      if (!isEnd) return underWay.goOn();
      this.Endless_isOver = isOver;
      if (this.Endless_BattleData) return;
      // the run before may have gone on without a result, which would have cleared its fighters
      MainPlayerData.clearFightArr_Endless();
      this.accept(Battle.ENDLESS_TOWER, floors.shift());
    },

    /** The arena's scores: they come before the battle, whose result shows them. */
    get Pvp_BattleRankInfo(): HPChallengeDefenderRet | undefined {
      return MainPlayerData.Pvp_BattleRankInfo;
    },
    onReceivePvpRankInfo(reply: HPChallengeDefenderRet): void {
      // its battle is dropped too
      if (this.Pvp_BattleData) return;
      MainPlayerData.Pvp_BattleRankInfo = reply;
    },

    /** The client has no use for these. */
    onReceiveFastFightAccount(_reply: HPFastBattleRet): void {},

    /** Another player signs in. */
    clear(): void {
      Object.assign(this, nothing());
      MainPlayerData.Pvp_BattleRankInfo = undefined;
    },
  },
};

/** The battle of a mode that waits or plays, if there is one. */
export const battleOf = (mode: BattleMode) => FightDataManager.Instance[battleModes[mode].slot];
