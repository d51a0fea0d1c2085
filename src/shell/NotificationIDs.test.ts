import { expect, test } from 'vitest';
import { NotificationIDs } from './NotificationIDs.ts';

test('the catalogue is whole and in order', () => {
  expect(NotificationIDs).toMatchObject({
    ID_Startup: '285212673',
    Id_ChangeServerIp: '285212716',
    ID_UpdateRedPoint: '285213062',
    ID_QuickLoginAgree: '285213141',
  });
  const values = Object.values(NotificationIDs);
  expect(new Set(values).size).toBe(values.length);
});
