import { setFrameSetFightNew } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { Attr } from '../../state/attributes.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getLineUpInfoByIndex } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { boonsOf, fullLife } from '../../state/planes.ts';

/** with which the player fights his way up the river */
export const LINE_UP = GlobalVas.BattleNewType.WeiMian;

/** What a fighter's place shows. */
export const [FREE, NONE, FIGHTER] = [0, 1, 2];

/** What the run has left of each hero who has fought in it, by his id; all others are unhurt. */
export const livesLeft = (): Map<string, number> =>
  new Map(MainPlayerData.planesInfo?.planesCardInfo.map(({ id, hp }) => [id, Number(hp)]));

export const fallenHeroes = (): string[] => [...livesLeft()].filter(([, life]) => !life).map(([id]) => id);

/** Who of the line-up fights, by his place. */
export const fighters = () => getLineUpInfoByIndex(LINE_UP)?.Roles.filter(({ Pos }) => Pos <= 9) ?? [];

function artifactLife(): number {
  const { artifact, GetLevelConfig, GetLineUpArtifactId } = ArtifactService.instance;
  const level = GetLevelConfig(artifact[GetLineUpArtifactId(LINE_UP)]?.levelId ?? 0);
  return level?.extraAttrAdd[0]?.attrValue ?? 0;
}

/** A hero's whole life in this run, and what is left of it. */
export function lifeOf(hero: CardData): { full: number; left: number } {
  const life = CardService.instance.getCardDataAttr(hero.id, Attr.life) ?? 0;
  const boons = boonsOf(MainPlayerData.planesInfo?.chooseSkillIds ?? []);
  const full = fullLife(life, boons, hero, artifactLife());
  return { full, left: Math.min(full, livesLeft().get(hero.id) ?? full) };
}

export function showLife(place: Ui<'BattleField_Comp_Fighter'>, left: number, full: number): void {
  Object.assign(place.m_n1, { max: full, value: left, titleText: `${Math.ceil((100 * left) / full || 0)}%` });
  place.m_c2.selectedIndex = left > 0 ? 0 : 1;
}

/** Shows one of the player's heroes, with what the run has left of him. */
export function showOwnFighter(place: Ui<'BattleField_Comp_Fighter'>, hero: CardData): void {
  const record = CardService.instance.getCardServerDataById(hero.id);
  if (record) setFrameSetFightNew(place.m_n7, record);
  const { left, full } = lifeOf(hero);
  place.m_c3.selectedIndex = FIGHTER;
  showLife(place, left, full);
}
