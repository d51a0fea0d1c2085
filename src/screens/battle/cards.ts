import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { drawHero } from '../../parts/heroCards.ts';
import { RES } from '../../parts/itemBox.ts';
import { stopTweens } from '../../platform/tween.ts';
import type { PlayerInfo } from '../../state/PlayerInfo.ts';
import { clearAllbuffContent, showBuffs } from './buffs.ts';
import { type FightCard, isArtifact, isEnemy, PlayerPos } from './field.ts';

/** pages of a card */
const FIGHTER = 0;
const EMPTY = 1;
const ARTIFACT = 2;

const TOP_LEVEL = 340;
const FULL_CHARGE = 3;

/** Back to an empty place, with nothing moving. */
export function clearCard(card: FightCard, place: number): void {
  stopTweens(card);
  stopTweens(card.m_hp);
  Object.assign(card, PlayerPos[place], { alpha: 1, scale: 1 });
  card.el.style.zIndex = '';
  card.c1.selectedIndex = isArtifact(place) ? ARTIFACT : EMPTY;
  card.m_hp.value = 100;
  card.m_artifact.hidden = true;
  card.m_buffs.clear();
  clearAllbuffContent(card);
}

export const healthOf = ({ curHP, maxHP }: Pick<PlayerInfo, 'curHP' | 'maxHP'>) =>
  maxHP > 0 ? (100 * curHP) / maxHP : 0;

const heroOf = ({ oneCha }: PlayerInfo) => ConfigProxy.instance.getCardDataByID(oneCha?.id ?? 0);

/** Shows a fighter as he is now. */
export function setFitemCardInfo(
  card: FightCard,
  fighter: PlayerInfo,
  hero: { camp: number; type?: number } | undefined = heroOf(fighter),
): void {
  const { fightIndex, fightName, curHP, level, star } = fighter;
  Object.assign(card, PlayerPos[fightIndex], { alpha: curHP > 0 ? 1 : 0 });
  card.el.classList.toggle('enemy', isEnemy(fightIndex));
  card.c1.selectedIndex = isArtifact(fightIndex) ? ARTIFACT : FIGHTER;
  card.m_hp.value = healthOf(fighter);
  showBuffs(card, fighter.buffArr);
  if (isArtifact(fightIndex)) {
    card.m_artifact.hidden = false;
    card.m_artifactIcon.url = `${RES}artifact_${fighter.oneCha?.id}`;
    card.m_artifactName.textContent = fightName;
    card.m_charge.value = (100 * fighter.shenqiCount) / FULL_CHARGE;
    return;
  }
  const { face, m_camp: camp, m_name: name, m_level, m_star: stars, m_profession: profession } = card;
  const shown = { name: fightName, camp: hero?.camp ?? 0, type: hero?.type, star };
  drawHero(
    { face, camp, name, level: m_level, stars, profession },
    shown,
    `Lv.${Math.min(level, TOP_LEVEL)}`,
  );
}
