import { expect, test, vi } from 'vitest';
import { type Any, drawn, show } from '../testing.ts';

const box = 'viewBox="0 0 10 10"';
const PICTURES = {
  coin: `<symbol id="coin" ${box}><path d="M0 0h10v10z" fill="url(#gold)"/></symbol>`,
  'one in the colour around it': `<symbol id="arrow" ${box}><path d="M0 0h10v10z" fill="currentColor"/></symbol>`,
  letters: `<symbol id="word" ${box}><text fill="red">将</text></symbol>`,
  'a wide one': '<symbol id="flag" viewBox="0 0 20 10"><path d="M0 0h10v10z" fill="red"/></symbol>',
};

test('a long list shows stills of what looks the same as one', async () => {
  const { list } = show(
    `<template id="Shop"><section class="full page"><ul name="list" class="list scroll" data-virtual data-row="Ware"></ul></section></template>
    <template id="Ware"><li style="height: 50px"><ui-pic name="pic"></ui-pic></li></template>
    <svg><linearGradient id="gold"><stop stop-color="gold"/></linearGradient>${Object.values(PICTURES).join('')}</svg>`,
  );
  const [owner] = document.querySelector('symbol[id$="/coin"]')!.id.split('/');
  const ids = ['coin', 'arrow', 'word', 'flag'];
  const kinds = async () => {
    // rows that were in use keep what they show
    list.fill([], () => {});
    list.fill([...ids], (row: Any, id: string) => {
      row.pic.url = `ui://${owner}/${id}`;
    });
    await drawn();
    return list.rows.map((row: Any) => row.pic.firstElementChild?.tagName.toLowerCase());
  };
  expect(await kinds()).toEqual(['svg', 'svg', 'svg', 'svg']);
  await vi.waitFor(async () => expect(await kinds()).toEqual(['img', 'svg', 'svg', 'svg']));
});
