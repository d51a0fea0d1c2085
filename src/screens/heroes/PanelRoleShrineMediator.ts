import { fillCamps } from '../../parts/camps.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { CardService } from '../../state/CardService.ts';
import { CompShrineCompose } from './CompShrineCompose.ts';
import { CompShrineExchange } from './CompShrineExchange.ts';
import { CompShrineSacrifice } from './CompShrineSacrifice.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the tab, if not the one where the player was */
    [IDs.ID_OpenPanelRoleShrine]: number | undefined;
    [IDs.ID_UpdateCardExchangeInfo]: string[];
  }
}

/** The hero hall: heroes rise, become others, or are given up. Its pages are about the heroes of one camp. */
export class PanelRoleShrineMediator extends TabbedMediator<'Com_Role_Win_Shrine', number | undefined> {
  static readonly NAME = 'PanelRoleShrineMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Shrine' } as const;
  on = { [IDs.ID_OpenPanelRoleShrine]: (tab?: number) => this.open(tab) };
  whileShown = {
    [IDs.ID_UpdateCardExchangeInfo]: (heroes: string[]) => {
      this.exchange.given = heroes;
      this.draw();
    },
    [IDs.ID_HPCardInfoSync]: (id?: string) => {
      this.compose.tellRise(id);
      this.exchange.tellChange(id);
    },
  };
  drawOn = [
    IDs.ID_HPCardInfoSync,
    IDs.ID_UpdatePlayerLineUpList,
    IDs.ID_UpdateStarCardCostData,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_UpdateItemInfo,
  ];
  private compose!: CompShrineCompose;
  private exchange!: CompShrineExchange;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.compose = new CompShrineCompose(ui.m_compose);
    this.exchange = new CompShrineExchange(ui.m_exchange);
    this.tabs = new Tabs(ui.m_tabs, [
      {
        title: '@Button_Title_Compose',
        dots: [RedType.Red_Shrine_Compose],
        page: this.compose,
      },
      { title: '@Button_Title_Exchange', page: this.exchange },
      { title: '@Button_Title_Sacrifice', page: new CompShrineSacrifice(ui.m_sacrifice) },
    ]);
    this.tabs.data = 0;
    fillCamps(ui.m_list_camp, camp => {
      this.tabs.data = camp;
      this.tabs.open(this.tabs.index);
    });
  }

  OnEnable(): void {
    this.tabs.open(this.body ?? this.tabs.index);
  }

  OnDisable(): void {
    super.OnDisable();
    CardService.instance.cardComposeTempData = undefined;
  }
}
