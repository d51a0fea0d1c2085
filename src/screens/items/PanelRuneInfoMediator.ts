/*
 * Shows a treasure that a hero wears, with its attributes and, if it has some, its skills. The
 * body is a tuple, and each user picks what it needs by position: draw takes the rune's id, and
 * the buttons take the part and the hero too. The rune itself comes from RuneService on each draw,
 * and its name and frame from the config row behind its defId.
 */
import type { CardInfo } from '../../../generated/protocol/Card_pb.ts';
import { SQRUNE_EQUIP_C } from '../../net/requests/items.ts';
import { fillAttrs } from '../../parts/attributes.ts';
import { showHead } from '../../parts/heads.ts';
import { setRuneFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { runeAttributes } from '../../state/gear.ts';
import { RuneService } from '../../state/RuneService.ts';
import { runePart, TAKE_OFF } from './gearSlots.ts';
import { fillSkills } from './lines.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /**
     * The order matters, since the body is taken apart by position. The hero may be undefined, and
     * the buttons then send an empty card id.
     */
    [IDs.ID_OpenPanelRuneInfo]: [view: number, part: number, id: string, hero: CardInfo | undefined];
  }
}

/** A treasure that a hero wears. */
export class PanelRuneInfoMediator extends BaseMediator<
  'Com_Equip_Win_Rune',
  BodyOf<typeof IDs.ID_OpenPanelRuneInfo>
> {
  static readonly NAME = 'PanelRuneInfoMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_Rune' } as const;
  on = { [IDs.ID_OpenPanelRuneInfo]: (body: typeof this.body) => this.open(body) };
  drawOn = [IDs.ID_UpdateRunesData];

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_recast.onclick = () => {
      const [, , itemId] = this.body;
      // The recast window finds the treasure by itemId, which here is the rune's own id and not
      // its defId.
      const treasure = { itemType: GlobalVas.ItemType_5, itemId, itemCount: 1 };
      // This window isn't hidden here, unlike on a change, so it redraws when the recast updates
      // the runes.
      sendNotification(IDs.ID_OpenPanelRuneRecast, treasure);
    };
    ui.m_btn_uninstall.onclick = () => {
      const [, part, runeId, hero] = this.body;
      // The part goes through runePart for the request, whereas the change window below gets it as
      // it came in the body.
      SQRUNE_EQUIP_C.SendInfo(hero?.Id ?? '', runeId, runePart(part), TAKE_OFF);
      this.UIBtnClose();
    };
    ui.m_btn_change.onclick = () => {
      const [, part, runeId, hero] = this.body;
      const typeC1 = GlobalVas.equipChangeType.CHANGE_EQUIP;
      // The 1 in typeC2 picks the treasure entry of SLOTS.
      const place = { typeC1, typeC2: 1, part, cardId: hero?.Id ?? '', runeId };
      sendNotification(IDs.ID_OpenPanelEquipChange, place);
      this.Show(false);
    };
  }

  draw(): void {
    const { ui } = this;
    const [, , id] = this.body;
    const rune = RuneService.instance.getRuneById(id);
    // The config is asked only if the rune was found, as its defId is needed for that.
    const kind = rune && RuneService.instance.GetConfig(rune.defId);
    // Covers both a rune that has gone and one without a config row; the drawing below needs both.
    if (!rune || !kind) return this.Show(false);
    // Page 1 has room for skills, page 0 is for a treasure without them.
    ui.page.selectedIndex = rune.skillIds.length ? 1 : 0;
    setRuneFrame(ui.comp_item, kind);
    showHead(ui, kind.name);
    fillAttrs(ui.m_list_attr, runeAttributes(rune.AttributeData));
    fillSkills(ui.m_list_skill, rune.skillIds);
  }
}
