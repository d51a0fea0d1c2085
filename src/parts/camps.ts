import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';

/** Marks the tab of the camp that is still to come, which can't be chosen. */
export function setCampTagStyle({ m_n6: tab }: { m_n6: Ui<'Comp_Camp_Tab'> }): void {
  tab.m_button.selectedIndex = 2;
  tab.onclick = tap => {
    tap.stopPropagation();
    showSingleInfoConfirm(textOf('@InMakingPlzWait'));
  };
}
