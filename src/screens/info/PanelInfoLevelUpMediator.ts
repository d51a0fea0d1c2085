import { isUndecided } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { rowsOf } from '../../config/store.ts';
import { celebrate, fillRewards } from '../../parts/rewards.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { NativeService } from '../../state/app/NativeService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { mergeItems } from '../../state/mergeItems.ts';
import { InfoPopUp } from './InfoPopUp.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelLevelUp]: number;
  }
}

/** The player has reached a level: what it brings, and which feature comes next. */
export class PanelInfoLevelUpMediator extends InfoPopUp<'Com_Info_Win_Level_Up', number> {
  static readonly NAME = 'PanelInfoLevelUpMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Level_Up' } as const;
  /** reached by a battle that the player still watches, whose end it would tell, or while the opening leads him */
  private waiting = 0;
  /** the level that he knows of: several may come at once, or while he reads, and all are paid */
  private former = 0;
  on = {
    [NotificationIDs.ID_OpenPanelLevelUp]: (level: number) => {
      if (!this.waiting && !this.isOpen) this.former = Math.min(MainPlayerData.oldLv ?? level, level - 1);
      this.waiting = level;
      this.reveal();
    },
    // a later part, of which the guide hears first, speaks over it
    [NotificationIDs.ID_OpenGuidLeaderPanel]: () => this.reveal(),
    [NotificationIDs.ID_ClosePanelLevelUp]: () => {
      this.waiting = 0;
      this.Show(false);
    },
  };

  onRegister(): void {
    for (const end of [EventType.BattleResultClosed, EventType.GuideEnded])
      EventMgr.instance.addEventListener(end, () => this.reveal());
  }

  private reveal(): void {
    if (!this.waiting || isUndecided() || GuidLeaderManager.isOpening) return;
    this.open(this.waiting);
    this.waiting = 0;
  }

  draw(): void {
    const { ui, former, body: level } = this;
    const row = ConfigProxy.instance.getPlayerLvDataByLv(level);
    const rewards = rowsOf('playerLv')
      .filter(({ id }) => id > former && id <= level)
      .flatMap(({ reward }) => reward);
    ui.lab_pre_value.textContent = String(former);
    ui.lab_now_value.textContent = String(level);
    ui.title_rewards.hidden = !rewards.length;
    fillRewards(ui.list_rewards, mergeItems(rewards));

    const next = row && row.unlockName !== '0' ? row : undefined;
    ui.c1.selectedIndex = next ? 0 : 1;
    ui.lab_unlock_name.textContent = next?.unlockName ?? '';
    ui.lab_desc_level.textContent = next?.desc2 ?? '';
    ui.lab_desc_content.textContent = next?.desc1 ?? '';
  }

  OnEnable(): void {
    NativeService.instance.QuickSendUserInfo();
    celebrate(this.ui.list_rewards);
    this.ui.m_strikes.play({ delay: 500 });
  }
}
