/** Battles for `npm run bench`, on the battle screen of a signed-in client. */
import { BattleInfoSchema } from '../../../generated/protocol/Battle_pb.ts';
import { showcase } from '../../../server/battle/showcase.ts';
import { driverOf } from '../../battle/modes.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { clock } from '../../platform/clock.ts';
import { decodeMessage, encodeMessage } from '../../protocol/message.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { CloseAllWindowEx } from '../../shell/windows.ts';
import { Battle, type BattleMode, IDLE, modeNumbers } from '../../state/battleModes.ts';

let bytes: Uint8Array | undefined;
/** Begins a battle in which everything happens, and shows it. */
function begin(mode: BattleMode): void {
  bytes ??= encodeMessage(BattleInfoSchema, showcase());
  GlobalVas.isFightSpeed = true;
  FightDataManager.Instance.accept(mode, decodeMessage(BattleInfoSchema, bytes));
}

/** How long the script takes for each of so many frames. */
async function scriptTimes(frames: number): Promise<number[]> {
  const times: number[] = [];
  while (times.length < frames) {
    await new Promise(requestAnimationFrame);
    const start = performance.now();
    clock.step();
    times.push(performance.now() - start);
  }
  return times;
}

/** Times frames of the fight with which the battle screen passes its time. */
export function idleFight(frames: number): Promise<number[]> {
  sendNotification(NotificationIDs.ID_OpenFight, IDLE);
  return scriptTimes(frames);
}

/** Skips what is left of a battle, and closes its result. */
function end(mode: BattleMode): void {
  driverOf(mode)?.doFightEnd();
  clock.step(500);
  CloseAllWindowEx();
  clock.step(500);
}

const RUNS = 4;
/**
 * Times frames while a battle of each mode is under way, each a little further than the one before. They run several
 * times, frame for frame alike, and the best time of each counts: only its slow frames matter, and other programs'
 * work would hide them.
 */
export async function twelveBattles(frames: number): Promise<number[]> {
  let best: number[] = Array(frames).fill(Number.POSITIVE_INFINITY);
  for (let run = 0; run < RUNS; run++) {
    for (const mode of modeNumbers.toReversed()) {
      begin(mode);
      clock.step(230);
    }
    const times = await scriptTimes(frames);
    best = best.map((time, frame) => Math.min(time, times[frame]));
    for (const mode of modeNumbers) end(mode);
  }
  return best;
}

/** Watches the first seconds of so many battles. */
export async function watch(battles: number): Promise<void> {
  for (let i = 0; i < battles; i++) {
    begin(Battle.MAIN_LINE);
    clock.step(5000);
    end(Battle.MAIN_LINE);
    // let the browser do what it puts off
    await new Promise(requestAnimationFrame);
  }
}
