import type { BattleInfo_Character } from '../../../generated/protocol/Battle_pb.ts';
import { driverOf, fightersOf, flagOf, ofEachMode } from '../../battle/modes.ts';
import { modeText, roundText, stageOf } from '../../battle/modeTexts.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { create } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { Handlers } from '../../shell/brings.ts';
import type { DotTable } from '../../shell/dots.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { Battle, type BattleMode, endingOf, IDLE, type ShownMode } from '../../state/battleModes.ts';
import { isLocked } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { PlayerInfo } from '../../state/PlayerInfo.ts';
import { showActionEffect } from './actions.ts';
import { AddBattleLog, updateFightLogByTime } from './battleLog.ts';
import { clearCard, setFitemCardInfo } from './cards.ts';
import {
  type Battlefield,
  type FightCard,
  fighterAt,
  hasPlace,
  isArtifact,
  isEnemy,
  PlayerPos,
  placeOf,
} from './field.ts';
import { IdleFight } from './idleFight.ts';
import { idleStage, MainLine } from './mainLine.ts';

/** from here on another player defends, or what the record names */
const FIRST_RIVAL = 20;

const { onGetunitDataByID } = ConfigProxy.instance;
const formationPicture = (formation = 0) => `ui://Res_Common_Uncompress/formation_${formation}`;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenFight]: ShownMode;
  }
}

/** The battle screen: every battle of the game, and between them the idle fight with the main line's controls. */
export class DFightMediator extends BaseMediator<'zhandou_win', ShownMode> implements Battlefield {
  static readonly NAME = 'DFightMediator';
  settings = { resGroupName: 'Panel_Zhandou', window: 'zhandou_win', type: WindowEnumType.FULL } as const;
  on: Handlers = {
    [NotificationIDs.ID_InitFightPanel]: () => {
      if (!this.ui && this.ResIsLoad) this.InitUI();
    },
    [NotificationIDs.ID_OpenFight]: (mode: ShownMode) => {
      this.panelType = mode;
      this.open(mode);
    },
    [NotificationIDs.ID_OnLeaderToGetReachedReward]: () => this.mainLine?.GuideGetReachReward(),
    [NotificationIDs.ID_OnLeaderToFightBoss]: () => this.mainLine?.GuideFightBoss(),
    [NotificationIDs.ID_OnLeaderToFastFight]: () => this.mainLine?.GuideFastFight(),
    [NotificationIDs.ID_OnLeaderToFightBaoXiang]: () => this.mainLine?.GuideFightBaoXiang(),
    // what the replays tell, also while another one shows
    ...ofEachMode('ID_resetAllCharacter', (mode, list) => {
      if (this.ui) this.resetAllChar(list, mode);
    }),
    ...ofEachMode('ID_onShowActionEffect', (mode, action) => {
      if (this.ui) showActionEffect(this, action, mode);
    }),
    ...ofEachMode('ID_AddBattleLog', (mode, line) => {
      if (this.ui) AddBattleLog(this, line, mode);
    }),
  };
  whileShown: Handlers = {
    [NotificationIDs.ID_UpdateNextEndlessFightData]: () => {
      if (this.panelType !== Battle.ENDLESS_TOWER) return;
      this.initMapName();
      this.initFightStart(Battle.ENDLESS_TOWER);
    },
    // with a lost connection may have gone the battle that has led him to another stage
    [NotificationIDs.ID_UpdateHPAssembleFinish]: () => {
      if (this.panelType === IDLE) this.OnEnable();
    },
  };

  drawOn = [
    NotificationIDs.ID_InitMainFbInfo,
    NotificationIDs.ID_UpdatePlayerLevel,
    NotificationIDs.ID_UpdateHPPlayerInfoSync,
    screenNotes.DFightMediator.updateHookReward,
  ];
  dots: DotTable = {
    m_btn_bounty: [[() => isLocked('bountyDots'), RedType.RED_VOYAGE, RedType.RED_VOYAGE_REWARD]],
  };
  panelType: ShownMode = IDLE;
  fightItemArr: FightCard[] = [];
  heroIds = { own: [] as number[], enemy: [] as number[] };
  private mainLine!: MainLine;
  private readonly idle = new IdleFight(this);

  get isOnShow(): boolean {
    return this.isOpen;
  }

  /** The battle that shows; none in the idle fight. */
  private get battle() {
    return this.panelType === IDLE ? undefined : battleOf(this.panelType);
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.fightItemArr = PlayerPos.map(() => create('Com_card'));
    ui.m_field.append(...this.fightItemArr.map(card => card.el));
    this.fightItemArr.forEach(clearCard);
    this.mainLine = new MainLine(ui);
    ui.m_btn_report.onclick = () => this.openAbout(NotificationIDs.ID_OpenFightZhanBaoPanel);
    ui.m_btn_buff.onclick = () => this.openAbout(NotificationIDs.ID_OpenFightBuffPanel);
    ui.m_own.onclick = () => this.openRestricts(this.heroIds.own);
    ui.m_enemy.onclick = () => this.openRestricts(this.heroIds.enemy);
    ui.m_btn_speed.onclick = () => {
      GlobalVas.isFightSpeed = !GlobalVas.isFightSpeed;
      ui.m_speed.textContent = GlobalVas.isFightSpeed ? 'X2' : 'X1';
    };
    ui.m_btn_skip.onclick = () => {
      if (this.panelType !== IDLE && this.battle) driverOf(this.panelType)?.doFightEnd();
    };
  }

