import { textOf } from '../../config/texts.ts';
import { SQWORSHIP_RANK_AND_GET_AWARD } from '../../net/requests/pvp.ts';
import { toast } from '../../shell/toast.ts';
import { canLike, liked, likesLeft } from '../../state/rankings.ts';

/** a row with a button, and the count on it */
type Likeable = Record<'like' | 'likes', HTMLElement>;

/** Shows how many like a player who stands in a ranking; a tap likes him, too. */
export function drawLikes(row: Likeable, ranking: number, playerId: number, count = 0): void {
  row.likes.textContent = String(count);
  row.like.classList.toggle('grayed', !canLike(ranking, playerId));
  row.like.onclick = () => like(ranking, playerId);
}

function like(ranking: number, playerId: number): void {
  // the server has yet to tell whom he has liked today
  if (!playerId || !liked(ranking)) return;
  if (canLike(ranking, playerId)) SQWORSHIP_RANK_AND_GET_AWARD.SendInfo(playerId, ranking);
  else toast(textOf(likesLeft(ranking) ? '@HasGetWorShipToDay' : '@HasNoGetWorShipToDay'));
}
