import { resources } from '../platform/resources.ts';
import { HelpProxy } from './HelpProxy.ts';
import { client } from './lookups/client.ts';
import { events } from './lookups/events.ts';
import { guild } from './lookups/guild.ts';
import { heroes } from './lookups/heroes.ts';
import { goods } from './lookups/items.ts';
import type { Id } from './lookups/lookup.ts';
import { pve } from './lookups/pve.ts';
import { pvp } from './lookups/pvp.ts';
import type { RawTable } from './schema.ts';
import { loadTables } from './store.ts';

/** what chat masks and names may not hold */
let maskedWords = new Map<number, string>();

/**
 * The game's numbers and names. The questions stand in `lookups/`, by the same areas as the tables. Lists come
 * by rising key and are new ones, their records are the stored ones; what isn't there is undefined.
 */
export const ConfigProxy = {
  instance: {
    ...heroes,
    ...goods,
    ...pve,
    ...pvp,
    ...guild,
    ...client,
    ...events,

    /** Reads all tables from the loaded files, then lets the files go. */
    initJson(): void {
      loadTables(resources.get<Record<string, RawTable>>('save_json') ?? {});
      const words = resources.get<RawTable>('restrict')?.values ?? [];
      // an empty word would stand in every text
      maskedWords = new Map(words.filter(([, word]) => word).map(([id, word]) => [Number(id), word]));
      for (const file of ['save_json', 'restrict']) resources.release(file);
      HelpProxy.instance.initHelpJson();
    },

    get RestrictArr(): string[] {
      return [...maskedWords.values()];
    },

    getRestrictByID: (id: Id): string | undefined => maskedWords.get(Number(id)),
  },

  /** "type_id_count" texts, joined by ",", cut into their parts; none for an empty text */
  getItemId_3ListByItemTotleStr(text: string): string[][] | null {
    if (!text) return null;
    return text
      .split(',')
      .filter(Boolean)
      .map(piece => piece.split('_'));
  },

  /** the first of the numbers in a text */
  getItemMaxXingYun(text: string): number {
    return Number(text.split(',')[0]);
  },
};
