import type { BraidSoldier } from '../../../generated/protocol/Braid_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { BEATEN, CURRENT, showGuard, showSquad } from './climbers.ts';
import { itemOf } from './PanelSpaceCopyMainMediator.ts';

/** Potions, and whom they are given. */
const [LIFE, RAGE, DEATH] = [1, 2, 3];
const [SOLDIER, GUARD] = [1, 2];
const MOST_RAGE = 200;

/** What speaks against giving a potion to somebody. */
const REFUSALS: Record<number, [isVain: (target: BraidSoldier) => boolean, why: string]> = {
  [LIFE]: [({ hp, maxHp }) => hp >= maxHp, '当前生命已满'],
  [RAGE]: [({ power }) => power >= MOST_RAGE, '当前能量已满'],
  [DEATH]: [({ hp }) => hp <= 0, '当前目标已阵亡'],
};

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a potion by its number */
    [IDs.ID_OpenPanelSpaceCopyUseView]: number;
  }
}

/** A potion for one of the squad, or for the guard. */
export class PanelSpaceCopyUseItemMediator extends BaseMediator<'Com_SpaceCopy_Win_Use', number> {
  static readonly NAME = 'PanelSpaceCopyUseItemMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Use' } as const;
  on = {
    [IDs.ID_OpenPanelSpaceCopyUseView]: (potion: number) => {
      this.chosen = 0;
      this.open(potion);
    },
  };
  drawOn = [IDs.ID_SpaceCopyDataUpdate];
  /** the number of the soldier whom the player has chosen */
  private chosen = 0;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_soldiers.onTap = (_, place) => {
      const { seqId, hp } = SpaceCopyService.instance.soldiers[place];
      if (hp > 0) this.chosen = seqId;
      this.draw();
    };
    ui.m_btn_cancel.onclick = () => this.Show(false);
    ui.m_btn_use.onclick = () => this.use();
  }

  private get target(): BraidSoldier | undefined {
    const { instance: climb } = SpaceCopyService;
    return this.body === DEATH ? climb.monsters[0] : climb.livingOne(this.chosen);
  }

  draw(): void {
    const { ui, body: potion, target } = this;
    const { supplyStoreData, supplyUseData, SUPPLY_LIMIT, monsterId, monsters } = SpaceCopyService.instance;
    const { name = '', desc = '' } = ConfigProxy.instance.getItemDataByID(itemOf(potion)) ?? {};
    this.title = name;
    setFrameItemBoxData(ui.m_item, GlobalVas.ItemType_2, itemOf(potion), supplyStoreData[potion] ?? 0);
    ui.m_desc.textContent = desc;
    ui.m_limit.textContent = `本轮使用限制：${supplyUseData[potion] ?? 0}/${SUPPLY_LIMIT[potion]}`;
    ui.m_page.selectedIndex = potion === DEATH ? 1 : 0;
    if (potion === DEATH) showGuard(ui.m_guard, monsterId, monsters[0]?.hp ? CURRENT : BEATEN);
    else showSquad(ui.m_soldiers, target);
  }

  /** Why the potion can't be given. */
  private refusal(): string | undefined {
    const { target, body: potion } = this;
    const { supplyStoreData, supplyUseData, SUPPLY_LIMIT } = SpaceCopyService.instance;
    if (!target) return '选择你要操作的对象';
    if ((supplyUseData[potion] ?? 0) >= SUPPLY_LIMIT[potion]) return '本轮无法再使用该药剂';
    if (!supplyStoreData[potion]) return '药剂不足';
    const [isVain, why] = REFUSALS[potion];
    return isVain(target) ? why : undefined;
  }

  private use(): void {
    const refusal = this.refusal();
    if (refusal) return TipManager.Instance.ShowFixTip(refusal);
    const potion = this.body;
    SpaceCopyService.instance.net_useItem(potion, potion === DEATH ? GUARD : SOLDIER, this.target!.seqId);
    this.Show(false);
  }
}
