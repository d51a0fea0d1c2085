import type {
  BloodDungeonData,
  BloodDungeonDupGroupItem,
  HPBloodDungeonFightRes,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../config/parse.ts';
import { find, type RowOf, rowsOf } from '../config/store.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { CLAIMABLE, CLAIMED, OPEN, type State } from './tasks.ts';

export type Stage = RowOf<'bloodDungeon'>;
export type Chapter = RowOf<'bloodDungeonGroup'>;

/** the dungeon's `status` */
const ENTERABLE = 1;
const WON = 1;

/** How far the player is; nothing while the dungeon is shut, or before the server has told. */
export const whileOpen = () => {
  const data = MainPlayerData.BloodDungeonData;
  return data?.status === ENTERABLE ? data.playerInfo : undefined;
};

/** The stage that comes next; once all are won, the last one. */
export function frontier(): Stage {
  const stages = rowsOf('bloodDungeon');
  const latest = whileOpen()?.nodes.at(-1);
  return latest ? (find('bloodDungeon', latest.dupCid + 1) ?? stages.at(-1)!) : stages[0];
}

export const stagesOf = (chapter: number) => rowsOf('bloodDungeon').filter(({ group }) => group === chapter);

/** Its place in its chapter, from 1: the chapters have ten stages each. */
export const numberOf = (stage: number) => stage % 10 || 10;

/** Which of a stage's three stars the player has. */
export const starsOf = (stage: number) => MainPlayerData.BloodDungeonNodes[stage]?.stars ?? [];

/** How many stars the player has in each chapter. */
export function starsByChapter(): Record<number, number> {
  const sums: Record<number, number> = {};
  for (const { dupCid, stars } of whileOpen()?.nodes ?? []) {
    const chapter = find('bloodDungeon', dupCid)?.group;
    if (chapter) sums[chapter] = (sums[chapter] ?? 0) + stars.length;
  }
  return sums;
}

/** What each of a stage's stars asks for. */
export const goalsOf = ({ condition }: Stage) =>
  condition.split(',').map(entry => find('bloodContidtion', Number(entry.split('_')[1]))?.desc ?? '');

interface StarBox {
  /** the stars that open it */
  needStar: number;
  drop: ItemEntry[];
  state: State;
}

/** A chapter's boxes for a player who has so many stars there. */
export function boxesOf({ id, star, drop }: Chapter, stars = 0): StarBox[] {
  const taken = whileOpen()?.groups.find(({ dupGroupCid }) => dupGroupCid === id)?.boxes ?? [];
  const drops = drop.split(';');
  return star.split(',').map((text, i) => {
    const needStar = Number(text);
    const state = taken.includes(needStar) ? CLAIMED : stars >= needStar ? CLAIMABLE : OPEN;
    return { needStar, drop: getItemArrFromCostOrDrop(drops[i] ?? ''), state };
  });
}

export const isBoxDue = (chapter: Chapter, stars?: number) =>
  boxesOf(chapter, stars).some(({ state }) => state === CLAIMABLE);

/** The chapters with a box that he may open. */
export function chaptersWithBoxes(): Chapter[] {
  const stars = starsByChapter();
  return rowsOf('bloodDungeonGroup').filter(chapter => isBoxDue(chapter, stars[chapter.id]));
}

export function setBloodDungeon(data: BloodDungeonData): void {
  MainPlayerData.BloodDungeonData = data;
  const nodes = data.playerInfo?.nodes ?? [];
  MainPlayerData.BloodDungeonNodes = Object.fromEntries(nodes.map(node => [node.dupCid, node]));
}

/** After a fight: the runs that are left, and the stars that the player has won. */
export function setBloodDungeonFight(reply: HPBloodDungeonFightRes): void {
  const { battleInfo, remainTimes, nodeItem } = reply;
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
