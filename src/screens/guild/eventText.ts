import type { GuildRecordInfo } from '../../../generated/protocol/Guild_pb.ts';
import { FillZero, plain } from '../../config/format.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { COINS, GOLD } from '../../state/amounts.ts';
import { baseItems, guildText } from '../../state/guild.ts';
import { ItemService } from '../../state/ItemService.ts';
import { desc } from '../../state/order.ts';

function gift(tier: number): string {
  const [given] = baseItems(tier);
  return given ? given.itemCount + (ItemService.instance.GetItemIDName(tier === 1 ? COINS : GOLD) ?? '') : '';
}

/** What somebody has done, by the event's type; what he wrote himself is shown as he wrote it. */
const DEEDS: Record<number, (params: string[]) => string> = {
  1: () => `加入了${guildText()}`,
  2: () => `退出了${guildText()}`,
  3: ([isRise, pos]) => (Number(isRise) ? '升为了' : '降为了') + (GlobalVas.guildposStr[Number(pos)] ?? ''),
  4: ([tier]) => `捐献了${gift(Number(tier))}`,
  5: ([notice]) => `修改了公告:${plain(notice.replace(/\s+/g, ' '))}`,
  6: () => '发起了弹劾',
  7: () => '弹劾成功',
  8: () => '弹劾失败',
  9: ([name]) => `修改了军团名字:${plain(name)}`,
};

export function eventText({ type, playerName, params }: GuildRecordInfo): string {
  const deed = DEEDS[type];
  return deed ? `[color=#7fe06c]${plain(playerName)}[/color]${deed(params)}` : '';
}

/** The events by day, the latest first. */
export function byDay(events: readonly GuildRecordInfo[]) {
  const days = new Map<string, { time: string; text: string }[]>();
  for (const event of events.toSorted(desc(({ createTime }) => Number(createTime)))) {
    const date = new Date(Number(event.createTime) * 1000);
    const day = `${FillZero(date.getMonth() + 1)}-${FillZero(date.getDate())}`;
    const time = `${FillZero(date.getHours())}:${FillZero(date.getMinutes())}`;
    days.set(day, [...(days.get(day) ?? []), { time, text: eventText(event) }]);
  }
  return [...days].map(([day, events]) => ({ day, events }));
}
