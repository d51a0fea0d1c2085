/*
 * Shows the city, alone or with the user info window opened after it.
 */
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { inTurn, type Looks, open, openCity } from './how.ts';

export default {
  city: openCity,
  player: inTurn(openCity, open(IDs.ID_OpenPanelUserInfo)),
} satisfies Looks;
