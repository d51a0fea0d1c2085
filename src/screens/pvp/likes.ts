import { textOf } from '../../config/texts.ts';
import { SQWORSHIP_RANK_AND_GET_AWARD } from '../../net/requests/pvp.ts';
import { askOnce } from '../../parts/askOnce.ts';
import { toast } from '../../shell/toast.ts';
import { canLike, liked, likesLeft } from '../../state/rankings.ts';

/** a row with a button, and the count on it */
type Likeable = Record<'like' | 'likes', HTMLElement>;

/** Shows how many like a player who stands in a ranking; a tap likes him, too. */
export function drawLikes(row: Likeable, ranking: number, playerId: number, count = 0): void {
  row.likes.textContent = String(count);
  row.like.classList.toggle('grayed', !canLike(ranking, playerId));
  askOnce(row.like, () => like(ranking, playerId));
}

function like(ranking: number, playerId: number): boolean {
  // the server has yet to tell whom he has liked today
  if (!playerId || !liked(ranking)) return false;
  if (canLike(ranking, playerId)) {
    SQWORSHIP_RANK_AND_GET_AWARD.SendInfo(playerId, ranking);
    return true;
  }
  toast(textOf(likesLeft(ranking) ? '@HasGetWorShipToDay' : '@HasNoGetWorShipToDay'));
  return false;
}
