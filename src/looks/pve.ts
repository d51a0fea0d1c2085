import { create } from '@bufbuild/protobuf';
import { HPEndlessTowerSkillPushSchema } from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import { SQBRAID_FORMATION_C } from '../net/requests/pve.ts';
import { openBounties } from '../parts/jumps.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { whileOpen } from '../state/bloodDungeon.ts';
import { bountyOf } from '../state/bounties.ts';
import { CardService } from '../state/CardService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { SpaceCopyService } from '../state/SpaceCopyService.ts';
import { inTurn, type Looks, open, send, until } from './how.ts';

const { ID_OPENPANELEXPEDITIONDETAILMEDIATOR } = screenNotes.PanelExpeditionDetailMeditor;

const openHub = open(IDs.ID_OpenLiLianPanelByFast);
const openRoad = async () => {
  MainPlayerData.BloodDungeonData = undefined;
  openHub();
  send(IDs.ID_OpenHeveanPanel);
  await until(whileOpen);
};

/** Sends a squad up, once. */
async function climb(): Promise<void> {
  const service = SpaceCopyService.instance;
  if (service.soldiers.length) return;
  service.onSendData();
  await until(() => service.copyId);
  const heroes = CardService.instance.getNormalCards().sort(CardService.instance.cardStrongSort);
  SQBRAID_FORMATION_C.SendInfo(heroes.slice(0, 5).map(({ id }) => id));
  await until(() => service.soldiers.length);
}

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
  climb: inTurn(openHub, async () => {
    await climb();
    send(IDs.ID_OpenPanelSpaceCopyView);
  }),
  climb_choice: open(IDs.ID_OpenPanelSpaceCopyChooseView),
  climb_question: open(IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: 5, monsterId: 1 }),
  climb_life: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyUseView, 1)),
  climb_death: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyUseView, 3)),
  climb_rewards: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyRewardView)),
  climb_merchant: open(IDs.ID_OpenPanelSpaceCopyShopView),
} satisfies Looks;
