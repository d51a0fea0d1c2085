import { resources } from '../platform/resources.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { MainPlayerData, type ServerArea } from '../state/MainPlayerData.ts';

interface BootTexts {
  strings: { k: string; v: string }[];
}
interface Texts {
  /** key, text, number, note */
  values: string[][];
}
interface ServerList {
  severs: typeof MainPlayerData.SerVerList;
}

const SERVER_LIST = '/vorlaResource/rwdn/serverList.json';

let bootTexts = new Map<string, string>();
let texts = new Map<string, string>();

/** Of two texts with the same key the first counts. */
const byKey = (rows: string[][]) => new Map([...rows].reverse().map(([key, text]) => [key, text]));

const packedServers = () => resources.get<ServerList>('data_serverList')?.severs ?? {};

/** A part of a duration; none for 0. */
const part = (count: number, unit: string) => (count > 0 ? count + textOf(unit) : '');
const twoDigits = (count: number, unit: string) => String(count).padStart(2, '0') + textOf(unit);

/** The game's texts by key, and the small files that the client reads before the login. */
export const common = {
  /** the few texts of the loading screen */
  initPreData(): void {
    const rows = resources.get<BootTexts>('data_initialchineseCN')?.strings ?? [];
    bootTexts = byKey(rows.map(({ k, v }) => [k, v]));
  },

  initNexData(): void {
    texts = byKey(resources.get<Texts>('data_chineseCN')?.values ?? []);
  },

  getInitiChineseCNByKey(key: string): string | undefined {
    return bootTexts.get(key);
  },

  getChineseCNByKey(key: string): string {
    return texts.get(key) ?? '';
  },

  getAttrName(attribute: number): string {
    return textOf(`@AttrName_${attribute}`);
  },

  /** 1天1小时1分钟; the seconds stand only beside minutes, and without them a part minute counts as one. */
  second2DateString(seconds: number, showSeconds = false): string {
    const minutes = Math.floor((seconds % 3600) / 60);
    const rest = seconds % 60;
    return [
      part(Math.floor(seconds / 86400), '@Days'),
      part(Math.floor((seconds % 86400) / 3600), '@Hour'),
      part(minutes || (showSeconds || rest <= 0 ? 0 : 1), '@Minute'),
      showSeconds && minutes > 0 ? rest + textOf('@Second') : '',
    ].join('');
  },

  /** 01小时02分钟03秒; the hours go on beyond a day. */
  second2DateString2(seconds: number): string {
    return [
      twoDigits(Math.floor(seconds / 3600), '@Hour'),
      twoDigits(Math.floor((seconds % 3600) / 60), '@Minute'),
      twoDigits(seconds % 60, '@Second'),
    ].join('');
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

/** A text of the game by its key, such as "@Guild". */
export const textOf = common.getChineseCNByKey;
