import { stage } from '../platform/stage.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { inTurn, type Looks, open, until } from './how.ts';

/** Taps a thing in the bag, or a button of its page. */
const tap = (name: string) => async () => {
  const there = () =>
    [...stage.el.querySelectorAll<HTMLElement>(`.Com_Bag_Win_Main .named-${name}`)].find(el =>
      el.checkVisibility(),
    );
  await until(there);
  there()!.click();
};

const ITEMS = open(IDs.ID_OpenPanelBagFast, 0);
const EQUIPMENT = open(IDs.ID_OpenPanelBagFast, 1);
const FRAGMENTS = open(IDs.ID_OpenPanelBagFast, 2);

export default {
  bag: ITEMS,
  bag_equipment: EQUIPMENT,
  bag_equipment_compose: inTurn(EQUIPMENT, tap('m_btn_compose')),
  bag_equipment_quick: inTurn(EQUIPMENT, tap('m_btn_quick_compose')),
  bag_equipment_preview: open(IDs.ID_OpenPanelBagEquipCompose, 1),
  bag_equipment_sell: inTurn(EQUIPMENT, tap('m_btn_sell')),
  bag_fragments: FRAGMENTS,
} satisfies Looks;
