/*
 * Opens the single-player modes, from the hub down to windows deep inside a run. Several of these
 * need live data from the server, so shared steps such as openRoad, climb and openPlanes send what
 * is needed and wait until the shared state has arrived; the looks built on them then read that
 * state without checking. A few windows are given made-up data instead and need no run.
 */
import { create } from '@bufbuild/protobuf';
import { HPEndlessTowerSkillPushSchema } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { SQBRAID_FORMATION_C } from '../../net/requests/pve.ts';
import { gotoBounties } from '../../parts/jumps.ts';
import { boardOf, Recovery } from '../../screens/pve/planesBoard.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { underWay } from '../../shell/underWay.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { whileOpen } from '../../state/bloodDungeon.ts';
import { bountyOf } from '../../state/bounties.ts';
import { CardService } from '../../state/CardService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { MERCHANT, SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { inTurn, type Looks, open, send, until } from './how.ts';

const { ID_OPENPANELEXPEDITIONDETAILMEDIATOR } = screenNotes.PanelExpeditionDetailMeditor;

const openHub = open(IDs.ID_OpenLiLianPanelByFast);
const openRoad = async () => {
  // The data of an earlier visit is dropped before the screens are asked for, so that nothing old
  // is left when the wait begins.
  MainPlayerData.BloodDungeonData = undefined;
  openHub();
  send(IDs.ID_OpenHeveanPanel);
  await until(whileOpen);
};

/** Sends a squad up, once. */
async function climb(): Promise<void> {
  const service = SpaceCopyService.instance;
  // With soldiers already there nothing is sent, so the looks that share this step can be opened
  // one after another.
  if (service.soldiers.length) return;
  service.onSendData();
  // The formation goes out only once there is a copyId, so these two requests must keep their
  // order.
  await until(() => service.copyId);
  const heroes = CardService.instance.getNormalCards().sort(CardService.instance.cardStrongSort);
  // The first five in sorted order, by id; with fewer heroes the list is simply shorter.
  SQBRAID_FORMATION_C.SendInfo(heroes.slice(0, 5).map(({ id }) => id));
  await until(() => service.soldiers.length);
}
const { ID_OEPNPANELBATTLEFIELDRECOVER, SETTYPE } = screenNotes.PanelBattleFieldRecoverMediator;
const openPlanes = inTurn(openHub, async () => {
  send(IDs.ID_OpenArenaPanelByFast);
  // The window alone is not enough: the looks that follow read planesInfo at once, so both must be
  // there.
  await until(() => getWindowEx('PanelBattleFieldIneerBattleMediator')?.onStage && MainPlayerData.planesInfo);
});
const recover = (kind: number) =>
  inTurn(openPlanes, () => {
    // Indexes count from zero, so this is the first cell of the sixth row, whatever the player's
    // progress.
    const record = boardOf(MainPlayerData.planesInfo!)[5].cells[0].record;
    send(ID_OEPNPANELBATTLEFIELDRECOVER, record);
    // Sent after the note that carries the record; the same record serves for all three kinds.
    send(SETTYPE, kind);
  });

/**
 * The cards of endless_choice are worked out from their position: pos 0 to 3 gives star 4, 5, 6, 7
 * and hp 90, 60, 30, 0 out of 90, so the row runs from full health to none.
 */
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
  bounties: inTurn(openHub, gotoBounties),
  bounty: inTurn(gotoBounties, async () => {
    // The next line takes ready[0], so at least one bounty has to be there first.
    await until(() => MainPlayerData.Bounties.ready.length);
    send(ID_OPENPANELEXPEDITIONDETAILMEDIATOR, bountyOf(MainPlayerData.Bounties.ready[0]));
    send(IDs.ID_OnLeaderToExptionAuto);
  }),
  climb: inTurn(openHub, async () => {
    // Awaited inside the step, so the view is asked for only when the squad stands.
    await climb();
    send(IDs.ID_OpenPanelSpaceCopyView);
  }),
  climb_choice: open(IDs.ID_OpenPanelSpaceCopyChooseView),
  climb_question: open(IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: 5, monsterId: 1 }),
  climb_life: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyUseView, 1)),
  climb_death: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyUseView, 3)),
  climb_rewards: inTurn(climb, open(IDs.ID_OpenPanelSpaceCopyRewardView)),
  climb_merchant: inTurn(climb, () => SpaceCopyService.instance.net_useItem(MERCHANT)),
  planes: openPlanes,
  planes_fight: inTurn(openPlanes, () => {
    // The row the player may enter next; there must be one, so a finished board does not serve
    // here.
    const { cells } = boardOf(MainPlayerData.planesInfo!).find(({ isNext }) => isNext)!;
    send(screenNotes.PanelBattleFieldDefenderMediator.ID_OPENPANELBATTLEFIELDDEFENDER, cells[0].record);
  }),
  planes_spring: recover(Recovery.SPRING),
  planes_revival: recover(Recovery.REVIVAL),
  planes_stone: recover(Recovery.STONE),
  planes_trader: inTurn(
    openPlanes,
    open(screenNotes.PanelBattleFieldTravelTraderMediator.ID_OPENPANELBATTLEFIELDTRAVELTRADER),
  ),
  planes_choice: inTurn(openPlanes, async () => {
    // it closes when the server says that nothing is on offer
    await until(() => !underWay.any);
    const { REFRESHDATA, ID_OPENPANELBATTLEFIELDCHOSEREMAINS } =
      screenNotes.PanelBattleFieldChoseRemainsMediator;
    // The choices go out before the note that opens the window, the reverse of recover, where the
    // second note sets the kind.
    send(REFRESHDATA, [21, 82, 123]);
    send(ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
  }),
  planes_boons: inTurn(
    openPlanes,
    open(screenNotes.PanelBattleFieldRemainsMediator.ID_OPENPANELBATTLEFIELDREMAINS),
  ),
  planes_end: inTurn(openPlanes, () => {
    // Written into the live planesInfo, not a copy, so the value stays there after the look until
    // something replaces it.
    Object.assign(MainPlayerData.planesInfo!, { ingPlanesId: 3009 });
    send(screenNotes.PanelBattleFieldFinishMediator.ID_OPENPANELBATTLEFIELDFINISH);
  }),
} satisfies Looks;
