import { features } from './features.ts';
import { today } from './now.ts';
import type { Player } from './player.ts';

const players = new Map<string, Player>();

/** By the end of its name an account may be "demo", who has everything, or begin with "new" and have no role yet. */
export function playerOf(account: string): Player {
  let player = players.get(account);
  if (!player) {
    player = { account, role: 0, day: today(), paid: [], events: [] } as unknown as Player;
    for (const { state: State } of features) if (State) Object.assign(player, new State());
    if (!/(^|_)new/.test(account)) begin(player, 1, `主公${player.info.PlayerId}`);
    if (/(^|_)demo$/.test(account)) for (const feature of features) feature.demo?.(player);
    players.set(account, player);
  }
  return player;
}

export function begin(player: Player, role: number, name: string): void {
  player.role = role;
  player.info.name = name;
  for (const feature of features) feature.begin?.(player);
}

/** Where somebody whom the publishing platform knows has a role: each of its servers has an account of its own. */
export function accountsOf(uid: string): Player[] {
  return [...players.values()].filter(({ account, role }) => role && account.endsWith(`_${uid}`));
}

export function isNameTaken(name: string): boolean {
  return [...players.values()].some(({ info }) => info.name === name);
}
