import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { show } from '../platform/testing.ts';
import { ignoreDoubleTap } from './taps.ts';

test('a double tap pays once, also when the answer comes between its taps, and still turns two pages', async () => {
  const ui = show(`
    <template id="Haste"><section class="full"><button name="next">下一页</button><button name="buy">买</button></section></template>`);
  ui.buy.onclick = vi.fn(ignoreDoubleTap);
  ui.next.onclick = vi.fn();
  for (const button of [ui.next, ui.buy]) await userEvent.dblClick(button);
  expect(ui.buy.onclick).toHaveBeenCalledTimes(1);
  expect(ui.next.onclick).toHaveBeenCalledTimes(2);
});
