import { openPlayerCard } from '../parts/users.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { mails } from '../state/mails.ts';
import { inTurn, type Looks, open, openCity, until } from './how.ts';

/** Opens a player's card, and waits for what the server tells of him. */
const card = (name: () => string) => async () => {
  openPlayerCard(name());
  await until(() => document.querySelector('.Com_Friend_Win_SelfInfo .hero'));
};

export default {
  mails: inTurn(openCity, open(IDs.ID_OpenPanelMail)),
  mail: () => sendNotification(IDs.ID_OpenPanelMailContent, mails.MailList.find(({ Item }) => Item.length)!),
  card_friend: inTurn(
    openCity,
    card(() => MainPlayerData.FriendList[0].Name),
  ),
  card_blacklisted: inTurn(
    openCity,
    card(() => MainPlayerData.BlackList[0].Name),
  ),
} satisfies Looks;
