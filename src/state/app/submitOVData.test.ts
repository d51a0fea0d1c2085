import { create } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { native } from '../../platform/native.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';
import { submitOVData } from './submitOVData.ts';

test('the report has eleven fields, whatever stands in a name', () => {
  const call = vi.spyOn(native, 'call').mockReturnValue(undefined);
  MainPlayerData.PlayerId = 7;
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { name: 'A|B', level: 12, Coin: 500n, VipLevel: 1 });
  Object.assign(loginState, { currentSelectID: 3, currentSelectName: 'S' });
  submitOVData('levelUp');
  expect(call).toHaveBeenCalledWith('sendToNativeSubData', 'levelUp|7|AB|12|3|S|500|1|||');
});
