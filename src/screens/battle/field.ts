import type { Ui } from '../../platform/ui/component.ts';
import type { ShownMode } from '../../state/battleModes.ts';
import { PlayerInfo } from '../../state/PlayerInfo.ts';

export type FightCard = Ui<'Com_card'>;

const OWN_ARTIFACT = 9;
const ENEMY_ARTIFACT = 19;

/** The place in the field (0 to 19) of someone in a battle record. */
export const placeOf = ({ type, pos }: { type: number; pos: number }) => (type === 1 ? pos - 1 : pos + 9);
/** Each side has the nine cells of its grid and a place for its artifact. */
export const hasPlace = ({ pos }: { pos: number }) => pos >= 1 && pos <= 10;
export const isEnemy = (place: number) => place > OWN_ARTIFACT;
export const isArtifact = (place: number) => place === OWN_ARTIFACT || place === ENEMY_ARTIFACT;

/** The middle of each place, in the field. Front rows face each other across the middle. */
export const PlayerPos = Array.from({ length: 20 }, (_, place) => {
  if (place === OWN_ARTIFACT) return { x: 113, y: 350 };
  if (place === ENEMY_ARTIFACT) return { x: 638, y: 350 };
  const cell = place % 10;
  const row = 102 * Math.floor(cell / 3);
  return { x: 125 + 250 * (cell % 3), y: isEnemy(place) ? 254 - row : 441 + row };
});

/** A record from the pool for whoever stands in a place. */
export const fighterAt = (place: number, facts: Partial<PlayerInfo>): PlayerInfo =>
  Object.assign(
    PlayerInfo.take(),
    {
      startX: PlayerPos[place].x,
      startY: PlayerPos[place].y,
      fightPos: (place % 10) + 1,
      fightIndex: place,
      fightType: isEnemy(place) ? 2 : 1,
      shenqiCount: 0,
    },
    facts,
  );

/** What the battle screen lends to those who draw on it. */
export interface Battlefield {
  ui: Ui<'zhandou_win'>;
  panelType: ShownMode;
  /** the screen is on the stage */
  isOnShow: boolean;
  /** a card for each place */
  fightItemArr: FightCard[];
  /** by their definitions, for what their camps gain together */
  heroIds: { own: number[]; enemy: number[] };
}
