/*
 * Shows the skills that treasures may carry, on one tab for each of three levels. Every tab has
 * its own Skills page, but all pages draw into the same component, so the list holds whatever the
 * page drawn last has put there.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { fillSkills } from './lines.ts';

const LEVELS = [1, 3, 5];

/** The skills of one level. All levels share the list. */
class Skills extends WindowComponent<'Com_Equip_Skills'> {
  /**
   * Field initialisers run after super(ui) has returned, so this.ui can be read here.
   */
  fromTop = this.ui.m_list_skill;

  constructor(
    ui: Ui<'Com_Equip_Skills'>,
    private readonly level: number,
  ) {
    super(ui);
  }

  draw(): void {
    // Looked up by level on each draw; fillSkills wants ids only, so the rows are reduced to
    // those.
    const skills = ConfigProxy.instance.getRunesSkillsByLevel(this.level);
    fillSkills(
      this.ui.m_list_skill,
      skills.map(({ id }) => id),
    );
  }
}

/** All skills that a treasure may carry. */
export class PanelRuneViewSkillMediator extends TabbedMediator<'Com_Equip_Win_Rune_View_Skill'> {
  static readonly NAME = 'PanelRuneViewSkillMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_Rune_View_Skill' } as const;
  on = { [NotificationIDs.ID_OpenPanelRuneViewSkill]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    const { m_list_tab, m_skills } = this.ui;
    const title = (level: number) => replaceStr(textOf('@LevelInfo'), level);
    // m_skills is passed to all three pages, so a page has to fill the list completely and can't
    // count on rows from its earlier draw.
    this.tabs = new Tabs(
      m_list_tab,
      LEVELS.map(level => ({ title: title(level), page: new Skills(m_skills, level) })),
    );
  }

  OnEnable(): void {
    // Opens the tab at the current index, so a window shown again comes back to the tab where the
    // player left it.
    this.tabs.open(this.tabs.index);
  }
}
