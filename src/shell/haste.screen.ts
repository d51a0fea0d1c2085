import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { show } from '../platform/testing.ts';
import './haste.ts';

test('a double tap pays once, and still turns two pages', async () => {
  const ui = show(`
    <template id="Haste"><section><button name="buy" data-once>买</button><button name="next">下一页</button></section></template>`);
  ui.buy.onclick = vi.fn();
  ui.next.onclick = vi.fn();
  for (const button of [ui.buy, ui.next]) await userEvent.dblClick(button);
  expect(ui.buy.onclick).toHaveBeenCalledTimes(1);
  expect(ui.next.onclick).toHaveBeenCalledTimes(2);
});
