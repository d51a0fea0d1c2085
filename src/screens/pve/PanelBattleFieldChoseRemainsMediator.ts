import { SQPLANES_CHOOSE_SKILL_C } from '../../net/requests/pve.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showBoon } from './boonCards.ts';

const { ID_OPENPANELBATTLEFIELDCHOSEREMAINS, REFRESHDATA } = screenNotes.PanelBattleFieldChoseRemainsMediator;
const { ID_OPENPANELBATTLEFIELDINNERBATTLER, REFERSHDATA } = screenNotes.PanelBattleFieldInnerBattleMediator;

declare module '../../shell/brings.ts' {
  interface Brings {
    [REFRESHDATA]: number[];
  }
}

/** After a victory on the river: one of three buffs. Whoever leaves finds them again on the board. */
export class PanelBattleFieldChoseRemainsMediator extends BaseMediator<'Com_BattleField_Win_ChoseRemains'> {
  static readonly NAME = 'PanelBattleFieldChoseRemainsMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_ChoseRemains' } as const;
  on = {
    [ID_OPENPANELBATTLEFIELDCHOSEREMAINS]: () => this.open(),
    [REFRESHDATA]: (offered: number[]) => {
      this.offered = offered;
    },
  };
  whileShown = {
    // the run has begun anew
    [REFERSHDATA]: () => {
      if (!MainPlayerData.planesInfo?.randSkillIds.length) this.backToBoard();
    },
  };
  private offered: number[] = [];

  draw(): void {
    const { m_Remians_1, m_Remians_2, m_Remians_3 } = this.ui;
    for (const [i, card] of [m_Remians_1, m_Remians_2, m_Remians_3].entries()) {
      const id = this.offered[i];
      showBoon(card, id);
      card.onclick = () => this.choose(id);
    }
  }

  private choose(id: number): void {
    SQPLANES_CHOOSE_SKILL_C.SendInfo(id);
    this.backToBoard();
  }

  UIBtnClose(): void {
    super.UIBtnClose();
    this.backToBoard();
  }

  /** After a battle it may not be open yet, and knows nothing of it. */
  private backToBoard(): void {
    sendNotification(ID_OPENPANELBATTLEFIELDINNERBATTLER);
    this.Show(false);
  }
}
