import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import type { RowOf } from '../config/store.ts';
import { textOf } from '../config/texts.ts';
import { ArtifactService } from '../state/ArtifactService.ts';

export interface Artifact {
  id: number;
  /** the player has it */
  isOpen: boolean;
  level: RowOf<'artifactUp'>;
  refine: RowOf<'artifactRefineUp'>;
  skill: RowOf<'artifactSkillUp'>;
}

/** The ids of refine and skill levels begin with two digits for the artifact. */
export const levelIn = (id: number) => Number(String(id).slice(2));

/** An artifact as the player has it, or as it would begin. */
export function artifactOf(id: number): Artifact | undefined {
  const { artifact, GetLevelConfig, GetRefineConfig, GetSkillConfig } = ArtifactService.instance;
  const isOpen = !!artifact[id]?.Id;
  const first = { levelId: 10000 * id + 1, refineId: 1000 * id, skillId: 1000 * id + 1 };
  const { levelId = 0, refineId = 0, skillId = 0 } = isOpen ? artifact[id] : first;
  const [level, refine, skill] = [
    GetLevelConfig(levelId),
    GetRefineConfig(refineId),
    GetSkillConfig(skillId),
  ];
  return level && refine && skill && { id, isOpen, level, refine, skill };
}

/** Its name, with its levels. */
export const artifactTitle = ({ level, refine }: Artifact) =>
  replaceStr(textOf('@ArtifactName'), level.name, level.lv, levelIn(refine.id));

/** What its skill does. */
export const artifactSkill = ({ skill, refine }: Artifact) =>
  replaceStr(ConfigProxy.instance.getNewSkillsDataById(skill.relevanceSkillIds)?.desc ?? '', refine.addValue);
