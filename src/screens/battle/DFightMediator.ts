import type { BattleInfo_Action, BattleInfo_Character } from '../../../generated/protocol/Battle_pb.ts';
import { fightersOf, flagOf, noteOf } from '../../battle/modes.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { create } from '../../platform/ui/component.ts';
import { BaseMediator, type Handlers } from '../../shell/BaseMediator.ts';
import { GamePrecedure } from '../../shell/GamePrecedure.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { type BattleMode, modeNumbers } from '../../state/battleModes.ts';
import { PlayerInfo } from '../../state/PlayerInfo.ts';
import { showActionEffect } from './actions.ts';
import { AddBattleLog } from './battleLog.ts';
import { clearCard, setFitemCardInfo } from './cards.ts';
import { type Battlefield, type FightCard, isEnemy, PlayerPos, placeOf } from './field.ts';

/** The battle screen: every battle of the game, and between them the idle fight with the main line's controls. */
export class DFightMediator extends BaseMediator<'zhandou_win', number> implements Battlefield {
  static readonly NAME = 'DFightMediator';
  settings = {
    resGroupName: 'Panel_Zhandou',
    window: 'zhandou_win',
    type: WindowEnumType.FULL,
    hasPanelAnimation: true,
  } as const;
  on: Handlers = {
    [NotificationIDs.ID_InitFightPanel]: () => {
      if (!this.ui && this.ResIsLoad) this.InitUI();
    },
    [NotificationIDs.ID_OpenFight]: (mode: number) => {
      this.panelType = mode;
      this.open(mode);
    },
    ...Object.assign({}, ...modeNumbers.map(mode => this.ofMode(mode))),
  };

  panelType = 1;
  fightItemArr: FightCard[] = [];

  get isOnShow(): boolean {
    return this.isOpen;
  }

  InitUI(): void {
    super.InitUI();
    this.ui.m_loader_bg.url = 'fightBG';
    this.fightItemArr = PlayerPos.map(() => create('Com_card'));
    this.ui.m_field.append(...this.fightItemArr.map(card => card.el));
    this.initFightItem();
  }

  OnEnable(): void {
    SoundManager.Instance.playBG('battleBG');
    this.ui.m_cPage.selectedIndex = this.panelType === 1 ? 0 : 1;
    const mode = this.panelType as BattleMode;
    if (this.panelType === 1 || !battleOf(mode)) return;
    this.initFightItem();
    GamePrecedure.Instance.updating.add(flagOf(mode));
    if (fightersOf(mode).length) this.initFightByTime(mode);
  }

  private initFightItem(): void {
    this.fightItemArr.forEach(clearCard);
  }

  private initFightByTime(mode: BattleMode): void {
    for (const fighter of fightersOf(mode))
      if (fighter) setFitemCardInfo(this.fightItemArr[fighter.fightIndex], fighter);
  }

  /** What a mode's replay tells, also while another one shows. */
  private ofMode(mode: BattleMode): Handlers {
    return {
      [noteOf('ID_resetAllCharacter', mode)]: (list: BattleInfo_Character[]) =>
        this.ui && this.resetAllChar(list, mode),
      [noteOf('ID_onShowActionEffect', mode)]: (action: BattleInfo_Action) =>
        this.ui && showActionEffect(this, action, mode),
      [noteOf('ID_AddBattleLog', mode)]: (line: string) => this.ui && AddBattleLog(this, line, mode),
    };
  }

  private resetAllChar(list: BattleInfo_Character[], mode: BattleMode): void {
    const shown = this.panelType === mode;
    if (shown) {
      this.ui.m_log.clear();
      this.initFightItem();
    }
    for (const person of list) {
      const fighter = this.initPrepareCharacter(person, mode);
      if (shown) setFitemCardInfo(this.fightItemArr[fighter.fightIndex], fighter);
    }
  }

  private initPrepareCharacter(person: BattleInfo_Character, mode: BattleMode): PlayerInfo {
    const place = placeOf(person);
    const fighter = Object.assign(PlayerInfo.take(), {
      startX: PlayerPos[place].x,
      startY: PlayerPos[place].y,
      fightPos: person.pos,
      fightIndex: place,
      fightType: isEnemy(place) ? 2 : 1,
      maxHP: Number(person.hp),
      curHP: Number(person.curHp),
      level: person.level,
      star: person.star,
      fightName: person.name,
      itemId: person.itemId,
      shenqiCount: 0,
      oneCha: person,
    });
    fightersOf(mode)[place] = fighter;
    return fighter;
  }
}
