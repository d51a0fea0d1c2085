import { getRestrict, toName } from '../../config/restrict.ts';
import {
  SQGUILD_CHANGE_NAME_C,
  SQGUILD_CHANGE_NOTICE_C,
  SQGUILD_CHANGE_SET_C,
} from '../../net/requests/guild.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { BASE, baseItems, baseText, guildText } from '../../state/guild.ts';
import { ItemService } from '../../state/ItemService.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { JoinRules } from './JoinRules.ts';

/** Officers rename the guild, write its notice and say who may join. */
export class PanelGuildNewOPRMediator extends BaseMediator<'Com_newOpr_win'> {
  static readonly NAME = 'PanelGuildNewOPRMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_newOpr_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildNewOprPanel]: () => this.open() };
  private rules!: JoinRules;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.rules = new JoinRules(ui);
    ui.m_n28.onclick = () => this.rename();
    ui.m_n29.onclick = () => {
      if (getRestrict(ui.m_n6.value)) toast(`${guildText()}公告含敏感字汇，请重新输入！`);
      else SQGUILD_CHANGE_NOTICE_C.SendInfo(ui.m_n6.value);
    };
    ui.m_n30.onclick = () => {
      const { isAutoJoin, joinLv, joinCombat } = this.rules;
      if (ui.m_n17.value) SQGUILD_CHANGE_SET_C.SendInfo(Number(isAutoJoin), joinLv, joinCombat);
    };
  }

  /** What the player has written stays, whatever else is drawn anew. */
  OnEnable(): void {
    const guild = MainPlayerData.NewGuildInfo;
    if (!guild) return;
    this.ui.m_n2.value = guild.name;
    this.ui.m_n6.value = guild.notice;
    this.rules.set(guild);
  }

  draw(): void {
    const hours = baseText(BASE.NEW_NAME_HOURS);
    this.ui.m_n34.textContent = `提示:修改${guildText()}名字后${hours}小时内不能再次修改`;
    setCostItemInfo(this.ui.m_n36, baseItems(BASE.NEW_NAME)[0]);
  }

  private rename(): void {
    const name = toName(this.ui.m_n2.value);
    const why = this.obstacle(name);
    if (why) toast(why);
    else SQGUILD_CHANGE_NAME_C.SendInfo(name);
  }

  private obstacle(name: string): string | undefined {
    const [price] = baseItems(BASE.NEW_NAME);
    if (!name) return `${guildText()}的名字不能为空!`;
    if (getRestrict(name)) return `${guildText()}名字含敏感字汇，请重新输入！`;
    if (name === MainPlayerData.NewGuildInfo?.name) return '请先输入您要修改的军团名字！';
    if (!checkEnough(price))
      return `修改${guildText()}名字需花费${price.itemCount}${ItemService.instance.GetItemIDName(price.itemId)}`;
  }
}
