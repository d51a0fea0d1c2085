import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { attrText, fillAttributes } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { InfoPopUp } from './InfoPopUp.ts';

interface Artifact {
  id: number;
  level: RowOf<'artifactUp'>;
  refine: RowOf<'artifactRefineUp'>;
  skill: RowOf<'artifactSkillUp'>;
}

/** The ids of refine and skill levels begin with two digits for the artifact. */
const levelIn = (id: number) => Number(String(id).slice(2));

/** An artifact as the player has it, or as it would begin. */
function artifactOf(id: number): Artifact | undefined {
  const { artifact, GetLevelConfig, GetRefineConfig, GetSkillConfig } = ArtifactService.instance;
  const first = { levelId: 10000 * id + 1, refineId: 1000 * id, skillId: 1000 * id + 1 };
  const { levelId = 0, refineId = 0, skillId = 0 } = artifact[id]?.Id ? artifact[id] : first;
  const [level, refine, skill] = [
    GetLevelConfig(levelId),
    GetRefineConfig(refineId),
    GetSkillConfig(skillId),
  ];
  return level && refine && skill && { id, level, refine, skill };
}

export class PanelInfoArtifactMediator extends InfoPopUp<'Com_Info_Win_Artifact_Info', Artifact> {
  static readonly NAME = 'PanelInfoArtifactMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Artifact_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoArtifact]: (id: number) => this.openOn(artifactOf(id), id) };

  draw(): void {
    const { ui } = this;
    const { id, level, refine, skill } = this.body;
    const refined = levelIn(refine.id);
    const skillText = ConfigProxy.instance.getNewSkillsDataById(skill.relevanceSkillIds)?.desc ?? '';
    ui.icon.url = `${RES}artifact_${id}`;
    ui.lab_name.textContent = replaceStr(textOf('@ArtifactName'), level.name, level.lv, refined);
    ui.lab_desc.textContent = replaceStr(skillText, refine.addValue);
    ui.comp_refine.n0.textContent = replaceStr(textOf('@ArtifactRefineInfo'), refined, refine.addValue);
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
