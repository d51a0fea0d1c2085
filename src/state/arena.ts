import { MainPlayerData } from './MainPlayerData.ts';

/** How often he can still challenge somebody today for nothing. */
export const freeChallenges = (): number => MainPlayerData.ArenaInfo?.Self?.SurplusChallengeTimes ?? 0;
