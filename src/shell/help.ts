import { HelpProxy, type HelpTopic } from '../config/HelpProxy.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** Tells the player how something works. A window's frame has a question mark for it: `data-help`. */
export const showHelp = (topic: HelpTopic) =>
  sendNotification(NotificationIDs.ID_OpenHelpPanel, [HelpProxy.instance[topic], false]);
