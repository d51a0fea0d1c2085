/** The servers that a player can choose from. All of them are this one, by whatever address the page was asked from. */
import type { IncomingMessage } from 'node:http';

const NAMES = '桃园结义 虎牢雄关 官渡烽火 千里走单骑 卧龙出山 赤壁东风 长坂雄风 定军山下'.split(' ');
/** How busy the login screen shows each to be. */
const STATES = 'clear hot hot clear wait clear clear repair'.split(' ');

function here({ headers }: IncomingMessage): { address: string; port: number } {
  const { hostname: address, port } = new URL(`http://${headers.host}`);
  return { address, port: Number(port || 80) };
}

/** The list that comes with the client, by areas. */
export function serverList(request: IncomingMessage): string {
  const servers = NAMES.map((name, i) => ({ name, ...here(request), state: STATES[i] }));
  const area = (id: number, name: string, from: number, to: number) => ({
    id,
    name,
    servers: servers.slice(from, to).map((server, i) => ({ id: id * 1000 + i + 1, ...server })),
  });
  return JSON.stringify({ version: '1', severs: { 1: area(1, '一区', 0, 5), 2: area(2, '二区', 5, 8) } });
}

const COUNT = 23;

/** The publishing platform's, which tells the states by numbers. */
export const platformServers = (request: IncomingMessage) =>
  Array.from({ length: COUNT }, (_, i) => {
    const name = encodeURIComponent(`${i + 1}服 ${NAMES[i % NAMES.length]}`);
    const status = ['clear', 'hot', 'repair', 'wait'].indexOf(STATES[i % STATES.length]) + 1;
    return { id: i + 1, name, ...here(request), status };
  });
