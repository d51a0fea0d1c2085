import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import type { PortraitSize } from '../config/portraitFile.ts';
import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { Pic, RichText } from '../platform/ui/elements.ts';
import type { CardData } from '../state/CardData.ts';
import { CardService } from '../state/CardService.ts';
import { grade, RES } from './itemBox.ts';
import { portraitOf } from './portrait.ts';

/** What all cards of heroes have, whatever their layout calls it. */
interface Card {
  face: Pic;
  camp: Pic;
  name: HTMLElement;
  level: HTMLElement;
  stars: Ui<'Comp_Hero_Star'>;
  /** on some it stands in words */
  profession?: Pic;
}
/** Who has no `defId` is known by his name. */
type Hero = Pick<CardData, 'name' | 'camp' | 'star'> & Partial<Pick<CardData, 'defId' | 'type'>>;

/** Shows a hero or an enemy on any card. The camp's picture, of one of two kinds, also colours the ground. */
export function drawHero(
  card: Card,
  hero: Hero,
  level: string,
  seal: 'rect' | 'single_deep' = 'rect',
  size?: PortraitSize,
): void {
  card.face.url = portraitOf(hero.defId || hero.name, size);
  card.camp.url = `${RES}roleCamp_${seal}_${hero.camp}`;
  card.name.textContent = hero.name;
  card.level.textContent = level;
  card.stars.m_c1.selectedIndex = grade(hero.star - 1);
  card.stars.m_lab_star.textContent = String(hero.star);
  if (card.profession) card.profession.url = hero.type ? `${RES}zhiye_${hero.type}` : '';
}

/** The two upright frames call their parts alike. */
export const upright = (frame: Ui<'Comp_Hero_Head'> | Ui<'Comp_Hero_Line_Up'>): Card => ({
  face: frame.face,
  camp: frame.m_zhongzu_2,
  name: frame.m_name,
  level: frame.m_lv,
  stars: frame.m_star,
  profession: frame.m_zhiye_2,
});

/** How a hero's name is written, by his grade from 0 to 5. */
const NAMES = [
  { fill: 'FFFFFF', edge: '#000000' },
  { fill: 'C8FBBB', edge: '#234402' },
  { fill: 'ABFCEC', edge: '#074283' },
  { fill: 'FFCAF8', edge: '#4B0163' },
  { fill: 'FDE2BB', edge: '#584404' },
  { fill: 'FED6D6', edge: '#743104' },
];
/** of a level that a hero has from a resonance cell */
export const LENT_LEVEL = '#0099FF';

export function SetHeroNameColor(field: RichText, name: string, quality: number): void {
  const { fill, edge } = NAMES[grade(quality)];
  field.textContent = name;
  field.style.color = `#${fill}`;
  field.style.setProperty('--edge', edge);
}

/** Shows a hero, the player's or any other, in the common frame; `inLineUp` marks him. */
export function SetHeroFrameComponentStyle(
  frame: Ui<'Comp_Hero_Head'>,
  hero: Hero & Pick<CardData, 'type' | 'level'> & Partial<Pick<CardData, 'resonancelevel'>>,
  inLineUp = false,
): void {
  const quality = grade(hero.star - 1);
  drawHero(upright(frame), hero, `Lv.${hero.resonancelevel || hero.level}`, 'single_deep');
  SetHeroNameColor(frame.m_name, hero.name, quality);
  frame.m_lv.style.color = hero.resonancelevel ? LENT_LEVEL : '#000000';
  frame.m_BG.url = `${RES}Hero_BG_${quality}`;
  frame.m_c1.selectedIndex = inLineUp ? 1 : 0;
}

/** A hero by the rows that describe him, and by his id on the server, which tells more when the player owns him. */
export interface HeroRef {
  Id?: string;
  DefId: number;
  StarDefId: number;
  LvDefId: number;
}

const config = ConfigProxy.instance;

/** Who is not the player's own is a hero of the table, or in some places an enemy. */
function heroOf({ Id, DefId, StarDefId, LvDefId }: HeroRef, isEnemy = false) {
  const owned = Id ? CardService.instance.getCardDataById(Id) : undefined;
  const row = isEnemy ? config.getmonsterNewData(DefId) : config.getCardDataByID(DefId);
  const { name = '', type = 0, camp = 0 } = owned ?? row ?? {};
  const defId = owned || !isEnemy ? DefId : 0;
  const star = owned?.star ?? config.getCardStarDataByStarId(StarDefId)?.star ?? 1;
  const lent = owned?.resonancelevel ?? 0;
  const level = lent || (owned?.level ?? config.getCardLvDataByLvId(LvDefId)?.lv ?? 1);
  return { defId, name, type, camp, star, level, lent, owned };
}

export function setFrameRoleRect(frame: Ui<'Comp_Hero_Rect'>, ref: HeroRef): void {
  const { face, m_loader_camp: camp, m_lab_name: name, m_lab_level: level, m_comp_star: stars } = frame;
  const hero = heroOf(ref);
  drawHero({ face, camp, name, level, stars }, hero, `Lv.${hero.level}`);
  if (hero.owned) level.style.color = hero.lent ? '#01811A' : '#FFFFFF';
  frame.m_lab_profession.textContent = textOf(`@profession_${hero.type}`);
}

/** Shows an own hero or a monster. */
export function setFrameSetFightNew(frame: Ui<'Comp_Hero_Line_Up'>, ref: HeroRef): void {
  const hero = heroOf(ref, true);
  drawHero(upright(frame), hero, replaceStr(textOf('@LevelInfo'), hero.level), 'single_deep');
  if (hero.owned) frame.m_lv.style.color = hero.lent ? LENT_LEVEL : '#000000';
  frame.m_Pinzhi.selectedIndex = grade(hero.star - 1);
}

export function setFrameHero(frame: Ui<'Comp_Hero_Head'>, ref: HeroRef): void {
  const hero = heroOf(ref);
  drawHero(upright(frame), hero, `Lv.${hero.level}`, 'single_deep');
  SetHeroNameColor(frame.m_name, hero.name, 1);
  frame.m_BG.url = `${RES}Hero_BG_${grade(hero.star - 1)}`;
}
