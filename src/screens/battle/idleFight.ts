import { enemyTeam, type IdleFighter, ownTeam, Side, STAND_INS } from '../../battle/idleTeams.ts';
import { roundText } from '../../battle/modeTexts.ts';
import { inColor } from '../../battle/replay/FightLog.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { plain } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { ease } from '../../platform/tween.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { PlayerPool } from '../../shell/PlayerPool.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { IDLE } from '../../state/battleModes.ts';
import type { PlayerInfo } from '../../state/PlayerInfo.ts';
import { addLine } from './battleLog.ts';
import { blow, run } from './blow.ts';
import { clearCard, healthOf, setFitemCardInfo } from './cards.ts';
import { type Battlefield, fighterAt, PlayerPos, placeOf } from './field.ts';
import { play, type Scene, wait } from './scenes.ts';
import { doDmgEffect, flinch, showLife } from './wounds.ts';

const LINES = 30;
const RULE = '-'.repeat(34);
const DAMAGE = 0;
const OWN = 1;
const ENEMY = 2;

const { getFightLog } = ConfigProxy.instance;

/**
 * What the screen shows between battles: the player's first line-up against whoever comes along, again and again.
 * Nothing comes of it. Like all that moves on the field it ends when the cards are reset.
 */
export class IdleFight {
  isFalseFighting = false;
  /** where it is fought */
  stage?: RowOf<'mainFb'>;
  private fighters: PlayerInfo[] = [];

  constructor(private readonly screen: Battlefield) {}

  initFalseFightData(): void {
    const { ui, fightItemArr, heroIds } = this.screen;
    this.release();
    ui.m_log.clear();
    fightItemArr.forEach(clearCard);
    const heroes = ownTeam();
    const enemies = enemyTeam(heroes);
    heroIds.own = heroes.map(({ id }) => id);
    heroIds.enemy = enemies.map(({ id }) => id);
    const own = (heroes.length ? heroes : STAND_INS.own).map(fighter => this.initCard(fighter, OWN));
    const enemy = (enemies.length ? enemies : STAND_INS.enemy).map(fighter => this.initCard(fighter, ENEMY));
    const names = (team: PlayerInfo[]) => team.map(({ fightName }) => plain(fightName)).join(',');
    this.AddFalseBattleLog(
      `${getFightLog('FightStart')}\n ${getFightLog('FightAttack')}${names(own)}\n ${getFightLog('FightDefence')}${names(enemy)}\n${RULE}`,
    );
    play(this.startFight(new Side(own), new Side(enemy)));
  }

  /** The fighters are no longer needed. Whoever shows something else resets the cards. */
  release(): void {
    for (const fighter of this.fighters.splice(0)) PlayerPool.push(fighter);
  }

  private initCard({ pos, hp, name, ...spec }: IdleFighter, side: number): PlayerInfo {
    const place = placeOf({ type: side, pos });
    const fighter = fighterAt(place, {
      maxHP: hp,
      curHP: hp,
      attack: spec.attack,
      level: spec.level,
      star: spec.star,
      fightName: name,
    });
    this.fighters.push(fighter);
    setFitemCardInfo(this.screen.fightItemArr[place], fighter, spec);
    return fighter;
  }

  private *startFight(own: Side<PlayerInfo>, enemy: Side<PlayerInfo>): Scene {
    yield wait(500);
    let round = 0;
    let [active, passive] = [own, enemy];
    while (own.living.length && enemy.living.length) {
      if (active === own && (own.turn === 0 || own.turn >= own.team.length)) {
        round++;
        this.screen.ui.m_round.textContent = roundText(IDLE, round);
        this.AddFalseBattleLog(getFightLog('RoundConfig', round));
      }
      const attacker = active.next();
      if (attacker) yield* this.doFalseAction(attacker, this.getTarget(passive));
      [active, passive] = [passive, active];
    }
    yield* this.doFightEnd(own.living.length > 0);
  }

  private getTarget({ living }: Side<PlayerInfo>): PlayerInfo {
    return living[Math.floor(Math.random() * living.length)];
  }

  private *doFalseAction(attacker: PlayerInfo, target: PlayerInfo): Scene {
    const { screen } = this;
    const speed = GlobalVas.isFightSpeed ? 2 : 1;
    const pace = (ms: number) => Math.min(300, ms) / speed;
    const land = () => {
      playSound('blade');
      this.doWound(target, attacker, speed);
      this.doFalseBattleLog(attacker, target);
      return true;
    };
    yield* blow(screen, attacker.fightIndex, target.fightIndex, { speed, pace, land });
    const cards = [attacker, target].map(({ fightIndex }) => screen.fightItemArr[fightIndex]);
    yield run(cards[0], PlayerPos[attacker.fightIndex], pace, ease.backInOut);
    for (const { el } of cards) el.style.zIndex = '';
  }

  private doWound(target: PlayerInfo, { attack }: PlayerInfo, speed: number): void {
    target.curHP -= attack;
    doDmgEffect(this.screen, target, DAMAGE, `-${attack}`, speed);
    flinch(this.screen, target);
    showLife(this.screen, target, target.curHP);
  }

  private doFalseBattleLog(attacker: PlayerInfo, target: PlayerInfo): void {
    const name = ({ fightName, fightType }: PlayerInfo) => inColor(fightName, fightType === OWN);
    const left = `${Number(Math.max(0, healthOf(target)).toFixed(1))}%`;
    this.AddFalseBattleLog(
      ` ${getFightLog('201', name(attacker))}\n    ${getFightLog('501', name(target), attacker.attack, left)}`,
    );
  }

  private AddFalseBattleLog(text: string): void {
    const { ui, isOnShow, panelType } = this.screen;
    if (isOnShow && panelType === IDLE) addLine(ui.m_log, text, LINES);
  }

  private *doFightEnd(isWin: boolean): Scene {
    if (this.screen.panelType !== IDLE) return;
    this.AddFalseBattleLog(`${RULE} \n${getFightLog(isWin ? 'Victory' : 'Lose')}\n${RULE}`);
    yield wait(1500);
    if (this.screen.panelType === IDLE) this.initFalseFightData();
  }
}
