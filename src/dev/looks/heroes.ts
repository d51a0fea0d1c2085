/*
 * Shows the heroes, the hall, the recruiting and the terrace. Some looks tap through the real
 * windows; others send a window what it shows, taken from the player's own cards or, for a draw,
 * from an answer made up here without asking the server. Cards are looked up when a look is shown
 * and not as the module loads, so the account must already be signed in and own fitting heroes.
 */
import { create } from '@bufbuild/protobuf';
import { HPDrawRetSchema } from '../../../generated/protocol/DrawOpr_pb.ts';
import { shownItems } from '../../config/parse.ts';
import { celebrateStar } from '../../screens/heroes/celebrate.ts';
import { openSlot, slotsOf } from '../../screens/heroes/compose.ts';
import { transferable } from '../../screens/heroes/SoulTransfer.ts';
import { GameConfig } from '../../shell/GameConfig.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { redPointCardStepUp } from '../../state/levels.ts';
import { STAR_LIMIT } from '../../state/starUp.ts';
import { inTurn, type Looks, open, send, tap, tapTab, until } from './how.ts';

/** The hero at that place of the list. */
const openHero = (index: number) =>
  inTurn(inTurn(open(IDs.ID_OpenPanelRoleFast), tapTab(0)), async () => {
    // The wait ends with the first card, so `index` must lie within the list: `openHero(9)` needs
    // ten heroes.
    await until(() => CardService.instance.cardList.length);
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: CardService.instance.cardList[index], index });
  });
/**
 * The first that fits. The account must have one, for the callers use the result without a check.
 */
const heroWho = (fits: (hero: CardData) => unknown) => CardService.instance.getNormalCards().find(fits)!;

/**
 * The tab is looked for within the hall, since `.tabs` of another window may stand on the stage
 * too.
 */
const openHall = (tab: number) =>
  inTurn(open(IDs.ID_OpenPanelRoleShrine), tapTab(tab, '.Com_Role_Win_Shrine'));

/** What a draw has brought. */
const drawn = (...heroes: number[]) => {
  // One item for each number, in the order given: `drawn(20503, 40502)` brings two, each with a
  // count of 1.
  const items = heroes.map(itemId => ({ itemType: 60000, itemId, itemCount: 1 }));
  send(
    screenNotes.PanelGetNewCardResultMediaor.DRAWED,
    create(HPDrawRetSchema, { RewardInfo: { ShowItems: shownItems(items) } }),
  );
};

/**
 * Shared by the looks of the camps and the transfer, which tap tabs 1 and 2. The one that waits
 * sets its two ids before this runs, so that the window finds them on opening.
 */
const openTerrace = open(screenNotes.PanelSpecialGachaMediator.ID_OPENPANELSPECIALGACHAMEDIATOR);

export default {
  heroes: inTurn(open(IDs.ID_OpenPanelRoleFast), tapTab(0)),
  heroes_book: inTurn(open(IDs.ID_OpenPanelRoleFast), tapTab(1)),
  book_hero: () => send(IDs.ID_OpenPanelRoleView, { card: CardService.instance.getAllCardBook()[4] }),
  hero: openHero(9),
  hero_star: inTurn(openHero(8), tapTab(1, '.Com_Role_Win_Role')),
  hero_new_star: inTurn(openHero(8), () => {
    // Comes after the hero's window, and takes the same place 8 in the list, so that both show one
    // hero.
    celebrateStar(CardService.instance.cardList[8], '升星成功');
  }),
  hero_step: () => send(IDs.ID_OpenPanelRoleStepUp, heroWho(redPointCardStepUp)),
  hero_choose() {
    // Must be of star 8 and in the fight; the plan is then made from his own ids up to
    // `STAR_LIMIT`.
    const hero = heroWho(({ star, isFight }) => star === 8 && isFight);
    const plan = CardService.instance.getComposeData(hero.defId, hero.starId, hero.id, STAR_LIMIT)!;
    // Opens the choice for the second slot, as places count from 0, without opening the hall
    // first.
    openSlot(plan, slotsOf(plan)[1]);
  },
  hall: openHall(0),
  hall_exchange: openHall(1),
  hall_sacrifice: inTurn(openHall(2), tap('m_btn_auto')),
  recruit: open(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR),
  recruit_one: () => drawn(20503),
  recruit_two: () => drawn(20503, 40502),
  recruit_four: () => drawn(20503, 40502, 10401, 20404),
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
