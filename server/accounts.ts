import { beginning } from './beginning.ts';
import { enrich } from './demo.ts';
import { blankPlayer, type Player } from './player.ts';

const players = new Map<string, Player>();

/** By the end of its name an account may be "demo", who has everything, or begin with "new" and have no role yet. */
export function playerOf(account: string): Player {
  let player = players.get(account);
  if (!player) {
    player = blankPlayer(account);
    if (!/(^|_)new/.test(account)) beginning(player, 1, `主公${player.info.PlayerId}`);
    if (/(^|_)demo$/.test(account)) enrich(player);
    players.set(account, player);
  }
  return player;
}

/** Where somebody whom the publishing platform knows has a role: each of its servers has an account of its own. */
export function accountsOf(uid: string): Player[] {
  return [...players.values()].filter(({ account, role }) => role && account.endsWith(`_${uid}`));
}

export function isNameTaken(name: string): boolean {
  return [...players.values()].some(({ info }) => info.name === name);
}
