/*
 * Shows one treasure with its attributes and skills, and runs the fire in which several are
 * composed into one. The ids in the fire live in `RuneService.runeComposeIds`, shared with the
 * selecting dialog, which writes them and then dispatches `SelectRuneComplete` to have them
 * redrawn here. What the fire holds, makes and costs is worked out from those ids at each drawing,
 * and `make` sends them.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQRUNE_COMPOUND_C, SQRUNE_EXCHANGE_C } from '../../net/requests/items.ts';
import { fillAttrs } from '../../parts/attributes.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { drawItemBox, setRuneFrame } from '../../parts/itemBox.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { COINS } from '../../state/amounts.ts';
import { runeAttributes } from '../../state/gear.ts';
import type { BagEntry } from '../../state/ItemService.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { LEAST, MOST, RuneService, SMELT_PRICE } from '../../state/RuneService.ts';
import { BagPage } from './BagPage.ts';
import { fillSkills, SHORT } from './lines.ts';

const COMPOSE = 1;

const service = () => RuneService.instance;

/** A treasure that nobody wears, and the fire in which several become a better one. */
export class CompBagRune extends BagPage<'Com_Bag_Comp_Rune_Page'> {
  protected forAll = COMPOSE;

  onShow(): void {
    const { ui } = this;
    ui.m_btn_resolve.onclick = () => this.resolve();
    ui.m_btn_recast.onclick = () => sendNotification(IDs.ID_OpenPanelRuneRecast, this.data!);
    ui.m_btn_compose.onclick = () => this.lightFire();
    ui.m_btn_back.onclick = () => this.goBack();
    ui.m_btn_auto_add.onclick = () => this.addAll();
    super.onShow();
  }

  /**
   * Adding and removing have to name the same method and the same `this`, or the listener would
   * not be found again and would outlive the page.
   */
  addEvent(): void {
    EventMgr.instance.addEventListener(EventType.SelectRuneComplete, this.drawChoice, this);
  }
  removeEvent(): void {
    EventMgr.instance.removeEventListener(EventType.SelectRuneComplete, this.drawChoice, this);
  }

  protected tell({ itemId }: BagEntry): void {
    const { ui } = this;
    const rune = service().getRuneById(String(itemId));
    if (!rune) return;
    ui.lab_owned.textContent = replaceStr(textOf('@GradeValue'), textOf('@None'));
    fillAttrs(ui.m_list_property, runeAttributes(rune.AttributeData), SHORT);
    fillSkills(ui.m_list_skill, rune.skillIds);
    // A missing row and an empty `decompose` both mean that there is nothing to gain, so the
    // button goes.
    ui.m_btn_resolve.hidden = !service().GetConfig(rune.defId)?.decompose.length;
    showDot(ui.m_btn_compose, isLit([RedType.RED_RUNE_COMPOUND]));
    // New data redraws the fire only while its page is open, and through `drawFire`, which keeps
    // the ids; `lightFire` would empty them.
    if (ui.m_c1.selectedIndex === COMPOSE) this.drawFire();
  }

  private resolve(): void {
    const id = String(this.data!.itemId);
    // Only the first thing gained is named in the question. The treasure's id goes along with the
    // confirm type, and no request is sent from here.
    const [gain] = service().GetConfig(service().getRuneById(id)?.defId ?? 0)?.decompose ?? [];
    if (!gain) return;
    const name = ConfigProxy.instance.getItemDataByID(gain.itemId)?.name;
    const notice = replaceStr(textOf('@RuneDecomposeNotice'), name, gain.itemCount);
    showDoubleInfoConfirm(notice, GlobalVas.Confirm_New_Type2, id);
  }

  /**
   * A fresh fire starts empty, so ids left from an earlier visit are not carried over.
   */
  private lightFire(): void {
    this.ui.m_c1.selectedIndex = COMPOSE;
    service().runeComposeIds = [];
    this.drawFire();
  }

