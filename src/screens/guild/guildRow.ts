import type { GuildInfo } from '../../../generated/protocol/Guild_pb.ts';
import { getNumberStr3 } from '../../config/format.ts';
import { SQGUILD_APPLY_C } from '../../net/requests/guild.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { toast } from '../../shell/toast.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { isFull, whyNot } from './guildTexts.ts';

const CLOTHS = 5;

/** Raises a guild's banner: its colour follows from its name, as the character on it does. */
export function showFlag(flag: HTMLElement, name: string): void {
  const [first = ''] = name;
  flag.textContent = first;
  flag.dataset.cloth = String((first.codePointAt(0) ?? 0) % CLOTHS);
}

/** Shows a guild that the player may apply to. */
export function showGuild(row: Ui<'Com_guild_item'>, guild: GuildInfo): void {
  const { name, level, presidentName, rank, totalCombat, memberNum, memberMax } = guild;
  const { level: own = 0, combat = 0n } = MainPlayerData.PlayerInfo ?? {};
  const { joinLv, joinCombat, isApply, id } = guild;
  showFlag(row.m_flag, name);
  row.m_name.textContent = `${name} Lv:${level}级`;
  row.m_leader.textContent = `团长:${presidentName}`;
  row.m_power.textContent = `总战力:${getNumberStr3(Number(totalCombat))}`;
  row.m_rank.textContent = `排名:${rank}`;
  row.m_members.textContent = `人数:${memberNum}/${memberMax}`;
  row.m_members.classList.toggle('unmet', isFull(guild));
  row.m_need_power.textContent = `战力≥${joinCombat}`;
  row.m_need_power.classList.toggle('unmet', combat < joinCombat);
  row.m_need_level.textContent = `等级≥${joinLv}`;
  row.m_need_level.classList.toggle('unmet', own < joinLv);
  const why = () => whyNot(guild, own, Number(combat));
  row.m_btn_apply.textContent = isApply ? '已申请' : '申请';
  row.m_btn_apply.disabled = isApply !== 0 || !!why();
  row.m_btn_apply.onclick = () => {
    const obstacle = why();
    if (obstacle) toast(obstacle);
    else SQGUILD_APPLY_C.SendInfo(id);
  };
}
