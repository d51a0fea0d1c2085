import { create } from '@bufbuild/protobuf';
import { HPEndlessTowerSkillPushSchema } from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import { openBounties } from '../parts/jumps.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { whileOpen } from '../state/bloodDungeon.ts';
import { bountyOf } from '../state/bounties.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { inTurn, type Looks, open, send, until } from './how.ts';

const { ID_OPENPANELEXPEDITIONDETAILMEDIATOR } = screenNotes.PanelExpeditionDetailMeditor;

const openHub = open(IDs.ID_OpenLiLianPanelByFast);
const openRoad = async () => {
  MainPlayerData.BloodDungeonData = undefined;
  openHub();
  send(IDs.ID_OpenHeveanPanel);
  await until(whileOpen);
};

export default {
  pve: openHub,
  daily: inTurn(openHub, open(IDs.ID_OpenDailyFBPanel, 1)),
  daily_3: inTurn(openHub, open(IDs.ID_OpenDailyFBPanel, 3)),
  trial: inTurn(openHub, open(IDs.ID_OpenTrailTowerPanel)),
  endless: inTurn(openHub, open(IDs.ID_OpenEndlessFBPanel)),
  endless_choice: open(
    IDs.ID_OpenEndlessSkillPanel,
    create(HPEndlessTowerSkillPushSchema, {
      skillIds: [11, 82, 123],
      CardStateData: [30503, 20501, 10502, 40501].map((cardId, pos) => ({
        cardId,
        lv: 96,
        star: 4 + pos,
        hp: 90 - 30 * pos,
        hpMax: 90,
        pos,
      })),
    }),
  ),
  bloodline: openRoad,
  bloodline_past: inTurn(openRoad, open(IDs.ID_OpenHeveanPanelByID, 10_010)),
  bloodline_chapters: inTurn(openRoad, open(IDs.ID_OpenHeveanFindCPanel, 4)),
  bloodline_boxes: inTurn(openRoad, open(IDs.ID_OpenHeveanStarPanel, [3, 24])),
  bounties: inTurn(openHub, openBounties),
  bounty: inTurn(openBounties, async () => {
    await until(() => MainPlayerData.Bounties.ready.length);
    send(ID_OPENPANELEXPEDITIONDETAILMEDIATOR, bountyOf(MainPlayerData.Bounties.ready[0]));
    send(IDs.ID_OnLeaderToExptionAuto);
  }),
} satisfies Looks;
