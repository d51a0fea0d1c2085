import { texts } from '../config/texts.ts';
import { download } from '../platform/download.ts';
import { resources } from '../platform/resources.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { MainPlayerData } from './MainPlayerData.ts';

type ServerAreas = typeof MainPlayerData.SerVerList;

const SERVER_LIST = '/vorlaResource/rwdn/serverList.json';

async function latestServers(): Promise<ServerAreas | undefined> {
  if (!GlobalVas.RESOURCE_URL) return undefined;
  try {
    const file = await download(new URL(SERVER_LIST, GlobalVas.RESOURCE_URL), true);
    return (await file.json()).severs;
  } catch (error) {
    console.warn('no latest list of servers', error);
    return undefined;
  }
}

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

  /** The server areas that came with the client; once they are there, the latest, where a resource server tells them. */
  async LoadServerList(): Promise<void> {
    MainPlayerData.SerVerList = resources.get<{ severs: ServerAreas }>('data_serverList')?.severs ?? {};
    MainPlayerData.SerVerList = (await latestServers()) ?? MainPlayerData.SerVerList;
  },
};
