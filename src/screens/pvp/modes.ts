import { resumeOr } from '../../battle/watching.ts';
import { SQZELQA_CS_ENTER_C, SQZELQA_CS_SKYLADDER_RANKING_LIST_C } from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { Battle } from '../../state/battleModes.ts';
import { isLocked } from '../../state/locks.ts';
import type { Mode } from '../main/ModeHub.ts';

function openArena(): void {
  playSound('button');
  sendNotification(NotificationIDs.ID_OpenPvpMainPanel);
}

/** Its screen opens with the answer. */
function enterLadder(): void {
  SQZELQA_CS_ENTER_C.SendInfo();
  waiting(SQZELQA_CS_SKYLADDER_RANKING_LIST_C).SendInfo();
}

/** The modes against other players, by their rows in the table `PvpConfig`. */
export const pvpModes: Record<number, Mode> = {
  5: {
    feature: 'arena',
    note: '参与可获得大量奖励',
    dots: [[() => isLocked('arenaDots'), RedType.RED_RED_PVP]],
    prizes: '10000_1002_1,10000_1014_1,30000_190400_1,30000_20021_1',
    enter: () => resumeOr(Battle.ARENA, openArena),
  },
  6: {
    feature: 'ladder',
    dots: [],
    prizes: '10000_1002_1,10000_1014_1,30000_190500_1,30000_20001_1',
    enter: enterLadder,
  },
  7: {
    feature: 'cityWar',
    dots: [[() => isLocked('cityWar'), RedType.Red_Capture_City, RedType.Red_Capture_Rewards]],
    prizes: '10000_1014_1,10000_1002_1,30000_20005_1,30000_20031_1',
    enter: () => sendNotification(NotificationIDs.ID_OpenCaptureMainPanel),
  },
};
