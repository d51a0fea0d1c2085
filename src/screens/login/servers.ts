import { onGetServerStatus } from '../../net/publisher.ts';
import { PlatformType } from '../../shell/GlobalVas.ts';
import { NativeService } from '../../state/app/NativeService.ts';
import { type GameServer, loginState } from '../../state/loginState.ts';

/** What the publishing platform answers when it is asked for a player's servers. */
export interface PlayerServers {
  recent?: GameServer[];
  lpage?: GameServer[];
  maxid?: number | string;
  whitelist?: number | string;
  notice?: { content?: { version?: number | string; desc?: string } };
}

/** As many servers make a page of the platform's list. */
export const PAGE = 10;
const MAINTENANCE = 4;

/** In the app the publishing platform knows the player and the servers; in a browser he types his account. */
export const isApp = () => NativeService.instance.curPlatform === PlatformType.Zezar;

/** Whether the chosen server lets this player in. */
export const mayEnter = () => loginState.currentSelectState !== MAINTENANCE || loginState.isWhite !== 0;

/** Names may come escaped. One that holds a plain "%" is none of these. */
export function decodeName(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

export function stateOf({ state, status }: GameServer): number {
  return state ? (onGetServerStatus(state) ?? 0) + 1 : Number(status);
}

/** Operators write the port beside the address, behind it, or leave it out: then it is the one that browsers take. */
export function placeOf({ address, port }: GameServer): [host: string, port: number] {
  const [, host = address, own] = address.match(/^(.+):(\d+)$/) ?? [];
  return [host, Number(own ?? port) || (globalThis.location?.protocol === 'https:' ? 443 : 80)];
}

export function chooseServer(server: GameServer): void {
  [loginState.currentSelectIP, loginState.currentSelectPort] = placeOf(server);
  loginState.currentSelectID = Number(server.id);
  loginState.currentSelectName = decodeName(server.name);
  loginState.currentSelectState = stateOf(server);
}

/** Leaves him the server that is chosen, as it now is. Without one it is his latest, or else the newest. */
export function takePlayerServers({ recent, lpage, maxid, whitelist }: PlayerServers): void {
  const all = lpage ?? [];
  loginState.recentIDArr = (recent ?? []).toSorted((a, b) => Number(b.time) - Number(a.time));
  loginState.tuijianIDArr = all.slice(all.length - (all.length % PAGE)).reverse();
  loginState.maxSerNum = Number(maxid ?? 1);
  loginState.isWhite = Number(whitelist ?? 0);
  const { recentIDArr, tuijianIDArr, currentSelectID } = loginState;
  const server = currentSelectID
    ? [...all, ...recentIDArr].find(({ id }) => Number(id) === currentSelectID)
    : (recentIDArr[0] ?? tuijianIDArr[0] ?? all.at(-1));
  if (server) chooseServer(server);
}
