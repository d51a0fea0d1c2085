import type { BaseService } from '../shell/BaseService.ts';
import { NativeService } from './NativeService.ts';
import { ServiceManager } from './ServiceManager.ts';

/** The services of the signed-in player, in the order in which they are made. */
const PLAYER_SERVICES: (new () => BaseService)[] = [];

/** When the client starts. */
export function setupWhenGameOpen(): void {
  ServiceManager.add([NativeService]);
}

/** Once the tables are there, which the services read. */
export function setup(): void {
  ServiceManager.add(PLAYER_SERVICES);
}
