import { ConfigProxy } from '../../config/ConfigProxy.ts';

/** What a tester can be given: a name to show, and the text that asks the server for it. */
export interface Result {
  label: string;
  gm: string;
}

interface Row {
  id: number;
  name: string;
}

const config = ConfigProxy.instance;
const itemType = (id: number) => (config.getEquNewDataByID(id) ? 40000 : 30000);

/** What is searched, in this order, and how so many of it are asked for. */
const LISTS: [all: () => Row[], gm: (id: number, count: string) => string][] = [
  [config.getAllUserProperty, (id, count) => `s_add_10000_${id}_${count}`],
  [config.getAllCardData, id => `s_add_60000_${id}_1`],
  [config.getAllItemData, (id, count) => `s_add_${itemType(id)}_${id}_${count}`],
  [config.getAllBloodBaseEquip, id => `s_add_90000_${id}_1`],
];

/** Finds things by a part of their id, or of their name. */
export function search(text: string, count: string): Result[] {
  if (!text) return [];
  const isId = Boolean(Number(text));
  return LISTS.flatMap(([all, gm]) =>
    all()
      .filter(({ id, name }) => (isId ? String(id) : name).includes(text))
      .map(({ id, name }) => ({ label: `${name} :${id}`, gm: gm(id, count) })),
  );
}
