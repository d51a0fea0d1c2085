import { native } from '../../platform/native.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';

/** Reports an event of the role to the app: "createRole", "enterServer" or "levelUp". */
export function submitOVData(event: string): void {
  const { PlayerId, PlayerInfo: player } = MainPlayerData;
  const { currentSelectID, currentSelectName } = loginState;
  const role = [PlayerId, player?.name, player?.level, currentSelectID, currentSelectName];
  const fields = [event, ...role, player?.Coin, player?.VipLevel, '', '', ''];
  // the app counts the bars, so none may come from a name
  native.call('sendToNativeSubData', fields.map(field => String(field ?? '').replaceAll('|', '')).join('|'));
}
