import { plain } from './rows.ts';

/**
 * Writes what is given or paid by its name: "元宝100 招募令2 关羽碎片10" becomes the list that the tables hold.
 * Reads the names anew each time it is made, so that a running server learns new ones.
 */
export function named(): (list: string) => string {
  const ids = new Map<string, string>();
  for (const { id, name } of plain('UserProperty')) ids.set(name, `10000_${id}`);
  for (const { id, name } of plain('item')) ids.set(name, `30000_${id}`);
  for (const { id, name } of plain('card')) {
    ids.set(name, `60000_${id}`);
    ids.set(`${name}碎片`, `30000_${100000 + Number(id)}`);
  }
  // pieces of any hero of so many stars
  ids.set('四星武将碎片', '30000_190400').set('五星武将碎片', '30000_190500');
  return list =>
    list
      .split(' ')
      .map(piece => {
        const [, name = piece, count = '', unit = ''] = /^(\D+?)([\d.]+)(万?)$/.exec(piece) ?? [];
        if (!ids.has(name)) throw new Error(`nothing is called "${name}"`);
        return `${ids.get(name)}_${Number(count) * (unit ? 10000 : 1)}`;
      })
      .join(',');
}
