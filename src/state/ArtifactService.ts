/*
 * Keeps the artifacts by number, starting with an empty entry for each row of the unlock table. A
 * sync from the server fills entries in, and the `Id` it brings is what makes one count as
 * unlocked.
 */
import type { ArtifactInfo, HPArtifactInfoSync } from '../../generated/protocol/Artifact_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { rowsOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { ARTIFACT, getLineUpInfoByIndex } from './lineups.ts';
import { ServiceManager } from './ServiceManager.ts';

export class ArtifactService extends BaseService {
  /** by number; one that is still locked has no `Id` */
  artifact: Record<number, Partial<ArtifactInfo>> = Object.fromEntries(
    rowsOf('artifactUnLock').map(({ id }) => [id, {}]),
  );

  /**
   * These are taken over without their proxy: called through this service, a plain method that
   * used `this` would get the service instead.
   */
  GetUnLockConfig = ConfigProxy.instance.getArtifactUnlockDataById;
  GetLevelConfig = ConfigProxy.instance.getArtifactUpDataById;
  GetSkillConfig = ConfigProxy.instance.getArtifactSkillDataById;
  GetRefineConfig = ConfigProxy.instance.getArtifactRefineDataById;

  static get instance(): ArtifactService {
    return ServiceManager.get(ArtifactService)!;
  }

  UpdateArtifactData({ artifactInfo }: HPArtifactInfoSync): void {
    // Replaces the whole entry, and leaves artifacts that the message doesn't name as they were.
    for (const info of artifactInfo) this.artifact[info.Id] = info;
    sendNotification(NotificationIDs.ID_HPArtifactInfoSync);
  }

  GetUnlockAmount(): number {
    return Object.values(this.artifact).filter(({ Id }) => Id).length;
  }

  /** 0: the line-up has none */
  GetLineUpArtifactId(index: number): number {
    // The artifact stands among the line-up's roles at the place `ARTIFACT`. A missing line-up and
    // an empty place both end in 0.
    return Number(getLineUpInfoByIndex(index)?.Roles.find(({ Pos }) => Pos === ARTIFACT)?.RoleId ?? 0);
  }
}
