import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { mails } from '../state/mails.ts';
import { inTurn, type Looks, open, openCity } from './how.ts';

export default {
  mails: inTurn(openCity, open(IDs.ID_OpenPanelMail)),
  mail: () => sendNotification(IDs.ID_OpenPanelMailContent, mails.MailList.find(({ Item }) => Item.length)!),
} satisfies Looks;
