/*
 * Lists treasures that are not worn and lets the player tick those for the fire, up to `MOST` and
 * of one type. The ticks are a draft: they start as a copy of the fire's ids and replace them only
 * when the player confirms with at least `LEAST`. A tap changes the draft, and the list is redrawn
 * from it.
 */
import type { RuneInfo } from '../../../generated/protocol/Rune_pb.ts';
import { textOf } from '../../config/texts.ts';
import { fillAttrs } from '../../parts/attributes.ts';
import { setRuneFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { runeAttributes } from '../../state/gear.ts';
import { LEAST, MOST, PRECIOUS, RuneService } from '../../state/RuneService.ts';
import { fillSkillFrames, SHORT } from './lines.ts';

/** Here the player picks treasures of one kind for the fire. */
export class PanelBagSelectItemMediator extends BaseMediator<'Com_Bag_Win_Select_Item'> {
  static readonly NAME = 'PanelBagSelectItemMediator';
  settings = { resGroupName: 'Panel_Bag', window: 'Com_Bag_Win_Select_Item' } as const;
  on = {
    [IDs.ID_OpenPanelBagSelectItem]: () => {
      this.ticked = [...RuneService.instance.runeComposeIds];
      this.open();
    },
  };
  drawOn = [IDs.ID_UpdateRunesData];
  /** in the order in which they were ticked */
  private ticked: string[] = [];

  InitUI(): void {
    super.InitUI();
    this.ui.m_list_item.onTap = ({ data }) => this.toggle(data as RuneInfo);
    this.ui.m_btn_ok.onclick = () => {
      if (this.ticked.length < LEAST) return showSingleInfoConfirm(textOf('@RuneNotEnough'));
      // The ids are stored before the event goes out, since `CompBagRune` reads them from the
      // service when it hears it.
      RuneService.instance.runeComposeIds = this.ticked;
      EventMgr.instance.dispatchEventWith(EventType.SelectRuneComplete);
      this.UIBtnClose();
    };
  }

  draw(): void {
    const service = RuneService.instance;
    // Types from `PRECIOUS` up are not offered, and the next step unticks them too if the fire
    // held any.
    const runes = service.getAllUndressRune().filter(rune => this.typeOf(rune) < PRECIOUS);
    // Has to come before the count and the rows are drawn, or a treasure that has gone would still
    // be counted and sent on.
    this.ticked = this.ticked.filter(id => runes.some(rune => rune.id === id));
    this.ui.m_lab_count.textContent = `已选 ${this.ticked.length}/${MOST}`;
    this.ui.m_list_item.fill(runes.sort(service.RuneChooseSort), (row, rune) => {
      const kind = service.GetConfig(rune.defId);
      if (kind) setRuneFrame(row.m_comp_item, kind);
      row.m_btn_selected.checked = this.ticked.includes(rune.id);
      fillAttrs(row.m_list_attrs, runeAttributes(rune.AttributeData), SHORT);
      fillSkillFrames(row.m_list_skills, rune.skillIds);
    });
  }

  private typeOf(rune?: RuneInfo): number {
    return RuneService.instance.GetConfig(rune?.defId ?? 0)?.type ?? 0;
  }

  private toggle(rune: RuneInfo): void {
    const { ticked } = this;
    const first = RuneService.instance.getRuneById(ticked[0]);
    // Unticking comes first, so that it still works when `MOST` are ticked. The first tick sets
    // the type: after one of type 2, one of type 3 is refused.
    if (ticked.includes(rune.id)) this.ticked = ticked.filter(id => id !== rune.id);
    else if (ticked.length >= MOST) showSingleInfoConfirm('材料已满');
    else if (first && this.typeOf(first) !== this.typeOf(rune))
      showSingleInfoConfirm(textOf('@MustChooseSameRune'));
    else this.ticked = [...ticked, rune.id];
    // Redrawn after a refusal too, which brings the row's mark back in line with `ticked`.
    this.draw();
  }
}
