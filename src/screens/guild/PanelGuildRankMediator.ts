import { getNumberStr2 } from '../../config/format.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showFlag } from './guildRow.ts';
import { isFull } from './guildTexts.ts';
import { askForGuilds } from './NoGuild.ts';

/** The guilds of the server, the strongest first. */
export class PanelGuildRankMediator extends BaseMediator<'Com_guildrank_win'> {
  static readonly NAME = 'PanelGuildRankMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildrank_win' } as const;
  on = { [IDs.ID_OpenGuildNewRankPanel]: () => this.open() };
  drawOn = [IDs.ID_GetNewGuildList];

  askServer(): void {
    askForGuilds();
  }

  draw(): void {
    this.ui.m_n2.fill(MainPlayerData.GuildList, (row, guild) => {
      const { name, level, presidentName, rank, memberNum, memberMax, totalCombat } = guild;
      showFlag(row.m_flag, name);
      row.m_n0.textContent = name;
      row.m_n2.textContent = `Lv.${level}`;
      row.m_n3.textContent = `军团长:${presidentName}`;
      row.m_n13.textContent = `排名:${rank}`;
      row.m_n4.textContent = `人数:${memberNum}/${memberMax}`;
      row.m_n4.classList.toggle('unmet', isFull(guild));
      row.m_n14.textContent = getNumberStr2(Number(totalCombat));
    });
  }
}
