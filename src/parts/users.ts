import type { ArenaItemInfo } from '../../generated/protocol/Arena_pb.ts';
import type { SkyLadderItemInfo } from '../../generated/protocol/CsBattle_pb.ts';
import type { FriendItem } from '../../generated/protocol/Friend_pb.ts';
import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';
import type { RankItemInfo } from '../../generated/protocol/ProfRank_pb.ts';
import { rowsOf } from '../config/store.ts';
import { SQSEARCH_PLAYER_INFO_C } from '../net/requests/pvp.ts';
import type { Ui } from '../platform/ui/component.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { ChatManager, newMsgBoxUnit } from '../state/ChatManager.ts';
import { askWhoIsWho } from '../state/friends.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { portraitOf } from './portrait.ts';

const LADY = 2;
/** each has brothers or sisters, so that a list of players isn't one face */
const KIN = ['', '二', '三'];

/** Who stands for a player. Of others one knows only the name; a woman's ends as the table of names has it. */
function lordOf(name: string): string {
  const { PlayerInfo, RoleItemId } = MainPlayerData;
  if (RoleItemId && name === PlayerInfo?.name) return RoleItemId === LADY ? '姬' : '君';
  const isLady = rowsOf('charName').some(({ FnameCN }) => FnameCN && name.endsWith(FnameCN));
  return (isLady ? '姬' : '君') + KIN[(name.charCodeAt(0) + name.length) % KIN.length];
}

/** The portrait of a player, of whom one knows only the name. */
export const faceOf = (name: string): string => portraitOf(lordOf(name));

/** The portrait of somebody on the ladder of all servers: lords of the tables have their own. */
export const faceOfRival = ({ IdentityType, Name }: SkyLadderItemInfo): string =>
  IdentityType === 2 ? faceOf(Name) : portraitOf(Name);

/** A player as lists show him. */
export interface UserEntry {
  name: string;
  level: number;
  /** not every list tells it */
  vip?: number;
  power: number | bigint;
}

/** A player as friends, the arena and the ladder list him … */
export function listedUser({
  Name,
  Level,
  VipLevel,
  FightValue,
}: FriendItem | ArenaItemInfo | SkyLadderItemInfo): UserEntry {
  return { name: Name, level: Level, vip: VipLevel, power: FightValue };
}

type Ranked = Pick<RankItemInfo, 'Name' | 'Level' | 'vipLevel' | 'playerCombat'>;
/** … as the rankings do … */
export function rankedUser({ Name, Level, vipLevel, playerCombat }: Ranked): UserEntry {
  return { name: Name, level: Level, vip: vipLevel, power: playerCombat };
}

type Recorded = Pick<PlayerInfo, 'name' | 'level' | 'VipLevel' | 'combat'>;
/** … and by his own record. */
export function knownUser({ name, level, VipLevel, combat }: Recorded): UserEntry {
  return { name, level, vip: VipLevel, power: combat };
}

/** Shows a player. `c2On` is about his power, `c1On` about his VIP level, which not every list tells. */
export function SetUserInfoData(strip: Ui<'Comp_User'>, player: UserEntry, c2On = true, c1On = true): void {
  strip.face.url = faceOf(player.name);
  strip.m_lab_level.textContent = `Lv.${player.level}`;
  strip.m_lab_name.textContent = player.name;
  strip.m_lab_vip.textContent = String(player.vip ?? '');
  strip.m_lab_fight_value.textContent = String(player.power);
  strip.m_c1.selectedIndex = c1On ? 0 : 1;
  strip.m_c2.selectedIndex = c2On ? 0 : 1;
}

/** Shows who a player is. The answer to the search fills the card; until then it shows what a list tells of him. */
export function openPlayerCard(name: string, entry?: UserEntry): void {
  if (name === MainPlayerData.PlayerInfo?.name) return sendNotification(NotificationIDs.ID_OpenPanelUserInfo);
  const { ID_OpenPanelFriendSelfInfo } = screenNotes.PanelFriendSelfInfoMediator;
  // or the answer would go to the dialog that looks for friends
  GlobalVas.isAddSearchPlayer = false;
  askWhoIsWho();
  SQSEARCH_PLAYER_INFO_C.SendInfo(name);
  sendNotification(ID_OpenPanelFriendSelfInfo, entry);
}

const PRIVATE_TAB = 3;

/** Opens the chat at what he and the player have said to each other. */
export function openPrivateChat(id: number, name: string, level: number): void {
  const { ID_OpenChatPanel } = NotificationIDs;
  ChatManager.InsertPrivateMsg(id, newMsgBoxUnit(id, name, level));
  ChatManager.setCurrentChatPerson(id);
  sendNotification(ID_OpenChatPanel, PRIVATE_TAB);
}
