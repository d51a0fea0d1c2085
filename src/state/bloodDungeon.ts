import type {
  BloodDungeonData,
  BloodDungeonDupGroupItem,
  HPBloodDungeonFightRes,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { RedType } from '../shell/RedType.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { setRed } from './setRed.ts';

const OPEN = 1;
const WON = 1;

const whileOpen = () => {
  const data = MainPlayerData.BloodDungeonData;
  return data?.status === OPEN ? data.playerInfo : undefined;
};

export function setBloodDungeon(data: BloodDungeonData): void {
  MainPlayerData.BloodDungeonData = data;
  for (const node of data.playerInfo?.nodes ?? []) MainPlayerData.BloodDungeonNodes[node.dupCid] = node;
}

/** After a fight: the runs that are left, and the stars that the player has won. */
export function setBloodDungeonFight(reply: HPBloodDungeonFightRes): void {
  const { battleInfo, remainTimes, nodeItem } = reply;
  if (remainTimes <= 0) setRed(RedType.RED_BLOODFB, false);
  const run = MainPlayerData.BloodDungeonData?.playerInfo;
  if (run) run.remainTimes = remainTimes;
  const nodes = whileOpen()?.nodes;
  if (battleInfo?.fightResult !== WON || !nodeItem || !nodes) return;
  const node = nodes.find(({ dupCid }) => dupCid === nodeItem.dupCid);
  if (node) node.stars = [...new Set([...node.stars, ...nodeItem.stars])];
  else nodes.push(nodeItem);
  MainPlayerData.BloodDungeonNodes[nodeItem.dupCid] = node ?? nodeItem;
}

/** After a chapter's star box was opened. */
export function setBloodDungeonBoxes(group: BloodDungeonDupGroupItem): void {
  const groups = whileOpen()?.groups;
  const index = groups?.findIndex(({ dupGroupCid }) => dupGroupCid === group.dupGroupCid) ?? -1;
  if (index >= 0) groups![index] = group;
  else groups?.push(group);
}
