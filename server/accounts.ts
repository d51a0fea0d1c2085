import { features } from './features.ts';
import { today } from './now.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';

const players = new Map<string, Player>();

/** An account whose name ends with "demo" has everything, one that begins with "new" no role yet. */
export function playerOf(account: string): Player {
  let player = players.get(account);
  if (!player) {
    player = { account, role: 0, day: today(), paid: [], events: [] } as unknown as Player;
    for (const { state: State } of features) if (State) Object.assign(player, new State());
    players.set(account, player);
    if (!/(^|_)new/.test(account)) begin(player, 1, `主公${player.info.PlayerId}`);
    if (player.role && /demo$/.test(account)) for (const feature of features) feature.demo?.(player);
  }
  return player;
}

export function begin(player: Player, role: number, name: string): void {
  player.role = role;
  player.info.name = name;
  for (const feature of features) feature.begin?.(player);
}

/** All who have a name, whether they are connected or not. */
export const everybody = (): Player[] => [...players.values()].filter(({ role }) => role);

/** Where somebody whom the publishing platform knows has a role: each of its servers has an account of its own. */
export const accountsOf = (uid: string): Player[] =>
  everybody().filter(({ account }) => account.endsWith(`_${uid}`));

export const isNameTaken = (name: string): boolean => everybody().some(({ info }) => info.name === name);

/** Somebody whom a request is about. */
export function playerWith(id: number): Player {
  const player = everybody().find(({ info }) => info.PlayerId === id);
  if (!player) throw new Refusal('playerNotFound');
  return player;
}
