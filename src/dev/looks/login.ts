/*
 * Shows the windows around signing in, some of them laid over the login screen, and adds the
 * sample boards to the same set.
 */
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { findScreen } from '../../shell/screens.ts';
import { boards } from '../sampleBoards.ts';
import { type Looks, open, overLogin } from './how.ts';

/** Shown before anyone has signed in. */
export default {
  // The screen is looked up and shown directly, with no notification.
  loading: () => findScreen('PanelLoadingMediator')!.Show(true),
  login: open(IDs.ID_OpenPanelLogin),
  servers: overLogin(IDs.ID_OpenPanelLoginServer),
  agreement: overLogin(IDs.ID_OpenPanelLoginAgree, { type: 1 }),
  age: overLogin(IDs.ID_OpenGameAgreePanel),
  firstNotice: overLogin(IDs.ID_OpenFirstNotice),
  role: open(IDs.ID_OpenZhiYePanel),
  ...boards,
} satisfies Looks;
