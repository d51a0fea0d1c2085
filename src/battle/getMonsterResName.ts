import { find, rowsOf } from '../config/store.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** A name for an enemy of the chapter that the player is in, another each time. */
export function getMonsterResName(type: number): string | undefined {
  const stage = find('mainFb', MainPlayerData.mainFBInfo?.ingFbId ?? 0);
  const names = rowsOf('MonsterRes').filter(
    row => row.type === type && Math.floor(row.id / 100) === stage?.chapterId,
  );
  return names[Math.floor(Math.random() * names.length)]?.name;
}
