import { PanelLoadingMediator } from './screens/login/PanelLoadingMediator.ts';

/** Every screen, in the order in which they hear a shared notification. */
export const mediators = [PanelLoadingMediator];
