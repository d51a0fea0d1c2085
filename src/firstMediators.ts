import { DCenterTipMediator } from './screens/dialogs/DCenterTipMediator.ts';
import { PanelLoadingMediator } from './screens/login/PanelLoadingMediator.ts';
import { PanelLoginMainMediator } from './screens/login/PanelLoginMainMediator.ts';
import { PanelLoginServerMediator } from './screens/login/PanelLoginServerMediator.ts';

/** Those that must be there before the others have loaded: the publishing platform may answer before the login opens. */
export const firstMediators = [
  DCenterTipMediator,
  PanelLoadingMediator,
  PanelLoginMainMediator,
  PanelLoginServerMediator,
];
