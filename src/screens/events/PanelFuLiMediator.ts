import type { HPActivity201DrawRet } from '../../../generated/protocol/Activity_pb.ts';
import type { HelpTopic } from '../../config/HelpProxy.ts';
import { ActivityMediator, ActivityTabs } from '../../parts/ActivityTabs.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { WELFARE } from '../../state/activities.ts';
import { ADVANCED, NORMAL } from '../../state/welfare.ts';
import { Everyone } from './welfare/Everyone.ts';
import { GiftPacks } from './welfare/GiftPacks.ts';
import { LuckyBags } from './welfare/LuckyBags.ts';
import { PaidGoals } from './welfare/PaidGoals.ts';
import { SignIn } from './welfare/SignIn.ts';
import { Turntable } from './welfare/Turntable.ts';

/** What opens the second turntable names it by this place. */
const ADVANCED_TURNTABLE = 1.5;
const TURNTABLE = 1;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the tab's place, and a half more for the second turntable */
    [IDs.ID_OpenPanelFuLi]: number | undefined;
    [IDs.ID_HPActivity201DrawRet]: HPActivity201DrawRet;
  }
}

/** Gifts for coming, for paying and for luck. */
export class PanelFuLiMediator extends ActivityMediator<'Com_FuLi_Win_Main'> {
  static readonly NAME = 'PanelFuLiMediator';
  settings = {
    resGroupName: 'Panel_FuLi',
    window: 'Com_FuLi_Win_Main',
    type: WindowEnumType.FULL,
  } as const;
  on = {
    [IDs.ID_OpenPanelFuLi]: (tab?: number) => this.open(tab),
    [IDs.ID_ClosePanelFuLi]: () => this.Show(false),
    [IDs.ID_HPActivity201DrawRet]: ({ goodsId }: HPActivity201DrawRet) => this.turntable.take(goodsId),
  };
  drawOn = [
    IDs.ID_InitSignData,
    IDs.ID_HPGetActivity201InfoRet,
    // the keys for the turntables, and the diamonds that refresh them
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_HPSuperGifts,
    IDs.ID_HPGetRechargeDayInfoRet,
    IDs.ID_HPGetRechargeValueInfoRet,
    IDs.ID_ActivityTime212Ret,
    IDs.ID_ActivityTime316Ret,
  ];
  private turntable!: Turntable;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    const help = (topic?: HelpTopic) => {
      if (topic) this.frame.el.dataset.help = topic;
      else delete this.frame.el.dataset.help;
    };
    this.turntable = new Turntable(ui.m_comp_turntable, help);
    this.tabs = new ActivityTabs(
      ui.m_list_nav,
      WELFARE,
      {
        22: { page: new SignIn(ui.m_comp_sign), dots: [RedType.RED_ACTIVITY_202] },
        23: { page: this.turntable, dots: [RedType.RED_ACTIVITY_201, RedType.RED_ACTIVITY201_AWARD] },
        24: { page: new GiftPacks(ui.m_comp_gifts, 'day') },
        25: { page: new GiftPacks(ui.m_comp_gifts, 'week'), dots: [RedType.RED_ACTIVITY_304] },
        26: { page: new GiftPacks(ui.m_comp_gifts, 'month'), dots: [RedType.RED_ACTIVITY_305] },
        35: { page: new PaidGoals(ui.m_comp_paid, 1, help), dots: [RedType.RED_ACTIVITY_311] },
        36: { page: new PaidGoals(ui.m_comp_paid, 2, help), dots: [RedType.RED_ACTIVITY_312] },
        41: { page: new Everyone(ui.m_comp_everyone) },
        42: { page: new LuckyBags(ui.m_comp_bags) },
      },
      ui.m_banner,
    );
  }

  OnEnable(): void {
    const isAdvanced = this.body === ADVANCED_TURNTABLE;
    // whom a task sends there must draw at the one that counts for it
    if (isAdvanced || this.body === TURNTABLE) {
      this.turntable.type = isAdvanced ? ADVANCED : NORMAL;
      this.body = TURNTABLE;
    }
    super.OnEnable();
  }
}
