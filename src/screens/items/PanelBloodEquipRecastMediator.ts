/*
 * Lets the player refine a bloodline piece while holding up to two of its attributes in place.
 * Clicks change the list of locked places, and a redraw then derives the cost, the preview and the
 * state of the recast button from it. Refining and saving only send requests; what comes of them
 * shows when one of the notifications in drawOn draws the window again. Before anything else is
 * drawn from the locks, each draw drops those whose attribute has changed.
 */
import { equals } from '@bufbuild/protobuf';
import {
  type BloodEquipRefineAttr,
  BloodEquipRefineAttrSchema,
  type BloodEquipRefineData,
} from '../../../generated/protocol/BloodEquip_pb.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQBLOOD_EQUIP_REFINE_C, SQBLOOD_EQUIP_REFINE_SAVE_C } from '../../net/requests/items.ts';
import { setAttrItem } from '../../parts/attributes.ts';
import { fillCosts } from '../../parts/costs.ts';
import { showHead } from '../../parts/heads.ts';
import { setBloodEquipFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { PLAIN } from '../../state/attributes.ts';
import { type BloodEquip, BloodEquipService } from '../../state/BloodEquipService.ts';
import { refined } from '../../state/gear.ts';
import { fillRolls, showRoll } from './lines.ts';

/** What it costs to keep one attribute, or two; more can't be kept. */
const LOCKS = getItemArrFromCostOrDrop('10000_1001_50,10000_1001_200');

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a bloodline piece by its own id */
    [IDs.ID_OpenPanelBloodEquipRecastInfo]: string;
  }
}

/** Refines a bloodline piece. The player sees what has come of it, and keeps it or not. */
export class PanelBloodEquipRecastMediator extends BaseMediator<'Com_Equip_Win_BloodEquip_Recast', string> {
  static readonly NAME = 'PanelBloodEquipRecastMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_BloodEquip_Recast' } as const;
  on = { [IDs.ID_OpenPanelBloodEquipRecastInfo]: (id: string) => this.open(id) };
  /**
   * Besides the piece itself, items and player info trigger a redraw, as the costs shown may
   * depend on what the player has.
   */
  drawOn = [
    IDs.ID_HPBloodEquipRefineRet,
    screenNotes.PanelBagMainMediator.BLOODLINE,
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
  ];
  /** places of the attributes that are to stay */
  private lock: number[] = [];
  /** the attributes that he saw when he locked them */
  private seen: BloodEquipRefineAttr[] = [];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_recast.onclick = () => {
      // The locks stand in the order of the clicks, but the request carries them ascending: 2
      // locked before 0 goes out as [0, 2]. toSorted gives a copy, so the field keeps its own
      // order.
      const places = this.lock.toSorted((a, b) => a - b);
      SQBLOOD_EQUIP_REFINE_C.SendInfo(this.body, places);
    };
  }

  OnDisable(): void {
    // Locks don't outlast the window being disabled, so they can't carry over to another piece
    // opened later.
    this.lock = [];
  }

  draw(): void {
    const { ui } = this;
    const piece = BloodEquipService.instance.getEquipById(this.body);
    if (!piece) return this.Show(false);
    // Has to run before drawSides, costs and the test on the recast button, since all of them read
    // the locks that it may drop.
    this.unlockChanged(piece.refineData?.attrs ?? []);
    setBloodEquipFrame(ui.comp_item, piece);
    showHead(ui, piece.name);
    setAttrItem(ui.m_main, piece.attrType, piece.attrValue);
    if (piece.refineData) this.drawSides(piece.refineData);
    fillCosts(ui.m_list_cost, this.costs(piece));
    ui.m_btn_save.onclick = () => {
      SQBLOOD_EQUIP_REFINE_SAVE_C.SendInfo(this.body);
      playSound('back');
    };
    // nothing would change
    ui.m_btn_recast.disabled = this.lock.length >= (piece.refineData?.attrs.length ?? 0);
  }

  /** Another attribute stands there now, which he may not want to keep. */
  private unlockChanged(attrs: BloodEquipRefineAttr[]): void {
    // Compares the messages by content, since a sync may bring new objects with equal values,
    // which === would take for changed.
    const isSame = (place: number) => equals(BloodEquipRefineAttrSchema, this.seen[place], attrs[place]);
    // With places 0 and 2 locked and another attribute now at 2, only [0] is left.
    this.lock = this.lock.filter(isSame);
    // Set only after the filter, which still needs the former attributes to compare with.
    this.seen = attrs;
  }

  private drawSides({ attrs, unSaveAttrs }: BloodEquipRefineData): void {
    const { ui, lock } = this;
    const current = refined(attrs);
    // Unsaved attributes mean that a result awaits the player's choice. That switches the
    // controller to 1 and takes the emphasis off the recast button.
    const hasResult = unSaveAttrs.length > 0;
    ui.m_c1.selectedIndex = Number(hasResult);
    ui.m_btn_recast.classList.toggle('primary', !hasResult);
    fillRolls(ui.m_list_attr, current);
    for (const [place, row] of ui.m_list_attr.rows.entries()) {
      row.lock.hidden = false;
      row.lock.toggleAttribute('data-selected', lock.includes(place));
      row.lock.onclick = () => this.toggle(place);
    }
    // A result fills the right side with what was rolled, next to the current attributes, and ends
    // here; the lines below draw only the preview.
    if (hasResult) return fillRolls(ui.m_list_attr_new, refined(unSaveAttrs), current);
    // The preview takes its rows from the current attributes. A locked row keeps its name and
    // hides only the value, with a percent sign unless the attribute is PLAIN; an open row hides
    // both.
    ui.m_list_attr_new.fill(current, (row, { attrType, attrAbs }, place) => {
      if (!lock.includes(place)) showRoll(row, 0, '随机', '???');
      else showRoll(row, attrType, textOf(`@Attr_${attrType}`), attrAbs === PLAIN ? '???' : '???%');
    });
  }

  private costs({ equipmentId }: BloodEquip): ItemEntry[] {
    const price = BloodEquipService.instance.GetConfig(equipmentId)?.resetPrice ?? [];
    // The slice picks at most one entry. No lock gives slice(-1, 0), which is empty; one lock
    // gives slice(0, 1), the first price; two give slice(1, 2), the second price in place of the
    // first, not on top of it.
    return [...price, ...LOCKS.slice(this.lock.length - 1, this.lock.length)];
  }

  private toggle(place: number): void {
    // A second click on a locked place frees it. A third lock is refused with a notice and returns
    // before the redraw, as nothing has changed.
    if (this.lock.includes(place)) this.lock = this.lock.filter(locked => locked !== place);
    else if (this.lock.length < LOCKS.length) this.lock = [...this.lock, place];
    else return showSingleInfoConfirm('最多只能锁定两条属性。');
    // Locking is local and sends nothing, so no notification would bring the new cost and preview.
    this.draw();
  }
}
