import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { Pic, RichText } from '../platform/ui/elements.ts';
import type { CardData } from '../state/CardData.ts';
import { CardService } from '../state/CardService.ts';
import { grade, RES } from './itemBox.ts';
import { setPortrait } from './portrait.ts';

/** How a hero's name is written, by his grade from 0 to 5. */
const NAMES = [
  { fill: 'FFFFFF', edge: '#000000' },
  { fill: 'C8FBBB', edge: '#234402' },
  { fill: 'ABFCEC', edge: '#074283' },
  { fill: 'FFCAF8', edge: '#4B0163' },
  { fill: 'FDE2BB', edge: '#584404' },
  { fill: 'FED6D6', edge: '#743104' },
];
const OWN_LEVEL = '#000000';
const LENT_LEVEL = '#0099FF';

export function SetHeroNameColor(field: RichText, name: string, quality: number): void {
  const { fill, edge } = NAMES[grade(quality)];
  field.text = `[color=#${fill}]${name}[/color]`;
  field.style.webkitTextStrokeColor = edge;
}

type Shown = Pick<CardData, 'name' | 'camp' | 'type' | 'star' | 'level'> &
  Partial<Pick<CardData, 'resonancelevel'>>;

/** Shows a hero, the player's or any other, in the common frame; `inLineUp` marks him. */
export function SetHeroFrameComponentStyle(frame: Ui<'Comp_Hero_Head'>, hero: Shown, inLineUp = false): void {
  const quality = grade(hero.star - 1);
  frame.m_BG.url = `${RES}Hero_BG_${quality}`;
  frame.m_zhongzu_2.url = `${RES}roleCamp_single_deep_${hero.camp}`;
  frame.m_zhiye_2.url = `${RES}zhiye_${hero.type}`;
  setPortrait(frame, hero.name, hero.type);
  frame.m_c1.selectedIndex = inLineUp ? 1 : 0;
  SetHeroNameColor(frame.m_name, hero.name, quality);
  frame.m_lv.textContent = `Lv.${hero.resonancelevel || hero.level}`;
  frame.m_lv.style.color = hero.resonancelevel ? LENT_LEVEL : OWN_LEVEL;
  frame.m_star.m_c1.selectedIndex = quality;
  frame.m_star.m_lab_star.textContent = String(hero.star);
}

/** A hero by the rows that describe him, and by his id on the server, which tells more when the player owns him. */
export interface HeroRef {
  Id?: string;
  DefId: number;
  StarDefId: number;
  LvDefId: number;
}

/** How a kind of hero frame differs from the others in what they all show. */
interface HeroFrame {
  camp: string;
  level(level: number): string;
  /** the row of one who is not the player's */
  row(id: number): { name: string; type: number; camp: number } | undefined;
  /** the colour of a level: his own, or one lent by a resonance cell */
  colors?: [own: string, lent: string];
}
const { getCardDataByID, getmonsterNewData } = ConfigProxy.instance;
const HEAD: HeroFrame = {
  camp: 'roleCamp_single_deep_',
  level: level => `Lv.${level}`,
  row: getCardDataByID,
};
const RECT: HeroFrame = { ...HEAD, camp: 'roleCamp_rect_', colors: ['#FFFFFF', '#01811A'] };
const LINE_UP: HeroFrame = {
  ...HEAD,
  level: level => replaceStr(textOf('@LevelInfo'), level),
  row: getmonsterNewData,
  colors: ['#000000', '#0099FF'],
};

interface HeroParts {
  face: HTMLElement;
  weapon: Pic;
  camp: Pic;
  level: HTMLElement;
  stars: Ui<'Comp_Hero_Star'>;
}

/** Shows what all hero frames have in common; answers what they show each in their way. */
function setHero(kind: HeroFrame, parts: HeroParts, { Id, DefId, StarDefId, LvDefId }: HeroRef) {
  const config = ConfigProxy.instance;
  const owned = Id ? CardService.instance.getCardDataById(Id) : undefined;
  const { name = '', type = 0, camp = 0 } = owned ?? kind.row(DefId) ?? {};
  const star = owned?.star ?? config.getCardStarDataByStarId(StarDefId)?.star ?? 1;
  const lent = owned?.resonancelevel ?? 0;
  const level = lent || (owned?.level ?? config.getCardLvDataByLvId(LvDefId)?.lv ?? 1);

  parts.camp.url = `${RES}${kind.camp}${camp}`;
  parts.level.textContent = kind.level(level);
  if (owned && kind.colors) parts.level.style.color = kind.colors[lent ? 1 : 0];
  parts.stars.m_c1.selectedIndex = grade(star - 1);
  parts.stars.m_lab_star.textContent = String(star);
  setPortrait(parts, name, type);
  return { name, type, star };
}

export function setFrameRoleRect(frame: Ui<'Comp_Hero_Rect'>, hero: HeroRef): void {
  const { face, weapon, m_loader_camp: camp, m_lab_level: level, m_comp_star: stars } = frame;
  const { name, type } = setHero(RECT, { face, weapon, camp, level, stars }, hero);
  frame.m_lab_name.textContent = name;
  frame.m_lab_profession.textContent = textOf(`@profession_${type}`);
}

/** Shows an own hero or a monster. */
export function setFrameSetFightNew(frame: Ui<'Comp_Hero_Line_Up'>, hero: HeroRef): void {
  const { face, weapon, m_zhongzu_2: camp, m_lv: level, m_star: stars } = frame;
  const { name, type, star } = setHero(LINE_UP, { face, weapon, camp, level, stars }, hero);
  frame.m_name.textContent = name;
  frame.m_zhiye_2.url = `${RES}zhiye_${type}`;
  frame.m_Pinzhi.selectedIndex = grade(star - 1);
}

export function setFrameHero(frame: Ui<'Comp_Hero_Head'>, hero: HeroRef): void {
  const { face, weapon, m_zhongzu_2: camp, m_lv: level, m_star: stars } = frame;
  const { name, type, star } = setHero(HEAD, { face, weapon, camp, level, stars }, hero);
  SetHeroNameColor(frame.m_name, name, 1);
  frame.m_zhiye_2.url = `${RES}zhiye_${type}`;
  frame.m_BG.url = `${RES}Hero_BG_${grade(star - 1)}`;
}
