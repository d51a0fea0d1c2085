/** The cities of the war: who stands in them, who holds them, what that pays, and how troops and morale grow again. */
import { find, type RowOf, rowsOf } from '../../../src/config/store.ts';
import { mergeItems } from '../../../src/state/mergeItems.ts';
import { everybody } from '../../accounts.ts';
import { DAY, HOUR, now } from '../../now.ts';
import type { Player } from '../../player.ts';
import { times } from '../../purse.ts';
import { residents } from '../../residents.ts';

export type City = RowOf<'minefight'>;
export const FROM_LEVEL = 20;

/** The numbers of a setting of the war, in its parts. */
export const settingOf = (id: number): number[][] =>
  find('mineFightBase', id)!
    .value.split('|')
    .map(part => part.split(',').map(Number));

/** What is used up and grows again: the setting that says how, and since when it does. */
export const GROWING = {
  troops: { setting: 5, since: 'troopsAt' },
  energy: { setting: 6, since: 'energyAt' },
} as const;
export type Strength = keyof typeof GROWING;

function grow({ war }: Player): void {
  for (const [strength, { setting, since }] of Object.entries(GROWING)) {
    const [[every, step, most]] = settingOf(setting);
    const lacking = most - war[strength as Strength];
    const points = Math.floor((now() - war[since]) / every);
    if (lacking <= 0 || points <= 0) continue;
    war[strength as Strength] += Math.min(lacking, points * step);
    war[since] += points * every;
  }
}

/** Takes troops or morale; what was full begins to grow now. */
export function spend({ war }: Player, strength: Strength, count: number): void {
  const { setting, since } = GROWING[strength];
  if (war[strength] >= settingOf(setting)[0][2]) war[since] = now();
  war[strength] = Math.max(0, war[strength] - count);
}

const guildOf = ({ info }: Player) => ({ id: info.guildID, name: info.guildName });

export const membersOf = (city: number): Player[] => everybody().filter(({ war }) => war.city === city);

/** Who holds a city: the guild with most men there; alone, if nobody else is there. */
export function stateOf({ id, type }: City) {
  const members = membersOf(id);
  const present = new Map<number, { id: number; name: string; men: number }>();
  for (const member of members) {
    const guild = guildOf(member);
    const known = present.get(guild.id) ?? { ...guild, men: 0 };
    present.set(guild.id, { ...known, men: known.men + 1 });
  }
  const strongest = [...present.values()].filter(({ id }) => id).sort((a, b) => b.men - a.men)[0];
  const holder = type === CITY ? strongest : undefined;
  const alone = holder?.men === members.length ? holder : undefined;
  return {
    id,
    belongGuildId: holder?.id ?? 0,
    belongGuildName: holder?.name ?? '',
    monopolizeGuildId: alone?.id ?? 0,
    monopolizeGuildName: alone?.name ?? '',
    playerSize: members.length,
  };
}
const CITY = 1;

/** In per cent: a guild's city pays its men more, a crowded one pays everybody less. */
function shareOf(player: Player, city: City): number {
  const { belongGuildId, monopolizeGuildId, playerSize } = stateOf(city);
  const { id } = guildOf(player);
  let share = 100;
  if (id && id === belongGuildId) share += city.belongAdd;
  if (id && id === monopolizeGuildId) share += city.monopolizeAdd;
  if (city.debuffsNum && playerSize > city.debuffsNum) share -= city.deBuffValue;
  return share;
}

/** Brings a player's part in the war up to date. A day's income is the most that waits for him. */
export function settle(player: Player): void {
  const { war } = player;
  grow(player);
  const city = find('minefight', war.city);
  if (!city) return;
  const past = Math.floor((now() - war.paidAt) / city.time);
  if (past <= 0) return;
  war.paidAt += past * city.time;
  const units = Math.min(past, DAY / city.time - war.units);
  if (units <= 0) return;
  war.units += units;
  const share = shareOf(player, city) / 100;
  war.income = mergeItems([
    ...war.income,
    ...times(units, city.award).map(item => ({ ...item, itemCount: Math.round(item.itemCount * share) })),
  ]);
}

/** Leads a player's men to a city, or with 0 home. What he has earned stays his. */
export function move(player: Player, city: number): void {
  settle(player);
  Object.assign(player.war, { city, paidAt: now(), raidedAt: now() });
}

let moved = 0;

/** The residents come and go: each hour a few of them march on to the next city, so that they are won and lost. */
export function letTimePass(): void {
  const hours = Math.min(24, Math.floor((now() - moved) / HOUR));
  if (!hours) return;
  const cities = rowsOf('minefight');
  const all = residents().filter(({ info }) => info.level >= FROM_LEVEL);
  for (const [i, player] of all.entries()) {
    settle(player);
    // those of a guild keep together: two cities for each, and the third man goes where he likes
    const home = 1 + ((2 * (i % 8) + (i % 16 < 8 ? 0 : 1)) % (cities.length - 1));
    const wanders = i % 3 === 0;
    if (!moved) player.war.city = cities[wanders ? (i * 5) % cities.length : home].id;
    else if (wanders && (i + Math.floor(now() / HOUR)) % 12 < hours)
      move(player, (find('minefight', player.war.city + 1) ?? cities[0]).id);
  }
  moved = now();
}
