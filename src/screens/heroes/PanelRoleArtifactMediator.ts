import { rowsOf } from '../../config/store.ts';
import { artifactSkill, artifactTitle } from '../../parts/artifacts.ts';
import { RES } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { artifactOf } from '../../state/artifacts.ts';
import { desc } from '../../state/order.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 0 for none */
    [IDs.ID_OpenPanelRoleArtifact]: number;
  }
}

/** The artifact that a line-up takes along. `body` is the one that is chosen, 0 for none. */
export class PanelRoleArtifactMediator extends BaseMediator<'Com_Role_Win_Artifact', number> {
  static readonly NAME = 'PanelRoleArtifactMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Artifact' } as const;
  on = { [IDs.ID_OpenPanelRoleArtifact]: (artifact: number) => this.open(artifact) };
  drawOn = [IDs.ID_HPArtifactInfoSync];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_ok.onclick = () => {
      sendNotification(IDs.ID_SetArtifactUp, this.body);
      this.UIBtnClose();
    };
  }

  OnEnable(): void {
    // he sees now what is new
    RedPointMgr.instance.onClearRedPointByRedType(RedType.RED_UNLOCK_ARTIFACT);
  }

  draw(): void {
    const artifacts = rowsOf('artifactUnLock')
      .flatMap(({ id }) => artifactOf(id) ?? [])
      .sort(desc(({ id }) => Number(id === this.body)));
    this.ui.m_list.fill(artifacts, (row, artifact) => {
      const { id, isOpen } = artifact;
      row.icon.url = `${RES}artifact_${id}`;
      row.icon.grayed = !isOpen;
      row.title.textContent = artifactTitle(artifact);
      row.m_lab_desc.textContent = artifactSkill(artifact);
      row.m_isOpen.selectedIndex = Number(isOpen);
      row.m_state.selectedIndex = id === this.body ? 0 : 1;
      row.m_btn_install.onclick = () => this.choose(id);
      row.m_btn_uninstall.onclick = () => this.choose(0);
      row.m_btn_attrs.onclick = () => sendNotification(IDs.ID_OpenPanelInfoArtifact, id);
    });
    this.ui.m_list.selectedIndex = this.body ? 0 : -1;
  }

  private choose(artifact: number): void {
    this.body = artifact;
    this.draw();
    this.ui.m_list.scrollTo(0);
  }
}
