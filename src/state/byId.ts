/**
 * An empty map for ids that the other end of the line writes. A plain object inherits names: "__proto__" as an id
 * would reach into every object there is, and "constructor" would be found where nothing was put.
 */
export const byId = <T>(): Record<string, T> => Object.create(null);
