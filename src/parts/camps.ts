import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';
import { RES } from './itemBox.ts';

type CampTab = Ui<'Comp_Camp_Tab'>;

/** The seal of a camp: 0 for all of them, 1 to 5 for one. */
export const campSeal = (camp: number) => `${RES}roleCamp_single_deep_${camp}`;

/** Lets the player choose a camp by its seal: 0 for all, then as many as there are. */
export function fillCamps(list: List<CampTab>, onChange: (camp: number) => void, camps = 5): void {
  list.fill([...Array(camps + 1).keys()], (tab, camp) => {
    tab.icon.url = campSeal(camp);
    tab.el.ariaLabel = textOf(`@camp_${camp}`);
  });
  list.selectedIndex = 0;
  list.onChoose = (_, camp) => onChange(camp);
}

/** Marks the tab of the camp that is still to come, which can't be chosen. */
export function setCampTagStyle({ m_n6: tab }: { m_n6: CampTab }): void {
  tab.m_button.selectedIndex = 2;
  tab.onclick = tap => {
    tap.stopPropagation();
    showSingleInfoConfirm(textOf('@InMakingPlzWait'));
  };
}
