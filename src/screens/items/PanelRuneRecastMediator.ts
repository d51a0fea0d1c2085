/*
 * Recasts a treasure and sets the result beside what it has now, until the player saves it or
 * casts again. The server's result lives in the rune's temporary attributes and skills, so draw
 * tells from the rune alone which state to show. The luck box chooses between two costs, and that
 * choice runs through the price shown, the check whether it can be paid and the request. If a hero
 * wears the treasure, the change in his power is shown as well.
 */
import type { RuneInfo } from '../../../generated/protocol/Rune_pb.ts';
import type { ItemEntry } from '../../config/parse.ts';
import type { RowOf } from '../../config/store.ts';
import { SQRUNE_RECAST_C, SQRUNE_RECAST_REPLACE_C } from '../../net/requests/items.ts';
import { fillCosts } from '../../parts/costs.ts';
import { showHead } from '../../parts/heads.ts';
import { setRuneFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { oneAtATime } from '../../shell/underWay.ts';
import { COINS } from '../../state/amounts.ts';
import { RUNE_SLOTS } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { runeAttributes } from '../../state/gear.ts';
import type { BagEntry } from '../../state/ItemService.ts';
import { canPay } from '../../state/items.ts';
import { RuneService } from '../../state/RuneService.ts';
import { gainOf, showGain } from './compare.ts';
import { fillRolls, fillSkills, showRoll } from './lines.ts';

const KEEP = 1;
const { ItemType_1, ItemType_2 } = GlobalVas;
/** The server alone counts all else. */
const isCounted = ({ itemType, itemId }: ItemEntry) =>
  itemType === ItemType_2 || (itemType === ItemType_1 && itemId === COINS);

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a treasure by its own id */
    [IDs.ID_OpenPanelRuneRecast]: Pick<BagEntry, 'itemId'>;
  }
}

/** Casts a treasure anew. The player sees what has come of it, and keeps it or not. */
export class PanelRuneRecastMediator extends BaseMediator<
  'Com_Equip_Win_Rune_Recast',
  BodyOf<typeof IDs.ID_OpenPanelRuneRecast>
> {
  static readonly NAME = 'PanelRuneRecastMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_Rune_Recast' } as const;
  on = { [IDs.ID_OpenPanelRuneRecast]: (body: typeof this.body) => this.open(body) };
  drawOn = [IDs.ID_UpdateRunesData, IDs.ID_UpdateItemInfo, IDs.ID_UpdateHPPlayerInfoSync];
  /** of the box, as the player left it */
  private isLuck = false;
  private readonly melt = oneAtATime();

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_check_luck.onchange = () => {
      this.isLuck = ui.m_check_luck.checked;
      // The box changes the price, and no notification follows a click on it.
      this.draw();
    };
    ui.m_btn_save.onclick = () => SQRUNE_RECAST_REPLACE_C.SendInfo(this.id, KEEP);
    ui.m_btn_view.onclick = () => sendNotification(IDs.ID_OpenPanelRuneViewSkill);
  }

  private get id(): string {
    // The id comes from a bag entry or from the treasure window, and is made a string here for the
    // lookup and the requests.
    return String(this.body.itemId);
  }

  draw(): void {
    const rune = RuneService.instance.getRuneById(this.id);
    const kind = rune && RuneService.instance.GetConfig(rune.defId);
    // composed or resolved meanwhile
    if (!rune || !kind) return this.Show(false);
    const { ui } = this;
    setRuneFrame(ui.comp_item, kind);
    showHead(ui, kind.name);
    this.drawSides(rune);
    ui.m_lucky.hidden = !kind.luckRecastCost.length;
    // Shows the effective choice, not the field: a kind without a lucky cost appears unchecked,
    // while isLuck keeps what the player chose for the next kind that has one.
    ui.m_check_luck.checked = this.isLucky(kind);
    fillCosts(ui.m_list_cost, this.costs(kind));
    // Set anew on each draw, because the handler needs the config row that this draw has found.
    ui.m_btn_recast.onclick = () => this.recast(kind);
  }

  private drawSides(rune: RuneInfo): void {
    const { ui } = this;
    const { AttributeData, TempAttributeData, skillIds, tempSkillIds } = rune;
    const current = runeAttributes(AttributeData);
    // Attributes alone decide whether there is a result; the skills are judged for themselves
    // further down.
    const hasResult = TempAttributeData.length > 0;
    ui.m_c1.selectedIndex = Number(hasResult);
    ui.m_btn_recast.classList.toggle('primary', !hasResult);
    fillRolls(ui.m_list_attr, current);
    fillSkills(ui.m_list_skill, skillIds);
    this.drawGain(rune);

    // Without a result, a single row of question marks stands for the attributes to come.
    if (hasResult) fillRolls(ui.m_list_attr_new, runeAttributes(TempAttributeData), current);
    else ui.m_list_attr_new.fill(['随机属性'], (row, title) => showRoll(row, 0, title, '????'));
    // A result may bring attributes but no skills, and the placeholder for a random skill then
    // stays.
    if (tempSkillIds.length) fillSkills(ui.m_list_skill_new, tempSkillIds);
    else {
      ui.m_list_skill_new.fill(['随机技能'], (row, text) => {
        row.m_comp_skill.m_lab_name.textContent = '????';
        row.m_comp_skill.m_lab_level.hidden = true;
        row.m_lab_desc.textContent = text;
      });
    }
  }

  /** What the result would do for the hero who wears it. */
  private drawGain(rune: RuneInfo): void {
    const { m_lab_power: label } = this.ui;
    const { part, TempAttributeData: AttributeData, tempSkillIds: skillIds } = rune;
    // Parts count from 1 and the array from 0, so part 1 reads RUNE_SLOTS[0]. Without a result the
    // slot stays undefined, which also skips the search for the hero and hides the label.
    const slot = AttributeData.length ? RUNE_SLOTS[part - 1]?.slot : undefined;
    // The wearer is the hero who has this very rune in that slot, matched by the rune's own id.
    const hero = slot && CardService.instance.getNormalCards().find(hero => hero[slot]?.id === rune.id);
    label.hidden = !hero;
    // Lays the temporary attributes and skills over a copy of the rune, under the names of the
    // lasting ones, so that gainOf weighs the result as if it had been saved.
    if (hero) showGain(label, gainOf(hero, { [slot]: { ...rune, AttributeData, skillIds } }));
  }

  private isLucky({ luckRecastCost }: RowOf<'rune'>): boolean {
    // A box left checked counts only for kinds that have a lucky cost. Otherwise costs would
    // return an empty list and the cast would look free.
    return this.isLuck && luckRecastCost.length > 0;
  }

  private costs(kind: RowOf<'rune'>): ItemEntry[] {
    return this.isLucky(kind) ? kind.luckRecastCost : kind.recastCost;
  }

  private recast(kind: RowOf<'rune'>): void {
    // Only what isCounted lets through can stop the cast here. For coins and another item of
    // ItemType_1, the coins are checked and the item is left to the server.
    const canCast = canPay(this.costs(kind).filter(isCounted), true);
    const { id } = this;
    // The request carries the luck choice as 1 or 0, and the treasure's id also goes to the guard
    // as its second argument.
    if (canCast) this.melt(() => SQRUNE_RECAST_C.SendInfo(id, Number(this.isLucky(kind)), 0), id);
  }
}