  private drawFire(): void {
    const { ui } = this;
    const value = MainPlayerData.PlayerInfo?.SmeltValue ?? 0;
    const isFull = value >= SMELT_PRICE;
    ui.m_lab_refine_value.textContent = `锻炼值：${value}/${SMELT_PRICE}`;
    Object.assign(ui.m_progress_refine, { max: SMELT_PRICE, value, titleText: '' });
    ui.m_btn_refine_value.disabled = !isFull;
    showDot(ui.m_btn_refine_value, isFull);
    ui.m_btn_refine_value.onclick = () => sayDone('领取成功', SQRUNE_EXCHANGE_C.SendInfo());
    // some may have burnt by now
    const isThere = (id: string) => service().getRuneById(id)?.part === 0;
    service().runeComposeIds = service().runeComposeIds.filter(isThere);
    this.drawChoice();
  }

  /**
   * Replaces whatever lay in the fire. With fewer than `LEAST` of a kind the fire is left alone
   * and the player is told; of more than `MOST`, only the first `MOST` are taken.
   */
  private addAll(): void {
    const { defId, count } = service().getAutoComposeData();
    if (count < LEAST) return showSingleInfoConfirm(textOf('@RuneNotEnoughToAutoAdd'));
    const material = service().getRuneByDefId(defId).slice(0, MOST);
    service().runeComposeIds = material.map(({ id }) => id);
    this.drawChoice();
  }

  /** The kinds that lie in the fire. */
  private get material(): RowOf<'rune'>[] {
    const runes = service().runeComposeIds.map(id => service().getRuneById(id));
    // An id without a treasure or a kind without a row adds nothing, so the result may be shorter
    // than `runeComposeIds`.
    return runes.flatMap(rune => service().GetConfig(rune?.defId ?? 0) ?? []);
  }

  /** What they make, and what that takes. */
  private get rule(): RowOf<'runeCompound'> | undefined {
    // The first kind stands for them all, and the number of treasures helps to pick the row.
    // Undefined means too few, or a kind that has no such composition.
    const { length } = this.material;
    return length >= LEAST ? service().getComposeCost(this.material[0].id, length) : undefined;
  }

  private drawChoice(): void {
    const { ui, material, rule } = this;
    // All `MOST` places are drawn: with 3 treasures the first three rows are filled and the rest
    // are empty, yet a tap on an empty one opens the selecting dialog just the same.
    ui.m_list_stuff.fill(
      Array.from({ length: MOST }, (_, i) => material[i]),
      (row, kind) => {
        row.m_c1.selectedIndex = kind ? 1 : 0;
        if (kind) setRuneFrame(row.m_comp_item, kind);
        row.onclick = () => sendNotification(IDs.ID_OpenPanelBagSelectItem);
      },
    );
    const made = rule && service().GetConfig(rule.compoundId);
    if (made) setRuneFrame(ui.m_com_item, made);
    else drawItemBox(ui.m_com_item, { name: '空', part: 5 });
    ui.m_lab_success.textContent = replaceStr(textOf('@SuccessRate'), rule?.pro ?? 0);
    // Without a rule the cost line still needs something to draw, so it gets a price of 0 coins.
    const free = { itemType: GlobalVas.ItemType_1, itemId: COINS, itemCount: 0 };
    setCostItemInfo(ui.m_comp_cost, rule?.cost[0] ?? free);
    showDot(ui.m_btn_make, !!rule && isLit([RedType.RED_RUNE_COMPOUND]));
    ui.m_btn_make.onclick = () => this.make();
    // The dot asks for more than the button does: the fire must be empty and a full `MOST` at
    // hand, while `addAll` is content with `LEAST`.
    const canFill = !material.length && service().getAutoComposeData().count >= MOST;
    showDot(ui.m_btn_auto_add, canFill);
  }

  private make(): void {
    const { material, rule } = this;
    // Too few is checked first because `rule` is undefined then as well, and the player would be
    // told that the treasure cannot be composed further.
    if (material.length < LEAST) showSingleInfoConfirm(textOf('@RuneNotEnough'));
    else if (!rule) showSingleInfoConfirm('这种珍宝无法继续合成。');
    else if (checkEnough(rule.cost[0], true)) SQRUNE_COMPOUND_C.SendInfo(service().runeComposeIds);
  }
}
