import type { GuildFbInfo } from '../../../generated/protocol/Guild_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import { getItemArrFromCostOrDrop } from '../../config/parse.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { SetUserInfoData } from '../../parts/users.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { entryOf } from './GuildPeople.ts';
import { isOnline, MINUTE, presence } from './guildTexts.ts';

/** Who has done how much to the lord of the chapter. */
class Strikers extends WindowComponent<'Com_guild_strikers', GuildFbInfo> {
  addEvent(): void {
    // it says how long ago each was here
    TimerManager.getInstance().doTimer(MINUTE, 0, this.draw, this);
  }
  removeEvent(): void {
    TimerManager.getInstance().remove(this.draw, this);
  }

  draw(): void {
    this.ui.m_n2.fill(this.data.rankData, (row, { guildMemberInfo: member, rankId, hurt }) => {
      row.m_n12.dataset.rank = String(rankId);
      row.m_n13.textContent = `伤害:${getNumberStr(hurt)}`;
      if (!member) return;
      SetUserInfoData(row.m_n2, entryOf(member));
      row.m_n3.textContent = GlobalVas.guildposStr[member.pos] ?? '';
      row.m_c2.selectedIndex = isOnline(member) ? 0 : 1;
      row.m_n14.textContent = presence(member);
    });
  }
}

/** What each place brings when he falls. */
class Prizes extends WindowComponent<'Com_guild_prizes', GuildFbInfo> {
  draw(): void {
    const { rankAward = '' } = ConfigProxy.instance.getGuildFbInfoByID(this.data.fbId) ?? {};
    this.ui.m_n5.fill(rankAward.split(';').filter(Boolean), (row, entry) => {
      const [places, items] = entry.split('|');
      const [first, last] = places.split(',');
      row.m_n12.dataset.rank = first === last ? first : `${first}-${last}`;
      fillRewards(row.m_n16, getItemArrFromCostOrDrop(items));
    });
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenGuildFBRankPanel]: GuildFbInfo;
  }
}

/** The ranking of the guild's dungeon. */
export class PanelGuildFBRankMediator extends TabbedMediator<'Com_guildFBrank_win', GuildFbInfo> {
  static readonly NAME = 'PanelGuildFBRankMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildFBrank_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildFBRankPanel]: (info: GuildFbInfo) => this.open(info) };

  InitUI(): void {
    super.InitUI();
    const { m_n4, m_ranking, m_prizes } = this.ui;
    this.tabs = new Tabs(m_n4, [
      { title: '伤害排行', page: new Strikers(m_ranking) },
      { title: '排行奖励', page: new Prizes(m_prizes) },
    ]);
  }

  OnEnable(): void {
    this.tabs.data = this.body;
    this.tabs.open();
  }
}
