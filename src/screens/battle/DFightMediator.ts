import type { BattleInfo_Action, BattleInfo_Character } from '../../../generated/protocol/Battle_pb.ts';
import { noteOf } from '../../battle/modes.ts';
import { create } from '../../platform/ui/component.ts';
import { BaseMediator, type Handlers } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { type BattleMode, modeNumbers } from '../../state/battleModes.ts';
import { showActionEffect } from './actions.ts';
import { AddBattleLog } from './battleLog.ts';
import { type Battlefield, type FightCard, PlayerPos } from './field.ts';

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
    [NotificationIDs.ID_InitFightPanel]: () => this.ui ?? this.InitUI(),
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
    this.fightItemArr = PlayerPos.map(({ x, y }) => {
      const card = create('Com_card');
      Object.assign(card, { x, y });
      this.ui.m_field.append(card.el);
      return card;
    });
  }

  /** What a mode's replay tells, also while another one shows. */
  private ofMode(mode: BattleMode): Handlers {
    return {
      [noteOf('ID_resetAllCharacter', mode)]: (list: BattleInfo_Character[]) => this.resetAllChar(list, mode),
      [noteOf('ID_onShowActionEffect', mode)]: (action: BattleInfo_Action) =>
        this.ui && showActionEffect(this, action, mode),
      [noteOf('ID_AddBattleLog', mode)]: (line: string) => this.ui && AddBattleLog(this, line, mode),
    };
  }

  private resetAllChar(_list: BattleInfo_Character[], _mode: BattleMode): void {}
}
