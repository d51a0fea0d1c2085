import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { setFrameSkillData } from '../../parts/attributes.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { InfoPopUp } from './InfoPopUp.ts';

type Skill = RowOf<'skills'>;

const { getNewSkillsDataById, getBuffBaseData } = ConfigProxy.instance;

/** of the window's page switch; the layout gives each its height */
const PLAIN = 0;
const WITH_EFFECTS = 1;
const OF_TREASURE = 2;

const isOfTreasure = ({ id }: Skill) => id > 700000 && id < 800000;

function coolDown({ cd, castRound }: Skill): string {
  if (!cd) return textOf('@NoCoolDownTime');
  return castRound
    ? replaceStr(textOf('@skillCdDesc1'), cd, castRound)
    : replaceStr(textOf('@skillCdDesc2'), cd);
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoSkill]: number;
  }
}

/** What a skill does, now and on its next level. */
export class PanelInfoSkillMediator extends InfoPopUp<'Com_Info_Win_Skill_Info', Skill> {
  static readonly NAME = 'PanelInfoSkillMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Skill_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoSkill]: (id: number) => this.openOn(getNewSkillsDataById(id), id) };

  draw(): void {
    const { ui, body: skill } = this;
    const effects = [...skill.extraBuff, ...skill.tempBuff].flatMap(({ id }) => getBuffBaseData(id) ?? []);
    setFrameSkillData(ui.comp_skill, skill, false);
    ui.lab_name.textContent = skill.name;
    ui.lab_desc.textContent = skill.desc;
    ui.lab_cd.text = coolDown(skill);
    ui.lab_level_up.textContent = skill.skillDesc === '0' ? textOf('@IsMaxLevel') : skill.skillDesc;
    if (isOfTreasure(skill)) ui.c1.selectedIndex = OF_TREASURE;
    else ui.c1.selectedIndex = effects.length ? WITH_EFFECTS : PLAIN;
    ui.list_effect.fill(effects, (line, effect) => {
      line.lab_name.textContent = `【${effect.name}】`;
      line.lab_desc.textContent = effect.desc;
    });
  }
}
