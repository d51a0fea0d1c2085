import { getNumberStr } from '../config/format.ts';
import type { Controller } from '../platform/ui/controller.ts';
import type { ItemBox } from './itemBox.ts';

interface Head {
  /** the icon, already drawn */
  comp_item: ItemBox;
  lab_name: HTMLElement;
  lab_owned?: HTMLElement;
  cQuality: Controller;
}

/** Writes beside a thing's icon its name, in the colour of its grade, and where it tells that, how many the player has. */
export function showHead({ comp_item, lab_name, lab_owned, cQuality }: Head, name: string, owned = 0): void {
  cQuality.selectedIndex = comp_item.cQuality.selectedIndex;
  lab_name.textContent = name;
  if (lab_owned) lab_owned.textContent = `拥有：${getNumberStr(owned, 2)}`;
}
