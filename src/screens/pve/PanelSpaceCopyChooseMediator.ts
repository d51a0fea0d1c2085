import { textOf } from '../../config/texts.ts';
import { SQBRAID_FORMATION_C } from '../../net/requests/pve.ts';
import { fillCamps } from '../../parts/camps.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { findScreen } from '../../shell/screens.ts';
import { TipManager } from '../../shell/TipManager.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { inCamp } from '../../state/Heroes.ts';
import { fillHeroes } from '../heroes/heroList.ts';

const SQUAD = 5;
/** These are about a round that is over when the next squad is chosen. */
const OF_A_ROUND = [
  'PanelSpaceCopyMainMediator',
  'PanelSpaceCopyAnswerMediator',
  'PanelSpaceCopyUseItemMediator',
  'PanelSpaceCopyShopMediator',
  'PanelSpaceCopyPassRewardMediator',
] as const;

/** Who sets out for the camps. They stay together until the climb begins anew. */
export class PanelSpaceCopyChooseMediator extends BaseMediator<'Com_SpaceCopy_Win_Choose'> {
  static readonly NAME = 'PanelSpaceCopyChooseMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Choose' } as const;
  on = {
    [IDs.ID_OpenPanelSpaceCopyChooseView]: () => {
      for (const name of OF_A_ROUND) findScreen(name)?.Show(false);
      this.open();
    },
  };
  drawOn = [IDs.ID_HPCardInfoSync];
  /** in the order in which they were chosen */
  private picked: string[] = [];
  private camp = 0;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    fillCamps(ui.m_list_camp, camp => {
      this.camp = camp;
      this.draw();
      ui.m_heroes.scrollTo(0);
    });
    ui.m_heroes.onTap = ({ data }) => this.toggle((data as CardData).id);
    ui.m_party.onTap = ({ data }) => data && this.toggle((data as CardData).id);
    ui.m_btn_fight.onclick = () => this.setOut();
  }

  OnDisable(): void {
    this.picked = [];
  }

  /** Those who are still there. */
  private get party(): CardData[] {
    return this.picked.flatMap(id => CardService.instance.getCardDataById(id) ?? []);
  }

  draw(): void {
    const { ui, party } = this;
    const service = CardService.instance;
    ui.m_btn_fight.classList.toggle('grayed', !party.length);
    ui.m_list_camp.selectedIndex = this.camp;
    ui.m_party.fill(
      Array.from({ length: SQUAD }, (_, place) => party[place]),
      (place, hero) => {
        place.m_c1.selectedIndex = hero ? 1 : 0;
        if (hero) SetHeroFrameComponentStyle(place.m_hero, hero);
      },
    );
    ui.m_power.textContent = String(party.reduce((sum, { power }) => sum + power, 0));
    const heroes = service.getNormalCards().sort(service.cardStrongSort);
    fillHeroes(ui.m_heroes, inCamp(heroes, this.camp), this.picked);
  }

  private toggle(id: string): void {
    const hero = CardService.instance.getCardDataById(id);
    if (this.picked.includes(id)) this.picked = this.picked.filter(one => one !== id);
    else if (this.party.some(({ defId }) => defId === hero?.defId))
      return showSingleInfoConfirm(textOf('@CanNotSetFightSameCardInSameTime'));
    else if (hero && this.picked.length < SQUAD) this.picked.push(id);
    this.draw();
  }

  private setOut(): void {
    if (!this.party.length) return TipManager.Instance.ShowFixTip('请选择出战的武将');
    SQBRAID_FORMATION_C.SendInfo(this.party.map(({ id }) => id));
    this.Show(false);
  }
}
