import { find } from '../../config/store.ts';
import { celebrate, fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { scaled } from '../../state/planes.ts';

const { ID_OPENPANELBATTLEFIELDFINISH } = screenNotes.PanelBattleFieldFinishMediator;

/** The run is complete: what lies in the chest at its end. */
export class PanelBattleFieldFinishMediator extends BaseMediator<'Com_BattleField_Win_Finish'> {
  static readonly NAME = 'PanelBattleFieldFinishMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_Finish' } as const;
  on = { [ID_OPENPANELBATTLEFIELDFINISH]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_close.onclick = () => this.UIBtnClose();
  }

  draw(): void {
    const { ingPlanesId = 0, rate = 0 } = MainPlayerData.planesInfo ?? {};
    const { passAward1 = [], passAward2 = [] } = find('planesBase', ingPlanesId) ?? {};
    fillRewards(this.ui.m_n12, scaled(passAward1, passAward2, rate));
  }

  OnEnable(): void {
    celebrate(this.ui.m_n12);
  }
}
