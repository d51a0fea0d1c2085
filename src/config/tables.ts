import { client } from './tables/client.ts';
import { events } from './tables/events.ts';
import { guild } from './tables/guild.ts';
import { helps } from './tables/helps.ts';
import { heroes } from './tables/heroes.ts';
import { goods } from './tables/items.ts';
import { pve } from './tables/pve.ts';
import { pvp } from './tables/pvp.ts';

/** Every table of the configuration file, by its name there without the ending "_json". */
export const tables = { ...heroes, ...goods, ...pve, ...pvp, ...guild, ...events, ...client, ...helps };
