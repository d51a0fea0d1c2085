import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';
import { PlatformType } from '../shell/GlobalVas.ts';

export interface ServerEntry {
  id: number;
  name: string;
  address: string;
  port: number;
  /** "clear", "hot", "repair" or "wait" */
  state: string;
  order: number;
}

export interface ServerArea {
  id: number;
  name: string;
  servers: ServerEntry[];
}

const fresh = () => ({
  PlayerId: 0,
  PlayerInfo: undefined as PlayerInfo | undefined,
  /** the main city has been loaded since the login */
  cityLoaded: false,
});

/** The signed-in player. What belongs to the account starts anew with `clear`; the rest belongs to the client. */
export const MainPlayerData = {
  ...fresh(),
  VerVersion: '',
  noticeVersion: '',
  /** of the app; the version file may name another */
  currentPlatform: PlatformType.Zezar as number,
  NoticeInfoList: [] as string[],
  /** server areas by their number */
  SerVerList: {} as Record<string, ServerArea>,

  clear(): void {
    Object.assign(this, fresh());
  },
};
