import { sendSdkLogin } from '../../net/publisher.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';

/** Reports an event of the role to the app: "createRole", "enterServer" or "levelUp". Some platforms count the logins. */
export function submitOVData(event: 'createRole' | 'enterServer' | 'levelUp'): void {
  const { PlayerId, PlayerInfo: player } = MainPlayerData;
  const { currentSelectID, currentSelectName } = loginState;
  const role = [PlayerId, player?.name, player?.level, currentSelectID, currentSelectName];
  const fields = [event, ...role, player?.Coin, player?.VipLevel, '', '', ''];
  // the app counts the bars, so none may come from a name
  native.call('sendToNativeSubData', fields.map(field => String(field ?? '').replaceAll('|', '')).join('|'));
  const isCounted = GlobalVas.isOrvel || GlobalVas.isBrimwick;
  if (event === 'enterServer' && player && isCounted)
    sendSdkLogin(currentSelectID, PlayerId, player.name, player.level, GlobalVas.realToken);
}
