import type {
  HPPlayerMineData,
  MineFightPlayerInfo,
  HPGetMineFightRecordRet_MineFightRecordInfo as WarRecord,
} from '../../../generated/protocol/MineFight_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { plain } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { CaptureService, MORALE } from '../../state/CaptureService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { goldName } from '../../state/recharge.ts';

/** what troops cost from none to all */
const WHOLE = 200;
const LAST_PRICE = 4;
const [TROOPS_PRICE, MORALE_PRICE, NEEDED] = [3, 4, 7];

const config = ConfigProxy.instance;
const setting = (id: number) => (config.getmineFightBaseById(id)?.value ?? '').split('|');

/** What the window says to who wants to buy; only what has a price can be answered with yes. */
interface Offer {
  text: string;
  price?: number;
}
const forces = (): Partial<HPPlayerMineData> => CaptureService.instance.userData ?? {};

export function offerTroops(): Offer {
  const { troops = 0, ingMineId } = forces();
  if (ingMineId) return { text: '必须搬离城池才能购买兵力' };
  const target = Number(setting(TROOPS_PRICE)[1]);
  if (troops >= target) return { text: `兵力已超过${target}，无法继续购买` };
  const price = ((target - troops) * WHOLE) / target;
  return { text: `是否花费${goldName()}x${price}将兵力恢复到${target}`, price };
}

export function offerMorale(): Offer {
  const { energy = 0, buyEnergtNum = 0 } = forces();
  const most = CaptureService.instance.GetMaxValue(MORALE);
  if (energy >= most) return { text: `士气已超过${most}，无法继续购买` };
  const [prices, more] = setting(MORALE_PRICE);
  const price = Number(prices.split(',')[Math.min(buyEnergtNum, LAST_PRICE)]);
  return { text: `是否花费${goldName()}x${price}提升士气${more}`, price };
}

type City = RowOf<'minefight'>;
const ownGuild = () => MainPlayerData.NewGuildPlayerInfo?.guildId ?? 0;
/** the morale that it takes to move in, and to attack */
export const needed = () => setting(NEEDED)[0].split(',').map(Number);

type Check = [isRefused: boolean, why: string];
const firstRefusal = (checks: Check[]) => checks.find(([isRefused]) => isRefused)?.[1];

/** The server may tell of his forces only once he stands somewhere: until then it decides. */
const UNTOLD = { energy: Infinity, troops: Infinity };

/** Why the player can't move into a city; nothing if he can. */
export function entryRefusal({ joinTroops }: City): string | undefined {
  const { energy, troops } = CaptureService.instance.userData ?? UNTOLD;
  const [toMoveIn] = needed();
  return firstRefusal([
    [energy < toMoveIn, `至少需要${toMoveIn}士气值才能迁入`],
    [troops < joinTroops, `至少需要${joinTroops}兵力值才能迁入`],
  ]);
}

/** The first place that would take the player in now. */
export const cityToEnter = (): City | undefined =>
  CaptureService.instance.GetAllCityConfig().find(city => !entryRefusal(city));

export const isSelf = ({ playerId }: MineFightPlayerInfo) => playerId === MainPlayerData.PlayerId;
export const isAlly = ({ guildId }: MineFightPlayerInfo) => guildId > 0 && guildId === ownGuild();

/** Why the player can't attack somebody in a city; nothing if he can. */
export function attackRefusal(
  { fightTroops }: City,
  member: MineFightPlayerInfo,
  hasJoined: boolean,
): string | undefined {
  const { energy, troops } = CaptureService.instance.userData ?? UNTOLD;
  const [, toAttack] = needed();
  return firstRefusal([
    [!hasJoined, '必须迁入以后才能进攻玩家'],
    [isSelf(member), '不能进攻自己'],
    [isAlly(member), `不能进攻同一${textOf('@Guild')}的玩家`],
    [energy < toAttack, `至少需要${toAttack}士气值才能进攻玩家`],
    [troops < fightTroops, `至少需要${fightTroops}兵力值才能进攻玩家`],
  ]);
}

/** What makes a city pay more or less. The look: 0 not so, 1 it helps, 2 it harms. */
export function bonusesOf(city: City): { text: string; look: number }[] {
  const state = CaptureService.instance.citysData[city.id];
  if (!city.debuffsNum || !state) return [];
  const guild = textOf('@Guild');
  const isOwn = (id: number) => Number(id > 0 && id === ownGuild());
  return [
    { text: `${guild}占领州郡，总收益+${city.belongAdd}%`, look: isOwn(state.belongGuildId) },
    { text: `${guild}独占州郡，总收益+${city.monopolizeAdd}%`, look: isOwn(state.monopolizeGuildId) },
    { text: `人数爆满，总收益-${city.deBuffValue}%`, look: state.playerSize > city.debuffsNum ? 2 : 0 },
  ];
}

const ACTED = 1;
const SUFFERED = 2;
const coloured = (color: string, text: string) => `[color=#${color}]${text}[/color]`;

/** How a record looks, from 0 on: moved in, attacked and won, attacked and lost, held out, beaten. */
export function lookOf({ type, objId, isWin }: WarRecord): number {
  if (type === ACTED && objId) return isWin === 1 ? 1 : 2;
  if (type === SUFFERED) return isWin === 1 ? 3 : 4;
  return 0;
}

/** Names are other people's words: no markup of theirs counts. */
export function recordText(record: WarRecord): string {
  const name = coloured('ffcc00', plain(record.objName || '对方玩家'));
  const city = coloured('990000', config.getmineFightDataById(record.mineFightId)?.name || '领地');
  const guild = record.objGuildName && `${coloured('00CCCC', plain(record.objGuildName))}军团`;
  const attacker = `${guild && `${guild}的`}${name}`;
  return [
    `您的大军进驻了${city}领地。`,
    `您挑战了${guild}${name}的${city}领地，大获全胜。`,
    `您挑战了${guild}${name}的${city}领地，对敌人造成了一些消耗。`,
    `${attacker}攻击了您的${city}领地，被您成功击退。`,
    `${attacker}攻击了您的${city}领地，对您造成了重创！`,
  ][lookOf(record)];
}
