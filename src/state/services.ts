import type { BaseService } from '../shell/BaseService.ts';
import { ActivityService } from './ActivityService.ts';
import { ArtifactService } from './ArtifactService.ts';
import { NativeService } from './app/NativeService.ts';
import { BloodEquipService } from './BloodEquipService.ts';
import { CaptureService } from './CaptureService.ts';
import { CardService } from './CardService.ts';
import { EquipService } from './EquipService.ts';
import { ItemService } from './ItemService.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { RuneService } from './RuneService.ts';
import { ServiceManager } from './ServiceManager.ts';
import { SpaceCopyService } from './SpaceCopyService.ts';

/** The services of the signed-in player, in the order in which they are made. */
const PLAYER_SERVICES: (new () => BaseService)[] = [
  BloodEquipService,
  CardService,
  EquipService,
  ResonanceCellService,
  RuneService,
  SpaceCopyService,
  ItemService,
  CaptureService,
  ArtifactService,
  ActivityService,
];

/** When the client starts. */
export function setupWhenGameOpen(): void {
  ServiceManager.add([NativeService]);
}

/** Once the tables are there, which the services read. */
export function setup(): void {
  ServiceManager.add(PLAYER_SERVICES);
}
