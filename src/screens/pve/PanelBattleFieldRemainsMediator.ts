import { BaseMediator } from '../../shell/BaseMediator.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showBoon } from './boonCards.ts';

const { ID_OPENPANELBATTLEFIELDREMAINS } = screenNotes.PanelBattleFieldRemainsMediator;
const { REFERSHDATA } = screenNotes.PanelBattleFieldInnerBattleMediator;

/** The buffs that the player has chosen in this run. */
export class PanelBattleFieldRemainsMediator extends BaseMediator<'Com_BattleField_Win_Remains'> {
  static readonly NAME = 'PanelBattleFieldRemainsMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_Remains' } as const;
  on = { [ID_OPENPANELBATTLEFIELDREMAINS]: () => this.open() };
  drawOn = [REFERSHDATA];

  draw(): void {
    this.ui.m_list.fill(MainPlayerData.planesInfo?.chooseSkillIds ?? [], showBoon);
  }
}
