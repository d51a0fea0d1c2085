import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** What `SQFRIEND_BLACK_C` does with a player. */
export const ADD = 1;
export const REMOVE = 2;

export const isBlacklisted = (id: number): boolean =>
  MainPlayerData.BlackList.some(({ PlayerId }) => PlayerId === id);
