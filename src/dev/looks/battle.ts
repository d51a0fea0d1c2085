/*
 * Shows battles and their results. The results need no battle: an outcome made up here goes
 * straight to the result panel. The other looks, but for the idle one, go through `fight`, which
 * gets a battle, opens its panel and lets the log grow; windows over a battle are chained after
 * it.
 */
import { showcase } from '../../../server/battle/showcase.ts';
import { fightersOf, logOf, noteOf } from '../../battle/modes.ts';
import { battleOf, FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { SQCHALLENGE_DEFENDER_C } from '../../net/requests/pvp.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { type BattleMode, IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { inTurn, type Looks, open, send, spoils, until } from './how.ts';

const result = (mode: BattleMode, ...outcome: unknown[]) =>
  send(noteOf('ID_OpenFightOverPanel', mode), outcome);

/**
 * Hands the replay over directly as mode 2, without asking the server.
 */
const showAll = () => FightDataManager.Instance.accept(2, showcase());

/** A battle, of the main line if no other is asked for, some rounds on. */
const fight =
  (mode: BattleMode = 2, ask = showAll, lines = 30) =>
  async () => {
    ask();
    await until(() => battleOf(mode));
    // who has not tapped for it himself is not led there
    send(IDs.ID_OpenFightPanelByFast, mode);
    // 500 hasty tries of 100 ms, then 100 of 25 ms, give the log up to 52.5 s of the game's time
    // to pass `lines`.
    await until(() => logOf(mode).length > lines, 500);
  };

export default {
  result_win: () => result(3, 1, spoils(0, 6)),
  result_loss: () => result(4, 2),
  result_arena() {
    const scores = { attackScore: 1012, addScore: 12, defScore: 988, deScore: 12 };
    MainPlayerData.Pvp_BattleRankInfo = scores as typeof MainPlayerData.Pvp_BattleRankInfo;
    const names = { attackName: '云长再世', defenderName: '洛阳第一剑' };
    FightDataManager.Instance.Pvp_BattleData = names as typeof FightDataManager.Instance.Pvp_BattleData;
    // The names stand just while this is sent and are cleared right after, so the panel must read
    // them as it hears the note.
    result(20, 1, spoils(0, 2));
    FightDataManager.Instance.Pvp_BattleData = undefined;
  },
  result_run: () => result(5, 1, spoils(0, 8)),
  // The two undefined values hold places, so that the stars come fourth in the outcome.
  result_stars: () => result(26, 1, undefined, undefined, { stars: [1, 3] }),
  idle: inTurn(open(IDs.ID_OpenFightPanelByFast, IDLE), () => clock.step(1800)),
  battle: fight(),
  // it may be a short one
  battle_arena: fight(20, () => SQCHALLENGE_DEFENDER_C.SendInfo(1, 0), 8),
  battle_buffs: inTurn(fight(), open(IDs.ID_OpenFightBuffPanel, 2)),
  battle_buffs_of_one: inTurn(fight(), () => {
    // Leaves out empty places and the fallen, then puts the one with the most buffs first.
    const [most] = fightersOf(2)
      .filter(fighter => fighter && fighter.curHP > 0)
      .sort((a, b) => b!.buffArr.length - a!.buffArr.length);
    send(IDs.ID_OpenBuffXiangQingPanel, [2, most!.fightIndex]);
  }),
  battle_report: inTurn(fight(), open(IDs.ID_OpenFightZhanBaoPanel, 2)),
} satisfies Looks;
