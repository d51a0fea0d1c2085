import type { BattleInfo_BuffInfo, BattleInfo_Character } from '../../generated/protocol/Battle_pb.ts';
import { PlayerPool } from '../shell/PlayerPool.ts';

/** A fighter on the battle screen: where he stands and how he is after the latest action. Comes from the pool. */
export class PlayerInfo {
  /** home position in the field */
  startX = 0;
  startY = 0;
  /** 1 to 9 in his grid, from the front row; 10: an artifact */
  fightPos = 0;
  /** place in the field: 0-8 own grid, 9 own artifact, 10-18 the enemy's grid, 19 his artifact */
  fightIndex = 0;
  /** 1: own side, 2: the enemy's */
  fightType = 1;
  maxHP = 0;
  curHP = 0;
  /** a blow of the idle fight */
  attack = 0;
  aType = 1;
  level = 1;
  star = 1;
  fightName = '';
  /** the hero's definition */
  itemId = 0;
  buffArr: Pick<BattleInfo_BuffInfo, 'buffId' | 'buffRound'>[] = [];
  /** an artifact's charge, up to 3 */
  shenqiCount = 0;
  isDead = false;
  /** whom the battle record tells of; none in the idle fight */
  oneCha?: BattleInfo_Character;

  static take(): PlayerInfo {
    const fighter = PlayerPool.pop('PlayerInfo', () => new PlayerInfo());
    fighter.init();
    return fighter;
  }

  /** Forgets whom it stood for. Whoever takes one sets all the rest. */
  init(): void {
    this.oneCha = undefined;
    this.itemId = 0;
    this.isDead = false;
    this.buffArr = [];
  }
}
