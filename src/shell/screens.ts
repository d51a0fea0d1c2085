import { myFacade } from './myFacade.ts';

/** What screens there are. Only `src/mediators.ts` knows them, which adds them here. */
// biome-ignore lint/suspicious/noEmptyInterface: see there
export interface Screens {}

type Screen = Screens[keyof Screens];
/** Any other name does not compile. */
export type ScreenName = Screen['NAME'];

/** None before the game has joined the start page. */
export const findScreen = <N extends ScreenName>(name: N) =>
  myFacade.instance.retrieveMediator<InstanceType<Extract<Screen, { NAME: N }>>>(name);
