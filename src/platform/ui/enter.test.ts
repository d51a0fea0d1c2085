import { expect, test, vi } from 'vitest';
import { onEnter } from './enter.ts';

test.each([
  ['Enter', false, 13, 1],
  ['a', false, 65, 0],
  ['Enter', true, 229, 0],
  // Safari, once the word stands
  ['Enter', false, 229, 0],
])('%s, composing: %s, with code %i acts %i times', (key, isComposing, keyCode, times) => {
  const input = {} as HTMLInputElement;
  const act = vi.fn();
  onEnter(input, act);
  input.onkeydown!({ key, isComposing, keyCode } as KeyboardEvent);
  expect(act).toHaveBeenCalledTimes(times);
});
