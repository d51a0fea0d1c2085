import { resumeOr } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQZELQA_CS_ENTER_C, SQZELQA_CS_SKYLADDER_RANKING_LIST_C } from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { ARENA } from '../../state/battleModes.ts';
import { isBelow } from '../../state/locks.ts';
import type { Mode } from '../main/ModeHub.ts';

const lockOf = (feature: number) => () => Number(ConfigProxy.instance.getFunctionLockLv(feature));
const CITIES_FROM = 20;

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
    level: lockOf(6),
    called: () => '竞技场',
    note: '参与可获得大量奖励',
    dots: [[() => isBelow(8), RedType.RED_RED_PVP]],
    prizes: '10000_1002_1,10000_1014_1,30000_190400_1,30000_20021_1',
    enter: () => resumeOr(ARENA, openArena),
  },
  6: {
    level: lockOf(18),
    called: () => '斗魂竞技',
    dots: [],
    prizes: '10000_1002_1,10000_1014_1,30000_190500_1,30000_20001_1',
    enter: enterLadder,
  },
  7: {
    level: () => CITIES_FROM,
    called: () => '荆州争夺',
    dots: [[() => isBelow(CITIES_FROM), RedType.Red_Capture_City, RedType.Red_Capture_Rewards]],
    prizes: '10000_1014_1,10000_1002_1,30000_20005_1,30000_20031_1',
    enter: () => sendNotification(NotificationIDs.ID_OpenCaptureMainPanel),
  },
};
