import type {
  BattleInfo,
  BattleInfo_Action,
  BattleInfo_Character,
} from '../../../generated/protocol/Battle_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQENDLESS_TOWER_GET_RAND_SKILL_C } from '../../net/requests/pve.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { Battle, battleModes, endingOf, IDLE, modeNumbers, perMode } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { getMonsterResName } from '../getMonsterResName.ts';
import { flagOf, noteOf, shownBattle } from '../modes.ts';
import { battleOf, FightDataManager } from './FightDataManager.ts';
import { FightLog, RULE } from './FightLog.ts';

const { FightState } = GlobalVas;
/** From the start of a battle to its first action. */
const FIRST_WAIT = 1500;
/** The kind of names that the main line's enemies get. */
const ENEMY_NAMES = 2;

/**
 * Plays the battle that waits in a mode's place, action by action, and ends it with its result. It counts steps, so a
 * slow device plays every action, only later. All modes can play at once, watched or not.
 */
class FightDriver extends FightLog {
  /** milliseconds since the last action */
  fightingTime = 0;
  /** milliseconds from the last action to the next one */
  fightActionLastTime = FIRST_WAIT;
  fightList: BattleInfo_Action[] = [];
  fightState: number = FightState.BeforeFightStart;

  UpdateState(seconds: number): void {
    if (this.fightState === FightState.BeforeFightStart) this.doBeforeFight();
    else if (this.fightState === FightState.Fighting) this.doFight(seconds * 1000);
  }

  QuitView(): void {
    this.fightingTime = 0;
    this.fightList = [];
    this.FightChar = [];
    this.fightState = FightState.BeforeFightStart;
  }

  EnterState(state: number): void {
    this.fightState = state === FightState.FightRequired ? FightState.BeforeFightStart : state;
    if (state === FightState.Fighting)
      this.fightList.push(...(battleOf(this.mode)?.battleData?.actions ?? []));
    if (state === FightState.FightEnd) this.doFightEnd();
  }

  doBeforeFight(): void {
    const data = battleOf(this.mode)?.battleData;
    if (!data) return;
    MainPlayerData[`fightRound${endingOf(this.mode)}`] = 0;
    this.doPrepareCharacter(data.character);
    sendNotification(noteOf('ID_StartBattle', this.mode));
    this.EnterState(FightState.Fighting);
  }

  doPrepareCharacter(characters: BattleInfo_Character[]): void {
    for (const character of characters) {
      const enemy = character.type !== 1;
      if (this.mode === Battle.MAIN_LINE && enemy)
        character.name = getMonsterResName(ENEMY_NAMES) ?? character.name;
      this.FightChar[enemy ? character.pos + 10 : character.pos] = character;
    }
    sendNotification(noteOf('ID_resetAllCharacter', this.mode), characters);
    this.initFightLog(characters);
  }

  doFight(ms: number): void {
    this.fightingTime += ms;
    if (this.fightingTime <= this.fightActionLastTime) return;
    this.fightingTime = 0;
    const action = this.fightList.shift();
    if (!action) return this.EnterState(FightState.FightEnd);
    MainPlayerData.fightSpeed = GlobalVas.isFightSpeed ? 2 : 1;
    this.fightActionLastTime = action.costTime / MainPlayerData.fightSpeed;
    this.AddActionIntoBattleLog(action);
    sendNotification(noteOf('ID_onShowActionEffect', this.mode), action);
  }

  /** The result, at once: also the way to skip the rest. */
  doFightEnd(): void {
    const battle = battleOf(this.mode);
    if (battle) {
      this.showResult(battle);
      this.writeEnd(battle);
    }
    this.leave();
    // the idle fight goes on where the battle has led, also if the player has turned to it before
    const shown = shownBattle();
    if (this.mode === Battle.MAIN_LINE && (shown === Battle.MAIN_LINE || shown === IDLE))
      sendNotification(NotificationIDs.ID_OpenFight, IDLE);
  }

  protected showResult(battle: BattleInfo): void {
    const body = battle.fightResult === 0 ? [2] : [1, ...this.spoils(battle)];
    sendNotification(noteOf('ID_OpenFightOverPanel', this.mode), body);
  }

  /** What a victory's result is told. */
  private spoils(battle: BattleInfo): unknown[] {
    const { BloodFB_RewardData, BloodFB_NodeData } = FightDataManager.Instance;
    if (this.mode === Battle.BLOODLINE) return [BloodFB_RewardData, undefined, BloodFB_NodeData];
    return [this.mode === Battle.CLIMB ? battle.award : battle.RewardInfo];
  }

  protected writeEnd({ fightResult }: BattleInfo): void {
    const result = ConfigProxy.instance.getFightLog(fightResult === 0 ? 'Lose' : 'Victory');
    this.write(`${RULE}${this.mode === Battle.MAIN_LINE ? '' : ' '}\n${result}\n${RULE}`);
  }

  /** Makes room for the mode's next battle. */
  protected leave(): void {
    Object.assign(FightDataManager.Instance, { [battleModes[this.mode].slot]: undefined });
    GamePrecedure.Instance.updating.delete(flagOf(this.mode));
    this.fightActionLastTime = FIRST_WAIT;
  }
}

/** A run through the endless tower has a result only once it is over. */
class EndlessDriver extends FightDriver {
  doFightEnd(): void {
    const fights = FightDataManager.Instance;
    const battle = fights.Endless_BattleData;
    if (battle) this.writeEnd(battle);
    const nextFloor = fights.Endless_BattleDataArr.shift();
    if (!nextFloor && battle) this.endRun(battle);
    this.leave();
    if (!nextFloor) return;
    this.QuitView();
    MainPlayerData.clearFightArr_Endless();
    fights.Endless_BattleData = nextFloor;
    GamePrecedure.Instance.updating.add(flagOf(this.mode));
    sendNotification(NotificationIDs.ID_UpdateNextEndlessFightData);
  }

  private endRun(battle: BattleInfo): void {
    if (FightDataManager.Instance.Endless_isOver === 1) return this.showResult(battle);
    if (shownBattle() === this.mode) SQENDLESS_TOWER_GET_RAND_SKILL_C.SendInfo();
    else MainPlayerData.EndlessNeedSkill = true;
  }
}

/** `FightHelpManager`, `FightHelpManager_Daily` …: the drivers by the names of their modes. */
export const drivers = perMode('FightHelpManager', (_, mode) =>
  mode === Battle.ENDLESS_TOWER ? new EndlessDriver(mode) : new FightDriver(mode),
);
for (const mode of modeNumbers)
  GamePrecedure.Instance.drivers[flagOf(mode)] = drivers[`FightHelpManager${endingOf(mode)}`];
