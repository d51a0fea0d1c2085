import type { BaseService } from '../shell/BaseService.ts';

/** The services of the signed-in player, in the order in which they are made. */
export const playerServices: (new () => BaseService)[] = [];
