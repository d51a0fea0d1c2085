import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { device, playParams, report, reported } from '../../net/publisher.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';

/** Tells the publishing platform what an account it knows has written: 0 to the world, 1 to the guild, 4 to a friend. */
export function submitChat(type: number, content: string): void {
  const { PlayerInfo: player, PlayerId, CreateTime, CreateTimeStr } = MainPlayerData;
  if (!playParams || !player) return;
  // what players write to each other is not for the log
  console.log('聊天上报:', '类型:', type);
  report('sdk_chat', {
    ...reported(playParams),
    type,
    content,
    did: device,
    mtime: GamePrecedure.Instance.GetServerTime(),
    sid: loginState.currentSelectID,
    sname: loginState.currentSelectName,
    role_id: PlayerId,
    role_name: player.name,
    role_level: player.level,
    role_power: player.combat,
    role_sex: player.sex,
    diamond: player.Gold,
    rflogindate: CreateTimeStr,
    rflogintime: CreateTime,
  });
}
