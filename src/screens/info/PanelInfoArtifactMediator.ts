import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { type Artifact, artifactOf, artifactSkill, artifactTitle, levelIn } from '../../parts/artifacts.ts';
import { attrText, fillAttributes } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { InfoPopUp } from './InfoPopUp.ts';

export class PanelInfoArtifactMediator extends InfoPopUp<'Com_Info_Win_Artifact_Info', Artifact> {
  static readonly NAME = 'PanelInfoArtifactMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Artifact_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoArtifact]: (id: number) => this.openOn(artifactOf(id), id) };

  draw(): void {
    const { ui } = this;
    const { id, level, refine, skill } = this.body;
    ui.icon.url = `${RES}artifact_${id}`;
    ui.lab_name.textContent = artifactTitle(this.body);
    ui.lab_desc.textContent = artifactSkill(this.body);
    ui.comp_refine.n0.textContent = replaceStr(
      textOf('@ArtifactRefineInfo'),
      levelIn(refine.id),
      refine.addValue,
    );
    fillAttributes(ui.list_attr, level.extraAttrAdd, ':');

    const steps = ConfigProxy.instance.getArtifactSkillAttrById(id);
    ui.list_skill_attr.fill(steps, (line, step, i) => {
      const reached = levelIn(skill.id) >= levelIn(step.id);
      const template = textOf(reached ? '@ArtifactSkillAttrActive' : '@ArtifactSkillAttrInactive');
      // each step adds an attribute to those of the one before
      const added = attrText(step.extraAttrAdd[i] ?? step.extraAttrAdd.at(-1), '+');
      line.c1.selectedIndex = reached ? 1 : 0;
      line.n0.text = replaceStr(template, levelIn(step.id), added);
    });
  }
}
