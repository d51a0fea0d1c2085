/*
 * Shows a hero of the collection book on two tabs, one for training and one for his story with its
 * reward. On enabling, the window hands the card to the tabs and then picks the one to open;
 * drawing paints the portrait and the skills before the base class does its part. The reward's
 * state is looked up in cardAwardData under the hero's colId, and the story page, the dot on its
 * tab and the choice of the first tab all depend on it.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQCARD_AWARD_GET_C } from '../../net/requests/heroes.ts';
import { showReward } from '../../parts/rewards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { CompRoleTraining } from './CompRoleTraining.ts';
import { drawPortrait, fillSkills, storyOf } from './gear.ts';

/**
 * These are positions in the list of tabs that InitUI builds, so they have to change together with
 * its order.
 */
const TRAINING = 0;
const STORY = 1;

const UNKNOWN = 0;
const WAITS = 1;
const TAKEN = 2;

/** What is told of a hero, and the reward for whoever has met him. */
class Story extends WindowComponent<'Com_Role_Story', CardData> {
  onShow(): void {
    this.ui.m_btn_get.onclick = () => SQCARD_AWARD_GET_C.SendInfo(this.data.colId);
    this.ui.m_lab_story.scrollTop = 0;
    super.onShow();
  }

  draw(): void {
    const { ui, data: hero } = this;
    const waits = CardService.instance.cardAwardData[hero.colId];
    const [award] = ConfigProxy.instance.getCardBookById(hero.colId)?.award ?? [];
    ui.m_lab_story.textContent = storyOf(hero);
    // Three answers are told apart: no entry gives 0, true gives 1 and false gives 2. The test for
    // undefined has to come first, or a hero without an entry would count as taken.
    if (waits === undefined) ui.m_state.selectedIndex = UNKNOWN;
    else ui.m_state.selectedIndex = waits ? WAITS : TAKEN;
    ui.m_award.el.hidden = !award;
    // The last argument is true just for a reward that was taken; a hero without an entry passes
    // false, like one whose reward waits.
    if (award) showReward(ui.m_award, award, waits === false);
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    /** an entry of the collection book */
    [IDs.ID_OpenPanelRoleView]: { card: CardData; index?: number };
  }
}

/** A hero of the collection book, at his best. */
export class PanelRoleViewMediator extends TabbedMediator<
  'Com_Role_Win_View',
  BodyOf<typeof IDs.ID_OpenPanelRoleView>
> {
  static readonly NAME = 'PanelRoleViewMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_View' } as const;
  on = { [IDs.ID_OpenPanelRoleView]: (body: typeof this.body) => this.open(body) };
  drawOn = [IDs.ID_CardAwardInfo];

  /**
   * An arrow function, because the tab gets it as a bare function and it still has to find this
   * window's body. A hero without an entry counts as not waiting.
   */
  private readonly waits = () => CardService.instance.cardAwardData[this.body.card.colId] === true;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.tabs = new Tabs(ui.m_tabs, [
      { title: '养成', page: new CompRoleTraining(ui.m_comp_level) },
      { title: '生平', dots: [this.waits], page: new Story(ui.m_story) },
    ]);
    ui.m_list_skill.onTap = ({ data }) => sendNotification(IDs.ID_OpenPanelInfoSkill, data as number);
  }

  draw(): void {
    const { ui, body } = this;
    drawPortrait(ui.m_hero, this.frame.lab_title, body.card);
    fillSkills(ui.m_list_skill, body.card);
    super.draw();
  }

  OnEnable(): void {
    this.tabs.data = this.body.card;
    this.tabs.open(this.waits() ? STORY : TRAINING);
  }
}
