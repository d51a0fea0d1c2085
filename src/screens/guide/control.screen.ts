import { expect, test } from 'vitest';
import table from '../../../data/tables/GuidLeader.tsv?raw';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { mediators } from '../../mediators.ts';
import { openStage } from '../../platform/testing.ts';
import { create, type LayoutName } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import type { BaseMediator } from '../../shell/BaseMediator.ts';
import { findRow, follow, parseControl } from './control.ts';

const [head, ...steps] = table
  .trim()
  .split('\n')
  .map(line => line.split('\t'));
const named = new Map<string, string[]>();
for (const control of new Set(steps.map(step => step[head.indexOf('control')]).filter(Boolean))) {
  const { screen } = parseControl(control);
  named.set(screen, [...(named.get(screen) ?? []), control]);
}

test.for([...named])('%s has what the guide points at', async ([name, controls]) => {
  giveTables({});
  giveTexts();
  const Screen = mediators.find(one => one.name === name)!;
  const screen = new Screen() as BaseMediator;
  await openStage('Comp_Common', screen.settings.resGroupName);
  screen.InitUI();
  // a list that is still empty is asked what its rows will have
  const rowOf = (list: List, row: string) =>
    list.count ? findRow(list, row) : create(list.el.dataset.row as LayoutName);
  const missing = controls.filter(control => !follow(screen.ui, parseControl(control).path, rowOf));
  expect(missing, 'give these names in its layout, or others in data/tables/GuidLeader.tsv').toEqual([]);
});
