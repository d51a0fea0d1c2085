import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';
import { submitOVData } from './submitOVData.ts';

beforeEach(() => {
  MainPlayerData.PlayerId = 7;
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { name: 'A|B', level: 12, Coin: 500n, VipLevel: 1 });
  Object.assign(loginState, { currentSelectID: 3, currentSelectName: 'S' });
});

test('the report has eleven fields, whatever stands in a name', () => {
  const call = vi.spyOn(native, 'call').mockReturnValue(undefined);
  submitOVData('levelUp');
  expect(call).toHaveBeenCalledWith('sendToNativeSubData', 'levelUp|7|AB|12|3|S|500|1|||');
});

test('a platform that counts logins hears of each, and of nothing else', () => {
  const post = vi.fn(async () => Response.json({}));
  vi.stubGlobal('fetch', post);
  Object.assign(GlobalVas, { PHP_URL: 'https://platform.test', realToken: 'real' });
  submitOVData('enterServer');
  GlobalVas.isOrvel = true;
  submitOVData('levelUp');
  expect(post).not.toHaveBeenCalled();
  submitOVData('enterServer');
  const body = 'role_id=7&role_level=12&role_name=A%7CB&server_id=3&token=real';
  expect(post).toHaveBeenCalledWith('https://platform.test?method=login', expect.objectContaining({ body }));
});
