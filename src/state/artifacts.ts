import { ConfigProxy } from '../config/ConfigProxy.ts';
import { type RowOf, rowsOf } from '../config/store.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { RedType } from '../shell/RedType.ts';
import { ArtifactService } from './ArtifactService.ts';
import { canPay } from './items.ts';
import { CLAIMABLE, getTaskDataInfoById, OPEN, type State, taskProgress } from './tasks.ts';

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

/** They are unlocked one after the other. */
export const nextLocked = (): number | undefined =>
  rowsOf('artifactUnLock').find(({ id }) => !artifactOf(id)?.isOpen)?.id;

/** The one that the main line-up takes along; 0 for none, and for one that only a newer client would know. */
export function carried(): number {
  const id = ArtifactService.instance.GetLineUpArtifactId(GlobalVas.BattleNewType.MAIN_FB);
  return artifactOf(id) ? id : 0;
}

/** The tasks that unlock an artifact, in their order. One that the server hasn't told of is still to do. */
export function unlockTasks(id: number) {
  const ids = ConfigProxy.instance.getArtifactUnlockDataById(id)?.unlockTaskIds.split('_') ?? [];
  return ids.flatMap(taskId => {
    const row = ConfigProxy.instance.getTaskDataById(Number(taskId));
    if (!row) return [];
    const { schedule = 0, state = OPEN } = getTaskDataInfoById(row.id) ?? {};
    return [{ ...taskProgress(row, schedule), row, state: state as State }];
  });
}

/** Something that was done for the next artifact waits to be taken. */
export const canClaimForArtifact = () =>
  unlockTasks(nextLocked() ?? 0).some(({ state }) => state === CLAIMABLE);

/** What can be paid for now, by the red dot that says so. */
const RISES = {
  [RedType.RED_ARTIFACT_UP]: ({ level }: Artifact) => level.exp > 0 && canPay(level.cost),
  [RedType.RED_ARTIFACT_SKILL_UP]: ({ skill, level }: Artifact) =>
    skill.nextId > 0 && level.lv >= skill.limitLv && canPay(skill.cost),
  [RedType.RED_ARTIFACT_UP_REFINE]: ({ refine }: Artifact) => refine.nextId > 0 && canPay(refine.cost),
};

/**
 * Whether the artifact that the main line-up takes along or, without one, the last can rise: others can wait. None does
 * before all are there.
 */
export function canRise(red: keyof typeof RISES): boolean {
  const artifact = nextLocked() ? undefined : artifactOf(carried() || rowsOf('artifactUnLock').length);
  return !!artifact && RISES[red](artifact);
}
