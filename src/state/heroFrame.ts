import type { Ui } from '../platform/ui/component.ts';
import type { RichText } from '../platform/ui/elements.ts';
import { setPortrait } from '../shell/utils/portrait.ts';
import type { CardData } from './CardData.ts';
import { grade, RES } from './itemBox.ts';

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
