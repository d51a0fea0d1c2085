import { resources } from '../platform/resources.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

interface BootTexts {
  version: string;
  strings: { k: string; v: string }[];
}

const bootTexts = new Map<string, string>();
const texts = new Map<string, string>();

/** The game's texts by key, and the small files that come with them. */
export const common = {
  /** the few texts of the loading screen */
  initPreData(): void {
    for (const { k, v } of resources.get<BootTexts>('data_initialchineseCN')?.strings ?? [])
      bootTexts.set(k, v);
  },

  initNexData(): void {
    const rows = resources.get<{ values: string[][] }>('data_chineseCN')?.values ?? [];
    for (const [key, value] of rows) if (!texts.has(key)) texts.set(key, value);
  },

  getInitiChineseCNByKey(key: string): string {
    return bootTexts.get(key) ?? '';
  },

  getChineseCNByKey(key: string): string {
    return texts.get(key) ?? '';
  },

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

  async LoadServerList(): Promise<void> {
    MainPlayerData.SerVerList =
      resources.get<{ severs: typeof MainPlayerData.SerVerList }>('data_serverList')?.severs ?? {};
  },
};
