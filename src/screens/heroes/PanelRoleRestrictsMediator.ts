import { rowsOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { campSeal, fillCamps } from '../../parts/camps.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { asc, by } from '../../state/order.ts';
import { earnedBonuses, sumOf } from './campBonuses.ts';

type Bonus = ReturnType<typeof earnedBonuses>[number];

const bonusSort = by<Bonus>(
  asc(({ camp }) => camp),
  asc(({ id }) => id),
);

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the heroes of one side */
    [IDs.ID_OpenPanelRoleRestricts]: number[];
  }
}

/** What heroes of one camp, or of all, are worth together. `body` names the heroes of a team. */
export class PanelRoleRestrictsMediator extends BaseMediator<'Com_Role_Win_Restricts', number[]> {
  static readonly NAME = 'PanelRoleRestrictsMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Restricts' } as const;
  on = { [IDs.ID_OpenPanelRoleRestricts]: (heroes: number[]) => this.open(heroes) };
  private camp = 0;

  InitUI(): void {
    super.InitUI();
    fillCamps(this.ui.m_list_camp, camp => {
      this.camp = camp;
      this.draw();
      this.ui.m_list.scrollTo(0);
    });
    this.ui.m_lab_effect.text = textOf('@RacialRestraintEffect');
  }

  /** What the team has comes into view. */
  OnEnable(): void {
    const { m_list } = this.ui;
    const first = m_list.rows.findIndex(({ m_state }) => m_state.selectedIndex);
    m_list.scrollToRow(Math.max(first, 0));
  }

  draw(): void {
    const earned = earnedBonuses(this.body);
    const shown = rowsOf('formation').filter(({ camp }) => !this.camp || camp === this.camp);
    this.ui.m_list.fill([...shown].sort(bonusSort), (row, bonus) => {
      row.icon.url = campSeal(bonus.camp);
      row.title.textContent = `${bonus.desc}:`;
      row.m_lab_attrs.textContent = bonus.attrAdd
        .map(({ attrType, attrValue }) => ` ${textOf(`@Attr_${attrType}`)}+${attrValue / 10}%`)
        .join('');
      row.m_state.selectedIndex = Number(earned.includes(bonus));
    });
    const sums = sumOf(earned).map(
      ({ attrType, attrValue }) =>
        ` ${textOf(`@Attr_${attrType}`)}[color=#006600]+${attrValue / 10}%[/color]`,
    );
    this.ui.m_lab_total.text = `总加成效果：${sums.join('')}`;
  }
}
