import { beforeEach, expect, test, vi } from 'vitest';
import { resources } from '../platform/resources.ts';
import { loadPackage } from './loadPackage.ts';
import { myFacade } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

const told = vi.spyOn(myFacade.getInstance(), 'sendNotification');

beforeEach(() => {
  told.mockClear();
  vi.spyOn(console, 'warn').mockReturnValue();
});

test.each([
  ['the client has been updated', 'files-2', NotificationIDs.ID_OpenPanelInfoConfirm],
  ['it has not', 'files-1', NotificationIDs.ID_ErrorCode],
])('a window whose file is gone: %s', async (_, latest, note) => {
  resources.config = 'files-1';
  vi.stubGlobal('fetch', async () => Response.json({ resources: latest }));
  expect(await loadPackage('Panel_Bag')).toBe(false);
  await vi.waitFor(() => expect(told.mock.calls.map(([name]) => name)).toEqual([note]));
});
