import { expect, test } from 'vitest';
import { stage } from '../../platform/stage.ts';
import { drawn, tap } from '../../platform/testing.ts';
import { addPackage } from '../../platform/ui/component.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { PanelMainTogglePageMediator } from './PanelMainTogglePageMediator.ts';

test('a tab that leads nowhere leaves the player on his page', async () => {
  addPackage('Comp_Common', await (await fetch('/resource/ui/Comp_Common.html')).text());
  stage.open(document.body, () => 'fixedWidth');
  stage.el.append(uiRoot.el);
  const bar = new PanelMainTogglePageMediator();
  myFacade.instance.registerMediator(bar);
  await bar.open();
  await drawn();
  const { m_listBtns } = bar.ui;
  await tap(m_listBtns.row(1)!.el);
  expect([bar.m_index, m_listBtns.selectedIndex]).toEqual([0, 0]);
});
