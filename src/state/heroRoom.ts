/** Room for more heroes: the VIP rights that tell how much a player may buy and its prices, and what he gets at once. */
export const HERO_ROOM = { right: 102, price: 504, atOnce: 5 };
