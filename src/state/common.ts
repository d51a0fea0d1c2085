import { texts } from '../config/texts.ts';
import { resources } from '../platform/resources.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { MainPlayerData, type ServerArea } from './MainPlayerData.ts';

interface ServerList {
  severs: typeof MainPlayerData.SerVerList;
}

const SERVER_LIST = '/vorlaResource/rwdn/serverList.json';

const packedServers = () => resources.get<ServerList>('data_serverList')?.severs ?? {};

/** The game's texts, and the small files that the client reads before the login. */
export const common = {
  ...texts,

  LoadVersionCfg(): void {
    const file = resources.get<{ version: string; PlatformType: number }>('data_version');
    if (!file) return;
    MainPlayerData.VerVersion = file.version;
    MainPlayerData.noticeVersion = file.version;
    MainPlayerData.currentPlatform = file.PlatformType;
  },

  LoadNoticeList(): void {
    MainPlayerData.NoticeInfoList = [resources.get<string>('data_notice') ?? ''];
  },

  /** The server areas that came with the client. */
  async LoadServerList(): Promise<void> {
    MainPlayerData.SerVerList = packedServers();
  },

  /** The latest ones, where the resource server can tell them. */
  async getSerList(): Promise<void> {
    try {
      const response = await fetch(new URL(SERVER_LIST, GlobalVas.RESOURCE_URL), {
        headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      });
      const { severs }: ServerList = await response.json();
      if (!response.ok || !severs) throw new Error(`no server list: ${response.status}`);
      MainPlayerData.SerVerList = severs;
    } catch (error) {
      console.warn(error);
      MainPlayerData.SerVerList = packedServers();
    }
  },

  getNewServer(): ServerArea | undefined {
    return Object.values(MainPlayerData.SerVerList)[0];
  },
};
