import { stage } from '../platform/stage.ts';
import { celebrateStar } from '../screens/heroes/celebrate.ts';
import { openSlot, STAR_LIMIT, slotsOf } from '../screens/heroes/compose.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import type { CardData } from '../state/CardData.ts';
import { CardService } from '../state/CardService.ts';
import { redPointCardStepUp } from '../state/levels.ts';
import { inTurn, type Looks, open, send, tapTab, until } from './how.ts';

/** The hero at that place of the list. */
const openHero = (index: number) =>
  inTurn(open(IDs.ID_OpenPanelRoleFast), async () => {
    await until(() => CardService.instance.cardList.length);
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: CardService.instance.cardList[index], index });
  });
const heroWho = (fits: (hero: CardData) => unknown) => CardService.instance.getNormalCards().find(fits)!;

const openHall = (tab: number) =>
  inTurn(open(IDs.ID_OpenPanelRoleShrine), tapTab(tab, '.Com_Role_Win_Shrine'));

export default {
  heroes: open(IDs.ID_OpenPanelRoleFast),
  heroes_book: inTurn(open(IDs.ID_OpenPanelRoleFast), tapTab(1)),
  book_hero: () => send(IDs.ID_OpenPanelRoleView, { card: CardService.instance.getAllCardBook()[4] }),
  hero: openHero(9),
  hero_star: inTurn(openHero(8), tapTab(1, '.Com_Role_Win_Role')),
  hero_new_star: inTurn(openHero(8), () => {
    celebrateStar(CardService.instance.cardList[8], '升星成功');
  }),
  hero_step: () => send(IDs.ID_OpenPanelRoleStepUp, heroWho(redPointCardStepUp)),
  hero_choose() {
    const hero = heroWho(({ star, isFight }) => star === 8 && isFight);
    const plan = CardService.instance.getComposeData(hero.defId, hero.starId, hero.id, STAR_LIMIT)!;
    openSlot(plan, slotsOf(plan)[1]);
  },
  hall: openHall(0),
  hall_exchange: openHall(1),
  hall_sacrifice: inTurn(openHall(2), () =>
    stage.el.querySelector<HTMLElement>('.Com_Shrine_Sacrifice [name="m_btn_auto"]')!.click(),
  ),
  hero_attributes: () => send(IDs.ID_OpenPanelRoleProperty, CardService.instance.getNormalCards()[0]),
} satisfies Looks;
