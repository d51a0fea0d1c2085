import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { ItemEntry } from '../../config/parse.ts';
import type { RowOf } from '../../config/store.ts';
import { fillCamps } from '../../parts/camps.ts';
import { drawHero, upright } from '../../parts/heroCards.ts';
import { lookOf } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { screenNotes } from '../../shell/screenNotes.ts';

const { ID_OPENPANELDRAWCARDDETAILMEDIATOR } = screenNotes.PanelDrawCardDetailMediator;
const ALL = 0;

/** A hero, or a piece of one. */
function prizeOf({ itemType, itemId }: ItemEntry) {
  if (itemType === GlobalVas.ItemType_4) {
    const hero = ConfigProxy.instance.getCardDataByID(itemId);
    return hero && { defId: hero.id, name: hero.name, camp: hero.camp, star: hero.initStar, type: hero.type };
  }
  const item = ConfigProxy.instance.getItemDataByID(itemId);
  return item && { name: item.name, camp: item.race, star: item.quality, type: 0 };
}

function drawPrize(
  { m_hero: frame, m_lab_rate }: Ui<'Com_Draw_Chance'>,
  { awards, rate }: RowOf<'draw'>,
): void {
  const prize = prizeOf(awards[0]);
  if (!prize) return;
  drawHero(upright(frame), prize, '', 'single_deep');
  frame.m_lv.hidden = true;
  if (!prize.type) frame.face.url = lookOf(awards[0])?.picture ?? '';
  m_lab_rate.textContent = `${rate}%`;
}

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 0: all camps */
    [ID_OPENPANELDRAWCARDDETAILMEDIATOR]: [drawType: number, camp: number];
  }
}

/** Whom a recruitment may bring, by camp, and how likely. */
export class PanelDrawCardDetailMediator extends BaseMediator<
  'Com_Draw_card_Detail_win_Main',
  [drawType: number, camp: number]
> {
  static readonly NAME = 'PanelDrawCardDetailMediator';
  settings = { resGroupName: 'Panel_Special_gacha', window: 'Com_Draw_card_Detail_win_Main' } as const;
  on = {
    [ID_OPENPANELDRAWCARDDETAILMEDIATOR]: (body: typeof this.body) => {
      this.camp = ALL;
      this.open(body);
    },
  };
  private camp = ALL;

  InitUI(): void {
    super.InitUI();
    fillCamps(this.ui.m_list_camp, camp => {
      this.camp = camp;
      this.draw();
      this.ui.m_list.scrollTo(0);
    });
  }

  draw(): void {
    const { ui, camp } = this;
    const [type, group] = this.body;
    const pool = ConfigProxy.instance
      .getDrawDataArrByType(type)
      .filter(entry => !group || entry.group === group)
      .filter(({ awards: [prize] }) => !camp || prizeOf(prize)?.camp === camp);
    ui.m_list_camp.selectedIndex = camp;
    ui.m_list.fill(pool, drawPrize);
  }
}
