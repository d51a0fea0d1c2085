import { expect, test, vi } from 'vitest';
import { clock } from '../platform/clock.ts';
import { myFacade } from './myFacade.ts';
import { sayDone } from './sayDone.ts';

test.each([
  ['answered', 'nothing', ['合成成功']],
  ['answered', 'what it has brought', []],
  ['refused', 'nothing', []],
] as const)('a deed is %s, and the server shows %s', async (outcome, shown, said) => {
  const tell = vi.spyOn(myFacade.instance, 'sendNotification').mockReset().mockReturnValue();
  await sayDone('合成成功', Promise.resolve(outcome));
  // only now, behind the reply
  vi.spyOn(myFacade.instance, 'retrieveMediator').mockReturnValue({ isOpen: shown !== 'nothing' } as never);
  clock.step(1000);
  expect(tell.mock.calls.map(([, text]) => text)).toEqual(said);
});
