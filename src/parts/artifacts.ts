import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import { textOf } from '../config/texts.ts';
import type { Component } from '../platform/ui/component.ts';
import type { Controller } from '../platform/ui/controller.ts';
import type { RichText } from '../platform/ui/elements.ts';
import type { List } from '../platform/ui/list.ts';
import { type Artifact, levelIn } from '../state/artifacts.ts';
import { attrText } from './attributes.ts';

const skillRow = ({ skill }: Artifact) => ConfigProxy.instance.getNewSkillsDataById(skill.relevanceSkillIds);

const titled = (name: string, level: number, refine: number) =>
  replaceStr(textOf('@ArtifactName'), name, level, levelIn(refine));

/** Its name, with its levels. */
export const artifactTitle = ({ level, refine }: Artifact) => titled(level.name, level.lv, refine.id);

/** Its skill's name, with that of its levels. */
export const skillTitle = (artifact: Artifact) =>
  titled(skillRow(artifact)?.name ?? '', levelIn(artifact.skill.id), artifact.refine.id);

/** What its skill does. */
export const artifactSkill = (artifact: Artifact) =>
  replaceStr(skillRow(artifact)?.desc ?? '', artifact.refine.addValue);

/** What the levels of its skill add to the whole line-up, and which are reached. */
export function fillBoons<Row extends Component & { c1: Controller; n0: RichText }>(
  list: List<Row>,
  { id, skill }: Artifact,
): void {
  list.fill(ConfigProxy.instance.getArtifactSkillAttrById(id), (line, step, i) => {
    const reached = levelIn(skill.id) >= levelIn(step.id);
    const template = textOf(reached ? '@ArtifactSkillAttrActive' : '@ArtifactSkillAttrInactive');
    // each step adds an attribute to those of the one before
    const added = attrText(step.extraAttrAdd[i] ?? step.extraAttrAdd.at(-1), '+');
    line.c1.selectedIndex = reached ? 1 : 0;
    line.n0.text = replaceStr(template, levelIn(step.id), added);
  });
}
