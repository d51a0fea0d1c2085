import type { HPGetGuildFightRecordRet_GuildFightRecordInfo as Deed } from '../../../generated/protocol/Guild_pb.ts';
import { plain } from '../../config/format.ts';
import { guildText } from '../../state/guild.ts';

/** the attacker's side */
export const OWN = 1;
export const ENEMY = 2;

const tinted = (color: string, text: string | number) => `[color=#${color}]${text}[/color]`;

function spoils({ winStar, winIntegral }: Deed): string {
  const stars = winStar >= 1 && winStar <= 3 ? `(${tinted('9900cc', '★'.repeat(winStar))})和` : '';
  return `获得${stars}${tinted('009900', `积分${winIntegral}点`)}`;
}

/** What happened at a stronghold; names stand there as they were written. `attacker` replaces his name. */
export function warText(deed: Deed, attacker = deed.attackName): string {
  const { type, isWin, guildStar } = deed;
  const [defender, guild] = [plain(deed.defName), plain(deed.guildName)];
  const end = `据点${isWin === 1 ? '成功' : '失败'}，${spoils(deed)}，`;
  const stars = `当前星数为${tinted('9900cc', `★${guildStar}`)}`;
  if (type === OWN) {
    const who = tinted('3333ff', plain(attacker));
    return `${who}挑战${tinted('ff6633', defender)}${end}己方${guildText()}${tinted('009900', guild)}${stars}`;
  }
  if (type === ENEMY) {
    const who = tinted('ff6633', plain(attacker));
    return `敌方${guildText()}成员${who}挑战${tinted('3333ff', defender)}${end}敌方${guildText()}${tinted('ff6633', guild)}${stars}`;
  }
  return '';
}

/** Whether it went the way of the player's guild. */
export const wentWell = ({ type, isWin }: Deed): boolean => (type === OWN) === (isWin === 1);
