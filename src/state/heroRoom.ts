/** Room for more heroes: the VIP rights that say how much a player may buy and at which prices, and what one purchase gives. */
export const HERO_ROOM = { right: 102, price: 504, atOnce: 5 };
