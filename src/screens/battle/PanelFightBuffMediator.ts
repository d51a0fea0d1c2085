import { fightersOf } from '../../battle/modes.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { BuffPopUp } from './BuffPopUp.ts';
import { showBuffs } from './buffs.ts';
import { setFitemCardInfo } from './cards.ts';
import { isArtifact, isEnemy } from './field.ts';

const ROWS = 5;
const BUFF_SLOTS = 8;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenFightBuffPanel]: BattleMode;
  }
}

/** Who is under which buffs in a battle, as it goes on. */
export class PanelFightBuffMediator extends BuffPopUp<'buff_win', BattleMode> {
  static readonly NAME = 'PanelFightBuffMediator';
  settings = { resGroupName: 'Panel_Zhandou', window: 'buff_win' } as const;
  on = { [NotificationIDs.ID_OpenFightBuffPanel]: (mode: BattleMode) => this.open(mode) };

  get mode(): BattleMode {
    return this.body;
  }

  draw(): void {
    const battle = battleOf(this.mode);
    if (battle) {
      this.ui.m_attacker.textContent = battle.attackName;
      this.ui.m_defender.textContent = battle.defenderName;
    }
    this.fill(this.ui.m_own, false);
    this.fill(this.ui.m_enemy, true);
  }

  private fill(list: List<Ui<'Com_buff_fighter'>>, ofEnemy: boolean): void {
    const fighters = fightersOf(this.mode).flatMap((fighter, place) =>
      fighter && !isArtifact(place) && isEnemy(place) === ofEnemy ? [fighter] : [],
    );
    list.fill(fighters.slice(0, ROWS), (row, fighter) => {
      const { m_card: card, m_dead } = row;
      const alive = fighter.curHP > 0;
      setFitemCardInfo(card, fighter, ConfigProxy.instance.getCardDataByID(fighter.itemId));
      // a list has its own order
      Object.assign(card, { x: 0, y: 0, alpha: 1, grayed: !alive });
      showBuffs(card, alive ? fighter.buffArr : [], BUFF_SLOTS);
      m_dead.hidden = alive;
      row.touchable = alive;
      const { mode } = this;
      const detail = () =>
        sendNotification(NotificationIDs.ID_OpenBuffXiangQingPanel, [mode, fighter.fightIndex]);
      if (alive) row.onclick = detail;
    });
  }
}
