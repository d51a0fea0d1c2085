/** A player as this server keeps him: in memory, by account, until it stops. */
export interface Player {
  id: number;
  account: string;
  /** 0 until he has chosen one, and a name */
  role: number;
  name: string;
  level: number;
  gold: bigint;
  coin: bigint;
}

const players = new Map<string, Player>();

/** An account that begins with "new" has to create its role first. */
export function playerOf(account: string): Player {
  let player = players.get(account);
  if (!player) {
    const id = 10001 + players.size;
    const role = /(^|_)new/.test(account) ? 0 : 1;
    player = { id, account, role, name: role ? `主公${id}` : '', level: 1, gold: 1000n, coin: 20000n };
    players.set(account, player);
  }
  return player;
}

export function isNameTaken(name: string): boolean {
  return [...players.values()].some(player => player.name === name);
}
