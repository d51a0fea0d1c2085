import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { common } from '../../config/common.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { NativeService } from '../../state/NativeService.ts';
import { InfoPopUp, popUp } from './InfoPopUp.ts';
import { celebrate, fillRewards } from './rewardList.ts';

const textOf = (key: string) => common.getChineseCNByKey(key);

/** The player has reached a level: what it brings, and which feature comes next. */
export class PanelInfoLevelUpMediator extends InfoPopUp<'Com_Info_Win_Level_Up', number> {
  static readonly NAME = 'PanelInfoLevelUpMediator';
  settings = popUp('Com_Info_Win_Level_Up');
  on = {
    [NotificationIDs.ID_OpenPanelLevelUp]: (level: number) => this.open(level),
    [NotificationIDs.ID_ClosePanelLevelUp]: () => this.Show(false),
    // it stays when all windows close, but not for the next player
    [NotificationIDs.ID_OpenPanelLogin]: () => this.Show(false),
  };

  InitUI(): void {
    super.InitUI();
    this.ui.lab_n1.textContent = textOf('@LevelUpReward');
    this.ui.lab_n2.textContent = textOf('@FeaturePreview');
    this.ui.n32.url = 'juqingback';
  }

  OnEnable(): void {
    NativeService.instance.QuickSendUserInfo();
    const { ui, body: level } = this;
    const row = ConfigProxy.instance.getPlayerLvDataByLv(level);
    ui.lab_attr_name.textContent = textOf('@Info_Label_LevelUp');
    ui.lab_pre_value.textContent = String(level - 1);
    ui.lab_now_value.textContent = String(level);
    fillRewards(ui.list_rewards, row?.reward ?? []);
    celebrate(ui.list_rewards);

    const next = row && row.unlockName !== '0' ? row : undefined;
    ui.c1.selectedIndex = next ? 0 : 1;
    ui.lab_unlock_name.textContent = next?.unlockName ?? '';
    ui.lab_desc_level.textContent = next?.desc2 ?? '';
    ui.lab_desc_content.textContent = next?.desc1 ?? '';
  }
}
