import { create } from '@bufbuild/protobuf';
import {
  type ArtifactInfo,
  ArtifactInfoSchema,
  HPArtifactInfoSyncSchema,
  HPArtifactRefineSchema,
  HPArtifactSkillUpSchema,
  HPArtifactUpSchema,
} from '../../generated/protocol/Artifact_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';
import { type Feature, rule } from '../feature.ts';
import type { Player } from '../player.ts';
import { canPay, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { each } from '../told.ts';

class State {
  artifacts: Record<number, ArtifactInfo> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** experience for each payment */
const STROKE = 10;

function artifactOf({ artifacts }: Player, id: number): ArtifactInfo {
  if (!artifacts[id]) throw new Refusal('artifactLocked');
  return artifacts[id];
}

/** One that has just been unlocked, or has grown since. */
function forged({ id, initLevelId, initSkillId, initRefineId }: RowOf<'artifactUnLock'>, grown = 0) {
  return create(ArtifactInfoSchema, {
    Id: id,
    levelId: initLevelId + 10 * grown,
    skillId: initSkillId + grown,
    refineId: initRefineId + grown,
  });
}

/** Pays once, and answers whether that was enough for the next level. */
function strike(player: Player, artifact: ArtifactInfo): boolean {
  const { exp, nextId, cost } = find('artifactUp', artifact.levelId)!;
  if (!nextId) throw new Refusal('gearMaxGrade');
  pay(player, cost);
  artifact.levelExp += STROKE;
  if (artifact.levelExp < exp) return false;
  artifact.levelExp -= exp;
  artifact.levelId = nextId;
  return true;
}

export default {
  lock: 'artifacts',
  state: State,

  demo({ artifacts }) {
    for (const row of rowsOf('artifactUnLock')) artifacts[row.id] = forged(row, row.id);
  },

  // each is unlocked by the last reward of its tasks
  settle({ artifacts, claimed }) {
    for (const row of rowsOf('artifactUnLock')) {
      const isEarned = row.unlockTaskIds.split('_').every(id => claimed.tasks.has(Number(id)));
      if (isEarned) artifacts[row.id] ??= forged(row);
    }
  },

  news: [each(code.ARTIFACT_SYNC_S, HPArtifactInfoSyncSchema, 'artifactInfo', ({ artifacts }) => artifacts)],

  dots: {
    // it waits to be taken along
    [RedType.RED_UNLOCK_ARTIFACT]: ({ artifacts, lineUps }) =>
      Object.keys(artifacts).length > 0 && !lineUps[1]?.Roles.some(({ Pos }) => Pos === ARTIFACT),
  },

  goals: {
    [Goal.UN_LOCK_GOD]: ({ artifacts }) => Object.keys(artifacts).length,
    [Goal.GOD_UP]: ({ artifacts }) =>
      Math.max(0, ...Object.values(artifacts).map(({ levelId }) => levelId % 10_000)),
  },

  requests: [
    rule(code.ARTIFACT_UP_C, HPArtifactUpSchema, (player, { artifactId, type: isAutomatic }) => {
      const artifact = artifactOf(player, artifactId);
      const { cost } = find('artifactUp', artifact.levelId)!;
      let isDone = strike(player, artifact);
      while (isAutomatic && !isDone && canPay(player, cost)) {
        isDone = strike(player, artifact);
      }
    }),

    rule(code.ARTIFACT_SKILL_UP_C, HPArtifactSkillUpSchema, (player, { artifactId }) => {
      const artifact = artifactOf(player, artifactId);
      const { nextId, cost, limitLv } = find('artifactSkillUp', artifact.skillId)!;
      if (!nextId) throw new Refusal('gearMaxGrade');
      if (find('artifactUp', artifact.levelId)!.lv < limitLv) throw new Refusal('notReached');
      pay(player, cost);
      artifact.skillId = nextId;
    }),

    rule(code.ARTIFACT_REFINE_UP_C, HPArtifactRefineSchema, (player, { artifactId }) => {
      const artifact = artifactOf(player, artifactId);
      const { nextId, cost } = find('artifactRefineUp', artifact.refineId)!;
      if (!nextId) throw new Refusal('gearMaxGrade');
      pay(player, cost);
      artifact.refineId = nextId;
    }),
  ],
} satisfies Feature;
