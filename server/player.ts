/** A player as this server keeps him: in memory, by account, until it stops. */
export interface Player {
  id: number;
  account: string;
  name: string;
  level: number;
  gold: bigint;
  coin: bigint;
}

const players = new Map<string, Player>();

export function playerOf(account: string): Player {
  let player = players.get(account);
  if (!player) {
    const id = 10001 + players.size;
    player = { id, account, name: `主公${id}`, level: 1, gold: 1000n, coin: 20000n };
    players.set(account, player);
  }
  return player;
}
