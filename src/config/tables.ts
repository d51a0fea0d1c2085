import { activities } from './tables/activities.ts';
import { client } from './tables/client.ts';
import { goods } from './tables/goods.ts';
import { helps } from './tables/helps.ts';
import { heroes } from './tables/heroes.ts';
import { rivals } from './tables/rivals.ts';
import { stages } from './tables/stages.ts';

/** Every table of the configuration file, by its name there without the ending "_json". */
export const tables = { ...heroes, ...goods, ...stages, ...rivals, ...client, ...activities, ...helps };
