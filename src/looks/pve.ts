import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { inTurn, type Looks, open } from './how.ts';

const openHub = open(IDs.ID_OpenLiLianPanelByFast);

export default {
  pve: openHub,
  daily: inTurn(openHub, open(IDs.ID_OpenDailyFBPanel, 1)),
  daily_3: inTurn(openHub, open(IDs.ID_OpenDailyFBPanel, 3)),
  trial: inTurn(openHub, open(IDs.ID_OpenTrailTowerPanel)),
} satisfies Looks;
