/*
 * Raises a player's artifacts in three separate ways: by level, by skill and by refinement. A
 * request finds the artifact, reads the config row of its present rank, refuses if that row names
 * no next one, pays the row's cost and moves the artifact's id on. Levels alone have experience in
 * between, so there one payment may not be enough.
 */
import {
  type ArtifactInfo,
  HPArtifactRefineSchema,
  HPArtifactSkillUpSchema,
  HPArtifactUpSchema,
} from '../../generated/protocol/Artifact_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Row, rule } from '../handler.ts';
import type { Player } from '../player.ts';
import { holds, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';

/** experience for each payment */
const STROKE = 10;

function artifactOf({ artifacts }: Player, id: number): ArtifactInfo {
  if (!artifacts[id]) throw new Refusal('artifactLocked');
  return artifacts[id];
}

/** Pays once, and answers whether that was enough for the next level. */
function strike(player: Player, artifact: ArtifactInfo): boolean {
  const { exp, nextId, cost } = find('artifactUp', artifact.levelId)!;
  if (!nextId) throw new Refusal('gearMaxGrade');
  pay(player, cost);
  artifact.levelExp += STROKE;
  if (artifact.levelExp < exp) return false;
  // What exceeds the need is carried over: 95 and a stroke of 10 against a need of 100 leave 5 for
  // the next level.
  artifact.levelExp -= exp;
  artifact.levelId = nextId;
  return true;
}

export const artifacts: Row[] = [
  rule(code.ARTIFACT_UP_C, HPArtifactUpSchema, (player, { artifactId, type: isAutomatic }) => {
    const artifact = artifactOf(player, artifactId);
    const { cost } = find('artifactUp', artifact.levelId)!;
    let isDone = strike(player, artifact);
    // The cost read above stays right all through the loop: the level id changes only when
    // `strike` returns true, and that ends the loop.
    while (isAutomatic && !isDone && cost.every(part => holds(player, part) >= part.itemCount)) {
      isDone = strike(player, artifact);
    }
  }),

  rule(code.ARTIFACT_SKILL_UP_C, HPArtifactSkillUpSchema, (player, { artifactId }) => {
    const artifact = artifactOf(player, artifactId);
    const { nextId, cost, limitLv } = find('artifactSkillUp', artifact.skillId)!;
    if (!nextId) throw new Refusal('gearMaxGrade');
    // `limitLv` is measured against the `lv` of the level's row, not against the row's id.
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
];
