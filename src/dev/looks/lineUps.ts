/*
 * Shows a hero's own windows, the line-up and the resonance cells. Where a window needs a certain
 * kind of hero or cell, it is looked up among the player's own when the look is called, so the
 * account must hold a fitting one.
 */
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { CardService } from '../../state/CardService.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { inTurn, type Looks, open, send, tap, tapTab } from './how.ts';

export default {
  hero_blood: inTurn(() => {
    const heroes = CardService.instance.getNormalCards();
    // The first hero who wears any bloodline gear, so that the tab tapped next has something to
    // show.
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: heroes.find(({ bloodEquips }) => bloodEquips.length)! });
  }, tapTab(1)),
  hero_blood_none: inTurn(() => {
    const heroes = CardService.instance.getNormalCards();
    // The opposite case: a hero whose bloodEquips list is empty, shown on tab 2.
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: heroes.find(({ bloodEquips }) => !bloodEquips.length)! });
  }, tapTab(2)),
  hero_reborn: () => {
    const heroes = CardService.instance.getNormalCards();
    // Both limits are exclusive: level 61 with step 2 is the lowest that passes.
    send(IDs.ID_OpenPanelRoleReborn, heroes.find(({ level, step }) => level > 60 && step > 1)!);
  },
  lineup: open(IDs.ID_OpenPanelRoleSetFight, { type: 1, lineUp: 1 }),
  lineup_formation: open(IDs.ID_OpenPanelRoleFormation, 1),
  lineup_artifact: open(IDs.ID_OpenPanelRoleArtifact, 3),
  lineup_bonus: open(IDs.ID_OpenPanelRoleRestricts, [10501, 10502, 20501, 20502, 20503]),
  cells: open(IDs.ID_OpenPanelResonanceCellView),
  cell_open: inTurn(open(IDs.ID_OpenPanelResonanceCellView), tap('btnOpen')),
  cell_choose: open(IDs.ID_OpenPanelResonanceCellSelectView, 5),
  cell_leave: () => {
    const { cells } = ResonanceCellService.instance;
    // The second cell is sent as it stands, whether or not a hero sits in it.
    send(IDs.ID_OpenPanelResonanceCellUninstallView, cells[1]);
  },
} satisfies Looks;
