import { textOf } from '../../config/texts.ts';
import { SQTASK_VOYAGE_DISPATCH_C } from '../../net/requests/pve.ts';
import { campSeal, fillCamps, setCampTagStyle } from '../../parts/camps.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { RES } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { toast } from '../../shell/toast.ts';
import {
  type Bounty,
  busyHeroes,
  candidates,
  conditionsMet,
  ofCamp,
  pickParty,
} from '../../state/bounties.ts';
import type { CardData } from '../../state/CardData.ts';
import { checkEnough } from '../../state/items.ts';
import { ConvertSeconds } from '../../state/time.ts';

const { ID_OPENPANELEXPEDITIONDETAILMEDIATOR, REFRESHCARDINFO } = screenNotes.PanelExpeditionDetailMeditor;

/** five camps, and one that is still to come */
const CAMPS = 6;
const ALL = 0;
/** From so many stars on they are red ones. */
const RED_STARS = 6;
/** Pages of a place in the party. */
const [HERO, EMPTY] = [0, 1];

declare module '../../shell/brings.ts' {
  interface Brings {
    /** none: the errand that was shown last */
    [ID_OPENPANELEXPEDITIONDETAILMEDIATOR]: Bounty | undefined;
  }
}

/** Whom the player sends on an errand. */
export class PanelExpeditionDetailMeditor extends BaseMediator<'Com_ExpeditionDetail_Win_Main', Bounty> {
  static readonly NAME = 'PanelExpeditionDetailMeditor';
  settings = { resGroupName: 'Panel_Expedition', window: 'Com_ExpeditionDetail_Win_Main' } as const;
  on = {
    [ID_OPENPANELEXPEDITIONDETAILMEDIATOR]: (bounty?: Bounty) => {
      this.party = [];
      this.camp = ALL;
      this.open(bounty ?? this.body);
    },
  };
  whileShown = {
    [NotificationIDs.ID_OnLeaderToExptionAuto]: () => this.pick(),
    [NotificationIDs.ID_OnLeaderToExptionSend]: () => this.send(),
  };
  drawOn = [REFRESHCARDINFO];
  /** in the order in which they were chosen */
  private party: CardData[] = [];
  private camp = ALL;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    fillCamps(
      ui.m_list_camp,
      camp => {
        this.camp = camp;
        this.draw();
        ui.m_heroes.scrollTo(0);
      },
      CAMPS,
    );
    setCampTagStyle({ m_n6: ui.m_list_camp.row(CAMPS)! });
    ui.m_heroes.onTap = ({ data }) => this.toggle(data as CardData);
    ui.m_party.onTap = ({ data }) => data && this.toggle(data as CardData);
    ui.m_btn_auto.onclick = () => this.pick();
    ui.m_btn_send.onclick = () => this.send();
  }

  OnEnable(): void {
    this.ui.m_list_camp.selectedIndex = ALL;
  }

  draw(): void {
    const { ui, party, body: bounty } = this;
    this.title = bounty.name;
    ui.m_time.textContent = ConvertSeconds(bounty.time);
    setCostItemInfo(ui.m_cost, bounty.cost[0]);

    const met = conditionsMet(bounty, party);
    ui.m_btn_send.classList.toggle('grayed', !met.every(Boolean));
    ui.m_conditions.el.toggleAttribute('data-met', met.every(Boolean));
    ui.m_conditions.fill([0, ...bounty.CampId], (row, camp, place) => {
      const star = bounty.star < RED_STARS ? 'Star_yellow' : 'Star_red';
      row.m_c2.selectedIndex = met[place] ? 0 : 1;
      row.m_icon.url = place ? campSeal(camp) : `${RES}${star}`;
      row.m_label.textContent = place ? '' : String(bounty.star);
    });
    const places = Array.from({ length: bounty.cardNum }, (_, place) => party[place]);
    ui.m_party.fill(places, (slot, hero) => {
      slot.m_c1.selectedIndex = hero ? HERO : EMPTY;
      if (hero) SetHeroFrameComponentStyle(slot.m_hero, hero);
    });

    const busy = busyHeroes();
    const heroes = this.camp ? ofCamp(candidates(), this.camp) : candidates();
    ui.m_heroes.fill(heroes, (cell, hero) => {
      SetHeroFrameComponentStyle(cell, hero);
      cell.grayed = busy.has(hero.id);
    });
    const { selection } = ui.m_heroes;
    selection.clear();
    for (const [place, hero] of heroes.entries()) if (this.has(hero)) selection.add(place);
    ui.m_heroes.refresh();
  }

  private has({ id }: CardData): boolean {
    return this.party.some(hero => hero.id === id);
  }

  private toggle(hero: CardData): void {
    if (busyHeroes().has(hero.id)) return;
    if (this.has(hero)) this.choose(this.party.filter(({ id }) => id !== hero.id));
    else if (this.party.length < this.body.cardNum) this.choose([...this.party, hero]);
  }

  private pick(): void {
    this.choose(pickParty(this.body, candidates()));
  }

  private choose(party: CardData[]): void {
    this.party = party;
    this.draw();
    if (!party.length) toast(`没有符合条件的${textOf('@Hero')}人选`);
  }

  private send(): void {
    const { TaskId, cost } = this.body;
    if (!checkEnough(cost[0], true)) return;
    if (!conditionsMet(this.body, this.party).every(Boolean))
      return showSingleInfoConfirm(`请派出适合的${textOf('@Hero')}人选`);
    SQTASK_VOYAGE_DISPATCH_C.SendInfo(
      TaskId,
      this.party.map(({ id }) => id),
    );
    this.Show(false);
  }
}
