import { resources } from '../platform/resources.ts';
import { type RawTable, type Row, readTable } from './schema.ts';
import { tables } from './tables.ts';

type Tables = typeof tables;
type Name = keyof Tables;
type RowOf<N extends Name> = Row<Tables[N]['columns']>;

/** The game's numbers and names: every configuration table, with the lookups that the client asks for. */
export class ConfigProxy {
  static readonly instance = new ConfigProxy();
  private byId: { [N in Name]?: Map<number, RowOf<N>> } = {};

  /** Reads all tables from the loaded file, then lets the file go. */
  initJson(): void {
    const file = resources.get<Record<string, RawTable>>('save_json') ?? {};
    for (const name of Object.keys(tables) as Name[]) {
      const raw = file[`${name}_json`];
      if (!raw) console.warn(`no table ${name}`);
      const rows = raw ? readTable<Tables[Name]['columns']>(tables[name], raw) : [];
      Object.assign(this.byId, { [name]: new Map(rows.map(row => [row.id, row])) });
    }
    resources.release('save_json');
  }

  getSoundEffectNameByType(id: number): RowOf<'SoundEffect'> | undefined {
    return this.byId.SoundEffect?.get(id);
  }

  getGuidLeaderByID(id: number): RowOf<'GuidLeader'> | undefined {
    return this.byId.GuidLeader?.get(id);
  }

  getErrorStr(code: number): string {
    return this.byId.ErrorCode?.get(code)?.desCN ?? `未知错误码${code}`;
  }
}
