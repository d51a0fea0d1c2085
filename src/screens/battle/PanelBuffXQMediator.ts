import { fightersOf } from '../../battle/modes.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { BuffPopUp } from './BuffPopUp.ts';

const { getBuffData, getBuffBaseData } = ConfigProxy.instance;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenBuffXiangQingPanel]: [mode: BattleMode, place: number];
  }
}

/** Every buff of one fighter: what it does, and for how long. */
export class PanelBuffXQMediator extends BuffPopUp<'buffxq_win', [mode: BattleMode, place: number]> {
  static readonly NAME = 'PanelBuffXQMediator';
  settings = { resGroupName: 'Panel_Zhandou', window: 'buffxq_win' } as const;
  on = { [NotificationIDs.ID_OpenBuffXiangQingPanel]: (body: [BattleMode, number]) => this.open(body) };

  get mode(): BattleMode {
    return this.body[0];
  }

  private get fighter() {
    return fightersOf(this.mode)[this.body[1]];
  }

  draw(): void {
    const { fighter } = this;
    this.title = fighter?.fightName ?? '';
    const buffs = fighter && fighter.curHP > 0 ? fighter.buffArr : [];
    const known = buffs.flatMap(({ buffId, buffRound }) => {
      const buff = getBuffData(buffId);
      return buff ? [{ buff, buffRound }] : [];
    });
    this.ui.m_list.fill(known, (row, { buff, buffRound }) => {
      row.m_buff.m_icon.textContent = buff.icon;
      row.m_buff.el.toggleAttribute('data-bad', buff.bad === 1);
      row.m_desc.textContent = buff.desc;
      row.m_rounds.textContent = `${buffRound}回合后失效`;
      row.m_base.textContent = getBuffBaseData(buff.parentId)?.desc ?? '';
    });
  }
}
