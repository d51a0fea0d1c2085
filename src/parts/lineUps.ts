import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';

const TO_EDIT = 0;
/** the `type` of a request whose line-up goes into battle */
export const TO_FIGHT = 1;

/** Has the player set a line-up, a `BattleNewType`. Whoever `excludesId` names can't be in it. */
export const editLineUp = (lineUp: number, excludesId?: readonly string[]) =>
  sendNotification(NotificationIDs.ID_OpenPanelRoleSetFight, { type: TO_EDIT, lineUp, excludesId });

/** Has him set it and send it into battle: `screens/heroes/lineUpFights.ts` begins that. */
export const fightWith = (lineUp: number) =>
  sendNotification(NotificationIDs.ID_OpenPanelRoleSetFight, { type: TO_FIGHT, lineUp });
