import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { TabPages, WindowComponent } from '../../shell/WindowComponent.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';

interface Entry {
  id: number;
  name: string;
  count: number;
}
const ITEMS: Entry[][] = [0, 1].map(tab =>
  Array.from({ length: 40 }, (_, i) => ({ id: 1001 + ((i + tab * 5) % 10), name: `道具${i}`, count: i + 1 })),
);
const TABS = ['道具', '装备'];

class CompItem extends WindowComponent<'Com_Trial_Item', Entry> {
  onShow(): void {
    this.ui.lab_name.textContent = this.data.name;
    this.ui.lab_desc.textContent = `拥有 ${this.data.count}`;
    this.ui.btn_use.onclick = () =>
      sendNotification('OPENCOUNT', { name: this.data.name, max: this.data.count });
  }
}
class CompEquip extends WindowComponent<'Com_Trial_Equip', Entry> {
  onShow(): void {
    this.ui.lab_name.textContent = this.data.name;
    this.ui.bar.value = this.data.count;
  }
}

export class PanelTrialMainMediator extends BaseMediator<'Com_Trial_Win_Main', number | undefined> {
  static readonly NAME = 'PanelTrialMainMediator';
  settings = {
    resGroupName: 'Panel_Trial',
    window: 'Com_Trial_Win_Main',
    type: WindowEnumType.FULL,
    hasPanelAnimation: true,
  } as const;
  on = { OPENTRIAL: (tab?: number) => this.open(tab) };
  private tab = 0;
  private readonly pages = new TabPages<Entry>(
    () => new CompItem(this.ui.m_comp_item),
    () => new CompEquip(this.ui.m_comp_equip),
  );

  InitUI(): void {
    super.InitUI();
    const { m_list_tags, m_list_item } = this.ui;
    m_list_tags.fill(TABS, (row, title) => {
      row.title.textContent = title;
    });
    m_list_tags.onTap = (_, tab) => this.choose(tab);
    m_list_item.onTap = row => this.pages.show(this.tab, row.data as Entry);
  }

  OnEnable(): void {
    this.choose(this.body ?? this.tab);
  }

  OnDisable(): void {
    this.pages.hide();
  }

  UIBtnClose(): void {
    this.UIBtnBackToMainCity();
  }

  private choose(tab: number): void {
    this.tab = tab;
    this.ui.m_c1.selectedIndex = tab;
    this.ui.m_list_tags.selectedIndex = tab;
    this.ui.m_list_item.fill(ITEMS[tab], (box, item) => {
      box.loader_type.url = `ui://Res_Common/item${item.id}`;
      box.lab_count.textContent = String(item.count);
    });
    this.ui.m_list_item.selectedIndex = 0;
    this.pages.show(tab, ITEMS[tab][0]);
  }
}
