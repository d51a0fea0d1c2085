import { num, table, text } from './schema.ts';

/** Every table of the configuration file, by its name there without the ending "_json". */
export const tables = {
  SoundEffect: table({ id: num, meta: text }),
  ErrorCode: table({ id: num, desCN: text }),
  GuidLeader: table({ id: num, panel: text, nextId: num }),
};
