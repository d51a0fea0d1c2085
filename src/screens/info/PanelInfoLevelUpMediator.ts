import { isUndecided } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { rowsOf } from '../../config/store.ts';
import { celebrate, fillRewards } from '../../parts/rewards.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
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
  /** reached by a battle that the player still watches: it would tell him how that ends */
  private waiting = 0;
  /** the level that he knows of: several may come at once, or while he reads, and all are paid */
  private former = 0;
  on = {
    [NotificationIDs.ID_OpenPanelLevelUp]: (level: number) => {
      if (!this.waiting && !this.isOpen) this.former = Math.min(MainPlayerData.oldLv ?? level, level - 1);
      if (isUndecided()) this.waiting = level;
      else this.open(level);
    },
    [NotificationIDs.ID_ClosePanelLevelUp]: () => this.forget(),
    // the next player must not find it
    [NotificationIDs.ID_OpenPanelLogin]: () => this.forget(),
  };

  onRegister(): void {
    EventMgr.instance.addEventListener(EventType.BattleResultClosed, () => {
      if (this.waiting) this.open(this.waiting);
      this.waiting = 0;
    });
  }

  private forget(): void {
    this.waiting = 0;
    this.Show(false);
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
