import { create } from '@bufbuild/protobuf';
import { HPDrawRetSchema } from '../../generated/protocol/DrawOpr_pb.ts';
import { shownItems } from '../config/parse.ts';
import { transferable } from '../screens/heroes/SoulTransfer.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { CardService } from '../state/CardService.ts';
import { inTurn, type Looks, open, send, tapTab, until } from './how.ts';

/** What a draw has brought. */
const drawn = (...heroes: number[]) => {
  const items = heroes.map(itemId => ({ itemType: 60000, itemId, itemCount: 1 }));
  send(
    screenNotes.PanelGetNewCardResultMediaor.DRAWED,
    create(HPDrawRetSchema, { RewardInfo: { ShowItems: shownItems(items) } }),
  );
};

const openTerrace = open(screenNotes.PanelSpecialGachaMediator.ID_OPENPANELSPECIALGACHAMEDIATOR);

export default {
  heroes: open(IDs.ID_OpenPanelRoleFast),
  hero: inTurn(open(IDs.ID_OpenPanelRoleFast), async () => {
    await until(() => CardService.instance.cardList.length);
    const index = 9;
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: CardService.instance.cardList[index], index });
  }),
  recruit: open(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR),
  recruit_one: () => drawn(20503),
  recruit_two: () => drawn(20503, 40502),
  recruit_ten: () => drawn(20503, 10301, 40502, 30302, 10401, 20404, 20302, 10302, 50501, 20202),
  recruit_lucky: () => drawn(20503, 30501, 40502, 30502, 10401, 20404, 10501, 10502, 50501, 50505),
  recruit_odds: () =>
    send(screenNotes.PanelDrawCardDetailMediator.ID_OPENPANELDRAWCARDDETAILMEDIATOR, [2, 0]),
  camps: openTerrace,
  camps_vip: inTurn(openTerrace, tapTab(1)),
  transfer: inTurn(openTerrace, tapTab(2)),
  transfer_waits: inTurn(
    () =>
      Object.assign(GameConfig.DrawCardFreeArr!, { convertBaseId: transferable()[0].id, convertId: 30502 }),
    inTurn(openTerrace, tapTab(2)),
  ),
  hero_attributes: () => send(IDs.ID_OpenPanelRoleProperty, CardService.instance.getNormalCards()[0]),
} satisfies Looks;
