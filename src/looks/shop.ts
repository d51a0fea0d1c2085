import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { type Looks, open } from './how.ts';

const recharge = (tab: number) => open(IDs.ID_OpenPanelRecharge, tab);

export default {
  recharge: recharge(0),
  recharge_vip: recharge(1),
  recharge_cards: recharge(2),
  recharge_fund: recharge(3),
} satisfies Looks;
