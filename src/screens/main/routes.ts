import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { SQZELQA_CS_SKYLADDER_RANKING_LIST_C } from '../../net/requests/pvp.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { Battle, type ShownMode } from '../../state/battleModes.ts';
import type { Feature } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { BAG, CITY, FIGHT, GUILD, HEROES, PVE, PVP } from './pages.ts';

const { OPENCARDPAGE, OPENGUILDPAGE } = screenNotes.PanelMainTogglePageMediator;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenFightPanelByFast]: ShownMode;
    [IDs.ID_OpenPanelBagFast]: number | undefined;
    [IDs.ID_OpenPanelRoleFast]: number | undefined;
    [IDs.ID_OpenRiChangPanelByFast]: number | undefined;
    [OPENGUILDPAGE]: number | undefined;
  }
}

/** Routes to a page: its screen opens with what the notification brings. */
export const toPage: Record<string, number> = {
  [IDs.ID_OpenFightPanelByFast]: FIGHT,
  [IDs.ID_OpenLiLianPanelByFast]: PVE,
  [IDs.ID_OpenPvpPanelByFast2]: PVP,
  [OPENCARDPAGE]: HEROES,
  [IDs.ID_OpenPanelRoleFast]: HEROES,
  [IDs.ID_OpenPanelBagFast]: BAG,
  [OPENGUILDPAGE]: GUILD,
  [IDs.ID_OpenGuildFBPanelByFast]: GUILD,
  [IDs.ID_OpenMainCityPanelByFast]: CITY,
};

export interface Place {
  hub: typeof PVE | typeof PVP;
  feature?: Feature;
  go(body?: unknown): void;
}

const open = (id: string) => (body?: unknown) => sendNotification(id, body);

export function openPlanes(): void {
  if (FightDataManager.Instance.Arena_BattleData) {
    return sendNotification(IDs.ID_OpenFightPanelByFast, Battle.PLANES);
  }
  const { ID_OPENPANELBATTLEFIELDINNERBATTLER } = screenNotes.PanelBattleFieldInnerBattleMediator;
  GlobalVas.isChoseSkillAtOnece = true;
  sendNotification(ID_OPENPANELBATTLEFIELDINNERBATTLER);
}

/** To the stage that was fought last, once. */
function openBlood(): void {
  const stage = MainPlayerData.fightClipID;
  MainPlayerData.fightClipID = 0;
  if (stage) sendNotification(IDs.ID_OpenHeveanPanelByID, stage);
  else sendNotification(IDs.ID_OpenHeveanPanel);
}

/** Routes to a place behind one of the two hubs. */
export const behindHub: Record<string, Place> = {
  [IDs.ID_OpenRiChangPanelByFast]: { hub: PVE, go: open(IDs.ID_OpenDailyFBPanel) },
  [IDs.ID_OpenTrailTowerPanelByFast]: {
    hub: PVE,
    feature: 'trialTower',
    go: open(IDs.ID_OpenTrailTowerPanel),
  },
  [IDs.ID_OpenEndlessTowerPanelByFast]: {
    hub: PVE,
    feature: 'endlessTower',
    go: open(IDs.ID_OpenEndlessFBPanel),
  },
  [IDs.ID_OpenBloodPanelByFast]: { hub: PVE, feature: 'bloodline', go: openBlood },
  [IDs.ID_OpenBraidPanelByFast]: {
    hub: PVE,
    feature: 'climb',
    go: () => SpaceCopyService.instance.onSendData(),
  },
  [IDs.ID_OpenArenaPanelByFast]: { hub: PVE, feature: 'planes', go: openPlanes },
  [IDs.ID_OpenPvpPanelByFast]: {
    hub: PVP,
    feature: 'arena',
    go: open(IDs.ID_OpenPvpFightPanel),
  },
  [IDs.ID_OpenZhanKengPanelByFast]: {
    hub: PVP,
    feature: 'cityWar',
    go: open(IDs.ID_OpenCaptureMainPanel),
  },
  [IDs.ID_OpenPVPCSPanelByFast]: {
    hub: PVP,
    feature: 'ladderAgain',
    go: SQZELQA_CS_SKYLADDER_RANKING_LIST_C.SendInfo,
  },
};
