import type { GuildInfo } from '../../../generated/protocol/Guild_pb.ts';
import { getRestrict, toName } from '../../config/restrict.ts';
import { SQGUILD_CREATE_C, SQGUILD_GET_LIST_C, SQGUILD_SEARCH_C } from '../../net/requests/guild.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { onEnter } from '../../platform/ui/enter.ts';
import { askFor } from '../../shell/askFor.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { BASE, baseItems, baseText, guildText } from '../../state/guild.ts';
import { ItemService } from '../../state/ItemService.ts';
import { checkEnough } from '../../state/items.ts';
import { isVipBelow } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showFlag, showGuild } from './guildRow.ts';
import { isFull } from './guildTexts.ts';
import { JoinRules } from './JoinRules.ts';

const MOST = 100;
export const askForGuilds = () => SQGUILD_GET_LIST_C.SendInfo(0, MOST);

/** All guilds, or those that have room. */
class GuildList extends WindowComponent<'Com_guild_list'> {
  onShow(): void {
    this.ui.m_free.checked = false;
    this.ui.m_free.onchange = () => this.draw();
    super.onShow();
  }

  askServer(): void {
    askForGuilds();
  }

  draw(): void {
    const { m_free, m_choice, m_count, m_list } = this.ui;
    const { GuildList } = MainPlayerData;
    const shown = m_free.checked ? GuildList.filter(guild => !isFull(guild)) : GuildList;
    m_choice.hidden = !GuildList.length;
    m_count.textContent = `共${shown.length}个${guildText()}`;
    m_list.fill(shown, showGuild);
  }
}

class GuildSearch extends WindowComponent<'Com_guild_search'> {
  private found?: GuildInfo[];

  constructor(ui: Ui<'Com_guild_search'>) {
    super(ui);
    ui.m_btn_find.onclick = () => this.search();
    onEnter(ui.m_input, () => this.search());
  }

  onShow(): void {
    this.ui.m_input.value = '';
    this.found = MainPlayerData.GuildsFound = [];
    super.onShow();
  }

  draw(): void {
    const { GuildsFound } = MainPlayerData;
    // an answer is a new list, even if nothing is in it
    this.ui.m_empty.textContent =
      GuildsFound === this.found ? `输入名字，寻找心仪的${guildText()}` : `没有找到这样的${guildText()}`;
    this.ui.m_list.fill(GuildsFound, showGuild);
  }

  private search(): void {
    const name = this.ui.m_input.value.trim();
    if (name) askFor(this.ui.el, () => SQGUILD_SEARCH_C.SendInfo(name));
    else toast(`请输入${guildText()}的名字!`);
  }
}

/** What a founder needs, and the player has not. */
function lacking(): string | undefined {
  const vip = baseText(BASE.FOUNDER_VIP);
  const [price] = baseItems(BASE.FOUNDATION);
  if (isVipBelow(Number(vip))) return `VIP${vip}级以上才能创建${guildText()}!`;
  if (!checkEnough(price))
    return `创建${guildText()}需花费${price.itemCount}${ItemService.instance.GetItemIDName(price.itemId)}`;
}

/** A form for a new guild. */
class GuildCreate extends WindowComponent<'Com_guild_create'> {
  private readonly rules: JoinRules;

  constructor(ui: Ui<'Com_guild_create'>) {
    super(ui);
    this.rules = new JoinRules(ui);
    ui.m_name.oninput = () => showFlag(ui.m_flag, ui.m_name.value.trim() || guildText());
    ui.m_btn_create.onclick = () => this.create();
  }

  onShow(): void {
    const { ui } = this;
    ui.m_name.value = '';
    ui.m_notice.value = `欢迎各路诸侯加入！一起打造三国大陆第一${guildText()}！`;
    showFlag(ui.m_flag, guildText());
    this.rules.set({ isAutoJoin: 0, joinLv: 0, joinCombat: 0 });
    super.onShow();
  }

  draw(): void {
    this.ui.m_vip.textContent = `需达VIP${baseText(BASE.FOUNDER_VIP)}才可创建${guildText()}`;
    setCostItemInfo(this.ui.m_cost, baseItems(BASE.FOUNDATION)[0]);
    this.ui.m_btn_create.classList.toggle('grayed', !!lacking());
  }

  private create(): void {
    const { m_name, m_notice } = this.ui;
    const { isAutoJoin, joinLv, joinCombat } = this.rules;
    const [name, notice] = [toName(m_name.value), m_notice.value];
    const why = this.obstacle(name, notice);
    if (why) toast(why);
    else SQGUILD_CREATE_C.SendInfo(name, notice, Number(isAutoJoin), joinLv, joinCombat);
  }

  private obstacle(name: string, notice: string): string | undefined {
    const guild = guildText();
    if (!name) return `请输入${guild}的名字!`;
    if (getRestrict(name)) return `${guild}名字含敏感字汇，请重新输入！`;
    if (getRestrict(notice)) return `${guild}公告含敏感字汇，请重新输入！`;
    return lacking();
  }
}

/** What a player without a guild sees: those that there are, and how to found one. */
export class NoGuild extends WindowComponent<'Com_noguild'> {
  private readonly tabs: Tabs;

  constructor(ui: Ui<'Com_noguild'>) {
    super(ui);
    this.tabs = new Tabs(ui.m_tabs, [
      { title: '列表', page: new GuildList(ui.m_all) },
      { title: '查找', page: new GuildSearch(ui.m_found) },
      { title: '创建', page: new GuildCreate(ui.m_create) },
    ]);
  }

  onShow(): void {
    this.tabs.open();
  }

  askServer(): void {
    this.tabs.askServer();
  }

  onHide(): void {
    this.tabs.close();
  }

  draw(): void {
    this.tabs.draw();
  }
}
