import { resources } from '../platform/resources.ts';
import type { RawTable } from './schema.ts';
import { find, loadTables, type RowOf, type TableName } from './store.ts';

const byKey =
  <N extends TableName>(table: N) =>
  (key: number): RowOf<N> | undefined =>
    find(table, Number(key));

/** The game's numbers and names, with the lookups that the client asks for. */
export class ConfigProxy {
  static readonly instance = new ConfigProxy();

  /** Reads all tables from the loaded file, then lets the file go. */
  initJson(): void {
    loadTables(resources.get<Record<string, RawTable>>('save_json') ?? {});
    resources.release('save_json');
  }

  getSoundEffectNameByType = byKey('SoundEffect');
  getGuidLeaderByID = byKey('GuidLeader');

  getErrorStr(code: number): string {
    return find('ErrorCode', code)?.desCN ?? `未知错误码${code}`;
  }
}
