import { DCenterTipMediator } from './screens/dialogs/DCenterTipMediator.ts';
import { PanelLoadingMediator } from './screens/login/PanelLoadingMediator.ts';
import { PanelLoginMainMediator } from './screens/login/PanelLoginMainMediator.ts';
import { PanelMainCityMediator } from './screens/main/PanelMainCityMediator.ts';

/** Every screen, in the order in which they hear a shared notification. */
export const mediators = [
  DCenterTipMediator,
  PanelLoadingMediator,
  PanelLoginMainMediator,
  PanelMainCityMediator,
];
