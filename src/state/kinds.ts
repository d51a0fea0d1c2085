/** the item type of hero fragments */
export const FRAGMENT = 1;

/** An equipment's id has five digits. */
export const isEquipment = (id: number | string) => /^40\d{3}$/.test(String(id));
