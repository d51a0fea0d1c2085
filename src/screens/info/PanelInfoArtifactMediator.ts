import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { artifactSkill, artifactTitle, fillBoons } from '../../parts/artifacts.ts';
import { RES } from '../../parts/itemBox.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { type Artifact, artifactOf, levelIn } from '../../state/artifacts.ts';
import { fillAttributes } from './fillAttributes.ts';
import { InfoPopUp } from './InfoPopUp.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoArtifact]: number;
  }
}

export class PanelInfoArtifactMediator extends InfoPopUp<'Com_Info_Win_Artifact_Info', Artifact> {
  static readonly NAME = 'PanelInfoArtifactMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Artifact_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoArtifact]: (id: number) => this.openOn(artifactOf(id), id) };

  draw(): void {
    const { ui } = this;
    const { id, level, refine } = this.body;
    ui.icon.url = `${RES}artifact_${id}`;
    ui.lab_name.textContent = artifactTitle(this.body);
    ui.lab_desc.textContent = artifactSkill(this.body);
    ui.comp_refine.n0.textContent = replaceStr(
      textOf('@ArtifactRefineInfo'),
      levelIn(refine.id),
      refine.addValue,
    );
    fillAttributes(ui.list_attr, level.extraAttrAdd, ':');
    fillBoons(ui.list_skill_attr, this.body);
  }
}
