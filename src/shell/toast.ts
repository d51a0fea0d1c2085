import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** Tells the player in a line why something can't be. */
export const toast = (text: string) => sendNotification(NotificationIDs.ID_ErrorCode, text);
