/** A hero, what he wears and his skills, as his windows show them. */

import type { RuneInfo } from '../../../generated/protocol/Rune_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { setFrameSkillData } from '../../parts/attributes.ts';
import { drawHero, LENT_LEVEL } from '../../parts/heroCards.ts';
import { drawItemBox, type ItemBox, setEquipFrame, setRuneFrame } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { showDot } from '../../shell/dots.ts';
import { type CardData, EQUIP_SLOTS, RUNE_SLOTS } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { chain } from '../../state/chain.ts';

const { getEquNewDataByID, getRuneDataById, getNewSkillsDataById, getCardStarDataByStarId, getCardDataByID } =
  ConfigProxy.instance;

export function drawPortrait(ui: Ui<'Com_Role_Portrait'>, name: HTMLElement, hero: CardData): void {
  const { face, m_camp: camp, m_lab_level: level, m_stars: stars } = ui;
  const parts = { face, camp, name, level, stars };
  drawHero(parts, hero, `Lv.${hero.resonancelevel || hero.level}`, 'single_deep', 'large');
  level.style.color = hero.resonancelevel ? LENT_LEVEL : '';
  ui.m_lab_kind.textContent = `${textOf(`@camp_${hero.camp}`)} · ${textOf(`@profession_${hero.type}`)}`;
  ui.m_lab_power.textContent = String(hero.power);
  ui.m_list_equip.fill(placesOf(hero), drawPlace);
}

export const storyOf = ({ defId }: CardData) => `　　${getCardDataByID(defId)?.desc2 ?? ''}`;

export interface Place {
  part: number;
  /** 0: no equipment */
  equip: number;
  rune?: RuneInfo;
  /** what the hero lacks to use it */
  lock?: string;
  /** the player has something better for it */
  isBeaten: boolean;
}

const NEEDS = { level: '@LevelInfo', star: '@StarInfo' };

/** Four for equipment, then two for treasures. */
function placesOf(hero: CardData): Place[] {
  const service = CardService.instance;
  // nobody in the book wears anything
  const isOwned = hero.id !== '';
  const equipment = EQUIP_SLOTS.map((slot, i) => ({
    part: i + 1,
    equip: hero[slot],
    isBeaten: isOwned && service.checkHasBetterEquipByPart(i + 1, hero[slot]),
  }));
  const treasures = RUNE_SLOTS.map(({ slot, needs, least }, i) => {
    const rune = hero[slot];
    const lock = !rune && hero[needs] < least ? replaceStr(textOf(NEEDS[needs]), least) : undefined;
    const isBeaten = isOwned && !lock && service.checkHasBetterRuneByPart(i + 1, rune);
    return { part: EQUIP_SLOTS.length + i + 1, equip: 0, rune, lock, isBeaten };
  });
  return [...equipment, ...treasures];
}

/** The sign of a treasure's place, whichever it is. */
const TREASURE = 5;

function drawPlace(box: ItemBox, { part, equip, rune, lock, isBeaten }: Place): void {
  const worn = getEquNewDataByID(equip);
  const treasure = rune && getRuneDataById(rune.defId);
  if (worn) setEquipFrame(box, worn);
  else if (treasure) setRuneFrame(box, treasure);
  else drawItemBox(box, { part: Math.min(part, TREASURE) }, lock);
  box.grayed = lock !== undefined;
  showDot(box, isBeaten);
}

/** All but the normal attack. A locked one tells the step that opens it. */
export function fillSkills(list: List<Ui<'Comp_Skill'>>, { defId, starId, step }: CardData): void {
  const steps = [...chain('cardSteps', getCardDataByID(defId)?.stepsDefId ?? 0)];
  const [, ...skills] = getCardStarDataByStarId(starId)?.skills ?? [];
  list.fill(skills, (frame, id, i) => {
    const skill = getNewSkillsDataById(id);
    if (skill) setFrameSkillData(frame, skill);
    const opens = steps.find(({ skillNum }) => skillNum > i + 1)?.steps ?? 0;
    if (opens <= step) return;
    frame.m_icon.grayed = true;
    frame.m_lab_level.textContent = `${opens}阶开启`;
  });
}