  /** The battle itself is not drawn but played. */
  draw(): void {
    this.ui.m_cPage.selectedIndex = this.panelType === IDLE ? 0 : 1;
    this.mainLine.draw(this.panelType > Battle.MAIN_LINE);
  }

  /** Also when another mode takes the place of the one that shows. */
  OnEnable(): void {
    const { idle, panelType: mode } = this;
    SoundManager.Instance.playBG('battleBG');
    TimerManager.getInstance().doTimer(1000, 0, this.mainLine.updateHookReward, this.mainLine);
    this.hideBanner();

    if (mode === IDLE) {
      EventMgr.instance.dispatchEventWith(EventType.BattlefieldLeft);
      const stage = idleStage();
      if (idle.isFalseFighting && idle.stage === stage) return;
      Object.assign(idle, { isFalseFighting: true, stage });
      this.initMapName();
      idle.initFalseFightData();
      return;
    }
    idle.isFalseFighting = false;
    // until the battle names its own
    this.heroIds = { own: [], enemy: [] };
    if (!this.battle) return;
    idle.release();
    this.initMapName();
    this.fightItemArr.forEach(clearCard);
    GamePrecedure.Instance.updating.add(flagOf(mode));
    if (fightersOf(mode).length) this.initFightByTime(mode);
    else this.initFightStart(mode);
  }

  /** The replays go on. */
  OnDisable(): void {
    this.panelType = IDLE;
    TimerManager.getInstance().remove(this.mainLine.updateHookReward, this.mainLine);
    this.idle.isFalseFighting = false;
    this.hideBanner();
    this.fightItemArr.forEach(clearCard);
    this.idle.release();
    EventMgr.instance.dispatchEventWith(EventType.BattlefieldLeft);
  }

  /** Opens a window about the battle that shows. */
  private openAbout(window: 'ID_OpenFightZhanBaoPanel' | 'ID_OpenFightBuffPanel'): void {
    if (this.panelType !== IDLE) sendNotification(window, this.panelType);
  }

  /** What the camps of one side gain by standing together. */
  private openRestricts(heroes: number[]): void {
    if (heroes.length) sendNotification(NotificationIDs.ID_OpenPanelRoleRestricts, heroes);
  }

  /** Where it is fought, and who against whom. */
  private initMapName(): void {
    const { ui, panelType: mode, battle } = this;
    const { mainFBInfo, PlayerInfo: player, LineUpInfo } = MainPlayerData;
    if (!mainFBInfo) return;
    const stage = mode === IDLE ? idleStage() : stageOf(mode, battle);
    const unit = onGetunitDataByID(stage?.unitId ?? 0);
    ui.m_stage.textContent = mode === IDLE ? (stage?.name ?? '') : modeText(mode, 'stage');
    ui.m_round.textContent = roundText(mode, 1);
    ui.m_ownName.textContent = player?.name ?? '';
    ui.m_enemyName.textContent = (mode >= FIRST_RIVAL ? battle?.defenderName : unit?.name) ?? '';
    ui.m_ownFormation.url = formationPicture(
      battle?.attackLineUp ?? LineUpInfo[GlobalVas.BattleNewType.MAIN_FB]?.Type,
    );
    ui.m_enemyFormation.url = formationPicture(battle?.defenderLineUp ?? unit?.formation);
    if (!battle) return this.mainLine.setMainFBHookBaseReward();
    const heroes = battle.battleData?.character.filter(person => !isArtifact(placeOf(person))) ?? [];
    const ids = (ofEnemy: boolean) =>
      heroes.filter(person => isEnemy(placeOf(person)) === ofEnemy).map(({ itemId }) => itemId);
    this.heroIds = { own: ids(false), enemy: ids(true) };
  }

  /** A new battle is announced. */
  private initFightStart(mode: BattleMode): void {
    const { m_banner, t0 } = this.ui;
    m_banner.textContent = modeText(mode, 'banner');
    m_banner.hidden = false;
    t0.play({ done: () => this.hideBanner() });
  }

  private hideBanner(): void {
    this.ui.t0.stop();
    this.ui.m_banner.hidden = true;
  }

  /** One that has gone on unseen stands where it is now. */
  private initFightByTime(mode: BattleMode): void {
    this.ui.m_round.textContent = roundText(mode, MainPlayerData[`fightRound${endingOf(mode)}`] || 1);
    for (const fighter of fightersOf(mode))
      if (fighter) setFitemCardInfo(this.fightItemArr[fighter.fightIndex], fighter);
    updateFightLogByTime(this);
  }

  private resetAllChar(list: BattleInfo_Character[], mode: BattleMode): void {
    const isShown = this.panelType === mode;
    if (isShown) {
      this.ui.m_log.clear();
      this.fightItemArr.forEach(clearCard);
    }
    for (const person of list) {
      if (!hasPlace(person)) {
        console.error('no such place', person.type, person.pos, person.name);
        continue;
      }
      const fighter = this.initPrepareCharacter(person);
      fightersOf(mode)[fighter.fightIndex] = fighter;
      if (isShown) setFitemCardInfo(this.fightItemArr[fighter.fightIndex], fighter);
    }
  }

  private initPrepareCharacter(person: BattleInfo_Character): PlayerInfo {
    const { hp, level, star, name: fightName, itemId } = person;
    // a record may pass over the life of those who come unhurt
    const curHP = Number(Object.hasOwn(person, 'curHp') ? person.curHp : hp);
    const facts = { maxHP: Number(hp), curHP, level, star, fightName, itemId, oneCha: person };
    return fighterAt(placeOf(person), facts);
  }
}
