import { replaceStr } from '../../config/format.ts';
import { type RowOf, rowsOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { isBelow } from '../../state/locks.ts';

type Formation = RowOf<'formationData'>;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelRoleFormation]: number;
  }
}

/** The formations: each has another five places. */
export class PanelRoleFormationMediator extends BaseMediator<'Com_Role_Win_Formation', number> {
  static readonly NAME = 'PanelRoleFormationMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Formation' } as const;
  on = { [IDs.ID_OpenPanelRoleFormation]: (formation: number) => this.open(formation) };

  InitUI(): void {
    super.InitUI();
    this.ui.m_list.onTap = ({ data }) => this.choose(data as Formation);
  }

  draw(): void {
    const { m_list } = this.ui;
    const formations = rowsOf('formationData');
    m_list.fill(formations, (row, { id, name, limitLv }) => {
      row.icon.url = `ui://Res_Common_Uncompress/formation_${id}`;
      row.title.textContent = name;
      row.m_isLocked.selectedIndex = Number(isBelow(limitLv));
      row.m_lab_lock.textContent = replaceStr(
        textOf('@UnlockConditions'),
        replaceStr(textOf('@LevelInfo'), limitLv),
      );
    });
    m_list.selectedIndex = formations.findIndex(({ id }) => id === this.body);
  }

  private choose({ id, limitLv }: Formation): void {
    if (isBelow(limitLv)) return showSingleInfoConfirm(textOf('@NotReachLevel'));
    this.ui.m_list.selectedIndex = rowsOf('formationData').findIndex(row => row.id === id);
    sendNotification(IDs.ID_UpdateFormationData, id);
    this.UIBtnClose();
  }
}
