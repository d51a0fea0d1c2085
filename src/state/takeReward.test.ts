/*
 * Follows a reward through `takeReward` and looks at its state while the claim is under way and
 * after it has ended.
 */
import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import { rowsOf } from '../config/store.ts';
import { giveTables } from '../config/testing.ts';
import { SQMAIN_FB_REACH_AWARD_C } from '../net/requests/pve.ts';
import { refuse, watch } from '../net/testing.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { underWay } from '../shell/underWay.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { MILESTONE } from './milestones.ts';
import { takeReward } from './takeReward.ts';

/**
 * The 9 is beyond the 5 that the reward asks for, so `ingAwardId` decides: 0 leaves it to be
 * claimed, 5 marks it as taken.
 */
const reach = (ingAwardId: number) => {
  MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { highFbId: 9, ingAwardId });
  MainPlayerData.setMainFBRewardData();
};

test.each<[string, happens: () => void, state: number]>([
  ['the server refuses it', () => refuse('MAIN_FB_REACH_AWARD_C'), MILESTONE.CLAIMABLE],
  ['it is paid, but not replied to', () => reach(5), MILESTONE.CLAIMED],
  ['the player signs out', forgetPlayer, MILESTONE.AHEAD],
])('a reward that is asked for is offered again only if it still waits: %s', async (_, happens, state) => {
  giveTables({ mainFbReachReward: [{ id: 1, reached: 5 }] });
  watch();
  reach(0);
  const [reward] = rowsOf('mainFbReachReward');
  // Not awaited yet: `takeReward` sets the state before its first await, so the next line can
  // already see it.
  const over = takeReward(reward, () => SQMAIN_FB_REACH_AWARD_C.SendInfo(5));
  expect(reward.state).toBe(MILESTONE.CLAIMED);
  happens();
  // This has to come before `over` is awaited, as in the second case no reply is given to the
  // claim.
  underWay.forget();
  await over;
  expect(reward.state).toBe(state);
});
