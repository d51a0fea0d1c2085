/*
 * Lists the gear that fits one place of a hero and compares each piece with the one worn there.
 * The body's typeC2 selects an entry of SLOTS, which supplies the title, the worn piece, the
 * choice and the request for dressing, so equipment, treasures and bloodline pieces share the same
 * drawing. The worn piece and the candidates go through drawGear, which differs by the action of
 * the button and by whether there is something to compare with.
 */
import { textOf } from '../../config/texts.ts';
import { attributeValue } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { changesOf, gainOf, showGain } from './compare.ts';
import { type Gear, type Place, PUT_ON, SLOTS, TAKE_OFF } from './gearSlots.ts';
import { fillSkillFrames } from './lines.ts';

type Row = Ui<'Com_Equip_Comp_Change_Item'>;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelEquipChange]: Place;
  }
}

/** What could go into one of a hero's places, each piece beside the one that is there now. */
export class PanelEquipChangeMediator extends BaseMediator<'Com_Equip_Win_Change', Place> {
  static readonly NAME = 'PanelEquipChangeMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_Change' } as const;
  on = { [IDs.ID_OpenPanelEquipChange]: (place: Place) => this.open(place) };
  drawOn = [
    IDs.ID_HPCardInfoSync,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_UpdateRunesData,
    IDs.ID_HPBloodEquipRefineRet,
    screenNotes.PanelBagMainMediator.BLOODLINE,
  ];

  draw(): void {
    const { ui, body: place } = this;
    const slot = SLOTS[place.typeC2];
    const hero = CardService.instance.getCardDataById(place.cardId);
    // A truthy typeC1 leaves worn undefined even if the place is taken. The worn panel is then not
    // drawn, and the rows show their values without differences.
    const worn = place.typeC1 ? undefined : slot.worn(place);
    this.title = slot.title;
    ui.c1.selectedIndex = worn ? 0 : 1;
    if (worn) this.drawGear(ui.m_worn, worn, TAKE_OFF, hero);
    // Only the candidates get worn as the last argument; the worn piece itself is drawn without a
    // comparison.
    ui.m_list.fill(slot.choice(place), (row, gear) => this.drawGear(row, gear, PUT_ON, hero, worn));
  }

  private drawGear(
    row: Row,
    gear: Gear,
    what: typeof PUT_ON | typeof TAKE_OFF,
    hero?: CardData,
    worn?: Gear,
  ): void {
    const { body: place } = this;
    const isWorn = what === TAKE_OFF;
    gear.draw(row.m_comp_item);
    row.m_btn.textContent = isWorn ? textOf('@Button_Title_Uninstall') : '穿戴';
    row.m_btn.classList.toggle('primary', !isWorn);
    row.m_btn.onclick = () => {
      // The same call serves both directions, as what tells the slot whether to put the piece on
      // or take it off.
      SLOTS[place.typeC2].dress(gear.id, place, what);
      this.UIBtnClose();
    };

    // Without a worn piece the comparison starts from an empty list.
    const changes = changesOf(worn?.attributes ?? [], gear.attributes);
    // The test reads as (after > 0) === had. The first list gets what the piece gives, the second
    // what would drop to zero or below.
    const [has, lost] = [true, false].map(had => changes.filter(({ after }) => after > 0 === had));
    row.m_list_attr.fill(has, (line, { attrType, attrAbs, before, after }) => {
      line.icon.url = `${RES}Attr${attrType}`;
      line.title.textContent = textOf(`@Attr_${attrType}`);
      line.value.textContent = attributeValue(attrType, after, attrAbs);
      // Without a worn piece each value would count as a gain in full, so the difference is held
      // at 0 and the text stays empty. With one, 30 before and 50 after show +20, while 50 before
      // and 30 after give -20 and mark the line as worse.
      const difference = worn ? after - before : 0;
      const sign = difference > 0 ? '+' : '';
      line.change.textContent = difference ? sign + attributeValue(attrType, difference, attrAbs) : '';
      line.el.toggleAttribute('data-worse', difference < 0);
    });
    const losses = lost.map(
      ({ attrType, attrAbs, before }) =>
        textOf(`@Attr_${attrType}`) + attributeValue(attrType, before, attrAbs),
    );
    row.m_lab_lost.textContent = lost.length ? `失去 ${losses.join(' ')}` : '';
    fillSkillFrames(row.m_list_skill, gear.skills);

    // Set bonuses and power are worked out from the hero's data, so nothing below can be told
    // without him.
    if (!hero) return;
    const change = gear.changes(hero);
    // The change is laid over a fresh CardData, so the set is told as if the piece were worn while
    // the hero's own record stays untouched. Kinds of gear without tellSet give an empty text.
    row.m_lab_set.textContent = gear.tellSet?.(Object.assign(new CardData(), hero, change)) ?? '';
    if (isWorn) row.m_lab_power.textContent = '已穿戴';
    else showGain(row.m_lab_power, gainOf(hero, change));
  }
}
