import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { type Looks, open } from './how.ts';

export default {
  pve: open(IDs.ID_OpenLiLianPanelByFast),
} satisfies Looks;
