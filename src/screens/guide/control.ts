import { Component } from '../../platform/ui/component.ts';
import { List } from '../../platform/ui/list.ts';
import type { BaseMediator } from '../../shell/BaseMediator.ts';
import { myFacade } from '../../shell/myFacade.ts';

/**
 * What a step is about, as the guide's table names it: a screen, then the names in its layout. A row of a list
 * stands in brackets, by its place from 0 on or by a field of its data:
 * `PanelGetNewCardMediator.m_list_pool[1].m_btn_one`, `PanelMainTogglePageMediator.m_listBtns[title=出征]`
 */
export function parseControl(control: string): { screen: string; path: Part[] } {
  const [{ name: screen } = { name: '' }, ...path] = [...control.matchAll(/([^.[]+)(?:\[([^\]]*)\])?/g)].map(
    ([, name, row]) => ({ name, row }),
  );
  return { screen, path };
}

interface Part {
  name: string;
  row?: string;
}
type RowOf = (list: List, row: string) => Component | undefined;

/** The element at the end of a path, if all of it is there. */
export function follow(ui: Component, path: Part[], rowOf: RowOf = findRow): HTMLElement | undefined {
  let at: unknown = ui;
  for (const { name, row } of path) {
    at = at instanceof Component ? at.child<unknown>(name) : undefined;
    if (row !== undefined) at = at instanceof List ? rowOf(at, row) : undefined;
  }
  return at instanceof Component || at instanceof List ? at.el : (at as HTMLElement | undefined);
}

export const findRow: RowOf = (list, row) => {
  const [field, value] = row.split('=');
  if (value !== undefined)
    return list.rows.find(({ data }) => String((data as Record<string, unknown>)?.[field]) === value);
  const index = Number(row);
  // a long list makes only the rows in view
  if (index < list.count && !list.row(index)) list.scrollToRow(index);
  return list.row(index);
};

/** The element as it stands on the stage, if it does. */
export function findControl(control: string): HTMLElement | undefined {
  const { screen, path } = parseControl(control);
  const { ui, isOpen } = myFacade.instance.retrieveMediator<BaseMediator>(screen) ?? {};
  return ui && isOpen ? follow(ui, path) : undefined;
}
