import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** Tells the player in a line why something can't be. What he must have read stands in a dialog (`confirms.ts`). */
export const toast = (text: string) => sendNotification(NotificationIDs.ID_ErrorCode, text);

/** Tells him in a green one that something is done. */
export const cheer = (text: string) => sendNotification(NotificationIDs.ID_ErrorCodeShowGreen, text);
