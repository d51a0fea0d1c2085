import { plain, rows } from '../rows.ts';

/** The player's properties stand among the items too, where prices and rewards look up their names and pictures. */
export const properties = rows(
  'item',
  plain('UserProperty').map(({ id, name, quality, desc }) => ({
    id,
    name,
    desc,
    type: 0,
    quality: Number(quality) + 1, // an item's quality counts from 1
    icon: id,
    shortDesc: 0,
  })),
);
