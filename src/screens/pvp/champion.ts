import type { RankItemInfo } from '../../../generated/protocol/ProfRank_pb.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { faceOf } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { GUILDS, HEROES } from '../../state/rankings.ts';
import { rankIcon, valueText } from './rankTexts.ts';

/** The hero by whom a player stands in a ranking of heroes. */
export function heroOf({ param = '' }: RankItemInfo) {
  const [, DefId, LvDefId, star] = param.split('_').map(Number);
  return { DefId, LvDefId, StarDefId: 100 * DefId + star };
}

function faceIn(type: number, first: RankItemInfo): string {
  if (type === GUILDS) return rankIcon(type);
  return type >= HEROES ? portraitOf(heroOf(first).DefId) : faceOf(first.Name);
}

/** Shows who stands first in a ranking. That nobody does is said only once the server has told the ranking. */
export function drawChampion(
  part: Ui<'Com_Rank_Champion'>,
  type: number,
  isTold: boolean,
  first?: RankItemInfo,
): void {
  part.m_c3.selectedIndex = first ? 0 : 1;
  part.nobody.toggleAttribute('data-untold', !isTold);
  part.el.dataset.type = String(type);
  part.icon.url = rankIcon(type);
  if (!first) return;
  part.face.url = faceIn(type, first);
  part.name.textContent = first.Name;
  part.value.textContent = valueText(type, first.FightValue);
}
